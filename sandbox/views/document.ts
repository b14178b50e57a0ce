import { catalogueOf } from '../model/catalogue/catalogue';
import { escapeHtml } from '../model/text';
import type { Product, World } from '../world';
import { describe, pictureOf } from './description';
import { specification } from './offerAttributes';
import { zloty } from './paymentPages';

/** What a product's page links to, by the end of its address. */
export const DOCUMENTS: Record<string, { title: string; content(world: World, product: Product): string }> = {
  karta: {
    title: 'Karta informacyjna produktu',
    content: (world, product) =>
      specification(world, product)
        .map(({ name, attributes }) => {
          const rows = attributes.map((it) => `<tr><th>${it.name}</th><td>${it.values.join(', ')}</td></tr>`);
          return `<h2>${name}</h2><table>${rows.join('')}</table>`;
        })
        .join(''),
  },
  instrukcja: {
    title: 'Instrukcja obsługi',
    content: (world, product) => `<h2>Zanim zaczniesz</h2>
      <ol><li>Sprawdź, czy w pudełku jest wszystko.</li><li>Zdejmij folie i blokady transportowe.</li><li>Zachowaj dowód zakupu na czas gwarancji.</li></ol>
      ${describe(world, product)}`,
  },
};

const STYLE = `:root{color-scheme:light dark}body{max-width:44rem;margin:2rem auto;padding:0 1rem;font:16px/1.5 system-ui,sans-serif}
  img{max-width:12rem}table{width:100%;border-collapse:collapse}th,td{padding:.4rem .5rem .4rem 0;border-top:1px solid #ccc;text-align:left}th{width:50%;font-weight:400}`;

export function documentPage(world: World, product: Product, name: string): string {
  const { title, content } = DOCUMENTS[name]!;
  return page(
    `${title}: ${escapeHtml(product.name)}`,
    STYLE,
    `<p>${title}</p><h1>${escapeHtml(product.name)}</h1>${content(world, product)}`,
  );
}

/** A product's pictures, one after another. A tap stops and starts it. */
export function filmPage(product: Product, isPlaying: boolean): string {
  const seconds = 3 * product.pictures;
  const pictures = Array.from(
    { length: product.pictures },
    (_, index) => `<img src="${pictureOf(product, index + 1)}" alt="" style="animation-delay:${index * 3}s">`,
  );
  return page(
    `Film: ${escapeHtml(product.name)}`,
    `body{margin:0;background:#fff}img{position:fixed;inset:0;width:100%;height:100%;object-fit:contain;opacity:0;animation:show ${seconds}s infinite}
    @keyframes show{0%,${100 / product.pictures}%{opacity:1}${100 / product.pictures + 4}%,96%{opacity:0}}
    .stopped img{animation-play-state:paused}.stopped::after{content:"▶";position:fixed;inset:0;display:grid;place-items:center;font-size:4rem}`,
    `<main ${isPlaying ? '' : 'class="stopped"'} onclick="this.classList.toggle('stopped')">${pictures.join('')}</main>`,
  );
}

/** The shop's website as the app's browser shows it. Its pages tell the window that opened them where they are. */
export function websitePage(world: World, path: string): string {
  const { name, content } = Object.values(world.contents).find(({ link }) => link === path) ?? {
    name: 'Sklep internetowy',
    content: '<h1>Sklep internetowy</h1><p>Tę stronę znajdziesz tylko w przeglądarce.</p>',
  };
  const { root, childrenOf } = catalogueOf(world);
  const links = childrenOf(root.id).map((it) => `<li><a href="${it.link}?in-app-browser=true">${it.name}</a></li>`);
  const script = `<script>opener?.postMessage({ type: 'url-change', url: location.href }, '*')</script>`;
  return page(name, STYLE, `${content}<h2>Kategorie</h2><ul>${links.join('')}</ul>${script}`);
}

/** The lessor's own page, where its calculator and its application would be. */
export function leasingPage(product: Product, rates: { months: number; rate: number }[]): string {
  const rows = rates.map(({ months, rate }) => `<li>${months} × ${zloty(rate * 100)} netto</li>`);
  return page(
    'Leasing',
    STYLE,
    `<h1>Kalkulator leasingu</h1><p>${escapeHtml(product.name)}</p><ul>${rows.join('')}</ul>`,
  );
}

function page(title: string, style: string, content: string): string {
  return `<!doctype html><html lang="pl"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title><style>${style}</style>${content}</html>`;
}
