import { type Basket, type PricedLine, setItemsOf } from '../model/cart/basket';
import { catalogueOf } from '../model/catalogue/catalogue';
import { type Gift, type GiftAction, giftActionsOf, giftPrice } from '../model/cart/gratis';
import { priceOf } from '../model/catalogue/price';
import { piecesAt } from '../model/catalogue/stock';
import { isoTime, localTime } from '../model/time';
import type { CartLine, Offer, World } from '../world';
import { offerRecord } from './offer';

/** A line of the retailer's cart. */
export function cartElement(basket: Basket, priced: PricedLine, index: number) {
  const { world, viewer } = basket;
  const { line, offer, product, quantity, price, listPrice, reduction, gifts } = priced;
  const regular = line.amount ? null : priceOf(world, offer, viewer).regular;
  // Without a code or the plus price, what is crossed out is the regular price.
  const saved = (reduction ? listPrice : (regular ?? price)) - price;
  const actions = giftActionsOf(world, line, viewer);
  const record: Record<string, unknown> = lineOffer(basket, offer);
  return {
    type: 'item',
    index,
    quantity,
    cart_item: {
      hash: line.key,
      id: offer.id,
      product_id: product.product_id,
      name: product.name,
      type: 'ITEM',
      price_gross: price,
      price_net: Math.round(price / 1.23),
      price_original_gross: reduction ? listPrice : 0,
      upcoming_price: line.amount ? undefined : record.upcoming_price,
      discount: { amount: saved },
      grouped_discount: { discount_has_account_plus: reduction === 'plus' },
      applied_promo_actions:
        reduction && reduction !== 'plus'
          ? [{ id: reduction.action_id, code: reduction.code, is_price_before_code: true }]
          : [],
      gratis_to_choose_collection: actions
        .filter(({ rule, promotion }) => rule.first_generation && !line.gifts?.[promotion.action_id])
        .flatMap((action) => giftEntries(basket, line, action)),
      gratis_to_choose_v3_collection: actions
        .filter(({ rule }) => !rule.first_generation)
        .map((action) => giftCollection(basket, line, action)),
      system_data: { elements: {} },
      _embedded: { offer: record },
    },
    sub_items: gifts.map((gift) => giftItem(basket, line, gift)) as object[],
    product_set_items_separated: { elements: separatedItems(world, line) },
  };
}

export function separatedItems(world: World, line: CartLine) {
  return setItemsOf(world, line).map(({ hash, product }) => ({
    hash,
    offer_id: catalogueOf(world).mainOffer(product.product_id)!.id,
    product_id: product.product_id,
    product_name: product.name,
  }));
}

/** A line's offer has some members that no other has, and lacks the long ones. */
function lineOffer({ world, viewer }: Basket, offer: Offer) {
  const { description: _, specification: __, variants: ___, ...record } = offerRecord(world, offer, viewer);
  const isDigital = world.products[offer.product_id].traits?.electronic !== undefined;
  return {
    ...record,
    club_price: priceOf(world, offer, viewer).plus,
    promotion_app_prices: record.app_prices,
    switches: { ...(record.switches as object), isDigitalDistribution: isDigital },
  };
}

export function hashOfGift({ key }: CartLine, { offer, promotion }: Gift): string {
  return `${key}-${promotion.action_id}-${offer.id}`;
}

function giftItem(basket: Basket, line: CartLine, gift: Gift) {
  const { offer, promotion, price, quantity } = gift;
  return {
    id: offer.id,
    hash: hashOfGift(line, gift),
    type: 'GRATIS',
    name: basket.world.products[offer.product_id].name,
    product_id: offer.product_id,
    price_gross: price,
    total: price * quantity,
    is_item_in_price: price > 0,
    applied_promo_actions: [{ id: promotion.action_id }],
    _embedded: { offer: lineOffer(basket, offer) },
  };
}

function giftCollection({ world, viewer }: Basket, line: CartLine, { promotion, rule, offers }: GiftAction) {
  const chosen = (line.gifts?.[promotion.action_id] ?? []).map((it) => ({
    ...it,
    product_id: rule.products[it.index],
  }));
  return {
    main_item_hash: line.key,
    action_id: promotion.action_id,
    benefit_id: promotion.action_id,
    promo_action_name: promotion.name,
    action_date_from: isoTime(promotion.start),
    action_date_to: isoTime(promotion.end),
    is_manual_action: !rule.automatic,
    number_of_gratis_to_choose: rule.count,
    enforce_uniqueness: Boolean(rule.unique),
    subtract_from_main_product: rule.percent_off === undefined,
    available_offers: offers.map((offer, index) => ({
      index,
      product_id: offer.product_id,
      price: { amount: giftPrice(world, rule, offer, viewer) },
      availability: piecesAt(world, offer, 'central'),
    })),
    decision: { selected_offers: chosen },
    selectedItems: chosen,
  };
}

function giftEntries(basket: Basket, line: CartLine, { promotion, offers }: GiftAction) {
  const common = {
    benefit_id: promotion.action_id,
    parent_hash: line.key,
    campaign_id: promotion.action_id,
    action_date_from: localTime(promotion.start),
    action_date_to: localTime(promotion.end),
  };
  const entries = offers.map((offer) => {
    const { name, gallery } = offerRecord(basket.world, offer, basket.viewer);
    const [image = null] = gallery as string[];
    return {
      ...common,
      offer_id: offer.id,
      product_id: offer.product_id,
      offer_name: name,
      image_url: image,
      price_gross: 0,
      is_item_in_price: false,
    };
  });
  return [...entries, { ...common, offer_id: null, product_id: null }];
}
