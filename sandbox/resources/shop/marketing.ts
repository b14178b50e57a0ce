/*
 * Plays the outside services that the app loads scripts from, and the platform's own routes for
 * them. Scripts are read from the pages folder; zones are worked out from the visit that the body
 * describes. Events and likes are answered without being stored here.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { found, type Routes } from '../../http';
import { zonesFor } from '../../model/catalogue/recommendations';
import { list, optional, text } from '../../shapes';

const script = (source: string) =>
  new Response(source, { headers: { 'content-type': 'text/javascript; charset=utf-8' } });
/**
 * Read again at each request, so a changed script shows without a restart.
 */
const page = (name: string) => script(readFileSync(join(import.meta.dirname, '../../pages', name), 'utf8'));

/** The consent vendor, the chat and the recommendation service, and what the platform does for them and for campaign pages. */
export function marketing({ get, post, delete: remove }: Routes): void {
  // Empty but present, so that the page's script tag loads without an error.
  get('/_app/consent/consent/:shop/OtAutoBlock.js', () => script(''));
  get('/_app/consent/scripttemplates/otSDKStub.js', () => page('consentBanner.js'));

  get('/_app/chat/widget.js', () => page('chatWidget.js'));

  get('/_app/recommendations/script.js', () => page('recommendationScript.js'));
  post('/_app/recommendations/zones', (call) => {
    const products = list(text);
    const visit = { location: text, kind: optional(text), product: optional(text) };
    const body = call.body({ ...visit, viewed: products, cart: products, bought: products });
    return zonesFor(call.world, call.viewer.now, body);
  });

  post('synerise/jwt', (call) => {
    // A guest has no email, and JSON.stringify leaves out undefined, so the claims then hold the
    // uuid alone.
    const claims = { ...call.body({ uuid: text }), email: call.customer?.email };
    // Three parts joined by dots, as in a JWT, but only the middle one carries data.
    return { token: `sandbox.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.unsigned` };
  });
  post('synerise/events', () => undefined);

  post('pages/like/add/:id', ({ world, params }) => ({ id: found(world.contents, params.id).id, liked: true }));
  remove('pages/like/remove/:id', ({ world, params }) => ({ id: found(world.contents, params.id).id, liked: false }));
}
