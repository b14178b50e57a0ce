import { expect, it } from 'vitest';
import { startApi } from '@/api/testApi';
import { Korvo } from '@/framework/identifiers';
import { Links } from './identifiers';
import { OndrelPageResolverService } from './OndrelPageResolverService';
import { RouteType, type ResolvedRoute } from './records';
import { RouteResolverService } from './RouteResolverService';

it.each([
  ['https://www.shop.test/a', false],
  ['https://shop.test/a', false],
  ['/a', false],
  ['http://www.shop.test/a', true],
  ['https://shop.test.other.test/a', true],
  ['https://shop.test@other.test/a', true],
  ['//other.test/a', true],
  ['https://', true],
])('tells by the origin whether %s leaves the shop: %s', (address, isExternal) => {
  const { container } = startApi(
    () => Response.json({}),
    (bound) => bound.bind(Links.RouteResolverService, RouteResolverService),
  );
  const app = container.get(Korvo.AppService);
  app.setConfig({ ...app.getConfig(), baseUrl: 'https://www.shop.test/' });
  expect(container.get(Links.RouteResolverService).isExternalUrl(address)).toBe(isExternal);
});

const menu = (
  menu_action: string,
  more: Partial<ResolvedRoute> = {},
  menu_templates: string[] = [],
): ResolvedRoute => ({
  type: RouteType.MENU,
  source_id: 7,
  meta_data: { menu_action, menu_templates },
  ...more,
});
const list = { dynamic_menu: { product_list_id: 3 } };

it.each<[string, ResolvedRoute]>([
  ['Home:GuideListPage', menu('menu.connect_lp', list, ['4'])],
  ['Home:GuideCategoryListPage', menu('menu.connect_lp', list)],
  ['Product:ConfiguratorList', menu('menu.connect_products', list, ['4'])],
  ['Product:CustomList', menu('menu.connect_products', list)],
  ['Product:List', menu('menu.connect_products')],
  ['Product:Category', menu('menu.redirect_on_lp')],
  ['Producers:ProducersPage', { type: RouteType.PAGE, request_data: { path: 'producenci' } }],
  ['Content:LandingPage', { type: RouteType.PAGE, request_data: { path: 'producenci-agd' } }],
  ['MarketPlace:HelpCenter', { type: RouteType.MARKETPLACE_HELP_CENTER }],
  ['MarketPlace:HelpCenterArticle', { type: RouteType.MARKETPLACE_HELP_CENTER, source_id: 1 }],
  ['Manuals:ManualsProducer', { type: RouteType.MANUALS }],
  ['Manuals:ManualsProducerList', { type: RouteType.MANUALS, dynamic_menu: { menu_id: 1 } }],
  ['Manuals:ManualsProducerShow', { type: RouteType.MANUALS, dynamic_menu: { menu_id: 1 }, product: { id: 2 } }],
])('shows %s', (name, route) => {
  expect(new OndrelPageResolverService().resolvePage(route)?.name).toBe(name);
});

it('hands the filters of an address and the address of a list over as texts', () => {
  const pages = new OndrelPageResolverService();
  const request_data = { path: 'agd/pralki/producent:wolta' };
  const category = menu('menu.connect_products', { route: 'agd/pralki', request_data });
  expect(pages.resolvePage(category)?.params).toEqual({ categoryId: '7', filters: '/producent:wolta' });
  expect(
    pages.resolvePage({ type: RouteType.PRODUCT_CUSTOM_LIST, source_id: 5, route: 'lp-lista/promocje/' }),
  ).toMatchObject({ baseUrl: 'lp-lista/promocje/5', params: { productListId: '5', id: '5' } });
  expect(() => pages.resolvePage(menu('menu.new'))).toThrow('unknown "menu_action" value: menu.new');
});
