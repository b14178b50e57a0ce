import type { Plugin } from 'vite';

/** Tells the browser to compile the start's code beside its download, since nearly all of it runs at once. */
export function eagerStart(): Plugin {
  return {
    name: 'eager-start',
    generateBundle: {
      // The hint only counts in the very first line.
      order: 'post',
      handler(_options, bundle) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
        const ofStart = chunks.flatMap(({ isEntry, fileName, imports }) => (isEntry ? [fileName, ...imports] : []));
        for (const chunk of chunks) {
          if (ofStart.includes(chunk.fileName)) chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`;
        }
      },
    },
  };
}
