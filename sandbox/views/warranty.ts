import { priceOf } from '../model/catalogue/price';
import type { Viewer } from '../model/customers/viewer';
import { type Warranty, WARRANTY_GROUPS, warrantiesFor } from '../model/services/warranties';
import type { Offer, World } from '../world';
import { picturePath } from './description';

/** The protection that can be bought with an offer, by group. */
export function warrantiesRecord(world: World, offer: Offer, viewer: Viewer) {
  const product = world.products[offer.product_id];
  const warranties = warrantiesFor(priceOf(world, offer, viewer).gross);
  return {
    product_offer: { id: offer.id, code: product.erp_id, name: product.name, image: picturePath(product, 1) },
    parameters: { warranty_background: null },
    structure: WARRANTY_GROUPS.map(({ id: group, name, picture, advantages }) => ({
      id: group,
      name,
      icon: picture,
      advantages: advantages.map((advantage) => ({ name: advantage, value: 'Tak' })),
      warranty_owu: 'ochrona-sprzetu',
      services: warranties
        .filter((it) => it.group === group)
        .map((it) => ({ id: it.id, price: it.price, relation: offer.id, data: { warranty: warrantyTerms(it) } })),
    })),
  };
}

export function warrantyTerms({ id, payment, client, months }: Warranty) {
  return { payment_type: payment, client_type: client, warranty_duration_in_month: months, external_code: `OCH-${id}` };
}
