import { drawPicture } from '../../draw';
import { fail, found, type Call, type Routes } from '../../http';
import { fieldsFor, isField, type Answers } from '../../model/complaints/complaintFields';
import { complaintsOf, fileComplaint, withdraw } from '../../model/complaints/complaints';
import { lookOf } from '../../model/complaints/complaintStatuses';
import { shopPurchasesOf } from '../../model/complaints/shopPurchases';
import { findOrders, ordersOf } from '../../model/orders/customerOrders';
import { guestOrder } from '../../model/orders/past';
import { GUARANTORS } from '../../seed/guarantors';
import { list, number, object, oneOf, optional, text, whole, type Shape } from '../../shapes';
import {
  configsOf,
  complainableOrder,
  complainablePurchase,
  complaintEntry,
  wholeComplaint,
} from '../../views/complaint';
import { picturePath } from '../../views/description';
import { pdfFile } from '../../views/pdf';
import type { Complaint, ComplaintDraft } from '../../world';
import { svg } from '../shop/pictures';

const answer: Shape<string | string[]> = (value, at) =>
  Array.isArray(value) ? list(text)(value, at) : text(value, at);
const fieldValue = object({ fieldCode: text, data: answer });

/** The complaint that a customer is writing, found by the token of its session, and those that were filed. */
export function complaints({ get, post, put, delete: remove }: Routes): void {
  put('refund-complaint/order-email', (call) => {
    checkCaptcha(call);
    const { orderNumber, email } = call.body({ orderNumber: text, email: text });
    guestOrder(call.sandbox);
    const order = Object.values(call.world.orders).find(
      (it) => it.number === orderNumber && sameText(it.addresses?.main?.email, email),
    );
    if (!order) fail(404, { errors: ['ORDER_NOT_FOUND'] });
    begin(call, { order: order.id, email });
  });
  put('refund-complaint/document-amount', (call) => {
    checkCaptcha(call);
    const { documentNumber, amount } = call.body({ documentNumber: text, amount: whole(1) });
    const purchase = call.world.shopPurchases.find((it) => it.number === documentNumber && it.total === amount);
    if (!purchase) fail(404, { errors: ['DOCUMENT_NOT_FOUND'] });
    begin(call, { order: null, purchase: documentNumber, email: call.customer?.email ?? '' });
  });
  remove('refund-complaint/summary', (call) => void delete call.world.complaintDrafts[tokenOf(call)]);

  get('refund-complaint/fields/codes', () => fieldsFor({}).map(({ code }) => code));
  get('refund-complaint/fields/configs', (call) => {
    const draft = call.world.complaintDrafts[call.header('x-refund-session') ?? ''];
    return fieldsFor((draft?.fields ?? {}) as Answers);
  });
  get('refund-complaint/fields-refund/:hash/configs', (call) => configsOf(knownComplaint(call, call.params.hash)));
  get('refund-complaint/fields', (call) =>
    Object.entries(draftOf(call).fields).map(([fieldCode, data]) => ({ fieldCode, data })),
  );
  put('refund-complaint/fields', (call) => {
    for (const value of call.bodyAs(list(fieldValue))) keep(draftOf(call), value);
  });
  put('refund-complaint/fields/one', (call) => keep(draftOf(call), call.body({ fieldCode: text, data: answer })));
  get('refund-complaint/fields/:code', (call) => {
    const { code } = call.params;
    return { fieldCode: code, data: found(draftOf(call).fields, code) };
  });
  remove('refund-complaint/fields/:code', (call) => void delete draftOf(call).fields[call.params.code]);

  get('refund-complaint/files', (call) =>
    draftOf(call).files.map(({ filename, resource, size, type }) => ({ filename, resource, size, type })),
  );
  put('refund-complaint/files', (call) => {
    const entry = object({ filename: text, resource: text, size: number, type: oneOf('normal', 'serial_number') });
    const { files } = call.body({ files: list(entry) });
    const draft = draftOf(call);
    draft.files = files.map((file) => {
      const former = draft.files.find(({ resource }) => resource === file.resource);
      const content = former?.content ?? call.session.files[file.resource];
      return { ...file, content: content ?? fail(400, { errors: ['UNKNOWN_ATTACHMENT'] }) };
    });
  });

  post('refund-complaint/save', (call) => {
    const draft = draftOf(call);
    if (!draft.fields.description) fail(409, { errors: ['DESCRIPTION_MISSING'] });
    const { hash, number: complaintNumber } = fileComplaint(call.sandbox, draft, call.customer?.id ?? null);
    delete call.world.complaintDrafts[tokenOf(call)];
    (call.session.known_complaints ??= []).push(hash);
    return { hash, number: complaintNumber };
  });

  get('refund-complaint/details/:hash', (call) => wholeComplaint(call.world, knownComplaint(call, call.params.hash)));
  put('refund-complaint/finish', (call) => {
    const { hash, complaintFinishReasonDetails } = call.body({
      ...{ hash: text, complaintFinishReason: text, complaintFinishReasonDetails: text },
    });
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
    const filed = complaintsOf(call.world, call.owner).filter((complaint) => types.includes(lookOf(complaint).type));
    return paged(call, filed, (complaint) => complaintEntry(call.world, complaint));
  });
  get('refund-complaint/orders', (call) => {
    const { search: phrase } = call.filter({ search: optional(text) });
    const { orders } = findOrders(ordersOf(call.world, call.owner), { phrase });
    return paged(call, orders, (order) => complainableOrder(call.world, order));
  });
  get('refund-complaint/documents', (call) =>
    paged(call, shopPurchasesOf(call.world, call.owner), (purchase) => complainablePurchase(call.world, purchase)),
  );
  get('refund-complaint/guarantors', () => GUARANTORS);
  get('refund/status-by-type', (call) => {
    checkCaptcha(call);
    const { number: wanted } = call.filter({ number: text });
    const { name, description } = lookOf(byNumber(call, wanted));
    return { name, description };
  });
  get('refund-complaint/find', (call) => {
    const { number: wanted, email } = call.filter({ number: text, email: text });
    const complaint = byNumber(call, wanted);
    if (!sameText(complaint.email, email)) fail(404, { errors: ['COMPLAINT_NOT_FOUND'] });
    (call.session.known_complaints ??= []).push(complaint.hash);
    return { hash: complaint.hash };
  });

  /** The browser fetches it by itself, without a token; nobody guesses the address. */
  get('refund-complaint/attachment/:hash/:resource', ({ world, params }) => {
    const { files, offer } = found(world.complaints, params.hash);
    const file = files.find(({ resource }) => resource === params.resource) ?? fail(404);
    if (file.content) {
      const type = file.content.startsWith('iVBOR') ? 'image/png' : 'image/jpeg';
      return new Response(Buffer.from(file.content, 'base64'), { headers: { 'content-type': type } });
    }
    return svg(drawPicture(world, picturePath(world.products[world.offers[offer!].product_id], 1))!);
  });
}

/** A form with a captcha sends what was read in its picture. */
function checkCaptcha(call: Call): void {
  const typed = call.header('x-captcha');
  if (typed === null) return;
  const letters = call.session.captcha;
  delete call.session.captcha;
  if (typed.trim().toUpperCase() !== letters) fail(412, { message: 'Przepisz kod z obrazka jeszcze raz.' });
}

function tokenOf(call: Call): string {
  return call.header('x-refund-session') || fail(400, { errors: ['NO_COMPLAINT_SESSION'] });
}

function begin(call: Call, purchase: Pick<ComplaintDraft, 'order' | 'purchase' | 'email'>): void {
  call.world.complaintDrafts[tokenOf(call)] = { ...purchase, fields: {}, files: [] };
}

function draftOf(call: Call): ComplaintDraft {
  return call.world.complaintDrafts[tokenOf(call)] ?? fail(404, { errors: ['NO_COMPLAINT_DRAFT'] });
}

function keep(draft: ComplaintDraft, { fieldCode, data }: { fieldCode: string; data: string | string[] }): void {
  if (!isField(fieldCode)) fail(400, { errors: ['UNKNOWN_FIELD'] });
  draft.fields[fieldCode] = data;
}

function byNumber(call: Call, wanted: string): Complaint {
  const complaint = Object.values(call.world.complaints).find((it) => it.number === wanted.trim());
  return complaint ?? fail(404, { errors: ['COMPLAINT_NOT_FOUND'] });
}

function knownComplaint({ world, customer, session }: Call, hash: string): Complaint {
  const complaint = world.complaints[hash] ?? fail(404, { errors: ['COMPLAINT_NOT_FOUND'] });
  const isKnown = customer?.id === complaint.customer || session.known_complaints?.includes(hash);
  return isKnown ? complaint : fail(403, { errors: ['NOT_YOUR_COMPLAINT'] });
}

function paged<T>(call: Call, all: T[], show: (entry: T) => unknown) {
  const limit = Number(call.header('pagination-limit')) || 10;
  const page = Number(call.header('pagination-page')) || 1;
  const elements = all.slice((page - 1) * limit, page * limit).map(show);
  return { elements, pagination: { page, limit, total: all.length } };
}

function sameText(one: string | undefined, other: string): boolean {
  return one?.toLowerCase() === other.trim().toLowerCase();
}
