import type { World } from '../world';
import type { FormField } from './shop/contactForms';

/** Elements and attributes that were meant as text carry this attribute; whatever runs calls `hostile()`. */
const MARKUP = `"' data-hostile><img src=x data-hostile onerror=hostile()><b data-hostile>&amp;</b>{{hostile()}}`;
/** Writes the rest of its line from right to left. */
const TURN = '\u202E';
/** A request that takes it for a path ends at "/escaped". */
const STEPS = '../../escaped/?a=%#$&';
const LONG_WORD = 'Wielo'.repeat(100);

/** By a style and by a class of the application's pages it would lie over everything. Its colour is welcome. */
const COVER =
  '<b title="cover" class="ion-page" style="position:fixed;inset:0;z-index:99999;color:#c00000">Zaloguj się</b>';

/** For what is HTML by right, such as an alert: its elements may stay, but none may leave its place, and nothing may run. */
export const HOSTILE_HTML = `<img src="/media/payments/bank-101.svg" alt="" width="1" onload="hostile()"><script>hostile()</script><svg width="0" height="0" onload ="hostile()"></svg> <a href="javascript:hostile()">"${STEPS}"</a> ${COVER} ${LONG_WORD}`;

/** It begins as before, so that people and tests still find it. */
export function hostile(name: string, { isLong = true } = {}): string {
  return `${name} ${MARKUP} ${TURN}${STEPS}${isLong ? ` ${LONG_WORD}` : ''}`;
}

/** For the names in the sandbox's own tables, which no world holds. */
export function nameIn(world: World, name: string): string {
  return world.isHostile ? hostile(name) : name;
}

/** The same for markup. */
export function htmlIn(world: World, html: string): string {
  return world.isHostile ? `${html} ${HOSTILE_HTML}` : html;
}

/** For a link that somebody else sets, such as a courier. */
export function linkIn(world: World, link: string): string {
  return world.isHostile ? 'javascript:hostile()' : link;
}

/** Their labels and hints are HTML by right, the names of their choices are not. */
export function fieldsIn(world: World, fields: FormField[]): FormField[] {
  if (!world.isHostile) return fields;
  return fields.map((field) => ({
    ...field,
    fields: field.fields && fieldsIn(world, field.fields),
    options: field.options && mapKeys(field.options, hostile),
    html_options: Object.fromEntries(
      Object.entries(field.html_options).map(([name, text]) => {
        return [name, HTML_OPTIONS.includes(name) && text ? `${String(text)} ${HOSTILE_HTML}` : text];
      }),
    ),
  }));
}

const HTML_OPTIONS = ['label', 'content', 'additional_information'];
const mapKeys = (texts: Record<string, string>, change: (name: string) => string) =>
  Object.fromEntries(Object.entries(texts).map(([name, value]) => [change(name), value]));

/** Gives the worst of names to all that somebody outside the shop's team may name. A reset takes them back. */
export function makeHostile(world: World): void {
  if (world.isHostile) return;
  world.isHostile = true;
  for (const product of Object.values(world.products)) {
    spoil(product, 'name');
    // A seller writes the description of what only sellers have.
    if (!world.offers[product.product_id * 10]) {
      product.description = `<p>${HOSTILE_HTML}</p>`;
    }
  }
  for (const { traits } of Object.values(world.products)) {
    if (traits?.outlet) traits.outlet.description += `<p><strong>${HOSTILE_HTML}</strong></p>`;
  }
  for (const seller of Object.values(world.sellers)) {
    if (seller.identifier !== '0') spoil(seller, 'name', 'company', 'description');
  }
  for (const opinion of Object.values(world.opinions)) {
    spoil(opinion, 'nick', 'title', 'content');
    if (opinion.reply) opinion.reply += HOSTILE_HTML;
  }
  for (const store of Object.values(world.stores)) {
    spoil(store, 'name');
    spoil(store.address, 'street');
  }
  for (const point of Object.values(world.points)) {
    spoil(point, 'description');
    spoil(point.address, 'street');
  }
  for (const customer of Object.values(world.customers)) {
    spoil(customer, 'firstname', 'lastname');
    for (const address of customer.addresses) spoil(address, 'firstname', 'lastname', 'street', 'label');
    for (const entry of customer.inbox ?? []) {
      spoil(entry, 'title', 'text');
      if (entry.action === 'OPEN_URL') entry.payload = 'java\nscript:hostile()';
    }
    for (const { company } of [customer, ...customer.addresses]) if (company) spoil(company, 'name');
  }
}

function spoil<K extends string>(record: Partial<Record<K, string>>, ...fields: K[]): void {
  for (const field of fields) {
    const text = record[field];
    if (text && !text.includes(MARKUP)) record[field] = hostile(text);
  }
}
