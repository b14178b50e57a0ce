import type { Viewer } from '../model/customers/viewer';
import { catalogueOf } from '../model/catalogue/catalogue';
import { kindOfGiftCard, lookOfGiftCard } from '../seed/pageSpecials';
import type { Product, World } from '../world';
import { picturePath } from './description';
import { offerRecord } from './offer';

/** In złoty. */
const AMOUNTS = [50, 100, 200, 300, 500];
const PROPOSED = 100;
const BRIEF = Object.fromEntries(
  ['id', 'productId', 'name', 'link', 'gallery', 'price', 'availability'].map((name) => [
    name,
    { args: {}, fields: {} },
  ]),
);

/** The amounts of the older cards, each with every kind and its looks; those of the card asked about are proposed. */
export function giftCardVariants(world: World, asked: Product, viewer: Viewer) {
  const cards = Object.values(world.products).filter(({ traits }) => traits?.gift_card === 'older');
  const offerOf = ({ product_id }: Product) =>
    offerRecord(world, catalogueOf(world).mainOffer(product_id)!, viewer, BRIEF);
  const types = [...new Set(cards.map(kindOfGiftCard))].map((kind) => {
    const looks = cards.filter((card) => kindOfGiftCard(card) === kind);
    return {
      label: kind,
      is_default: looks.includes(asked),
      offer: offerOf(looks[0]),
      variants: looks.map((card) => ({
        label: lookOfGiftCard(card),
        is_default: card === asked,
        image: picturePath(card, 1),
        offer: offerOf(card),
        extra_data: { card_type_erp_id: card.erp_id, preview_image: picturePath(card, 1) },
      })),
    };
  });
  return AMOUNTS.map((amount) => ({ label: String(amount), is_default: amount === PROPOSED, variants: types }));
}

export function giftCardInfo({ controlValues }: World) {
  return {
    price_collection: AMOUNTS.map((price) => ({ price, default: price === PROPOSED })),
    setting_collection: ['gift_card_minimum_amount', 'gift_card_maximum_amount'].map((code) => ({
      code,
      value: Number(controlValues[code]),
    })),
  };
}
