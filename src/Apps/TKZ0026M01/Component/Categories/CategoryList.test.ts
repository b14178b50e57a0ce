/*
 * Taps a category in the menu and checks where it leads. The menu and search tag services are
 * real, while the repository, the route resolver and the view stack are mocked, so each case
 * covers the way from a resolved route to the view that is pushed. Categories with children take a
 * shorter way, without a route.
 */
import { h } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { sleep } from '@/framework/utils/time/sleep';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import { Cart } from '@/services/cart/identifiers';
import { Content } from '@/services/content/identifiers';
import { Links } from '@/services/links/identifiers';
import { RouteMenuAction, RouteType, type ResolvedRoute } from '@/services/links/records';
import { SearchTagService } from '@/services/links/SearchTagService';
import { Menu } from '@/services/menu/identifiers';
import { MainMenuService } from '@/services/menu/MainMenuService';
import type { MenuNode } from '@/services/menu/records';
import CategoryList from './CategoryList.vue';

// Reduces an item to a button that emits `select`, so a tap reaches the list without the item's
// own markup.
vi.mock('./CategoryItem.vue', () => ({
  default: {
    emits: ['select'],
    render(this: { $emit: (event: string) => void }) {
      return h('button', { onClick: () => this.$emit('select') });
    },
  },
}));

const leaf: MenuNode = { id: 7, name: 'Pralki', link: '/agd/pralki' };
const menuItem: MenuNode = { id: 5, name: 'Pranie', link: '/agd/pranie', children: [leaf] };
/**
 * What the leaf is expected to open as a listing: its `link` goes in as `url`. Several cases below
 * fall back to it.
 */
const listing = ['Product:List', { category: { id: 7, name: 'Pralki', url: '/agd/pralki' } }];

function mount(category: MenuNode, route?: ResolvedRoute) {
  const push = vi.fn(async () => undefined);
  const open = vi.fn(async () => undefined);
  const publish = vi.fn();
  // Without a route the lookup is rejected, as it would be with no connection.
  const resolveRoute = vi.fn(async () => route ?? Promise.reject(new Error('offline')));
  const opened = (name: string) => ({ viewName: 'Category:MenuItem', menuItem: { name } });
  // The views open so far. A listing lies between RTV and the other two menus, and only AGD and
  // Pranie, which come after it, are expected in the tracked path.
  const viewsParams = [opened('RTV'), { viewName: 'Product:List' }, opened('AGD'), opened('Pranie')];
  const { find } = mountComponent(CategoryList, {
    props: { categories: [category] },
    bind(container) {
      container.bind(Menu.MainMenuService, MainMenuService);
      // Knows only the menu with id 5; any other id gives null, which is the case of a route to a
      // menu that doesn't exist.
      container.bindMock(Menu.MenuRepository, { getCategoryById: async (id) => (id === 5 ? menuItem : null) });
      container.bindMock(Links.RouteResolverService, { resolveRoute, expectRoute: async () => null });
      container.bind(Links.SearchTagService, SearchTagService);
      container.bindMock(Korvo.Logger, {});
      container.bindMock(Korvo.Events, { publish });
      container.bindMock(Korvo.ViewStackController, { getFor: () => ({ push, viewsParams }) as never });
      container.bindMock(Analytics.UserTimingService, { startMeasure: () => undefined });
      container.bindMock(Cart.CartService, { count: 0 });
      container.bindMock(Content.ImageService, {});
      container.bindMock(Content.LandingPageService, { open });
    },
  });
  return { tap: () => find('button').click(), push, open, publish, resolveRoute };
}

// Each row gives the route of the leaf and the arguments of the push. Ids change their type on the
// way: a guide's 6 becomes the text "6", and a product's "9001" becomes the number 9001. A search
// tag loses its first word, so "szukaj-pralki-bosch" searches for "pralki bosch".
it.each<[string, ResolvedRoute | undefined, unknown[]]>([
  ['its products', { type: RouteType.MENU, source_id: 7 }, listing],
  ['its products when it cannot be looked up', undefined, listing],
  [
    'the menu that it stands for',
    { source_id: 5, meta_data: { menu_action: RouteMenuAction.MENU_PRODUCT_CATEGORY_PAGE } },
    ['Category:MenuItem', { menuItem }],
  ],
  [
    'its products when there is no such menu',
    { source_id: 6, meta_data: { menu_action: RouteMenuAction.MENU_PRODUCT_CATEGORY_PAGE } },
    listing,
  ],
  [
    'a guide',
    { source_id: 6, meta_data: { menu_action: RouteMenuAction.MENU_NEWS_PAGE } },
    ['GUIDE_CATEGORY', { title: 'Pralki', categoryId: '6' }],
  ],
  ['a product', { type: RouteType.PRODUCT, source_id: '9001' }, ['Product:Show', { productId: 9001 }]],
  [
    'a search',
    { type: RouteType.SEARCH_TAG, route: 'szukaj-pralki-bosch' },
    ['Product:List', { searchQuery: 'pralki bosch', category: { url: '' } }],
  ],
])('a category leads to %s', async (_, route, view) => {
  const { tap, push } = mount(leaf, route);
  tap();
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith(...view));
});

// A landing page is opened by its own service, so the list must not push a view as well.
it('a category leads to a landing page', async () => {
  const { tap, push, open } = mount(leaf, { type: RouteType.PAGE });
  tap();
  await vi.waitFor(() => expect(open).toHaveBeenCalledExactlyOnceWith('/agd/pralki', { title: 'Pralki' }));
  expect(push).not.toHaveBeenCalled();
});

it('a category with others below it opens their menu once, however often it is tapped', async () => {
  // No route is given, so a lookup would fail; the children are already there and make it
  // needless.
  const { tap, push, publish, resolveRoute } = mount(menuItem);
  tap();
  await sleep(50);
  // 50 ms after the first tap this one must be ignored.
  tap();
  expect(push).toHaveBeenCalledExactlyOnceWith('Category:MenuItem', { menuItem });
  expect(resolveRoute).not.toHaveBeenCalled();
  // The menus that are open, AGD and Pranie, followed by the tapped category, which here is called
  // Pranie too.
  const event = { eventaction: 'AGD|Pranie|Pranie', eventcategory: 'Menu', eventlabel: 'menu click' };
  expect(publish).toHaveBeenCalledExactlyOnceWith(UAInteractionEvent, event);
  await sleep(100);
  // By now 150 ms have passed since the first tap, and the category must react again. The push is
  // checked straight after the tap, so it has to happen without waiting for anything.
  tap();
  expect(push).toHaveBeenCalledTimes(2);
});
