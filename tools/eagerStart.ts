import type { Plugin } from 'vite';

/** Tells the browser to compile the start's code beside its download, since nearly all of it runs at once. */
export function eagerStart(): Plugin {
  return {
    name: 'eager-start',
    generateBundle: {
      // The hint only counts in the very first line.
      order: 'post',
      handler(_options, bundle) {
        for (const chunk of Object.values(bundle)) {
          if (chunk.type === 'chunk' && chunk.isEntry) chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`;
        }
      },
    },
  };
}
