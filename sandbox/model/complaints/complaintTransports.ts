/*
 * Decides by which ways a product under complaint can be handed over or repaired, from the draft's
 * answers, the product's traits and where it was bought. transportsFor gives the list to choose
 * from; chosenTransport returns the customer's answer or, for a store purchase with a single way,
 * that way. An empty list means that there is nothing to choose.
 */
import type { ComplaintDraft, World } from '../../world';
import { RETAILER } from '../cart/basket';
import { orderOf, productOfDraft } from './complaintItems';

interface ComplaintTransport {
  code: string;
  name: string;
  /** HTML */
  description: string;
}

const COURIER: ComplaintTransport = {
  code: 'complaint_courier',
  name: 'Kurier odbierze produkt',
  description: '<p>Przyjedzie w dniu, który wybierzesz. Nic nie płacisz.</p>',
};
const LOCKER: ComplaintTransport = {
  code: 'complaint_parcel_locker',
  name: 'Nadam w automacie paczkowym',
  description: '<p>Kod nadania wyślemy SMS-em.</p>',
};
const SHOP: ComplaintTransport = {
  code: 'complaint_stationary_shop',
  name: 'Oddam produkt w sklepie',
  description: '<p>W każdym sklepie, bez kolejki do kasy.</p>',
};
const HOME: ComplaintTransport = {
  code: 'complaint_home_service',
  name: 'Serwis przyjedzie do mnie',
  description: '<p>Technik naprawi sprzęt na miejscu.</p>',
};
const DIGITAL: ComplaintTransport = {
  code: 'complaint_digital',
  name: 'Nic nie trzeba oddawać',
  description: '',
};

/** How the product may get to whoever looks at it. Missing parts are sent, and nothing goes back. */
export function transportsFor(
  world: World,
  draft: Pick<ComplaintDraft, 'order' | 'purchase' | 'offer' | 'fields'>,
): ComplaintTransport[] {
  const { complaint_area: area = 'product', complaint_reason: reason } = draft.fields;
  const product = productOfDraft(world, draft);
  if (!product || area !== 'product' || reason === 'Brakuje części') return [];
  // Comes before the checks of store and seller, so an electronic product has this one way
  // wherever it was bought.
  if (product.traits?.electronic) return [DIGITAL];
  const order = orderOf(world, draft);
  if (!order) return product.traits?.bulky ? [HOME] : [SHOP];
  if (order.seller !== RETAILER) return [LOCKER];
  if (!product.traits?.bulky) return [COURIER, LOCKER, SHOP];
  // Only bulky goods ordered from RETAILER get this far: the family 'pralki' is repaired at home,
  // and the rest go by courier alone.
  return product.family === 'pralki' ? [HOME] : [COURIER];
}

/** The only way of something that was bought in a store is chosen by itself. */
export function chosenTransport(world: World, draft: ComplaintDraft): string | undefined {
  const { transport_code: chosen } = draft.fields;
  if (chosen) return String(chosen);
  const [only, other] = transportsFor(world, draft);
  // A draft without a purchase gets undefined even when there is one way, so the customer still
  // has to answer. A bulky, non-electronic product from a store gives 'complaint_home_service'.
  return draft.purchase && only && !other ? only.code : undefined;
}
