import { readFile } from 'node:fs/promises';
import type { Plugin } from 'vite';

/**
 * Keeps of an icon's file what is drawn, all its strokes as one path. That is a third of the text, and each icon
 * is drawn faster. A dot that is filled as well needs no path of its own: its stroke covers it.
 */
export function leanIcons(): Plugin {
  return {
    name: 'lean-icons',
    enforce: 'pre',
    load: {
      filter: { id: /@tabler\/icons\/.*\.svg\?raw$/ },
      async handler(id) {
        const source = await readFile(id.replace(/\?raw$/, ''), 'utf8');
        const [, attributes, shapes] = /<svg([^>]*)>(.*)<\/svg>/s.exec(source)!;
        const fill = attributes.includes('fill="currentColor"') ? ' fill="currentColor"' : '';
        const elements = shapes.replace(/<path stroke="none" d="M0 0h24v24H0z"[^>]*>/, '').match(/<[^>]*>/g)!;
        // Another shape, or a path that begins where the one before ended, couldn't be joined like this.
        const strokes = elements.map(
          (element) => /^<path [^>]*?\bd="(M[^"]*)"/.exec(element)?.[1] ?? this.error(element),
        );
        return `export default ${JSON.stringify(`<svg${fill}><path d="${strokes.join('')}"/></svg>`)};`;
      },
    },
  };
}
