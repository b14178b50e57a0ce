import { h } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import UIClickable from '@/Korvo/Mobile/Component/UI/UIClickable.vue';
import { Content } from '@/services/content/identifiers';
import { Links } from '@/services/links/identifiers';
import { Menu } from '@/services/menu/identifiers';
import { MainMenuService } from '@/services/menu/MainMenuService';
import type { MenuNode } from '@/services/menu/records';
import CategoryGrid from './CategoryGrid.vue';

vi.mock('../../Component/Layout/PageHeader.vue', () => ({ default: { props: ['title'], render: () => null } }));

let lastId = 0;
const node = (link: string, children: MenuNode[] = [], more: Partial<MenuNode> = {}): MenuNode => ({
  id: (lastId += 1),
  name: link.split('/').at(-1)!,
  link,
  icon: 'a.svg',
  children,
  ...more,
});
const hidden = { attributes: [{ code: 'class', value: 'is-globalHidden' }] };
const washing = node('/agd/pranie', [
  node('/agd/pranie/wszystkie', [], { icon: '' }),
  node('/agd/pranie/suszarki'),
  node('/agd/pranie/pralki', [], { product_count: 31 }),
  node('/agd/pranie/ukryte', [], hidden),
]);
const tree = [node('/', [node('/agd', [node('/agd/wszystkie'), washing, node('/agd/zmywarki')])])];

async function mount(categoryLink: string) {
  const push = vi.fn(async () => undefined);
  const slot = { render: (host: { $slots: Record<string, () => unknown> }) => h('div', host.$slots.default() as []) };
  const { element, container } = mountComponent(CategoryGrid, {
    props: { categoryLink },
    bind(services) {
      services.bind(Menu.MainMenuService, MainMenuService);
      services.bindMock(Menu.MenuRepository, { getCategoryTree: async () => tree });
      services.bindMock(Links.RouteResolverService, { expectRoute: async () => null });
      services.bindMock(Korvo.Logger, {});
      services.bindMock(Korvo.ViewStackController, { getFor: () => ({ push }) as never });
      services.bindMock(Content.ImageService, { transform: (path) => path ?? null });
    },
    install(app) {
      app.component('PageFrame', slot).component('UIButton', UIClickable).component('UIClickable', UIClickable);
      app.component('UIImage', { render: () => null }).component('IonSkeletonText', { render: () => null });
    },
  });
  await vi.waitFor(() => expect(container.get(Menu.MainMenuService).state.isReady).toBe(true));
  const buttons = () => Array.from(element.querySelectorAll('button'));
  return { push, buttons, texts: () => buttons().map(({ textContent }) => textContent.replace(/\s+/g, ' ').trim()) };
}

it.each([
  ['/agd', ['Product.Category.ShowAll : pranie', 'wszystkie', 'pralki (31)', 'zmywarki']],
  ['/agd/nieznane', ['Product.Category.ShowAll : pranie', 'wszystkie', 'pralki (31)', 'zmywarki']],
  ['/agd/pranie', ['pralki (31)']],
  ['/nieznane', []],
])('%s shows %o', async (link, shown) => {
  expect((await mount(link)).texts()).toEqual(shown);
});

it('leads from a section to its products, its own grid and its categories', async () => {
  const { push, buttons } = await mount('/agd');
  for (const button of buttons().slice(0, 3)) button.click();
  const list = ({ id, name, link: url }: MenuNode) => ['Product:List', { category: { id, name, url } }];
  const [all, , washers] = washing.children!;
  expect(push.mock.calls).toEqual([
    list(all),
    ['Product:CategoryGrid', { categoryLink: '/agd/pranie' }],
    list(washers),
  ]);
});
