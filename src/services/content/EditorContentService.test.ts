/*
 * Taps links inside an element that the service has taken over and checks where each one ends up.
 * The services that resolve addresses are real and ask the sandbox platform, while those that
 * would open something are mocks, so a test passes when the right mock gets the right address.
 * Opening goes on after the click handler has returned, hence the waiting; whether the click was
 * taken from the web view is known at once.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { startApi } from '@/api/testApi';
import type { AppConfig } from '@/framework/config/AppConfig';
import type { BaseComponent } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Links } from '@/services/links/identifiers';
import { OndrelPageResolverService } from '@/services/links/OndrelPageResolverService';
import { RouteResolverService } from '@/services/links/RouteResolverService';
import { SearchTagService } from '@/services/links/SearchTagService';
import { Menu } from '@/services/menu/identifiers';
import { MenuRepository } from '@/services/menu/MenuRepository';
import { createSandbox } from '../../../sandbox';
import { EditorContentService } from './EditorContentService';
import { Content } from './identifiers';

const SHOP = 'http://shop.test';
const sandbox = createSandbox({ now: 'live' });
const product = sandbox.world.products[9010]!;
const screen = {} as BaseComponent;

const redirectToLink = vi.fn(async () => undefined);
const push = vi.fn(async () => undefined);
const openPage = vi.fn(async () => undefined);
const openWithSystem = vi.fn();
let root: HTMLElement;

beforeEach(() => {
  localStorage.clear();
  // Forgets the calls but keeps the implementations, which matters because the mocks are shared by
  // all tests.
  vi.clearAllMocks();
  vi.spyOn(window, 'open').mockImplementation(openWithSystem);
  const { container } = startApi(sandbox.fetch, (bound) => {
    bound.bindMock(Korvo.AppRunner, {});
    bound.bindMock(Korvo.ViewStackController, { getFor: () => ({ push }) as Partial<ViewStackInstance> as never });
    // None of the links tapped below contains this path, so this step lets them through to the
    // route lookup.
    bound.bindMock(Links.LandingPageLinks, { handleUrl: async (url) => url.includes('/poradniki/tv/') });
    bound.bindMock(Links.RouterLinks, { redirectToLink });
    // With `isLoading` fixed at false, the service's guard against a second tap during loading
    // stays out of the way.
    bound.bindMock(Content.LandingPageService, {
      state: { isLoading: false },
      setLoading: () => undefined,
      open: openPage,
    });
    bound.bind(Links.RouteResolverService, RouteResolverService);
    bound.bind(Links.SearchTagService, SearchTagService);
    bound.bind(Links.OndrelPageResolverService, OndrelPageResolverService);
    bound.bind(Menu.MenuRepository, MenuRepository);
    bound.bind(Content.EditorContentService, EditorContentService);
  });
  const { getConfig } = container.get(Korvo.AppService);
  Object.assign(getConfig.call(container.get(Korvo.AppService)), {
    baseUrl: SHOP,
    legacyApi: { route: `${SHOP}/_route`, routeInternal: null, routeCustomHeaders: {} },
  } satisfies Partial<AppConfig>);
  root = document.createElement('div');
  container.get(Content.EditorContentService).registerLinkClickListener(screen, root);
});

function tap(href: string) {
  // Links may come after the content was taken over.
  root.innerHTML = `<a href="${href}" title="Tytuł"><b class="btn">Więcej</b></a>`;
  // It has to bubble, since the handler sits on the root and the tap lands on the `b` inside the
  // link, and it has to be cancelable, or `defaultPrevented` would stay false.
  const event = new MouseEvent('click', { bubbles: true, cancelable: true });
  root.querySelector('b')!.dispatchEvent(event);
  return event;
}

it.each(['/agd/chlodzenie/lodowki', `${SHOP}/hity-cenowe`, product.link])(
  'opens the products of %s on top of its screen',
  async (href) => {
    expect(tap(href).defaultPrevented).toBe(true);
    await vi.waitFor(() => expect(redirectToLink).toHaveBeenCalledExactlyOnceWith(new URL(href, SHOP).href));
  },
);

it('opens a department on top of its screen', async () => {
  tap('/agd');
  const menuItem = expect.objectContaining({ name: 'AGD' });
  // The route only gives a category id; the menu item pushed here was fetched from the menu by
  // that id.
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('Category:MenuItem', { menuItem }));
});

it('opens the listing of a search that has a page of its own', async () => {
  tap('/szukaj-pralka-bosch');
  const listing = { searchQuery: 'pralka bosch', category: { url: '' } };
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('Product:List', listing));
});

it.each([['/dostawa#wniesienie'], ['/profile/order/list'], ['zuntqx://home'], ['https://partner.test/agd']])(
  'leaves %s to the service that opens pages and links',
  async (href) => {
    tap(href);
    const options = { title: 'Tytuł', checkStartUrl: true, manualLoaderManagement: true };
    await vi.waitFor(() => expect(openPage).toHaveBeenCalledExactlyOnceWith(new URL(href, SHOP).href, options));
  },
);

it("opens as a page what can't be looked up", async () => {
  // The failed lookup counts as an empty route, which resolves to no known screen and so falls
  // through to opening the page.
  sandbox.fault({ kind: 'status', path: '/_route', times: 1 });
  tap('/agd/chlodzenie');
  await vi.waitFor(() => expect(openPage).toHaveBeenCalledOnce());
});

it('opens documents outside the application', async () => {
  tap('/files/Regulamin.PDF');
  // The ending is compared in lower case, but the address is passed on with its capitals intact.
  await vi.waitFor(() => expect(openWithSystem.mock.calls[0]![0]).toBe(`${SHOP}/files/Regulamin.PDF`));
});

// Each is turned down before the default action is prevented: a jump by its '#', mail and phone by
// their protocol, '/' by its bare path, and the last because it can't be parsed as an address.
it.each([['#raty'], ['mailto:sklep@shop.test'], ['tel:223001000'], ['/'], ['http://[']])(
  'leaves %s to the web view',
  (href) => {
    expect(tap(href).defaultPrevented).toBe(false);
  },
);
