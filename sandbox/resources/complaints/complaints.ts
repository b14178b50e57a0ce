/*
 * Registers the routes by which customers list, read, withdraw and print their complaints, and see
 * which orders and shop purchases one can still be filed for. A complaint is mostly reached by its
 * hash through `knownComplaint`, which wants either the customer who filed it or a session that
 * found it before. That second way begins at the find route, which matches number and e-mail and
 * notes the hash in the session, so it has to run before a visitor opens the details. Long lists
 * go through `paged`, which takes page and size from request headers.
 */
import { drawPicture } from '../../draw';
import { fail, found, type Call, type Routes } from '../../http';
import { isComplainable } from '../../model/complaints/complaintItems';
import { complaintsOf, withdraw } from '../../model/complaints/complaints';
import { lookOf } from '../../model/complaints/complaintStatuses';
import { shopPurchasesOf } from '../../model/complaints/shopPurchases';
import { findOrders, ordersOf } from '../../model/orders/customerOrders';
import { GUARANTORS } from '../../seed/guarantors';
import { list, number, optional, text } from '../../shapes';
import {
  configsOf,
  complainableOrder,
  complainablePurchase,
  complaintEntry,
  wholeComplaint,
} from '../../views/complaint';
import { picturePath } from '../../views/description';
import { pdfFile } from '../../views/pdf';
import type { Complaint } from '../../world';
import { svg } from '../shop/pictures';

/** The complaints that were filed, and what one can begin with. */
export function complaints({ get, put }: Routes): void {
  get('refund-complaint/fields-refund/:hash/configs', (call) =>
    configsOf(call.world, knownComplaint(call, call.params.hash)),
  );
  get('refund-complaint/details/:hash', (call) => wholeComplaint(call.world, knownComplaint(call, call.params.hash)));
  put('refund-complaint/finish', (call) => {
    const { hash, complaintFinishReasonDetails } = call.body({
      hash: text,
      complaintFinishReason: text,
      complaintFinishReasonDetails: text,
    });
    // A reason made of spaces counts as missing, so "   " gets a 400 before the complaint is
    // looked up or changed.
    if (!complaintFinishReasonDetails.trim()) fail(400, { errors: ['REASON_MISSING'] });
    withdraw(call.sandbox, knownComplaint(call, hash));
  });
  get('refund-complaint/pdf/:hash', (call) => {
    const complaint = knownComplaint(call, call.params.hash);
    const { refundNumber, productName, description } = wholeComplaint(call.world, complaint);
    return pdfFile(`Reklamacja-${refundNumber}.pdf`, `Reklamacja ${refundNumber}`, [productName, description]);
  });

  // Chosen here, as is the list of guarantors.
  get('refund-complaint/list', (call) => {
    const { status_type: types } = call.filter({ status_type: list(number) });
    // The filter compares the type that `lookOf` derives, not a field of the complaint itself.
    // With an empty list of types nothing matches.
    const filed = complaintsOf(call.world, call.owner).filter((complaint) => types.includes(lookOf(complaint).type));
    return paged(call, filed, (complaint) => complaintEntry(call.world, complaint));
  });
  get('refund-complaint/orders', (call) => {
    const { search: phrase } = call.filter({ search: optional(text) });
    // Orders are narrowed to the complainable ones first, by the viewer's clock, so the phrase
    // searches among those alone and the total counts no others.
    const complainable = ordersOf(call.world, call.owner).filter((order) => isComplainable(order, call.viewer.now));
    const { orders } = findOrders(complainable, { phrase });
    return paged(call, orders, (order) => complainableOrder(call.world, order));
  });
  get('refund-complaint/documents', (call) =>
    paged(call, shopPurchasesOf(call.world, call.owner), (purchase) => complainablePurchase(call.world, purchase)),
  );
  // Service addresses are kept without an origin and get the viewer's here. The spreads build new
  // objects, so the shared seed stays as it is for the next request.
  get('refund-complaint/guarantors', ({ viewer }) =>
    GUARANTORS.map((guarantor) => ({
      ...guarantor,
      services: guarantor.services.map((service) => ({ ...service, url: viewer.origin + service.url })),
    })),
  );
  get('refund/status-by-type', (call) => {
    // Comes before the lookup, so mistyped letters answer 412 whether or not such a number exists.
    checkCaptcha(call);
    const { number: wanted } = call.filter({ number: text });
    const { name, description } = lookOf(byNumber(call, wanted));
    return { name, description };
  });
  get('refund-complaint/find', (call) => {
    const { number: wanted, email } = call.filter({ number: text, email: text });
    const complaint = byNumber(call, wanted);
    // A wrong e-mail gets the same 404 as an unknown number, so the answer doesn't tell which of
    // the two was wrong.
    if (!sameText(complaint.email, email)) fail(404, { errors: ['COMPLAINT_NOT_FOUND'] });
    // Without this note `knownComplaint` would answer 403 to a visitor who isn't logged in as the
    // one who filed it. The list is made at the first find; a repeated find adds the hash again,
    // which `includes` doesn't mind.
    (call.session.known_complaints ??= []).push(complaint.hash);
    return { hash: complaint.hash };
  });

  /** The browser fetches it by itself, without a token; nobody guesses the address. */
  get('refund-complaint/attachment/:hash/:resource', ({ world, params }) => {
    const { files, offer } = found(world.complaints, params.hash);
    const file = files.find(({ resource }) => resource === params.resource) ?? fail(404);
    if (file.content) {
      // The type is told from how the base64 text begins: the start of a PNG gives image/png, and
      // everything else goes out as JPEG.
      const type = file.content.startsWith('iVBOR') ? 'image/png' : 'image/jpeg';
      return new Response(Buffer.from(file.content, 'base64'), { headers: { 'content-type': type } });
    }
    // An attachment without content is shown as a drawing of the complained product. This path
    // needs the complaint to have an offer, as the product is reached through it.
    return svg(drawPicture(world, picturePath(world.products[world.offers[offer!].product_id], 1))!);
  });
}

/** A form with a captcha sends what was read in its picture. */
export function checkCaptcha(call: Call): void {
  const typed = call.header('x-captcha');
  if (typed === null || call.isProtected) return;
  const letters = call.session.captcha;
  // The letters are used up by one attempt, right or wrong, so the next attempt needs a new
  // picture.
  delete call.session.captcha;
  // What was typed is put in upper case, so the session must hold upper-case letters. With none in
  // the session the comparison can't succeed and the answer is 412.
  if (typed.trim().toUpperCase() !== letters) fail(412, { message: 'Przepisz kod z obrazka jeszcze raz.' });
}

function byNumber(call: Call, wanted: string): Complaint {
  // Complaints are keyed by hash, so a number needs a scan. Only the wanted text is trimmed: " 12
  // " finds "12".
  const complaint = Object.values(call.world.complaints).find((it) => it.number === wanted.trim());
  return complaint ?? fail(404, { errors: ['COMPLAINT_NOT_FOUND'] });
}

function knownComplaint({ world, customer, session }: Call, hash: string): Complaint {
  // An unknown hash ends here with a 404, so a 403 below means that the complaint exists but
  // belongs to somebody else.
  const complaint = world.complaints[hash] ?? fail(404, { errors: ['COMPLAINT_NOT_FOUND'] });
  const isKnown = customer?.id === complaint.customer || session.known_complaints?.includes(hash);
  return isKnown ? complaint : fail(403, { errors: ['NOT_YOUR_COMPLAINT'] });
}

function paged<T>(call: Call, all: T[], show: (entry: T) => unknown) {
  // A missing header, a 0 or a text that is no number all turn into a falsy value and so into the
  // default.
  const limit = Number(call.header('pagination-limit')) || 10;
  const page = Number(call.header('pagination-page')) || 1;
  // Page 2 with a limit of 10 takes entries 10 to 19. `show` runs for that page only, and a page
  // past the end is empty while the total stays right.
  const elements = all.slice((page - 1) * limit, page * limit).map(show);
  return { elements, pagination: { page, limit, total: all.length } };
}

export function sameText(one: string | undefined, other: string): boolean {
  // Only the second text is trimmed. A missing first one never matches, not even an empty second
  // one.
  return one?.toLowerCase() === other.trim().toLowerCase();
}
