/*
 * Lists how a filed return or complaint differs from the text of the screen it was sent from.
 * Facts are looked up in the text after both are stripped to letters and digits, while sums and
 * account numbers are picked out of the text by pattern and must be equal. An empty list means
 * that the two agree; the rules also use its length to find the likeliest screen.
 */
import { sum } from '../../sandbox/model/cart/basket';
import { methodOf } from '../../sandbox/model/returns/returnMethods';
import { piecesOf } from '../../sandbox/model/returns/returns';
import type { Complaint, Return, World } from '../../sandbox/world';
import type { SendTap } from './Ledger';

/** Letters and digits alone: the screen sets spaces, dashes and phone numbers in its own way. */
const plain = (text: string) => text.toLowerCase().replace(/[^\p{L}\d]/gu, '');
/**
 * Two digits and six groups of four, with or without spaces between them, make the 26 digits of an
 * account.
 */
const accountsIn = (text: string) => [...text.matchAll(/\d{2}(?: ?\d{4}){6}/g)].map(([account]) => plain(account));

const TRANSPORTS: Record<string, string> = {
  complaint_courier: 'Kurier odbierze produkt',
  complaint_parcel_locker: 'Nadam w automacie',
  complaint_stationary_shop: 'Oddam produkt w sklepie',
  complaint_home_service: 'Serwis przyjedzie',
};

/** In grosze. */
export function amountsIn(text: string): number[] {
  // "1 299,90 zł" gives 129990, and "49 zł" gets 00 for its missing part and becomes 4900. Spaces
  // join digits but line breaks don't, so a number on the line above stays out of the amount.
  return [...text.matchAll(/(\d[\d ]*)(?:,(\d\d))? ?zł/g)].map(([, whole, part = '00']) =>
    Number(whole.replaceAll(' ', '') + part),
  );
}

/** What a return says and the screen that it was sent from didn't, or the other way round. */
export function differencesOfReturn(world: World, filed: Return, { text }: SendTap): string[] {
  const { order, lines, method, sender, bank_account } = filed;
  // Each piece of the return has to belong to its order: one that isn't found would make the lines
  // below throw.
  const pieces = lines.map(({ piece }) => piecesOf(world.orders[order]).find((it) => it.piece === piece)!);
  return [
    ...missing(text, [
      ...lines.flatMap(({ reason, info = '' }) => [reason, info]),
      ...pieces.map(({ line }) => line.name),
      methodOf(method)?.name,
      sender.first_name,
      sender.last_name,
      sender.email,
      sender.phone_number,
    ]),
    ...differ(
      'the products cost',
      sum(amountsIn(text), Number),
      sum(pieces, ({ line }) => line.price),
    ),
    ...differ('the account is', accountsIn(text).join(), plain(bank_account)),
  ];
}

export function differencesOfComplaint(filed: Complaint, { text, picked }: SendTap, product = ''): string[] {
  const { fields, addresses = {}, service } = filed;
  const { complaint_reason, description, expected_solution, digital_product_issue, serial_number } = fields;
  const { client_address: client } = addresses;
  // Without the fallback a missing number would turn into the word "undefined" and never equal the
  // empty text of a screen without an account.
  const account = String(fields.bank_account_number ?? '');
  return [
    ...missing(text, [
      complaint_reason,
      description,
      expected_solution,
      digital_product_issue,
      serial_number,
      TRANSPORTS[String(fields.transport_code)],
      client?.email,
      client?.street,
      client?.houseNumber,
      client?.phoneNumber,
    ]),
    ...(picked ? missing(picked, [service ?? product]) : []),
    ...differ('the account is', accountsIn(text).join(), plain(account)),
  ];
}

function missing(text: string, facts: (string | string[] | undefined)[]): string[] {
  const shown = plain(text);
  // Facts that are empty or undefined are passed over. A list is joined with commas, which plain
  // drops, so its entries must follow one another on the screen in the same order.
  return facts.flatMap((fact) => (fact && !shown.includes(plain(String(fact))) ? `"${String(fact)}" isn't there` : []));
}

function differ<T>(what: string, shown: T, held: T): string[] {
  return shown === held ? [] : [`${what} ${String(held)}, and the screen had ${String(shown)}`];
}
