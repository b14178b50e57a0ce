import type { Plugin } from 'vite';

const NEXT = '/start/baseLoader.ts';
/**
 * Bundles of a customer's road, which come while nothing else goes on. They are compiled aside as they come: left to
 * the tap that first needs them, some 300 functions would be compiled one by one before it is answered.
 */
const ROAD = ['afterHome', 'kit', 'shop', 'cart', 'catalogue', 'product'];
/** A file of the start. When it has come, the others nearly have. */
const SIGNAL = '/@ionic/core/components/ion-app.js';

/**
 * Tells the browser to compile the start's code beside its download, since nearly all of it runs at once, and to
 * fetch what follows the first frame as soon as the line is free. Asked for at once it would share the line with
 * the start, since few servers heed priorities.
 */
export function eagerStart(): Plugin {
  return {
    name: 'eager-start',
    transformIndexHtml: {
      order: 'post',
      handler(html, { bundle = {} }) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
        const [signal, next] = [SIGNAL, NEXT].map((module) =>
          chunks.find(({ moduleIds }) => moduleIds.some((id) => id.endsWith(module))),
        );
        if (!signal || !next) return;
        const styles = [...(next.viteMetadata?.importedCss ?? [])].map((name) => ({ as: 'style', href: `/${name}` }));
        // Only fetched: as a "modulepreload" it would be compiled ahead of the first frame.
        const links = [{ as: 'script', href: `/${next.fileName}` }, ...styles].map((link) =>
          JSON.stringify({ rel: 'preload', crossOrigin: '', fetchPriority: 'low', ...link }).replaceAll('"', "'"),
        );
        const follow = `for (const link of [${links}]) document.head.append(Object.assign(document.createElement('link'), link))`;
        return html.replace(`href="/${signal.fileName}"`, `$& onload="${follow}"`);
      },
    },
    generateBundle: {
      // The hint only counts in the very first line.
      order: 'post',
      handler(_options, bundle) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
        const ofStart = chunks.flatMap(({ isEntry, fileName, imports }) => (isEntry ? [fileName, ...imports] : []));
        for (const chunk of chunks) {
          const isCompiledWhole = ofStart.includes(chunk.fileName) || ROAD.includes(chunk.name);
          if (isCompiledWhole) chunk.code = `//# allFunctionsCalledOnLoad\n${chunk.code}`;
        }
      },
    },
  };
}
