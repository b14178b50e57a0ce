export interface DeepLinkOptions {
  /** Opens the target on top of what the customer sees, not in the tab that it belongs to. */
  openDirectly?: boolean;
  /** Only views of the application count: whoever asks shows pages of the web itself. */
  viewsOnly?: boolean;
  /** Called once the application has taken the link, before it opens. */
  actionCallback?: () => void;
  /** The answer doesn't wait until the view is there. */
  skipNavWait?: boolean;
  /** The pages stay hidden afterwards, until the caller clears `isDeepLinkProcessing`. */
  skipProcessingStateReset?: boolean;
  /** The phone has handed the link over before: it leads to its place once more, and changes nothing there. */
  isRepeated?: boolean;
  /** Carries the campaign in the link's place. */
  overwriteUrl?: string | AttributedLink;
}

/** A link as the attribution service hands it over; of the rest, "utm_…" names the campaign. */
export interface AttributedLink {
  deep_link_value: string;
  [parameter: string]: unknown;
}

/** Navigates to what a link stands for. */
export type Opening = () => Promise<unknown>;

/** Says how a link is opened; nothing leaves it to the next handler. */
export type LinkHandler = (url: URL, options: DeepLinkOptions) => Promise<Opening | null> | Opening | null;

/** The kinds of things that the shop's addresses stand for. */
export enum RouteType {
  MENU = 1,
  PAGE = 2,
  PRODUCT = 4,
  PRODUCT_CUSTOM_LIST = 5,
  PRODUCT_LIST = PRODUCT_CUSTOM_LIST,
  MANUALS = 6,
  SEARCH_RESULT = 7,
  TAG = 8,
  DEFINITION_GUIDE_ATTRIBUTE = 9,
  DEFINITION_GUIDE_VALUE = 10,
  CATALOGS = 12,
  SEARCH_TAG = 13,
  AUTHORS_ABOUT = 14,
  MARKETPLACE_PRODUCT_LIST = 15,
  MARKETPLACE_HELP_CENTER = 16,
}

/** What a category's address shows. */
export const RouteMenuAction = {
  MENU_LIST_PAGE: 'menu.connect_products',
  MENU_PRODUCT_CATEGORY_PAGE: 'menu.redirect_on_lp',
  MENU_NEWS_PAGE: 'menu.connect_lp',
  MENU_CONNECT_PRODUCT_LIST: 'menu.connect_product_list',
  MENU_CONNECT_PRODUCT_WITHOUT_CHILDRENS: 'menu.connect_product_without_childrens',
} as const;

export const RouteMenuType = { NEWS: 'menu.type_news' } as const;

/** How resolving an address ended. */
export const ResultType = { RESOLVED: 'resolved', REDIRECT: 'redirect', NOT_RESOLVED: 'not-resolved' } as const;

export interface RouteFilter {
  product_attribute_id: number;
  product_attribute_value_id: number;
  valueSlug?: string;
}

/** What the platform says about an address of the shop. One that stands for nothing has no `route`. */
export interface ResolvedRoute {
  /** The matched part of the path, without its leading "/". */
  route?: string | null;
  type?: RouteType | null;
  /** Of the category, product, list, page or seller. */
  source_id?: number | string | null;
  message?: string;
  meta_data?: {
    menu_action?: string;
    menu_type?: string;
    menu_templates?: string[];
    menu_item_filtered?: unknown;
    page_groups?: string[];
    meta_data?: { keyword?: string; seller_name?: string };
  };
  dynamic_menu?: {
    product_list_id?: number | string;
    menu_item_name?: string;
    menu_item_url?: string;
    menu_id?: number | string;
    menu_item_id?: number | string;
  };
  request_data?: { path?: string; query_params?: Record<string, string>; filters?: unknown[] };
  filters?: {
    constantFilter?: RouteFilter[];
    variableFilters?: RouteFilter[];
    variableFilter?: RouteFilter[];
    /** From and to, in złoty. */
    priceFilter?: [number, number];
  };
  product?: { id: number | string };
}

/** A view by its name, with its parameters as texts. */
export interface ResolvedPage {
  name: string;
  params: Record<string, string | null | undefined>;
  baseUrl?: string;
}
