import { found, html } from '../../http';
import type { Routes } from '../../http';
import { documentPage, DOCUMENTS, filmPage, websitePage } from '../../views/document';

/** What opens in a window or a frame of its own: a product's papers, films of the video service, the website. */
export function documents({ get }: Routes): void {
  get(`/products/files/:id/:name{${Object.keys(DOCUMENTS).join('|')}}`, ({ world, params }) =>
    html(documentPage(world, found(world.products, params.id), params.name)),
  );
  get('/embed/:id', (call) => {
    const product = found(call.world.products, call.params.id);
    return html(filmPage(product, call.query('autoplay') === '1'));
  });
  get('/_sandbox/website', (call) => html(websitePage(call.world, call.query('path') ?? '/')));
}
