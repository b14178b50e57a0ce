import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import type { Plugin } from 'vite';

const FRAME = '<!-- first frame -->';
const HEADER_ICONS = ['barcode', 'heart', 'scale'];

const iconFile = createRequire(import.meta.url).resolve;

function icon(name: string, isFilled = false): string {
  const source = readFileSync(iconFile(`@tabler/icons/${isFilled ? 'filled' : 'outline'}/${name}.svg`), 'utf8');
  const paths = source.match(/<path (?!stroke="none")[^>]*>/g)!.join('');
  return `<svg viewBox="0 0 24 24"${isFilled ? ' class="is-filled"' : ''}>${paths}</svg>`;
}

function textsOf(area: string): Record<string, string> {
  return JSON.parse(readFileSync(new URL(`../src/texts/${area}.json`, import.meta.url), 'utf8')) as never;
}

/**
 * Draws the frame of the home page before any script has come: its header, the search field and the tab bar, where
 * the application will put its own. A customer who sees the welcome first, or whom a link leads elsewhere, gets none.
 */
export function firstFrame(): Plugin {
  return {
    name: 'first-frame',
    transformIndexHtml: {
      order: 'pre',
      handler: (html) => (html.includes(FRAME) ? html.replace(FRAME, frame()) : html),
    },
  };
}

function frame(): string {
  const texts = { ...textsOf('Layout'), ...textsOf('Home'), ...textsOf('Common') };
  const plus = `${texts['Layout.Tabs.AccountPlus.FirstLine']}<br />${texts['Layout.Tabs.AccountPlus.SecondLine']}`;
  const tabs = [
    icon('home', true) + texts['Layout.Tabs.Home'],
    icon('category') + texts['Layout.Tabs.Categories'],
    `<i>QX+</i>${plus}`,
    icon('shopping-cart') + texts['Layout.Tabs.Cart'],
    icon('user') + texts['Layout.Tabs.Account'],
  ];
  return `<div id="first-frame" aria-hidden="true" hidden>
        <div class="top"><b>${texts['Layout.DefaultToolbar.Hi']}</b>${HEADER_ICONS.map((name) => icon(name)).join('')}</div>
        <div class="search"><p>${icon('search')}${texts['Common.SearchInput.Placeholder']}</p></div>
        <div class="tabs">${tabs.map((tab) => `<span>${tab}</span>`).join('')}</div>
      </div>
      <script>
        // Whoever has seen the welcome begins on the home page.
        if (localStorage.getItem('skipSplashScreen')) {
          document.documentElement.classList.toggle('dark', matchMedia('(prefers-color-scheme: dark)').matches);
          document.getElementById('first-frame').hidden = false;
        }
      </script>`;
}
