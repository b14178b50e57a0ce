// How the specifications of several offers are lined up.
import { isEqual } from '@/framework/utils/objects/isEqual';
import type { Offer, OfferAttribute } from '@/services/product/records';

export type AttributeGroup = NonNullable<Offer['specification']>[number];

/** Of several with that name, the one in the last group. */
export function getAttribute(offer: Offer, name: string): OfferAttribute | null {
  const found = (offer.specification ?? []).flatMap(
    ({ attributes }) => attributes.find((each) => each.name === name) ?? [],
  );
  return found.at(-1) ?? null;
}

export function attributeValues(offer: Offer, name: string): string {
  return getAttribute(offer, name)?.values.join(', ') ?? '';
}

/** Each group once, as the first offer that has it lists it. */
export function getAttributeGroups(offers: readonly Offer[]): AttributeGroup[] {
  const all = offers.flatMap(({ specification }) => specification ?? []);
  return all.filter((group, index) => all.findIndex(({ name }) => name === group.name) === index);
}

/** An offer that lacks the attribute differs too. */
export function checkDifferences(offers: readonly Offer[], name: string): boolean {
  const values = offers.map((offer) => getAttribute(offer, name)?.values);
  return values.some((each) => !each || !isEqual(each, values[0]));
}
