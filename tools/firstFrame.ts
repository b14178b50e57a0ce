import { readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { type Plugin, runnerImport } from 'vite';

const FRAME = '<!-- first frame -->';
/** Whoever has seen the welcome begins on the home page. */
const SHOW = `
      if (localStorage.getItem('skipSplashScreen')) {
        document.documentElement.classList.toggle('dark', matchMedia('(prefers-color-scheme: dark)').matches);
        document.getElementById('first-frame').hidden = false;
      }
    `;
const HEADER_ICONS = ['barcode', 'heart2', 'compare-products'];

/** A module of the application, as its file is now. */
async function load<Module>(path: string): Promise<Module> {
  const file = fileURLToPath(new URL(`../src/${path}`, import.meta.url));
  return (await runnerImport<Module>(file, { configFile: false, resolve: { noExternal: true } })).module;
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
      async handler(html) {
        if (!html.includes(FRAME)) return html;
        // The script comes last. The browser may draw the page before it, and that is dark only once `#korvo` is there.
        return {
          html: html.replace(FRAME, await frame()),
          tags: [{ tag: 'script', children: SHOW, injectTo: 'body' }],
        };
      },
    },
  };
}

async function frame(): Promise<string> {
  const [{ TABS }, { firstIcons }] = await Promise.all([
    load<typeof import('../src/services/navigation/tabs')>('services/navigation/tabs.ts'),
    load<typeof import('../src/Core/UI/icons/firstIcons')>('Core/UI/icons/firstIcons.ts'),
  ]);
  const icon = (name: string) => {
    const paths = firstIcons[name].match(/<path (?!stroke="none")[^>]*>/g)!.join('');
    return `<svg viewBox="0 0 24 24"${name.endsWith('-on') ? ' class="is-filled"' : ''}>${paths}</svg>`;
  };
  const texts = { ...textsOf('Layout'), ...textsOf('Home'), ...textsOf('Common') };
  const tabs = Object.values(TABS).map(({ icon: name, label }, index) => {
    const drawing = name ? icon(`${name}-${index === 0 ? 'on' : 'off'}`) : '<i>QX+</i>';
    return drawing + label.map((key) => texts[key]).join('<br />');
  });
  return `<div id="first-frame" aria-hidden="true" hidden>
      <div class="top"><b>${texts['Layout.DefaultToolbar.Hi']}</b>${HEADER_ICONS.map((name) => icon(name)).join('')}</div>
      <div class="search"><p>${icon('search')}${texts['Common.SearchInput.Placeholder']}</p></div>
      <div class="tabs">${tabs.map((tab) => `<span>${tab}</span>`).join('')}</div>
    </div>`;
}
