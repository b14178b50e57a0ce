import { fail, type Call, type Routes } from '../../http';
import { dropStaleAnswers, fieldsFor, isField } from '../../model/complaints/complaintFields';
import { checkComplete } from '../../model/complaints/completeDraft';
import { areasOf, chooseItem, isLate, itemsOf, orderOf, productOfDraft } from '../../model/complaints/complaintItems';
import { fileComplaint } from '../../model/complaints/complaints';
import { chosenTransport, transportsFor } from '../../model/complaints/complaintTransports';
import { daysFor } from '../../model/complaints/complaintDays';
import { orderOfDocument } from '../../model/orders/billingDocuments';
import { guestOrder } from '../../model/orders/past';
import { GUARANTORS } from '../../seed/guarantors';
import { emailAddress, list, number, object, oneOf, optional, text, whole, type Shape } from '../../shapes';
import { complaintItem, knownAddress, purchaseOfDraft } from '../../views/complaint';
import type { ComplaintDraft } from '../../world';
import { checkCaptcha, sameText } from './complaints';

const answer: Shape<string | string[]> = (value, at) =>
  Array.isArray(value) ? list(text)(value, at) : text(value, at);
const fieldValue = object({ fieldCode: text, data: answer });
const category = oneOf('client_address', 'courier_pickup_address');

/**
 * The complaint that a customer is writing, found by the token of its session. Chosen here: the addresses of what it
 * may be about ("categories"), of the days and of the guarantor.
 */
export function complaintDrafts({ get, post, put, delete: remove }: Routes): void {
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
    const order = purchase ? undefined : orderOfDocument(call.world, documentNumber, amount);
    if (!purchase && !order) fail(404, { errors: ['DOCUMENT_NOT_FOUND'] });
    const email = call.customer?.email ?? order?.addresses?.main?.email ?? '';
    begin(call, { order: order?.id ?? null, purchase: purchase?.number, email });
  });
  remove('refund-complaint/summary', (call) => void delete call.world.complaintDrafts[tokenOf(call)]);

  get('refund-complaint/categories', (call) => {
    const draft = draftOf(call);
    const areas = areasOf(call.world, draft).map((name) => ({ name }));
    return {
      areas,
      ...purchaseOfDraft(call.world, draft),
      isIncidentTimeExceeded: isLate(call.world, draft, now(call)),
    };
  });
  get('refund-complaint/products', (call) =>
    itemsOf(call.world, draftOf(call)).map((item) => complaintItem(call.world, item)),
  );
  get('refund-complaint/product', (call) => {
    const draft = draftOf(call);
    const item = itemsOf(call.world, draft).find(({ id }) => id === draft.item);
    return item ? complaintItem(call.world, item) : null;
  });
  put('refund-complaint/product', (call) => {
    chooseItem(call.world, draftOf(call), call.body({ orderItemId: number }).orderItemId);
    dropStale(call);
  });
  remove('refund-complaint/product', (call) => {
    const draft = draftOf(call);
    for (const member of ['item', 'offer', 'service'] as const) delete draft[member];
  });
  get('refund-complaint/guarantor', (call) => {
    const producer = productOfDraft(call.world, draftOf(call))?.producer;
    const guarantor = GUARANTORS.find((it) => it.producer === producer && !it.is_forbidden);
    const [service] = guarantor?.services ?? [];
    return service ? { link: service.url } : null;
  });

  get('refund-complaint/fields/codes', (call) => fieldsFor(call.world, undefined, now(call)).map(({ code }) => code));
  get('refund-complaint/fields/configs', (call) => {
    const draft = call.world.complaintDrafts[call.header('x-refund-session') ?? ''];
    return fieldsFor(call.world, draft, now(call));
  });
  get('refund-complaint/fields', (call) =>
    Object.entries(draftOf(call).fields).map(([fieldCode, data]) => ({ fieldCode, data })),
  );
  put('refund-complaint/fields', (call) => keep(call, call.bodyAs(list(fieldValue))));
  put('refund-complaint/fields/one', (call) => keep(call, [call.body({ fieldCode: text, data: answer })]));
  get('refund-complaint/fields/:code', (call) => {
    const { code } = call.params;
    const data = draftOf(call).fields[code];
    return data === undefined ? null : { fieldCode: code, data };
  });
  remove('refund-complaint/fields/:code', (call) => void delete draftOf(call).fields[call.params.code]);
  get('refund-complaint/dates/:code', (call) => daysFor(call.world, draftOf(call), call.params.code, now(call)));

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

  get('refund-complaint/transports', (call) => {
    const draft = draftOf(call);
    const chosen = chosenTransport(call.world, draft);
    return transportsFor(call.world, draft).map((it) => ({ ...it, selected: it.code === chosen }));
  });
  get('refund-complaint/transport', (call) => {
    const draft = draftOf(call);
    const chosen = chosenTransport(call.world, draft);
    return transportsFor(call.world, draft).find(({ code }) => code === chosen) ?? null;
  });
  put('refund-complaint/transports', (call) => {
    const draft = draftOf(call);
    const { code } = call.body({ code: text });
    if (!transportsFor(call.world, draft).some((it) => it.code === code)) fail(400, { errors: ['UNKNOWN_TRANSPORT'] });
    draft.fields.transport_code = code;
    dropStale(call);
  });
  remove('refund-complaint/transports', (call) => {
    delete draftOf(call).fields.transport_code;
    dropStale(call);
  });

  get('refund-complaint/contact-details', (call) => draftOf(call).contact ?? null);
  put('refund-complaint/contact-details', (call) => {
    draftOf(call).contact = call.body({ email: emailAddress });
  });
  get('refund-complaint/address', (call) => {
    const draft = draftOf(call);
    const { addresses } = draft;
    const own = knownAddress(orderOf(call.world, draft), call.customer);
    return { ...(own && { client_address: own }), ...addresses };
  });
  put('refund-complaint/address/:category', (call) => {
    const address = call.body({
      addressType: oneOf('person', 'company'),
      email: emailAddress,
      phonePrefix: text,
      phoneNumber: text,

      street: text,
      houseNumber: text,
      apartmentNumber: optional(text),
      postCode: text,
      city: text,
      country: text,
      firstName: optional(text),
      lastName: optional(text),
      company: optional(text),
      nip: optional(text),
    });
    (draftOf(call).addresses ??= {})[category(call.params.category, 'category')] = address;
  });
  remove('refund-complaint/address/:category', (call) => {
    delete draftOf(call).addresses?.[category(call.params.category, 'category')];
  });

  post('refund-complaint/save', (call) => {
    const session = tokenOf(call);
    // Whoever asks again has lost the answer.
    const filed = Object.values(call.world.complaints).find((it) => it.session === session);
    if (filed) return { hash: filed.hash, number: filed.number };
    const draft = draftOf(call);
    checkComplete(call.world, draft, now(call));
    const chosen = chosenTransport(call.world, draft);
    if (chosen) draft.fields.transport_code = chosen;
    const complaint = fileComplaint(call.sandbox, draft, call.customer?.id ?? null);
    complaint.session = session;
    delete call.world.complaintDrafts[session];
    (call.session.known_complaints ??= []).push(complaint.hash);
    return { hash: complaint.hash, number: complaint.number };
  });
}

const now = ({ sandbox }: Call) => sandbox.clock.now();

function tokenOf(call: Call): string {
  return call.header('x-refund-session') || fail(400, { errors: ['NO_COMPLAINT_SESSION'] });
}

function begin(call: Call, purchase: Pick<ComplaintDraft, 'order' | 'purchase' | 'email'>): void {
  call.world.complaintDrafts[tokenOf(call)] = { ...purchase, fields: {}, files: [] };
}

function draftOf(call: Call): ComplaintDraft {
  return call.world.complaintDrafts[tokenOf(call)] ?? fail(404, { errors: ['NO_COMPLAINT_DRAFT'] });
}

function keep(call: Call, values: { fieldCode: string; data: string | string[] }[]): void {
  const { fields } = draftOf(call);
  for (const { fieldCode, data } of values) {
    if (!isField(fieldCode)) fail(400, { errors: ['UNKNOWN_FIELD'] });
    fields[fieldCode] = data;
  }
  dropStale(call);
}

function dropStale(call: Call): void {
  dropStaleAnswers(call.world, draftOf(call), now(call));
}
