/** The places of use that records are requested and trimmed for. */
export const OndrelGQLScopes = {
  OFFER_DETAILS: 'OFFER_DETAILS',
  OFFER_FOR_LISTING_CATEGORY: 'OFFER_FOR_LISTING_CATEGORY',
  OFFER_RELATION: 'OFFER_RELATION',
  OFFER_SERVICE: 'OFFER_SERVICE',
  OFFER_LIST: 'OFFER_LIST',
  OFFER_SIMPLE: 'OFFER_SIMPLE',
  OFFER_SYNERISE_SCOPE: 'OFFER_SYNERISE_SIMPLE',
  OFFER_ADSERVER_SIMPLE: 'OFFER_ADSERVER_SIMPLE',
  OFFER_ADSERVER_SKELETON: 'OFFER_ADSERVER_SKELETON',
  OFFER_VARIANT: 'OFFER_VARIANT',
  OFFER_MAIN_SET: 'OFFER_MAIN_SET',
  OFFER_ADDITIONAL_SIMPLE: 'OFFER_ADDITIONAL_SIMPLE',
  OFFER_ADDITIONAL_SIMPLE_LISTING: 'OFFER_ADDITIONAL_SIMPLE_LISTING',
  OFFER_CLIENT_RECOMMENDATION: 'OFFER_CLIENT_RECOMMENDATION',
  OFFER_ACCESSORIES: 'OFFER_ACCESSORIES',
  OFFER_ACCESSORIES_PRECART: 'OFFER_ACCESSORIES_PRECART',
  MENU: 'MENU',
  MENU_CHILDREN: 'MENU_CHILDREN',
  ADSERVER_SIMPLE: 'ADSERVER_SIMPLE',
  ADSERVER_VERY_SIMPLE: 'ADSERVER_VERY_SIMPLE',
  ADSERVER_SKELETON: 'ADSERVER_SKELETON',
  CMS_SIMPLE: 'CMS_SIMPLE',
  FILTER: 'FILTER',
  FILTER_VALUE: 'FILTER_VALUE',
  FILTER_SIMPLE: 'FILTER_SIMPLE',
  FILTER_VALUE_SIMPLE: 'FILTER_VALUE_SIMPLE',
  ORDER: 'ORDER',
  ORDER_OFFER: 'ORDER_OFFER',
  ORDER_ITEM: 'ORDER_ITEM',
  EDITOR_OFFER: 'EDITOR_OFFER',
  CLIENT_RECOMMENDATIONS: 'CLIENT_RECOMMENDATIONS',
  CATEGORY_ITEMS: 'CATEGORY_ITEMS',
  CATEGORY_ITEMS_PERSONALIZED: 'CATEGORY_ITEMS_PERSONALIZED',
  CATEGORY_ITEMS_CHILDREN: 'CATEGORY_ITEMS_CHILDREN',
  ORDER_SUB_ITEM: 'ORDER_SUB_ITEM',
} as const;
export type OndrelGQLScope = (typeof OndrelGQLScopes)[keyof typeof OndrelGQLScopes];

/**
 * What `ApiTransformer` keeps in each scope: names of fields, and these for what lies deeper, which
 * count only beside the name of the field itself:
 *
 * - `availability.id` (also `switches`, `flags`, `account_address`): only the named members stay.
 * - `_embedded.promoPrice`: only the named resources stay, without any of these none.
 * - `gallery:3`: the first three pictures.
 * - `system_attributes.erp_id`: only the named attributes stay, without any of these none.
 * - `specification.stan produktu`: only the named attributes stay.
 * - `test_add_to_cart`: whether more than one piece is left takes the place of the stock.
 * - `widget_configuration` of an ad-server slot: the offers in it are trimmed as well.
 *
 * `all` in the first place leaves offers and orders as they are.
 */
export type ResponseScopeTable = Partial<Record<OndrelGQLScope, readonly string[]>>;

/** The scope as the platform wants it in the parameter `response_scope`. */
export function responseScopeOf(scope: OndrelGQLScope): string {
  return scope.toLowerCase();
}
