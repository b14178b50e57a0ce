import { OndrelGQLScopes, type ResponseScopeTable } from './responseScopes';

const fields = (names: string) => names.split(/\s+/);

const MENU_NODE = fields(`id name original_name link icon children attributes places main_category has_children`);
const ANNOUNCEMENT = fields(`id name order link content campaign_title gtm_name gtm_position editor_version
  widget_configuration editor_widget_configuration`);
const FILTER = fields(`id type code name slug slug_order order position hidden optional description hint_icon
  quick_filter show_product_count value_count_on_front value_display_type filter_value`);
const FILTER_VALUE = fields(`id code name order slug image color hint product_count delta_url is_group
  filter_children_ids filter_value`);

/** Offers and orders have many readers, and the platform itself cuts them to the scope of a request. */
const wholeRecords = Object.values(OndrelGQLScopes).filter((scope) => /OFFER|ORDER|RECOMMENDATION/.test(scope));

/** The fields that the application reads of the platform's records; start-up hands them to `ApiTransformer`. */
export const responseFields: ResponseScopeTable = {
  ...Object.fromEntries(wholeRecords.map((scope) => [scope, ['all']])),
  MENU: MENU_NODE,
  MENU_CHILDREN: MENU_NODE,
  CATEGORY_ITEMS: MENU_NODE,
  CATEGORY_ITEMS_PERSONALIZED: MENU_NODE,
  CATEGORY_ITEMS_CHILDREN: MENU_NODE,
  ADSERVER_SIMPLE: ANNOUNCEMENT,
  ADSERVER_VERY_SIMPLE: ANNOUNCEMENT,
  ADSERVER_SKELETON: ANNOUNCEMENT,
  CMS_SIMPLE: fields('content message places type widget_configuration'),
  FILTER,
  FILTER_SIMPLE: FILTER,
  FILTER_VALUE,
  FILTER_VALUE_SIMPLE: FILTER_VALUE,
};
