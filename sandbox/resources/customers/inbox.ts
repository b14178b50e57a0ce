/*
 * Keeps the notifications of each customer in an inbox, newest first, and serves them in pages.
 * Those from the shop's app and those from the panel both go through `deliver`, which adds the id,
 * the time and the unread mark. `shown` turns a stored entry into the form that the client reads.
 */
import { found, type Routes } from '../../http';
import { isoTime } from '../../model/time';
import { flag, list, number, optional, text } from '../../shapes';
import type { Customer, InboxEntry } from '../../world';

const PATH = 'customers/push-notifications';

/** The notifications that a customer was sent. */
export function inbox({ get, post, put }: Routes): void {
  get(PATH, (call) => {
    const {
      is_viewed,
      limit = 20,
      page = 1,
    } = call.filter({
      is_viewed: optional(flag),
      limit: optional(number),
      page: optional(number),
    });
    // Without `is_viewed` both kinds stay. The total is counted after this filter but before
    // paging.
    const all = (call.owner.inbox ?? []).filter(({ viewed }) => is_viewed === undefined || viewed === is_viewed);
    return {
      elements: all.slice((page - 1) * limit, page * limit).map((entry) => shown(entry, call.viewer.origin)),
      total_count: all.length,
    };
  });

  put(`${PATH}/viewed`, (call) => {
    const { ids } = call.body({ ids: list(number) });
    // The record holds the inbox entries themselves, so marking one below changes the inbox. It's
    // built from the owner's inbox alone, so nobody else's entries can be marked.
    const entries = Object.fromEntries((call.owner.inbox ?? []).map((entry) => [entry.id, entry]));
    for (const id of ids) found(entries, id).viewed = true;
  });

  post(`${PATH}/external`, (call) => {
    const { notifications } = call.body({
      notifications: list((value) => value as Record<'title' | 'body' | 'action_type' | 'action_payload', string>),
    });
    // Each one is put in front, so the last of the batch ends up on top.
    for (const { title, body, action_type: action, action_payload: payload } of notifications)
      deliver(call, call.owner, { title, text: body, action, payload });
  });

  /** From the panel, whose page hands it to the phones that are open. */
  post('/_sandbox/notifications', (call) => {
    const body = call.body({ email: text, title: text, text, action: text, payload: text });
    // The address only picks the receiver and is kept out of the stored entry.
    const { email, ...notification } = body;
    const customer = found(
      Object.fromEntries(Object.values(call.world.customers).map((one) => [one.email, one])),
      email,
    );
    return { id: deliver(call, customer, notification).id };
  });
}

/**
 * The type of the argument that handlers given to `get` receive, worked out from `Routes` itself.
 */
type Sender = Parameters<Parameters<Routes['get']>[1]>[0];

function deliver(
  { world, viewer }: Sender,
  customer: Customer,
  notification: Pick<InboxEntry, 'title' | 'text' | 'action' | 'payload'>,
): InboxEntry {
  const entry = { ...notification, id: (world.lastId += 1), viewed: false, sent: viewer.now };
  // Putting the entry in front keeps the order that paging relies on: page 1 holds the newest. The
  // inbox is created with the first delivery.
  customer.inbox = [entry, ...(customer.inbox ?? [])];
  return entry;
}

/**
 * A payload that starts with "/" gets the origin in front, so "/cart" becomes a full address,
 * while others go out unchanged. Entries without `of_order` are reported as marketing.
 */
function shown(
  { id, title, text: messageBody, action, payload, viewed, sent, of_order: isOfOrder }: InboxEntry,
  origin: string,
) {
  return {
    id,
    title,
    message: { messageBody, actionType: action, actionPayload: payload?.startsWith('/') ? origin + payload : payload },
    is_viewed: viewed,
    created_at: isoTime(sent),
    subject_type: isOfOrder ? 'order' : 'marketing',
  };
}
