import { beforeEach, expect, it, vi } from 'vitest';
import { startApi } from '@/api/testApi';
import type { AppConfig } from '@/framework/config/AppConfig';
import type { BaseComponent } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Links } from '@/services/links/identifiers';
import { OndrelPageResolverService } from '@/services/links/OndrelPageResolverService';
import { RouteResolverService } from '@/services/links/RouteResolverService';
import { Menu } from '@/services/menu/identifiers';
import { MenuRepository } from '@/services/menu/MenuRepository';
import { createSandbox } from '../../../sandbox';
import { EditorContentService } from './EditorContentService';
import { Content } from './identifiers';

const SHOP = 'http://shop.test';
const sandbox = createSandbox({ now: 'live' });
const product = sandbox.world.products[9010]!;
const screen = {} as BaseComponent;

const push = vi.fn(async () => undefined);
const openPage = vi.fn(async () => undefined);
const openWithSystem = vi.fn();
let root: HTMLElement;

beforeEach(() => {
  localStorage.clear();
  vi.clearAllMocks();
  vi.spyOn(window, 'open').mockImplementation(openWithSystem);
  const { container } = startApi(sandbox.fetch, (bound) => {
    bound.bindMock(Korvo.ViewStackController, { getFor: () => ({ push }) as Partial<ViewStackInstance> as never });
    bound.bindMock(Links.LandingPageLinks, { handleUrl: async (url) => url.includes('/poradniki/tv/') });
    bound.bindMock(Content.LandingPageService, {
      state: { isLoading: false },
      setLoading: () => undefined,
      open: openPage,
    });
    bound.bind(Links.RouteResolverService, RouteResolverService);
    bound.bind(Links.OndrelPageResolverService, OndrelPageResolverService);
    bound.bind(Menu.MenuRepository, MenuRepository);
    bound.bind(Content.EditorContentService, EditorContentService);
  });
  const { getConfig } = container.get(Korvo.AppService);
  Object.assign(getConfig.call(container.get(Korvo.AppService)), {
    baseUrl: SHOP,
    legacyApi: { route: `${SHOP}/_route` },
  } satisfies Partial<AppConfig>);
  root = document.createElement('div');
  container.get(Content.EditorContentService).registerLinkClickListener(screen, root);
});

function tap(href: string) {
  // Links may come after the content was taken over.
  root.innerHTML = `<a href="${href}" title="Tytuł"><b class="btn">Więcej</b></a>`;
  const event = new MouseEvent('click', { bubbles: true, cancelable: true });
  root.querySelector('b')!.dispatchEvent(event);
  return event;
}

const list = (name: string) => ({ category: { url: expect.any(String), name } });

it.each([
  ['/agd/chlodzenie/lodowki', 'Product:List', list('Lodówki')],
  [`${SHOP}/hity-cenowe`, 'Product:List', list('Hity cenowe')],
  ['/agd', 'Category:MenuItem', { menuItem: expect.objectContaining({ name: 'AGD' }) }],
  [product.link, 'Product:Show', { productId: 9010 }],
])('opens %s on top of its screen', async (href, view, params) => {
  expect(tap(href).defaultPrevented).toBe(true);
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith(view, params));
});

it.each([['/dostawa#wniesienie'], ['https://partner.test/agd']])('opens %s as a page', async (href) => {
  tap(href);
  const options = { title: 'Tytuł', manualLoaderManagement: true };
  await vi.waitFor(() => expect(openPage).toHaveBeenCalledExactlyOnceWith(new URL(href, SHOP).href, options));
});

it('opens documents outside the application', async () => {
  tap('/files/Regulamin.PDF');
  await vi.waitFor(() => expect(openWithSystem.mock.calls[0]![0]).toBe(`${SHOP}/files/Regulamin.PDF`));
});

it.each([['#raty'], ['mailto:sklep@shop.test'], ['tel:223001000'], ['/'], ['http://[']])(
  'leaves %s to the web view',
  (href) => {
    expect(tap(href).defaultPrevented).toBe(false);
  },
);
