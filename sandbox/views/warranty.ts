import { priceOf } from '../model/price';
import type { Viewer } from '../model/viewer';
import { WARRANTY_GROUPS, warrantiesFor } from '../model/warranties';
import type { Offer, World } from '../world';
import { picturePath } from './description';

/** The protection that can be bought with an offer, by group. */
export function warrantiesRecord(world: World, offer: Offer, viewer: Viewer) {
  const product = world.products[offer.product_id];
  const warranties = warrantiesFor(priceOf(world, offer, viewer).gross);
  return {
    product_offer: { id: offer.id, code: product.erp_id, name: product.name, image: picturePath(product, 1) },
    parameters: { warranty_background: null },
    structure: WARRANTY_GROUPS.map(({ id: group, name, outline, advantages }) => ({
      id: group,
      name,
      icon: `categories/${outline}.svg`,
      advantages: advantages.map((advantage) => ({ name: advantage, value: 'Tak' })),
      warranty_owu: 'ochrona-sprzetu',
      services: warranties
        .filter((it) => it.group === group)
        .map(({ id, price, payment, months }) => ({
          id,
          price,
          relation: offer.id,
          data: {
            warranty: {
              payment_type: payment,
              client_type: 'person',
              warranty_duration_in_month: months,
              external_code: `OCH-${id}`,
            },
          },
        })),
    })),
  };
}
