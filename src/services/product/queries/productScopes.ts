/*
 * Lists, by place of use, the blocks a query asks of its offers. An entry is a bare block name or
 * a pair of name and parameters, and the parameters fill the `()` in that block's text in
 * OFFER_FIELDS. The helper and constants below build pairs that scopes have in common; the
 * constants are shared by reference, so a change made in place to one scope's pair would reach the
 * others. `satisfies` checks the entries against OfferBlocks yet keeps the exact keys, from which
 * the type at the end is derived. The import is of a type alone and leaves no dependency at run
 * time.
 */
import type { OfferBlocks } from './ProductGQLCollectionGenerator';

/**
 * Pairs the block with the attribute names it should return: `system('erp_id', 'pre_index')` gives
 * `['ATTRIBUTES_SYSTEM', { originalName: ['erp_id', 'pre_index'] }]`. `as const` makes the result
 * a tuple; without it the type would be an array of mixed members, which the check of the table
 * would refuse. The names are keys of the platform's data and must keep their spelling, with
 * capitals, spaces and Polish words, as in 'Klasa_energetyczna_global' or 'karta towarowa'. The
 * compiler sees plain strings, so a misspelt name still compiles. Each call creates a new pair, so
 * no two scopes share a list of names.
 */
const system = (...originalName: string[]) => ['ATTRIBUTES_SYSTEM', { originalName }] as const;

/**
 * Parameters for the ATTRIBUTES block of PRODUCT_SHOW and PRODUCT_SHOW_SIMPLE, which narrow the
 * product's attributes to one named collection. Both scopes also name SPECIFICATION,
 * ATTRIBUTES_KEY and MENU_ITEM_ATTRIBUTES, but bare, so this filter doesn't touch those. It needs
 * no `as const`: the pair around it is written inside the table, where `satisfies` supplies the
 * tuple type, whereas a pair built outside the table, like those below, has to fix its own. A new
 * value here changes what both product page scopes receive.
 */
const OF_PRODUCT_PAGE = { filterType: 'attribute_collection', value: 'atrybuty_karta' };
/**
 * The same kind of filter with another collection, for PRODUCT_LIST and PRODUCT_LIST_SIMPLE. The
 * two choose the same attributes but not the same detail: the first asks them through ATTRIBUTES,
 * the second through ATTRIBUTES_SIMPLE, whose values carry only id, name and settings. Code that
 * serves both listings can therefore rely on the smaller shape alone. Both blocks answer under the
 * field `attributes`, so one scope shouldn't combine this filter with that of the product page:
 * GraphQL refuses one response name with two different sets of arguments.
 */
const OF_LISTING = { filterType: 'attribute_collection', value: 'atrybuty_listing' };
/**
 * The code limits the attributes inside each category, not the categories: in the CATEGORIES text
 * the `()` stands after the inner `attributes`, so id, name, main category and route come as
 * usual. A scope that needs further codes writes its own pair, as PRODUCT_SHOW does with 'class'
 * and PRODUCT_LIST_SIMPLE with 'number_of_attributes_show_on_listing'. In a copied scope, replace
 * this entry rather than add a second CATEGORIES with other codes, since both would ask the same
 * field with different arguments. The additional list service writes the same parameters out for
 * its related offers, so a change here doesn't reach them.
 */
const ENERGY_CATEGORIES = ['CATEGORIES', { code: ['show_energy_class_icon'] }] as const;
/**
 * Asks for three kinds of related offers at once, for both product page scopes and for
 * PRODUCT_RELATIONS, which adds only BASE and so fetches the relations with little else. Types and
 * zones happen to match one to one here, but they are two separate lists, not pairs by position:
 * the additional list service passes three types with two zones. A new relation may thus need an
 * entry in either list. The mixed spelling, 'SPARE_PART' beside 'next_model', is part of the
 * values sent and must not be evened out.
 */
const MODEL_RELATIONS = [
  'RELATION',
  {
    types: ['SPARE_PART', 'next_model', 'SAME_CATEGORY_CROSS_LINK'],
    zones: ['spare_part', 'next_model_card', 'same_category_cross_link'],
  },
] as const;

/**
 * What each place of use asks of its offers. A caller that needs more adds blocks to a copy:
 * `[...ProductGQLScopeTable.PRODUCT_GRATIS, 'GALLERY']`.
 */
// prettier-ignore
export const ProductGQLScopeTable = {
  PRODUCT_SHOW: [
    'BASE', 'TEMPLATE', 'GALLERY_ALT', 'GALLERY', 'AVAILABILITY', 'AVAILABLE_IN_STORE', 'SALES_PANEL_PRICE', 'PRICE',
    'PROMOTION_PRICES_SALES_CHANNEL', 'FLAGS', 'POSTSCRIPTS', 'SPECIFICATION', 'ATTRIBUTE_COLLECTION',
    ['CATEGORIES', { code: ['class', 'show_energy_class_icon'] }], 'LINK',
    system(
      'erp_id', 'producer', 'pre_index', 'primary_index', 'display_name', 'model', 'ean', 'product_set_ean', 'points',
      'GSPREMIA', 'additional_text', 'energy_label_new', 'skala_energetyczna_front', 'energy_label_photo',
      'Klasa_energetyczna_global', 'karta towarowa', 'przelicznik', 'jm_zawartosci', 'unit_measure_factor',
      'outlet_description', 'rodzaj', 'schemat_montazu', 'movie_link_json_icon', 'movie_link_json',
      'gallery_360_json', 'Koszt gospodarowania odpadami', 'full_producer_or_importer_name', 'Znak CE',
      'gwarancja_osfiz', 'Gwarancja dla firmy', 'preorder_type', 'pim_type', 'podglad_wzoru', 'sent_by_email',
      'global_variant_slug', 'set_indexes', 'set_items', 'opisy_skladowe', 'first_show_date', 'vat',
      'in_product_set_item', 'instrukcja_obslugi', 'schemat', 'docgwarancja', 'karta charakterystyki wyrobu',
      'certyfikat_do_pobrania', 'informacje_o_bezpieczenstwie', 'informacje_o_gromadzeniu_danych', 'FoxwayItemGroup',
      'charger_included', 'minimum_charging_power_wat', 'maximum_charging_power_wat',
      'power_delivery_protocol_support', 'show_post_description',
    ),
    ['ATTRIBUTE_SETTINGS_NESTED', { settingName: ['pc_attribute_display_type'] }], 'MENU_ITEM_ATTRIBUTES', 'OPINIONS',
    'INPOST', 'SWITCHES', 'USER_MANUAL', 'VARIANTS', 'DESCRIPTION', 'ATTRIBUTES_KEY', 'HOT_DEALS',
    'BEST_PAYMENT_BANK_OFFER', 'HAS_ACCESSORY', 'HAS_ACCESSORY_GROUP', 'EXPRESS_ORDER_FINAL_HOUR', 'PREVIEW_INFO',
    'IS_SZS_AVAILABLE', 'MARKETPLACE_SELLERS', 'PRODUCT_LIST_RELATION', 'HAS_SETS', 'HAS_SCREEN_PROTECTION_SERVICES',
    MODEL_RELATIONS, ['ATTRIBUTES', OF_PRODUCT_PAGE], 'UNIT_PRICE_APP', 'UNIT_CLUB_PRICE_APP', 'UNIT_USE_PRICE_APP',
    'UNIT_USE_CLUB_PRICE_APP', 'ADVICE_DATE', 'PRODUCT_SETS',
  ],
  PRODUCT_RELATIONS: ['BASE', MODEL_RELATIONS],
  PRODUCT_SHOW_SIMPLE: [
    'BASE', 'TEMPLATE', 'GALLERY_ALT', 'GALLERY', 'AVAILABILITY', 'AVAILABLE_IN_STORE', 'SALES_PANEL_PRICE', 'PRICE',
    'PROMOTION_PRICES_SALES_CHANNEL', 'FLAGS', 'POSTSCRIPTS', 'SPECIFICATION', 'ATTRIBUTE_COLLECTION',
    ENERGY_CATEGORIES, 'LINK',
    system(
      'erp_id', 'producer', 'pre_index', 'display_name', 'model', 'ean', 'product_set_ean', 'points', 'GSPREMIA',
      'additional_text', 'energy_label_new', 'skala_energetyczna_front', 'energy_label_photo',
      'Klasa_energetyczna_global', 'karta towarowa', 'przelicznik', 'jm_zawartosci', 'unit_measure_factor',
      'outlet_description', 'rodzaj', 'schemat_montazu', 'instrukcja_obslugi', 'movie_link_json_icon',
      'movie_link_json', 'gallery_360_json', 'Koszt gospodarowania odpadami', 'schemat', 'docgwarancja',
      'karta charakterystyki wyrobu', 'full_producer_or_importer_name', 'Znak CE', 'gwarancja_osfiz',
      'Gwarancja dla firmy', 'preorder_type', 'pim_type', 'podglad_wzoru', 'sent_by_email', 'global_variant_slug',
      'set_indexes', 'set_items', 'set_items_json', 'opisy_skladowe', 'first_show_date', 'vat', 'in_product_set_item',
      'certyfikat_do_pobrania', 'informacje_o_bezpieczenstwie', 'informacje_o_gromadzeniu_danych',
    ),
    ['ATTRIBUTE_SETTINGS_NESTED', { settingName: ['pc_attribute_display_type'] }], 'MENU_ITEM_ATTRIBUTES', 'INPOST',
    'SWITCHES', 'USER_MANUAL', 'VARIANTS', 'DESCRIPTION', 'ATTRIBUTES_KEY', 'HOT_DEALS', 'MARKETPLACE_SELLERS',
    'HAS_ACCESSORY', 'HAS_ACCESSORY_GROUP', 'EXPRESS_ORDER_FINAL_HOUR', 'PREVIEW_INFO', 'IS_SZS_AVAILABLE',
    'PRODUCT_LIST_RELATION', 'HAS_SETS', MODEL_RELATIONS, ['ATTRIBUTES', OF_PRODUCT_PAGE], 'UNIT_USE_PRICE_WEB',
    'UNIT_USE_CLUB_PRICE_WEB', 'UNIT_PRICE_WEB', 'UNIT_CLUB_PRICE_WEB', 'ADVICE_DATE',
  ],
  PRODUCT_LIST_SIMPLE: [
    'BASE', 'TEMPLATE', ['GALLERY', { limit: 2 }], 'AVAILABILITY', 'AVAILABLE_IN_STORE', 'SALES_PANEL_PRICE', 'PRICE',
    'PROMOTION_PRICES_SALES_CHANNEL', 'FLAGS', 'POSTSCRIPTS',
    ['CATEGORIES', { code: ['number_of_attributes_show_on_listing', 'show_energy_class_icon'] }],
    system(
      'erp_id', 'producer', 'pre_index', 'display_name', 'model', 'ean', 'product_set_ean', 'points', 'GSPREMIA',
      'additional_text', 'energy_label_new', 'skala_energetyczna_front', 'energy_label_photo',
      'Klasa_energetyczna_global', 'karta towarowa', 'przelicznik', 'jm_zawartosci', 'unit_measure_factor',
      'outlet_description', 'gwarancja_osfiz', 'Gwarancja dla firmy', 'pim_type', 'sent_by_email',
      'global_variant_slug', 'first_show_date', 'in_product_set_item',
    ),
    'ADVICE_DATE', 'MENU_ITEM_ATTRIBUTES', 'OPINIONS', 'HOT_DEALS', 'STOCK', 'SWITCHES', 'PREVIEW_INFO',
    'IS_SZS_AVAILABLE', 'MARKETPLACE_SELLERS', 'PRODUCT_LIST_RELATION', 'HAS_SCREEN_PROTECTION_SERVICES',
    ['ATTRIBUTES_SIMPLE', OF_LISTING], 'UNIT_PRICE_APP', 'UNIT_CLUB_PRICE_APP',
  ],
  PRODUCT_LIST: [
    'BASE', 'GALLERY', 'AVAILABILITY', 'MENU_ITEM_ATTRIBUTES', 'HOT_DEALS', ['ATTRIBUTES', OF_LISTING],
    'SALES_PANEL_PRICE', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'CATEGORIES',
    system(
      'display_name', 'additional_text', 'energy_label_new', 'skala_energetyczna_front', 'energy_label_photo',
      'Klasa_energetyczna_global', 'karta towarowa', 'przelicznik', 'jm_zawartosci', 'unit_measure_factor', 'erp_id',
      'ean', 'product_set_ean', 'producer', 'points', 'GSPREMIA', 'model', 'outlet_description',
      'first_show_date', 'in_product_set_item',
    ),
    'OPINIONS', 'POSTSCRIPTS', 'PREVIEW_INFO', 'SWITCHES', 'IS_SZS_AVAILABLE', 'UNIT_PRICE_APP',
    'UNIT_CLUB_PRICE_APP', 'MARKETPLACE_SELLERS',
  ],
  PRODUCT_LIST_VARIANT: ['PRODUCT_ID', 'ID'],
  PRODUCT_SHOW_VARIANT: [
    'PRODUCT_ID', 'ID', 'LINK', 'GALLERY',
    system('erp_id', 'pre_index'),
    'SWITCHES', 'MARKETPLACE_SELLERS',
  ],
  NEXT_MODEL_ADDITIONALS: [
    'PRODUCT_ID', 'CATEGORIES', 'EMBLEMS', 'MENU_ITEM_ATTRIBUTES', 'BEST_PAYMENT_BANK_OFFER', 'LINK',
  ],
  VARIANT_OFFER: [
    'BASE', 'GALLERY', 'AVAILABILITY', 'BEST_PAYMENT_BANK_OFFER', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'FLAGS',
    'POSTSCRIPTS', 'CATEGORIES', 'OPINIONS', 'HOT_DEALS', 'VARIANTS', 'SWITCHES', 'EXPRESS_ORDER_FINAL_HOUR',
    'INPOST', 'PREVIEW_INFO', 'IS_SZS_AVAILABLE', 'MARKETPLACE_SELLERS', 'AVAILABLE_IN_STORE',
    system(
      'erp_id', 'producer', 'pre_index', 'display_name', 'model', 'ean', 'product_set_ean', 'points', 'GSPREMIA',
      'additional_text', 'przelicznik', 'jm_zawartosci', 'unit_measure_factor', 'sent_by_email',
    ),
    'ADVICE_DATE', 'UNIT_CLUB_PRICE_APP', 'UNIT_PRICE_APP', 'VARIANT_UNIT_PRICE_APP', 'SALES_PANEL_PRICE',
  ],
  VARIANT_OFFER_LISTING: [
    'BASE', ['GALLERY', { limit: 2 }], 'AVAILABILITY', 'BEST_PAYMENT_BANK_OFFER', 'PRICE',
    'PROMOTION_PRICES_SALES_CHANNEL', 'CATEGORIES', 'FLAGS', 'POSTSCRIPTS', 'OPINIONS', 'HOT_DEALS', 'SWITCHES',
    'INPOST', 'PREVIEW_INFO', 'IS_SZS_AVAILABLE', 'MARKETPLACE_SELLERS', 'AVAILABLE_IN_STORE',
    system('erp_id', 'pre_index', 'sent_by_email', 'pim_type', 'producer', 'first_show_date'),
    'UNIT_CLUB_PRICE_WEB', 'UNIT_PRICE_WEB',
  ],
  GTM_OFFER_SIMPLE: ['PRODUCT_ID', 'PICKUP_DATE', 'OZG'],
  PRODUCT_GRATIS: [
    'BASE', 'OPINIONS', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'CATEGORIES',
    system('energy_label_new', 'energy_label_photo', 'Klasa_energetyczna_global', 'erp_id', 'producer'),
  ],
  SYNERISE_OFFER_SIMPLE: [
    'BASE', ['GALLERY', { limit: 1 }], 'HAS_WARRANTIES', 'SWITCHES', 'MARKETPLACE_SELLERS', 'OPINIONS',
    'AVAILABILITY', 'OZG', 'PICKUP_DATE', 'SALES_PANEL_PRICE', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'FLAGS',
    system(
      'erp_id', 'ean', 'product_set_ean', 'pre_index', 'producer', 'display_name', 'additional_text', 'product_group',
      'points', 'GSPREMIA', 'energy_label_new', 'energy_label_photo', 'Klasa_energetyczna_global', 'karta towarowa',
      'first_show_date', 'in_product_set_item',
    ),
    ENERGY_CATEGORIES, 'HOT_DEALS',
  ],
  LAST_VIEWED: [
    'BASE', 'GALLERY', 'OPINIONS', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'AVAILABILITY', 'PRODUCT_ID',
    'PICKUP_DATE', 'OZG',
    system(
      'erp_id', 'pre_index', 'ean', 'product_set_ean', 'producer', 'display_name', 'additional_text', 'points',
      'GSPREMIA', 'first_show_date', 'in_product_set_item',
    ),
    'CATEGORIES', 'HOT_DEALS', 'SWITCHES', 'MARKETPLACE_SELLERS',
  ],
  SEARCH_ADDITIONALS: [
    'OPINIONS', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'AVAILABILITY', 'PICKUP_DATE', 'OZG',
    system('erp_id', 'points', 'GSPREMIA', 'product_group', 'producer'),
    'CATEGORIES',
  ],
  SYNERISE_OFFER_DETAILS: [
    'BASE', ['GALLERY', { limit: 1 }], 'OPINIONS', 'AVAILABILITY', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL',
    'SALES_PANEL_PRICE',
    system(
      'erp_id', 'ean', 'product_set_ean', 'producer', 'display_name', 'additional_text', 'points', 'GSPREMIA',
      'first_show_date',
    ),
    'CATEGORIES', 'FLAGS', 'MENU_ITEM_ATTRIBUTES', 'EMBLEMS', 'HOT_DEALS',
  ],
  COMPARISON_OFFER: [
    'BASE', 'GALLERY', 'HAS_WARRANTIES', 'AVAILABILITY', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'FLAGS',
    'SPECIFICATION', ENERGY_CATEGORIES,
    system(
      'erp_id', 'producer', 'pre_index', 'display_name', 'model', 'ean', 'product_set_ean', 'points', 'GSPREMIA',
      'additional_text', 'outlet_description', 'energy_label_new', 'energy_label_photo', 'Klasa_energetyczna_global',
      'karta towarowa', 'first_show_date', 'in_product_set_item',
    ),
    'OPINIONS', 'PICKUP_DATE', 'OZG', 'EMBLEMS', 'SWITCHES', 'PREVIEW_INFO', 'IS_SZS_AVAILABLE',
    'MENU_ITEM_ATTRIBUTES', 'MARKETPLACE_SELLERS', 'HOT_DEALS', 'SALES_PANEL_PRICE',
  ],
  EDITOR_API_OFFER: [
    'BASE', 'GALLERY', 'GALLERY_THUMBNAILS', 'OPINIONS', 'AVAILABILITY', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL',
    'OMNIBUS_PRICE', 'MENU_ITEM_ATTRIBUTES', 'LINK', 'BEST_PAYMENT_BANK_OFFER', 'EMBLEMS',
    system(
      'erp_id', 'ean', 'product_set_ean', 'producer', 'display_name', 'additional_text', 'points', 'GSPREMIA',
      'energy_label_new', 'energy_label_photo', 'Klasa_energetyczna_global', 'karta towarowa',
    ),
    'CATEGORIES', 'WHAT_YOU_GAINS', 'VARIANTS',
  ],
  EDITOR_API_HYBRID_OFFER: ['BASE', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL'],
  CAMPAIGN_FEATURES: [
    'BASE', 'GALLERY', 'OPINIONS', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'AVAILABILITY',
    system('erp_id', 'producer', 'pre_index'),
    'CATEGORIES',
  ],
  MARKETPLACE_SHOPPING_CART_ITEM: [
    'BASE', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'FLAGS', 'EMBLEMS', ['GALLERY', { limit: 1 }], 'NAME', 'LINK',
    'SWITCHES', 'AVAILABILITY', 'CATEGORIES', 'MARKETPLACE_SELLERS',
    system('erp_id', 'ean', 'model', 'outlet_description', 'pre_index', 'producer', 'first_show_date'),
  ],
  SET_OFFER: [
    'NAME', 'LINK', 'SALES_PANEL_PRICE', 'PRODUCT_ID', ['GALLERY', { limit: 1 }], ENERGY_CATEGORIES,
    system(
      'display_name', 'energy_label_new', 'skala_energetyczna_front', 'energy_label_photo',
      'Klasa_energetyczna_global', 'karta towarowa', 'unit_measure_factor',
    ),
  ],
  MAIN_SET_OFFER: [
    'ID', 'NAME', ENERGY_CATEGORIES,
    system('product_group', 'erp_id'),
    'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'UNIT_PRICE_WEB', 'UNIT_PRICE_APP', 'UNIT_CLUB_PRICE_WEB',
    'PRODUCT_ID', 'LINK', 'SALES_PANEL_PRICE',
  ],
  RELATIONS: [
    'BASE', 'AVAILABILITY', 'GALLERY', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'OPINIONS', 'PRODUCT_LIST_RELATION',
    ENERGY_CATEGORIES,
    system(
      'erp_id', 'producer', 'energy_label_new', 'energy_label_photo', 'Klasa_energetyczna_global', 'karta towarowa',
      'first_show_date',
    ),
  ],
} satisfies Record<string, OfferBlocks>;

/**
 * Follows the table by itself: a new scope is allowed as soon as its key exists, and a renamed one
 * makes typed uses of the old name fail to compile. Had the table been annotated as
 * `Record<string, OfferBlocks>`, this type would accept any string. It isn't interchangeable with
 * `OndrelGQLScope`: that one names what a loaded offer is trimmed to, as 'OFFER_ADDITIONAL_SIMPLE'
 * does, which is no key here, while these names choose what is asked for.
 */
export type ProductGQLScope = keyof typeof ProductGQLScopeTable;
