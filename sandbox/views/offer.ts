import { pickSelected, type Selection } from '../gql';
import { catalogueOf } from '../model/catalogue/catalogue';
import { CUT_OFF, dayLabel, deliveryDay, isAfterCutOff, lengthOf } from '../model/delivery/delivery';
import { ratingOf } from '../model/catalogue/opinions';
import { grossPriceOf, type PriceNow, priceOf, shownPriceOf } from '../model/catalogue/price';
import { SERVICES } from '../model/services/services';
import { type Availability, availabilityOf, piecesAt, storesWith } from '../model/catalogue/stock';
import { slug } from '../model/text';
import { isoTime } from '../model/time';
import type { Viewer } from '../model/customers/viewer';
import { isFinanced } from '../model/payment/instalments';
import { canBeProtected } from '../model/services/warranties';
import type { Offer, Product, Promotion, World } from '../world';
import { describe, picturePath } from './description';
import {
  plainAttribute,
  shownAttributes,
  specification,
  systemAttributes,
  unassignedAttributes,
} from './offerAttributes';
import { reviewedItems } from './opinion';
import { listRelation, unitPrice, unitUsePrice } from './offerUnits';
import { emblemsOf, gainsOf, postscriptsOf } from './offerNotes';
import { bankOffer, channelPrices, hotDeal, priceMembers } from './offerPrices';

/**
 * The platform's offer record, in its legacy form: snake case, the price's members at the top, some under
 * `_embedded`. Listings, the product page, cart and order lines all show this one.
 *
 * `selection` is what a GraphQL query selects of an offer; the record then holds nothing else, so a field
 * that a screen forgot to ask for is missing here as it would be on the platform.
 */
export function offerRecord(world: World, offer: Offer, viewer: Viewer, selection?: Selection): OfferRecord {
  const shown = new Shown(world, offer, viewer);
  const record: OfferRecord = {};
  for (const [name, { args, fields }] of Object.entries(selection ?? EVERYTHING)) {
    const { _embedded: embedded, ...members } = FIELDS[name]?.(shown, args, fields) ?? {};
    Object.assign(record, members);
    if (embedded) record._embedded = { ...record._embedded, ...(embedded as object) };
  }
  return record;
}

export interface OfferRecord {
  _embedded?: Record<string, unknown>;
  [member: string]: unknown;
}

/** An offer with what several fields need, worked out once and only when one does. */
export class Shown {
  readonly product: Product;
  private fPrice?: PriceNow;
  private fAvailability?: Availability;

  constructor(
    readonly world: World,
    readonly offer: Offer,
    readonly viewer: Viewer,
  ) {
    this.product = world.products[offer.product_id]!;
  }

  get price(): PriceNow {
    return (this.fPrice ??= priceOf(this.world, this.offer, this.viewer));
  }

  get availability(): Availability {
    return (this.fAvailability ??= availabilityOf(this.world, this.offer, this.viewer.now));
  }

  get inStores(): number {
    return storesWith(this.world, this.offer).reduce((sum, { pieces }) => sum + pieces, 0);
  }

  get promotions(): Promotion[] {
    const { now } = this.viewer;
    return this.offer.promotions
      .map((id) => this.world.promotions[id]!)
      .filter((it) => it.start <= now && now < it.end);
  }

  /** Another product as it stands inside this record. */
  embed(productId: number, selection: Selection = BRIEF): OfferRecord {
    return offerRecord(this.world, catalogueOf(this.world).mainOffer(productId)!, this.viewer, selection);
  }
}

type Field = (shown: Shown, args: Record<string, unknown>, fields: Selection) => Record<string, unknown>;

/** By the name that a query selects it by. What isn't here is absent, which readers take for empty. */
const FIELDS: Record<string, Field> = {
  id: ({ offer }) => ({ id: offer.id }),
  productId: ({ product }) => ({ product_id: product.product_id }),
  productParentId: ({ product, world }) => ({ product_parent_id: parentOf(world, product) }),
  name: ({ product }) => ({ name: product.name }),
  link: ({ product }) => ({ link: product.link }),
  type: ({ product }) => ({ type: product.traits?.outlet ? 'OUTLET' : 'FULL' }),
  serviceType: () => ({ service_type: null }),
  internalCode: () => ({ internal_code: null }),
  addToCart: ({ availability }) => ({
    add_to_cart: !['not_available', 'shops_only', 'archived'].includes(availability.type),
  }),
  stockShipment: ({ world, offer }) => ({ stock_shipment: piecesAt(world, offer, 'central') }),
  stockShop: ({ inStores }) => ({ stock_shop: inStores }),
  stock: ({ world, offer, inStores }) => ({
    stock: { total_stock_value: piecesAt(world, offer, 'central') + inStores },
  }),
  preIndex: ({ product }) => ({ pre_index: product.pre_index }),
  erpId: ({ product }) => ({ erp_id: product.erp_id }),
  description: ({ world, product }) => ({ description: describe(world, product) }),
  template: ({ product }) => ({ template: { id: product.category } }),
  adviceDate: () => ({ advice_date: null }),
  isProductSet: ({ product }) => ({ is_product_set: product.set_items !== undefined }),
  isOutlet: ({ product }) => ({ is_outlet: product.traits?.outlet !== undefined }),
  isRenewed: ({ product }) => ({ is_renewed: product.traits?.renewed_of !== undefined }),

  price: (shown, _, fields) => {
    const { promo_price: promoPrice, ...members } = pickSelected(priceMembers(shown), fields) as Record<
      string,
      unknown
    >;
    return { ...members, ...(promoPrice !== undefined && { _embedded: { promoPrice } }) };
  },
  salesPanelPrice: () => ({ salesPanelPrice: 0 }),
  promotionPricesSalesChannel: ({ price }, _, fields) => ({
    promotionPricesSalesChannel: pickSelected(
      { app: channelPrices(price, price.codes.app), web: channelPrices(price, price.codes.web) },
      fields,
    ),
  }),
  hotDeals: ({ promotions }, _, fields) => ({
    hot_deals: pickSelected(
      promotions.flatMap((promotion) => hotDeal(promotion) ?? []),
      fields,
    ),
  }),
  bestPaymentBankOffer: ({ offer, product, price }, _, fields) => ({
    _embedded: {
      bestPaymentBankOffer: isFinanced(offer, product) ? pickSelected(bankOffer(price.toPay), fields) : null,
    },
  }),

  availability: ({ availability: { id, name, type, display, colour } }, _, fields) => ({
    availability: pickSelected(
      {
        id,
        name,
        display_name: display,
        description: '',
        description_details: '',
        color_hash: colour,
        icon: null,
        weight: id,
        is_default: id === 1,
        type,
      },
      fields,
    ),
  }),
  availableInStore: ({ inStores }) => ({ available_in_store: inStores > 0 }),
  isSzsAvailable: ({ product, inStores }) => ({ is_szs_available: inStores > 0 && !product.traits?.bulky }),
  previewInfo: ({ product }) => ({ preview_info: product.traits?.preview ?? null }),
  inpost: ({ product: { traits } }) => ({ inpost: { available: !traits?.bulky && !traits?.electronic } }),
  ozg: ({ inStores, availability }) => ({
    _embedded: { ozg: { status: inStores > 0 && availability.type !== 'preorder' } },
  }),
  pickupDate: (shown, _, fields) => ({ _embedded: { pickupDate: pickSelected(pickupDate(shown), fields) } }),
  expressOrderFinalHour: ({ availability, product }) => ({
    _embedded: { expressOrderFinalHour: availability.id === 1 && !product.traits?.bulky ? '13:00:00' : null },
  }),

  gallery: ({ product, viewer }, { limit = Infinity }) => ({
    gallery: gallery(product, viewer, 'gallery').slice(0, Number(limit)),
  }),
  galleryAlt: ({ product }) => ({ gallery_alt: product.name }),
  galleryThumbnails: ({ product, viewer }) => ({
    gallery_thumbnails: gallery(product, viewer, 'gallery_100_100').map((path) => ({ code: 'gallery_100_100', path })),
  }),

  switches: ({ offer, product }) => ({
    switches: {
      marketplace: offer.seller !== '0',
      showProductPrice: !product.traits?.hidden_price,
      showAvailabilityNameInCart: true,
    },
  }),
  flags: ({ product, price }) => ({
    flags: {
      outlet_flag: product.traits?.outlet !== undefined,
      has_leasing_link: price.net >= 100_000,
      has_pko_leasing: price.net >= 200_000,
      teachers_notebook: product.traits?.for_teachers === true,
    },
  }),
  emblems: (shown, _, fields) => ({ emblems: pickSelected(emblemsOf(shown), fields) }),
  whatYouGains: ({ promotions }, _, fields) => ({ whatYouGains: pickSelected(gainsOf(promotions), fields) }),
  postscripts: ({ price, world, offer, product }, _, fields) => {
    const notes = product.traits?.electronic ? [] : postscriptsOf(offer.id, world.sellers[offer.seller]!, price.gross);
    return { _embedded: { postscripts: { elements: pickSelected(notes, fields) } } };
  },

  categories: ({ world, product }, _, fields) => {
    const codes = fields.attributes?.args.code as string[] | undefined;
    const categories = catalogueOf(world)
      .pathTo(product.category)
      .slice(1)
      .reverse()
      .map(({ id, name, link, settings }) => ({
        id,
        name,
        main_category: id === product.category,
        route: link,
        attributes: Object.entries(settings)
          .filter(([code]) => codes?.includes(code) ?? true)
          .map(([code, value], index) => ({ id: id * 10 + index, code, name: code, value })),
      }));
    return { categories: pickSelected(categories, fields) };
  },
  specification: ({ world, product }, _, fields) => ({
    specification: pickSelected(specification(world, product), fields),
  }),
  attributes: ({ world, product }, { value }, fields) => {
    const { all, leading } = shownAttributes(world, product);
    const shown = value === 'atrybuty_listing' ? leading.slice(0, 6) : value ? leading : all;
    return { attributes: pickSelected(shown, fields) };
  },
  keyAttributes: ({ world, product }, _, fields) => ({
    key_attributes: pickSelected(shownAttributes(world, product).leading.slice(0, 5), fields),
  }),
  menuItemAttributes: ({ world, product }, _, fields) => {
    const leading = shownAttributes(world, product).leading.slice(0, 4);
    const adult = product.traits?.adult ? [plainAttribute(899, '18+', '18+', ['tak'])] : [];
    return { menu_item_attributes: pickSelected([...leading, ...adult], fields) };
  },
  systemAttributes: ({ world, product }, { originalName }, fields) => ({
    system_attributes: pickSelected(named(systemAttributes(world, product), originalName), fields),
  }),
  unassignedAttributes: ({ product }, { originalName }, fields) => ({
    unassigned_attributes: pickSelected(named(unassignedAttributes(product), originalName), fields),
  }),
  attributeSettings: () => ({ attribute_settings: [] }),
  attributeCollection: ({ product }) => ({
    attribute_collection: [
      {
        original_name: 'atrybuty_karta',
        display_name: 'Najważniejsze cechy',
        attributes: Object.keys(product.attributes),
      },
    ],
  }),
  userManual: ({ product }) => ({
    user_manual: {
      product_slug: slug(product.model),
      producer_slug: slug(product.producer),
      category_slug: product.family,
    },
  }),

  opinionsAverage: ({ world, product }, _, fields) => {
    const summary = { ...ratingOf(world, product.erp_id), ...reviewedItems(world, product) };
    const { components_of_set: componentsOfSet, ...rest } = pickSelected(summary, fields) as typeof summary;
    // The platform misspells it, and so do the readers.
    return { _embedded: { opinionsAvegares: { ...rest, componentsOfSet } } };
  },
  variants: (shown, _, fields) => ({ variants: variantGroups(shown, fields) }),
  relation: (shown, { types, zones }, fields) => ({
    _embedded: {
      relations: (shown.product.relations ?? [])
        .filter(({ type, zone }) => isNamed(types, type) && isNamed(zones, zone))
        .map(({ type, zone, products }) => ({
          type,
          zone,
          ...((!fields.type || fields.offers) && {
            offers: products.map((id) => shown.embed(id, fields.offers?.fields)),
          }),
        })),
    },
  }),
  hasAccessory: ({ product }) => ({ has_accessory: product.accessories !== undefined }),
  hasAccessoryGroup: ({ product }) => ({ has_accessory_group: product.accessories !== undefined }),
  hasWarranties: ({ product, offer }) => ({ has_warranties: offer.seller === '0' && canBeProtected(product) }),
  hasScreenProtectionServices: ({ product }) => ({
    has_screen_protection_services: SERVICES.some(
      (service) => service.group === 'Ochrona ekranu' && service.fits(product),
    ),
  }),
  hasSets: ({ world, product: { product_id: id } }) => ({
    has_sets: catalogueOf(world).sets.some((set) => set.set_items!.some((item) => item.product_id === id)),
  }),
  productSets: ({ product: { product_id, set_items: items } }) => ({
    product_sets: items && [
      {
        main_product_id: product_id,
        components: items.map((item) => ({ variant_id: item.product_id, quantity: item.quantity })),
      },
    ],
  }),
  productListRelation: ({ world, product }) => ({ product_list_relation: listRelation(world, product) }),
  unitPriceApp: ({ product, price }) => ({ unit_price_app: unitPrice(product, shownPriceOf(price)) }),
  unitClubPriceApp: ({ product, price }) => ({ unit_club_price_app: unitPrice(product, price.plus) }),
  unitUsePriceApp: ({ product, price }) => ({ unit_use_price_app: unitUsePrice(product, shownPriceOf(price)) }),
  unitUseClubPriceApp: ({ product, price }) => ({ unit_use_club_price_app: unitUsePrice(product, price.plus) }),
  marketplaceSellers: ({ world, offer, product }, _, fields) => {
    const offers = catalogueOf(world).offersOf(product.product_id);
    const sellers = [offer, ...offers.filter((other) => other !== offer)].map(({ seller }, index) => {
      const { identifier, name, link, shipping_price: price } = world.sellers[seller]!;
      return { identifier, name, is_default: index === 0, link, minimum_shipping_price: price };
    });
    const picked = pickSelected(sellers, fields) as (typeof sellers)[number][];
    return { marketplace_sellers: picked.map(({ is_default: isDefault, ...seller }) => ({ ...seller, isDefault })) };
  },
};

const select = (...names: string[]): Selection =>
  Object.fromEntries(names.map((name) => [name, { args: {}, fields: {} }]));
const EVERYTHING = select(...Object.keys(FIELDS));
/** What REST answers hold of an offer inside an offer. */
const BRIEF = select('id', 'productId', 'name', 'link', 'gallery', 'price', 'availability');

function named<T extends { original_name: string }>(attributes: T[], names: unknown): T[] {
  return attributes.filter(({ original_name: name }) => isNamed(names, name));
}

/** Without a list everything is meant. */
function isNamed(names: unknown, name: string): boolean {
  return !Array.isArray(names) || names.includes(name);
}

function gallery(product: Product, { origin }: Viewer, filter: string): string[] {
  return Array.from(
    { length: product.pictures },
    (_, index) => `${origin}/media/cache/${filter}/${picturePath(product, index + 1)}`,
  );
}

function pickupDate({ availability, offer, world, viewer: { now }, inStores }: Shown) {
  if (availability.type !== 'available') return null;
  const delay =
    offer.seller === '0' ? (availability.id === 4 ? 7 : 0) : lengthOf(world.sellers[offer.seller]!.days_to_ship, now);
  const labels = [delay, delay + 1].map((days) => dayLabel(deliveryDay(now, days), now)) as [string, string];
  const group = ([before, after]: [string, string]) => ({
    delivery_display_label_before_cut_off: before,
    delivery_display_label_after_cut_off: after,
    cutoff_time: CUT_OFF,
  });
  const isLate = isAfterCutOff(now);
  const store = inStores > 0 ? 'dzisiaj' : labels[Number(isLate)]!;
  return {
    customer_delivery_display_label: labels[Number(isLate)],
    customer_delivery_display_date: isoTime(deliveryDay(now, delay + Number(isLate))).slice(0, 10),
    customer_label: group(labels),
    // Other sellers send nothing to the stores.
    pos_delivery_display_label: offer.seller === '0' ? store : null,
    pos_label: offer.seller === '0' ? group(inStores > 0 ? ['dzisiaj', 'jutro'] : labels) : null,
  };
}

/** A group for each thing in which the variants differ, with the variants that differ in nothing else. */
/** The first of a product's variants stands for them all. */
export function parentOf(world: World, { group, product_id: id }: Product): number {
  return group ? world.variantGroups[group].products[0] : id;
}

function variantGroups(shown: Shown, fields: Selection) {
  const { product, world } = shown;
  const group = product.group && world.variantGroups[product.group];
  if (!group) return [];
  const { variantProductOffer, ...ofGroup } = fields;
  const { offer, label: _, ...ofVariant } = variantProductOffer?.fields ?? {};
  return group.axes.map(({ attribute, label, display }) => {
    const others = group.axes.filter((axis) => axis.attribute !== attribute);
    const textOf = (id: number, code: string) => world.products[id]!.attributes[code]!.join();
    const variants = group.products.filter((id) =>
      others.every((axis) => textOf(id, axis.attribute) === textOf(product.product_id, axis.attribute)),
    );
    const entries = variants.map((id, index) => {
      const record = shown.embed(id, offer?.fields);
      const { gross } = grossPriceOf(world, catalogueOf(world).mainOffer(id)!, shown.viewer.now);
      const variant = { product_id: id, sort_value: index, price_diff: gross - shown.price.gross, unit_price: null };
      return [textOf(id, attribute), { ...record, ...(pickSelected(variant, ofVariant) as object) }];
    });
    const members = {
      label,
      display_method: display,
      hide_single_value: true,
      show_unit_price: false,
      show_price_diff: display !== 'PHOTO',
      type: attribute,
    };
    return {
      ...(pickSelected(members, ofGroup) as typeof members),
      offers: Object.fromEntries(entries) as Record<string, OfferRecord>,
    };
  });
}
