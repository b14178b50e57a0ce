import type { Plugin } from 'vite';

const NEXT = '/start/baseLoader.ts';

/**
 * Tells the browser to compile the start's code beside its download, since nearly all of it runs at once, and to
 * fetch what follows the first frame as soon as the line is free.
 */
export function eagerStart(): Plugin {
  return {
    name: 'eager-start',
    transformIndexHtml: {
      order: 'post',
      handler(_html, { bundle = {} }) {
        const next = Object.values(bundle).find(
          (file) => file.type === 'chunk' && file.moduleIds.some((id) => id.endsWith(NEXT)),
        );
        const attrs = { rel: 'preload', as: 'script', crossorigin: true, fetchpriority: 'low' };
        return next ? [{ tag: 'link', attrs: { ...attrs, href: `/${next.fileName}` }, injectTo: 'head' }] : [];
      },
    },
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
