import { readFileSync } from 'node:fs';
import { join } from 'node:path';

const FONTS = join(import.meta.dirname, '../../src/Core/UI/styles/fonts');
let style: string | undefined;

/** The shop's own type, for its campaigns. It has to be inside a picture, which can load nothing. */
export function shopType(): string {
  style ??= ['archivo-text', 'archivo-polish']
    .map((name, index) => {
      const font = readFileSync(join(FONTS, `${name}.woff2`), 'base64');
      const range = index ? 'U+0100-017F' : 'U+0020-00FF, U+2212';
      return `@font-face{font-family:Archivo;font-weight:400 800;font-stretch:80% 100%;unicode-range:${range};src:url(data:font/woff2;base64,${font})}`;
    })
    .join('');
  return `<style>${style}text{font-family:Archivo,sans-serif}text[font-weight="800"]{font-stretch:84%}</style>`;
}
