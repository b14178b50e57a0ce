/*
 * Tests the menu services over the real repository, with a sandbox that answers its requests. Each
 * call of `start` builds a new container, while the sandbox and `localStorage` are shared, so
 * `beforeEach` resets them. Faults on the tree's path play a failing server or a lost network, and
 * the tests check which tree the services still show.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { startApi } from '@/api/testApi';
import type { Container } from '@/framework/ioc';
import { Content } from '@/services/content/identifiers';
import { ImageService } from '@/services/content/ImageService';
import { Links } from '@/services/links/identifiers';
import { RouteResolverService } from '@/services/links/RouteResolverService';
import type { Offer } from '@/services/product/records';
import { createSandbox } from '../../../sandbox';
import { Menu } from './identifiers';
import { menuLoader } from './loader';
import { MenuRepository } from './MenuRepository';
import { MenuTreeService } from './MenuTreeService';
import type { MenuNode } from './records';

/**
 * Adds what `menuLoader` leaves out: the classes that the main menu injects, and the tree service.
 */
function others(container: Container): void {
  container.bind(Content.ImageService, ImageService);
  container.bind(Menu.MenuRepository, MenuRepository);
  container.bind(Menu.MenuTreeService, MenuTreeService);
  container.bind(Links.RouteResolverService, RouteResolverService);
}

const sandbox = createSandbox({ now: 'live' });
/**
 * Looks ids up by link, so the tests don't repeat the sandbox's numbers; an unknown link throws
 * here.
 */
const idOf = (link: string) => Object.values(sandbox.world.categories).find((category) => category.link === link)!.id;
/**
 * A second call within a test acts as a later run of the app: new services over the same
 * `localStorage`.
 */
const start = () => startApi(sandbox.fetch, menuLoader, others).container;

beforeEach(() => {
  // One test fakes `Date`, which would otherwise stay shifted for those after it.
  vi.useRealTimers();
  localStorage.clear();
  sandbox.reset();
});

describe('the category tree', () => {
  it('is loaded once and found by links', async () => {
    const menu = start().get(Menu.MainMenuService);
    expect(menu.getCategoryByLink('/agd')).toBeNull();
    await menu.initLoadMenu();
    const { categories } = menu.state;
    await menu.initLoadMenu();
    // Compares identity, not content: a second load must not have replaced the tree.
    expect(menu.state.categories).toBe(categories);
    expect(menu.getCategoryByLink('/agd/chlodzenie/lodowki')).toMatchObject({ name: 'Lodówki' });
    // The tree is deeply frozen, and `Object.assign` throws when it writes to a read-only
    // property.
    expect(() => Object.assign(categories[0]!, { name: 'x' })).toThrow(TypeError);
  });

  it('is empty after a failure, which the next attempt mends', async () => {
    const menu = start().get(Menu.MainMenuService);
    sandbox.fault({ path: '/api/categories/tree', kind: 'status', status: 500, times: 1 });
    await menu.initLoadMenu();
    // `isReady` only says that the load has ended; the empty list is what makes the next
    // `initLoadMenu` try again.
    expect(menu.state).toMatchObject({ isReady: true, categories: [] });
    await menu.initLoadMenu();
    expect(menu.state.categories).toHaveLength(1);
  });

  it('is empty where the platform has null for it', async () => {
    const isTree = ({ url }: Request) => url.includes('/categories/tree');
    // Answers null for the tree alone and passes other requests on to the sandbox.
    const { container, logger } = startApi(
      (request) => (isTree(request) ? Response.json(null) : sandbox.fetch(request)),
      menuLoader,
      others,
    );
    await container.get(Menu.MainMenuService).loadMenu();
    expect(await container.get(Menu.MenuRepository).getMenuForPlaceAndZone('main', 'slider')).toBeNull();
    // Null counts as an empty list, not as a failure, so nothing is logged.
    expect(logger.warn).not.toHaveBeenCalled();
  });

  it('outlasts a failed reload, and with the network gone the run that loaded it', async () => {
    const menu = start().get(Menu.MainMenuService);
    await menu.loadMenu();
    // Moves the date one day on. Only `Date` is faked, so real timers go on running and awaited
    // work can finish.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 24 * 60 * 60_000 });
    sandbox.fault({ path: '/api/categories/tree', kind: 'status', status: 500, times: 1 });
    await menu.loadMenu();
    expect(menu.state).toMatchObject({ isReady: true, categories: [{ name: 'Sklep' }] });

    // This fault has no `times`, so it isn't used up by the first request. The new container
    // starts with no tree in memory, so the one it shows must have been kept by the earlier run.
    sandbox.fault({ path: '/api/categories/tree', kind: 'drop' });
    const later = start().get(Menu.MainMenuService);
    await later.loadMenu();
    expect(later.state.categories).toHaveLength(1);
  });

  it('shows names, icons and categories as the editors want them', () => {
    const menu = start().get(Menu.MainMenuService);
    const node = (attributes: Record<string, string>, icon?: string): MenuNode => ({
      id: 1,
      name: 'Pralki',
      link: '/pralki',
      icon,
      attributes: Object.entries(attributes).map(([code, value]) => ({ code, value })),
    });
    expect(menu.getCategoryName(node({ name_displayed_in_tree: 'Pralki i suszarki' }))).toBe('Pralki i suszarki');
    // An empty attribute counts as missing, and the category's own name is used.
    expect(menu.getCategoryName(node({ name_displayed_in_tree: '' }))).toBe('Pralki');
    expect(menu.getCategoryIconName(node({}, 'a-icon wf washer'))).toBe('washer');
    expect(menu.getCategoryIconName(node({}, 'washer.svg'))).toBe('');
    // The attribute is split at spaces: the second value hides by its second class, and in the
    // third `visible-on-app` outweighs the hiding class.
    const hidden = ['is-menuItemHidden', 'a is-globalHidden', 'is-globalHidden visible-on-app', ''];
    expect(hidden.map((value) => menu.isHidden(node({ class: value })))).toEqual([true, true, false, false]);
  });
});

it('tells the parent of a listing, unless that is a whole department', async () => {
  const tree = start().get(Menu.MenuTreeService);
  const load = (link: string) => tree.loadDataForProductListCategoryId(idOf(link));
  await load('/agd/chlodzenie/lodowki');
  // The path has three levels, so the parent isn't a department and both getters give it.
  expect([tree.getPreLast()?.name, tree.getConditionalPreLast()?.name]).toEqual(['Chłodzenie', 'Chłodzenie']);
  await load('/agd/zmywarki');
  // With two levels the parent is the department itself, so the listing stands for itself.
  expect([tree.getPreLast()?.name, tree.getConditionalPreLast()?.name]).toEqual(['AGD', 'Zmywarki']);
});

it("shows a product in its offer's main category", async () => {
  const tree = start().get(Menu.MenuTreeService);
  const category = (link: string, main_category = false) => ({ id: idOf(link), name: '', route: '', main_category });
  const offer = (...categories: object[]) => ({ categories }) as Offer;
  // The flagged category decides, although it comes second.
  await tree.loadData(offer(category('/agd/zmywarki'), category('/agd/chlodzenie/lodowki', true)));
  expect(tree.state.tree.map(({ name }) => name)).toEqual(['AGD', 'Chłodzenie', 'Lodówki']);
  // With none flagged, the offer's only category is taken.
  await tree.loadData(offer(category('/agd/zmywarki')));
  expect(tree.getActive()?.name).toBe('Zmywarki');
  // An offer without categories also clears the path left by the one before.
  await tree.loadData(offer());
  expect(tree.state.tree).toEqual([]);
});
