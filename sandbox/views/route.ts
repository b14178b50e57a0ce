import { catalogueOf, findByLink } from '../model/catalogue/catalogue';
import { readFilterLink } from '../model/catalogue/filterLinks';
import type { World } from '../world';

/** The kinds of address that the app tells apart. */
const TYPE = { category: 1, page: 2, product: 4, searchTag: 13, seller: 15 };

/** Pages that stand for a search. */
const SEARCH_TAG = /^\/(szukaj-([\p{L}\d-]+))$/u;

/** The app names these categories itself, in place of a refused phrase; this shop has only others like them. */
const STAND_INS: Record<string, string | undefined> = {
  '/agd-male/zdrowie-i-uroda/masazery-i-maty-masujace': '/zdrowie-i-uroda/wszystkie',
  '/sport-i-rekreacja/fitness-i-silownia/atlasy-do-cwiczen': '/telefony-i-smartwatche/smartwatche',
  '/hulajnogi-i-deskorolki': '/foto-i-kamery/drony',
  '/komputery-i-tablety/laptopy-i-ultrabooki/laptopy/rodzaj-laptopa_laptop-dla-graczy': '/komputery-i-tablety/laptopy',
};

/** What a path of the shop stands for. One that stands for nothing has no `route`. */
export function routeRecord(world: World, address: string) {
  const { pathname, searchParams } = new URL(address, 'http://shop');
  const { base, filters } = readFilterLink(world, STAND_INS[pathname] ?? pathname);
  const request_data = {
    path: pathname.replace(/^\//, ''),
    query_params: Object.fromEntries(searchParams),
    filters: [],
  };
  const [, tag, words] = SEARCH_TAG.exec(decodeURI(pathname)) ?? [];
  if (tag) {
    const meta_data = { meta_data: { keyword: words.replaceAll('-', ' ') } };
    return { route: tag, type: TYPE.searchTag, source_id: null, request_data, dynamic_menu: {}, meta_data };
  }
  const { root, childrenOf } = catalogueOf(world);
  const target = base ? findByLink(world, base) : ({ kind: 'category', id: root.id } as const);
  if (!target) return { route: null, type: null, source_id: null, request_data };

  const route = { route: base.replace(/^\/|\/$/g, ''), source_id: target.id, request_data, dynamic_menu: {} };
  switch (target.kind) {
    case 'product':
      return { ...route, type: TYPE.product, meta_data: {} };
    case 'page':
      // Without the group the app would open the page in a browser.
      return { ...route, type: TYPE.page, meta_data: { page_groups: ['mobile_internal_redirect'] } };
    case 'guides':
      return { ...route, type: TYPE.category, meta_data: { menu_action: 'menu.connect_lp' } };
    case 'seller':
      return {
        ...route,
        type: TYPE.seller,
        meta_data: { meta_data: { seller_name: world.sellers[target.id].name } },
      };
    case 'list': {
      // A list is shown like a category, of which it is no part.
      const { name, link } = world.productLists[target.id];
      return {
        ...route,
        type: TYPE.category,
        source_id: root.id,
        meta_data: { menu_action: 'menu.connect_product_list' },
        dynamic_menu: { product_list_id: target.id, menu_item_name: name, menu_item_url: link },
        filters: { variableFilters: filters },
      };
    }
    case 'category': {
      const { id, name, link } = world.categories[target.id];
      const isListed = filters.length > 0 || childrenOf(id).length === 0;
      return {
        ...route,
        type: TYPE.category,
        meta_data: { menu_action: isListed ? 'menu.connect_products' : 'menu.redirect_on_lp' },
        dynamic_menu: { menu_id: id, menu_item_id: id, menu_item_name: name, menu_item_url: link },
        filters: { variableFilters: filters },
      };
    }
  }
}
