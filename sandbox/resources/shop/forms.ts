/*
 * Looks up prefixes, towns and companies, takes in files and draws the captcha. Uploads live in
 * the session: the id that an upload returns is the key for removing the file or showing it later.
 * File ids and captcha letters are drawn from the world's one generator, so an added or dropped
 * draw changes the values that come after it.
 */
import { fail, found } from '../../http';
import type { Routes } from '../../http';
import { PHONE_PREFIXES } from '../../model/customers/phonePrefixes';
import { placesOf } from '../../model/delivery/postcodes';
import { hex, pick } from '../../rng';
import { text } from '../../shapes';

/** Without letters that look like digits. */
const CAPTCHA_LETTERS = 'ABCDEFGHKLMNPRSTUWXYZ';

/** What forms look up while they are filled in, and where they send files. */
export function forms({ get, post, delete: remove }: Routes): void {
  get('phones/prefixes', () => PHONE_PREFIXES);
  get('postcode/pl/cities', (call) => placesOf(call.filter({ postcode: text }).postcode).map((name) => ({ name })));

  /** Knows the companies of the shop's customers. */
  get('gus/data', (call) => {
    const { nip } = call.filter({ nip: text });
    // Two steps: the nip picks the customer, then the answer is built from that customer's first
    // address that has a company. If either is missing, the handler returns undefined.
    const owner = Object.values(call.world.customers).find(({ company }) => company?.nip === nip);
    const address = owner?.addresses.find(({ company }) => company);
    return (
      address && {
        ...address.company,
        street: address.street,
        property_number: address.house,
        apartment_number: address.flat ?? '',
        zip_code: address.postcode,
        city: address.city,
      }
    );
  });

  post('files', (call) => {
    const { content } = call.body({ content: text });
    const resource = hex(call.world.rng, 16);
    call.session.files[resource] = content;
    return { resource };
  });
  remove('files/:resource', ({ session, params }) => {
    // Called for its check alone: delete would pass over an unknown id in silence, while this
    // makes it an error.
    found(session.files, params.resource);
    delete session.files[params.resource];
  });
  /** In the picture's own size: whoever shows it scales it. */
  get('files/:resource/thumbnails/:size', ({ world, session, params }) => {
    // What is attached to a complaint stays with it, whoever goes on with it.
    const attached = Object.values(world.complaintDrafts).flatMap(({ files }) => files);
    // Complaint drafts are searched first. The session is asked only if no attachment has this id,
    // so a file that has left the session can still be shown from its draft.
    const content =
      attached.find(({ resource }) => resource === params.resource)?.content ?? found(session.files, params.resource);
    // The type is told from how the encoded content begins, not from anything the sender claims.
    // Content with neither beginning ends in the 404 below.
    const type = Object.entries({ iVBOR: 'image/png', '/9j/': 'image/jpeg' }).find(([start]) =>
      content.startsWith(start),
    );
    return { mime_type: type?.[1] ?? fail(404, 'This file is no picture'), content };
  });

  get('captcha/image', ({ world, session }) => {
    const letters = Array.from({ length: 5 }, () => pick(world.rng, [...CAPTCHA_LETTERS]));
    // One captcha per session: a new picture replaces the letters of the one before.
    session.captcha = letters.join('');
    return new Response(drawCaptcha(letters), { headers: { 'content-type': 'image/svg+xml' } });
  });
}

/**
 * Also draws the gateway's captcha. The picture fits five characters: the fifth starts at 24 + 4 *
 * 36 = 168 of 216, and a sixth would start at 204 and be cut off. Characters go into the markup
 * unescaped, so pass plain letters and digits.
 */
export function drawCaptcha(letters: string[]): string {
  const shapes = letters.map(
    (letter, index) =>
      `<text x="${24 + index * 36}" y="${index % 2 ? 46 : 40}" rotate="${index % 2 ? -14 : 12}">${letter}</text>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" width="216" height="64" viewBox="0 0 216 64">
<rect width="216" height="64" fill="#e7ecec"/>
<path d="M0 44C60 8 120 68 216 20M0 16C80 56 140 0 216 48" stroke="#7c8f91" stroke-width="2" fill="none"/>
<g fill="#0e1f21" font-family="monospace" font-size="34" font-weight="700">${shapes.join('')}</g></svg>`;
}
