import type { AppService } from '@/framework/app/AppService';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { OndrelGQLScopes, type OndrelGQLScope, type ResponseScopeTable } from './responseScopes';

interface Attribute {
  original_name: string;
}

/** The parts of an offer that are trimmed within. */
interface OfferRecord {
  gallery?: unknown[];
  variants?: { offers?: Record<string, object> }[];
  system_attributes?: Attribute[];
  specification?: { name: string; attributes: Attribute[] }[];
  stock_shipment?: number;
  stock_shop?: number;
  test_add_to_cart?: boolean;
}

interface WithOffer {
  _embedded?: { offer?: object | null } | null;
}

interface OrderElement {
  order_item?: WithOffer | null;
  sub_items?: WithOffer[] | null;
}

interface Emblem {
  place: string;
  zone: string;
}

interface MenuRecord {
  children?: MenuRecord[] | null;
}

/**
 * Cuts the platform's large records down to the fields that a place of use reads, so that the phone
 * keeps no more than these. Every operation changes the given records and gives them back.
 *
 * The configuration switches the trimming of offers and orders; other records are always trimmed.
 */
export class ApiTransformer {
  @inject(Korvo.AppService) readonly gAppService!: AppService;

  private fScopes: ResponseScopeTable = {};

  get scopes(): ResponseScopeTable {
    return this.fScopes;
  }

  get isEnabled(): boolean {
    return this.gAppService.getConfig().apiTransformer.isEnabled;
  }

  use(table: ResponseScopeTable): void {
    this.fScopes = table;
  }

  truncateOffer<T extends object>(offer: T, scope: OndrelGQLScope): T {
    const fields = this.fieldsOf(scope);
    if (!this.isEnabled || fields[0] === 'all') return offer;

    this.filterElementsByScope(offer, scope);
    keepMembers(offer, '_embedded', namesBelow('_embedded.', fields));
    for (const field of ['availability', 'switches', 'flags']) keepListedMembers(offer, field, fields);
    this.trimOfferLists(offer, fields);
    return offer;
  }

  /** An answer that is no list counts as an empty one. */
  truncateOffers<T extends object>(offers: T[], scope: OndrelGQLScope): T[] {
    return Array.isArray(offers) ? offers.map((offer) => this.truncateOffer(offer, scope)) : [];
  }

  truncateOrder<T extends object>(order: T, scope: OndrelGQLScope): T {
    if (!this.trimsOrders(scope)) return order;
    const { items } = order as { items?: { elements?: OrderElement[] } };
    if (items?.elements) this.truncateOrderElements(items.elements, OndrelGQLScopes.ORDER_ITEM);
    this.filterElementsByScope(order, scope);
    keepListedMembers(order, 'account_address', this.fieldsOf(scope));
    return order;
  }

  truncateOrders<T extends object>(orders: T[], scope: OndrelGQLScope): T[] {
    return orders.map((order) => this.truncateOrder(order, scope));
  }

  truncateOrderElements<T extends object>(elements: T[], scope: OndrelGQLScope): T[] {
    if (!this.trimsOrders(scope)) return elements;
    for (const element of elements) {
      this.filterElementsByScope(element, scope);
      const { order_item: item, sub_items: subItems } = element as OrderElement;
      if (item) this.trimOrderOffer(item);
      for (const subItem of subItems ?? []) this.truncateOrderSubItem(subItem, OndrelGQLScopes.ORDER_SUB_ITEM);
    }
    return elements;
  }

  truncateOrderSubItem<T extends object>(item: T, scope: OndrelGQLScope): T {
    if (!this.trimsOrders(scope)) return item;
    this.filterElementsByScope(item, scope);
    this.trimOrderOffer(item);
    return item;
  }

  truncateMenu<T extends object>(menu: T, scope: OndrelGQLScope, childrenScope: OndrelGQLScope): T {
    this.filterElementsByScope(menu, scope);
    for (const child of (menu as MenuRecord).children ?? []) this.truncateMenu(child, childrenScope, childrenScope);
    return menu;
  }

  truncateFilters<T extends object>(filters: T[], scope: OndrelGQLScope, valueScope?: OndrelGQLScope): T[] {
    for (const filter of filters) {
      this.filterElementsByScope(filter, scope);
      const { filter_value: values } = filter as { filter_value?: object[] | null };
      if (values && valueScope) this.truncateFiltersValue(values, valueScope);
    }
    return filters;
  }

  truncateFiltersValue<T extends object>(values: T[], scope: OndrelGQLScope): T[] {
    return values.map((value) => this.filterElementsByScope(value, scope));
  }

  truncateAdservers<T extends object>(slots: T[], scope: OndrelGQLScope, offerScope?: OndrelGQLScope): T[] {
    for (const slot of slots) {
      this.filterElementsByScope(slot, scope);
      const { widget_configuration: widgets } = slot as { widget_configuration?: { offers?: object[] }[] | null };
      if (widgets?.[0]?.offers && offerScope) this.truncateOffers(widgets[0].offers, offerScope);
    }
    return slots;
  }

  trancuteCMSItems<T extends object | null>(items: T[], scope: OndrelGQLScope): T[] {
    return items.map((item) => this.trancuteCMS(item, scope));
  }

  trancuteCMS<T extends object | null>(item: T, scope: OndrelGQLScope): T {
    return item && this.filterElementsByScope(item, scope);
  }

  /** Tells for each child whether it has children itself, since these may be cut off. */
  truncateCategory<T extends object>(category: T, scope: OndrelGQLScope, childrenScope?: OndrelGQLScope): T {
    this.filterElementsByScope(category, scope);
    if (!childrenScope) return category;
    for (const child of (category as MenuRecord).children ?? []) {
      Object.assign(child, { has_children: Boolean(child.children?.length) });
      this.filterElementsByScope(child, childrenScope);
    }
    return category;
  }

  truncateEmblemsForPlacesAndZones<T extends { emblems?: Emblem[] | null }>(offer: T, places: Emblem[]): T {
    offer.emblems = offer.emblems?.filter((emblem) =>
      places.some(({ place, zone }) => emblem.place === place && emblem.zone === zone),
    );
    return offer;
  }

  /** Removes the fields of the record that the scope doesn't name. */
  filterElementsByScope<T extends object>(record: T, scope: OndrelGQLScope): T {
    keepFields(record, this.fieldsOf(scope));
    return record;
  }

  private fieldsOf(scope: OndrelGQLScope): readonly string[] {
    return this.fScopes[scope] ?? [];
  }

  private trimsOrders(scope: OndrelGQLScope): boolean {
    const fields = this.fieldsOf(scope);
    return this.isEnabled && fields.length > 0 && fields[0] !== 'all';
  }

  private trimOrderOffer(item: WithOffer): void {
    if (item._embedded?.offer) this.truncateOffer(item._embedded.offer, OndrelGQLScopes.ORDER_OFFER);
  }

  private trimOfferLists(offer: OfferRecord, fields: readonly string[]): void {
    const pictures = fields.find((field) => field.startsWith('gallery:'))?.slice('gallery:'.length);
    if (pictures && offer.gallery) offer.gallery = offer.gallery.slice(0, Number(pictures));

    for (const { offers } of offer.variants ?? []) {
      for (const variant of Object.values(offers ?? {})) this.truncateOffer(variant, OndrelGQLScopes.OFFER_VARIANT);
    }

    if (offer.system_attributes) {
      offer.system_attributes = attributesOf(offer.system_attributes, namesBelow('system_attributes.', fields));
    }
    const specification = namesBelow('specification.', fields);
    if (specification.length > 0 && offer.specification) {
      offer.specification = offer.specification
        .map(({ name, attributes }) => ({ name, attributes: attributesOf(attributes, specification) }))
        .filter(({ attributes }) => attributes.length > 0);
    }

    if (fields.includes('test_add_to_cart')) {
      if (offer.stock_shipment) offer.test_add_to_cart = offer.stock_shipment > 1;
      delete offer.stock_shipment;
      delete offer.stock_shop;
    }
  }
}

function keepFields(record: object, names: readonly string[]): void {
  for (const name of Object.keys(record)) {
    if (!names.includes(name)) delete (record as Record<string, unknown>)[name];
  }
}

function keepMembers(record: object, field: string, names: readonly string[]): void {
  const member = (record as Record<string, unknown>)[field];
  if (typeof member === 'object' && member !== null) keepFields(member, names);
}

/** The field stays whole when the scope names none of its members. */
function keepListedMembers(record: object, field: string, fields: readonly string[]): void {
  const names = namesBelow(`${field}.`, fields);
  if (names.length > 0) keepMembers(record, field, names);
}

function namesBelow(prefix: string, fields: readonly string[]): string[] {
  return fields.filter((field) => field.startsWith(prefix)).map((field) => field.slice(prefix.length));
}

function attributesOf(attributes: Attribute[], names: readonly string[]): Attribute[] {
  return attributes.filter((attribute) => names.includes(attribute.original_name));
}
