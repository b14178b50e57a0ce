/*
 * Finds out whose things are on a path or in a text. ownerOfPath takes the ids from an address of
 * the private kind and looks them up among returns, documents, orders, complaints, addresses and
 * gift cards. tracesOf goes the other way, from a customer to the marks that would give them away
 * in a text. Both only read the world.
 */
import type { World } from '../../sandbox/world';

const PRIVATE =
  /^\/api\/(?:refund|refund-complaint|invoices|customers\/(?:addresses|documents|orders)|giftcards\/profiles)\/(.+)/;

/** The id of the customer whose document, photo, address or order a path leads to, if it leads to any. */
export function ownerOfPath(world: World, path: string): number | undefined {
  // Parts without a digit, or with three characters or fewer, aren't taken for ids. From
  // "/api/refund/attachment/ab12cd" only "ab12cd" is left.
  const keys =
    PRIVATE.exec(path)?.[1]
      .split('/')
      .filter((part) => /\d/.test(part) && part.length > 3) ?? [];
  return keys.map((key) => ownerOf(world, key)).find(Boolean);
}

function ownerOf(world: World, key: string): number | undefined {
  // The key may be the return's own hash or that of a photo in one of its lines.
  const returned = Object.values(world.returns).find(
    ({ hash, lines }) => hash === key || lines.some(({ photos }) => photos.some((photo) => photo.hash === key)),
  );
  const id = returned?.order ?? world.documents[key]?.order;
  // When neither a return nor a document has led to an order, the key itself may be the order's
  // id, number or hash.
  const order = Object.values(world.orders).find(
    (one) => one.id === id || [String(one.id), one.number, one.unique_hash].includes(key),
  );
  const isTheirs = ({ id: own }: { id: number }) => String(own) === key;
  const customer = Object.values(world.customers).find(
    ({ addresses, gift_cards }) =>
      addresses.some(isTheirs) || gift_cards.some((number) => isTheirs(world.gift_cards[number])),
  );
  return order?.customer ?? world.complaints[key]?.customer ?? customer?.id;
}

/** What a text holds of a customer's person, addresses, orders and papers. */
export function tracesOf(world: World, customer: number, text: string): string[] {
  const { email, firstname, lastname, phone, card_number, addresses, company } = world.customers[customer];
  const orders = Object.values(world.orders).filter((order) => order.customer === customer);
  const isTheirs = ({ order }: { order: number }) => orders.some(({ id }) => id === order);
  const marks = [
    email,
    phone,
    card_number,
    `${firstname} ${lastname}`,
    `Cześć, ${firstname}`,
    // Guests live at number 8, and a company's address stands in the public register.
    ...addresses.flatMap(({ street, house }) => (house === '8' || company ? [] : `${street} ${house}`)),
    ...orders.map(({ number }) => number),
    ...Object.values(world.documents).flatMap((document) => (isTheirs(document) ? document.number : [])),
  ];
  const numbers = [
    ...Object.values(world.returns).filter(isTheirs),
    ...Object.values(world.complaints).filter((complaint) => complaint.customer === customer),
  ].map(({ number }) => number);
  // Phone and card numbers are shown in groups: "500 600 007" becomes "500600007". The space in
  // "Lipowa 12" stays, as there is no digit before it.
  const joined = text.replace(/(?<=\d)[ -](?=\d)/g, '');
  // Numbers of returns and complaints have to stand alone, or 123 would be found inside 51234.
  const words = new Set(text.split(/[^\d]+/));
  return [...marks.filter((mark) => mark && joined.includes(mark)), ...numbers.filter((number) => words.has(number))];
}
