/*
 * Clicks a crumb above a listing and checks which menu pages are put into the view stack. The menu
 * service is mocked to call every crumb a category menu and to find its node by id, so the test is
 * about the order and number of pages.
 */
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Analytics } from '@/services/analytics/identifiers';
import { Catalogue } from '@/services/catalogue/identifiers';
import { Content } from '@/services/content/identifiers';
import { RouteMenuAction } from '@/services/links/records';
import { Menu } from '@/services/menu/identifiers';
import type { MenuNode } from '@/services/menu/records';
import { Navigation } from '@/services/navigation/identifiers';
import { Search } from '@/services/search/identifiers';
import ProductListTop from './ProductListTop.vue';

vi.mock('./BannersCarousel.vue', () => ({ default: { render: () => null } }));
vi.mock('./SortingInformation.vue', () => ({ default: { render: () => null } }));

it.each([
  ['Pranie', ['AGD', 'Pranie', 'Pralki']],
  // The listing of all that a category has is named like it.
  ['AGD', ['AGD', 'Pranie', 'Pranie']],
])('the crumb %s of %s opens its menu once, with those above it underneath', async (name, names) => {
  // The ids are the positions in the path, which is what lets `getCategoryById` look a node up by
  // index. They also tell apart two crumbs with the same name, such as both called Pranie.
  const path: MenuNode[] = names.map((it, id) => ({ id, name: it, link: `/${it}` }));
  const insertPages = vi.fn(async () => undefined);
  const { element } = mountComponent(ProductListTop, {
    props: { path, category: { name: names[2] } },
    bind(container) {
      container.bindMock(Analytics.GTMProductCommonHelper, {});
      container.bindMock(Catalogue.FiltersService, {});
      container.bindMock(Catalogue.ProductListContextProvider, { provider: { state: { offersCount: 4 } } as never });
      container.bindMock(Content.LandingPageService, {});
      container.bindMock(Korvo.Events, { publish: () => undefined });
      container.bindMock(Korvo.TranslationService, { translate: (key) => key });
      // The stack claims three views, and the pages below are expected with `popTo` 2.
      container.bindMock(Korvo.ViewStackController, { getFor: () => ({ insertPages, size: () => 3 }) as never });
      container.bindMock(Menu.MainMenuService, {
        routerInfo: async () => ({ meta_data: { menu_action: RouteMenuAction.MENU_PRODUCT_CATEGORY_PAGE } }),
        getCategoryById: async (id) => path[id],
      });
      container.bindMock(Navigation.MainTabsService, {});
      container.bindMock(Search.SearchService, { isMarketPlaceActive: false });
    },
  });
  const crumb = [...element.querySelectorAll('button')].find(({ textContent }) => textContent === name)!;
  crumb.click();
  // The second click comes before the first one's lookups have been answered, and must not insert
  // the pages again.
  crumb.click();
  await vi.waitFor(() => expect(insertPages).toHaveBeenCalled());
  const menu = (menuItem: MenuNode) => ({ name: 'Category:MenuItem', params: { menuItem, popTo: 2 } });
  // The clicked crumb comes last, after its ancestors: Pranie has index 1, so `slice(0, 2)` gives
  // AGD and Pranie, while AGD has index 0 and gives only itself.
  expect(insertPages).toHaveBeenCalledExactlyOnceWith(path.slice(0, names.indexOf(name) + 1).map(menu));
});
