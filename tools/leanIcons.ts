import { readFile } from 'node:fs/promises';
import type { Plugin } from 'vite';

/** Keeps of an icon's file what `UIIcon` draws: its shapes, and whether they are filled. That is a third. */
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
        const drawn = shapes.replace(/<path stroke="none" d="M0 0h24v24H0z"[^>]*>/, '').replace(/\s*(<|\/>)\s*/g, '$1');
        return `export default ${JSON.stringify(`<svg${fill}>${drawn}</svg>`)};`;
      },
    },
  };
}
