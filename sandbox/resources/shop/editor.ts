import { fail, type Routes } from '../../http';
import { flag, list, object, oneOf, text } from '../../shapes';

/** Named in the README, for whoever tries the preview. */
const ACCESS_TOKEN = 'edytor-2026';
const EXTERNAL_TOKEN = 'podglad-2026';

interface Compiled {
  html: string;
  css: string;
  js: string;
}

/** The pages that are being written, by their ids. */
const PAGES: Record<string, Compiled> = {
  '501': page('Tydzień kawy', 'kawa', 501),
  '502': page('Kino w domu', 'kino', 502),
};

/** The tool in which editors write pages that the shop doesn't show yet. */
export function editor({ get, post }: Routes): void {
  post('/_app/editor/compile/multipage/compacted', (call) => {
    checkToken(call.header('access-token'), ACCESS_TOKEN);
    const { pages } = call.body({ pages: list(object({ id: text })), options: object({ minifyJs: flag }) });
    return {
      results: pages.map(({ id }) => ({ output: PAGES[id.trim()] ?? fail(404, `There is no page "${id.trim()}"`) })),
    };
  });
  get('/_app/editor/korvoditor/getAdServers', (call) => {
    checkToken(call.header('access-token'), ACCESS_TOKEN);
    checkToken(call.query('externalAccessToken'), EXTERNAL_TOKEN);
    oneOf('prod', 'rc', 'pre')(call.query('env'), 'env');
    const isKnown = call.query('place') === 'main' && call.query('zone') === 'new_editor';
    return isKnown ? [page('Nowa sekcja strony głównej', 'porzadki', 0)] : [];
  });
}

function checkToken(given: string | null | undefined, expected: string): void {
  if (given !== expected) fail(403, 'The token is wrong');
}

/** Its script changes a text, and hears when the page is taken away. */
function page(title: string, photo: string, id: number): Compiled {
  return {
    html: `<section class="edytowana-${id}"><h2>${title}</h2>
      <img src="/media/cache/filemanager_original/banners/${photo}-photo.svg" alt="" width="520" height="320">
      <p data-status="${id}">Czekam na skrypt</p></section>`,
    css: `.edytowana-${id} { padding: 16px } .edytowana-${id} img { width: 100%; height: auto; border-radius: 12px }`,
    js: `document.querySelector('[data-status="${id}"]').textContent = 'Skrypt działa';
      addEventListener('Korvo:ForceWidgetDestroy', ({ detail }) => {
        if (detail.pageId === ${id}) (window.destroyedPages ??= []).push(${id});
      });`,
  };
}
