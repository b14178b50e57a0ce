import { RouteMenuAction, RouteType, type ResolvedPage, type ResolvedRoute } from './records';

/** Menus of this template hold guides and configurators. */
const GUIDE_TEMPLATE = '4';
const PRODUCT_LIST_ACTIONS: (string | undefined)[] = [
  RouteMenuAction.MENU_LIST_PAGE,
  RouteMenuAction.MENU_CONNECT_PRODUCT_LIST,
  RouteMenuAction.MENU_CONNECT_PRODUCT_WITHOUT_CHILDRENS,
];

/** Says which view shows what an address stands for. */
export class OndrelPageResolverService {
  /** Nothing for a kind of address that no view shows. */
  resolvePage(route: ResolvedRoute): ResolvedPage | null {
    const id = String(route.source_id ?? '');
    const { path = '' } = route.request_data ?? {};
    switch (route.type) {
      case RouteType.MENU:
        return menuPage(route);
      case RouteType.PRODUCT:
        return { name: 'Product:Show', params: { id } };
      case RouteType.PRODUCT_CUSTOM_LIST:
        return customListPage(route.route ?? '', id);
      case RouteType.PAGE:
        return path === 'producenci'
          ? { name: 'Producers:ProducersPage', params: {} }
          : { name: 'Content:LandingPage', params: { id } };
      case RouteType.MARKETPLACE_PRODUCT_LIST: {
        const categoryId = String(route.dynamic_menu?.menu_item_id ?? '');
        return { name: 'MarketPlace:ProductList', params: { sellerId: id, categoryId, filters: filtersOf(route) } };
      }
      case RouteType.MARKETPLACE_HELP_CENTER:
        return id
          ? { name: 'MarketPlace:HelpCenterArticle', params: { id } }
          : { name: 'MarketPlace:HelpCenter', params: {} };
      case RouteType.SEARCH_RESULT:
        return { name: 'Search:Results', params: { filters: filtersOf(route) } };
      case RouteType.SEARCH_TAG:
        return { name: 'Search:Tag', params: { keyword: route.meta_data?.meta_data?.keyword ?? '' } };
      case RouteType.MANUALS:
        return manualsPage(route);
      case RouteType.AUTHORS_ABOUT:
        return { name: 'Authors:AuthorAboutPage', params: { id: path.split('/').at(-1) } };
      case RouteType.DEFINITION_GUIDE_ATTRIBUTE:
      case RouteType.DEFINITION_GUIDE_VALUE:
        return { name: 'Content:DefinitionGuidePage', params: {} };
      default:
        return null;
    }
  }
}

function menuPage(route: ResolvedRoute): ResolvedPage {
  const { menu_action: action, menu_templates: templates = [], menu_item_filtered: filtered } = route.meta_data ?? {};
  const { product_list_id: listId, menu_item_name, menu_item_url } = route.dynamic_menu ?? {};
  const isGuide = templates.includes(GUIDE_TEMPLATE);
  const params = { categoryId: String(route.source_id), filters: filtersOf(route) };

  if (action === RouteMenuAction.MENU_NEWS_PAGE) {
    return isGuide ? { name: 'Home:GuideListPage', params: {} } : { name: 'Home:GuideCategoryListPage', params };
  }
  if (action === RouteMenuAction.MENU_LIST_PAGE && isGuide) return { name: 'Product:ConfiguratorList', params };
  if (listId) {
    const list = {
      productListId: String(listId),
      menuItemName: menu_item_name,
      menuItemFiltered: filtered ? JSON.stringify(filtered) : null,
      menuItemUrl: menu_item_url,
    };
    return { name: 'Product:CustomList', params: { ...params, ...list } };
  }
  if (PRODUCT_LIST_ACTIONS.includes(action)) return { name: 'Product:List', params };
  if (action === RouteMenuAction.MENU_PRODUCT_CATEGORY_PAGE) {
    return { name: 'Product:Category', params: { ...params, id: params.categoryId } };
  }
  throw new Error(`OndrelPageResolverService::menu() - unknown "menu_action" value: ${action}`);
}

function customListPage(route: string, id: string): ResolvedPage {
  const params = { productListId: id };
  if (!route.startsWith('lp-lista')) return { name: 'Product:CustomList', params };
  const baseUrl = `${route}/${id}`.replace('//', '/');
  return { name: 'Product:CustomList', baseUrl, params: { ...params, id, menuItemUrl: baseUrl } };
}

function manualsPage({ filters, dynamic_menu: menu, product, request_data }: ResolvedRoute): ResolvedPage {
  const [producer] = filters?.constantFilter ?? [];
  const params = {
    ...(producer && { producerSlug: producer.valueSlug }),
    ...(menu?.menu_id && { categorySlug: menu.menu_item_url ?? '' }),
    ...(product && { manualsId: String(product.id) }),
  };
  if (product) return { name: 'Manuals:ManualsProducerShow', params };
  const isList = producer || menu?.menu_id || request_data?.query_params?.searchValue;
  return { name: isList ? 'Manuals:ManualsProducerList' : 'Manuals:ManualsProducer', params };
}

/** What follows the matched route in the path. */
function filtersOf({ route, request_data }: ResolvedRoute): string {
  return request_data?.path?.replace(route ?? '', '') ?? '';
}
