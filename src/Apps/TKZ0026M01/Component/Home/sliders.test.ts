import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import UIClickable from '@/Korvo/Mobile/Component/UI/UIClickable.vue';
import { PromotionClickEvent } from '@/services/analytics/events';
import { Content } from '@/services/content/identifiers';
import type { AdServerEntry } from '@/services/content/records';
import { Home } from '@/services/home/identifiers';
import { Menu } from '@/services/menu/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { UI } from '@/services/ui/identifiers';
import CategoriesSlider from './CategoriesSlider.vue';
import RoundBannersSlider from './RoundBannersSlider.vue';

const banner: AdServerEntry = { id: 5, order: 1, name: 'Pralki', gtm_position: 'Koła', link: '/agd/pralki' };
const picture = (alt: string) => ({ widget_configuration: [{ src: '/media/1.svg', alt }] });

function mount(component: unknown, state: object, bind?: (container: Container) => void) {
  const publish = vi.fn();
  const open = vi.fn(async () => undefined);
  const { element } = mountComponent(component, {
    install(app) {
      app.directive('section-trap', {});
      app.component('UIClickable', UIClickable);
      for (const name of ['IonSkeletonText', 'UIButton', 'UIIcon', 'UIImage']) app.component(name, () => null);
    },
    bind(container) {
      container.bindMock(Korvo.Events, { publish });
      container.bindMock(Korvo.Logger, {});
      container.bindMock(Content.LandingPageService, { open });
      container.bindMock(Home.HomePageService, { state: state as never });
      container.bindMock(UI.AriaHelper, {});
      bind?.(container);
    },
  });
  return { element, publish, open, tap: () => element.querySelector<HTMLElement>('.ui-clickable')!.click() };
}

it.each<[Partial<AdServerEntry>, string]>([
  [picture('Pralka w super cenie 999 zł'), 'Pralka w\u00a0super cenie 999\u00a0zł'],
  [{ campaign_title: 'Nowości' }, 'Nowości'],
  [{}, 'Pralki'],
  [{ editor_version: 2, editor_widget_configuration: [{ altText: 'Raty w 5 minut' }] }, 'Raty w\u00a05\u00a0minut'],
])('a round banner of %j reads "%s"', (entry, text) => {
  const { element } = mount(RoundBannersSlider, { roundBanners: [{ ...banner, ...entry }] });
  expect(element.querySelector('.text')!.textContent).toBe(text);
});

it('a round banner opens the link of its editor, and analytics knows which it was', () => {
  const entry = { ...banner, campaign_title: 'Nowości', editor_widget_configuration: [{ linkUrl: '/nowosci' }] };
  const { tap, open, publish } = mount(RoundBannersSlider, { roundBanners: [entry] });
  tap();
  expect(open).toHaveBeenCalledExactlyOnceWith('/nowosci', { title: 'Nowości', checkStartUrl: true });
  expect(publish).toHaveBeenCalledWith(PromotionClickEvent, { id: 5, name: 'Pralki', position: 'Koła' });
});

const IN_TAB = ['popTo 0', 'push Category:MenuItem', 'tab-categories'];

it.each([
  ['as a landing page', async () => true, ['open /zoo']],
  ['in the categories tab', async () => false, IN_TAB],
  ['in the categories tab without the network', () => Promise.reject(new Error()), IN_TAB],
])('a category opens %s', async (_, checkCategoryIsLP, steps) => {
  const done: string[] = [];
  const category = { id: 3, name: 'Artykuły dla zwierząt', link: '/zoo' };
  const note = (name: string) => async (target: unknown) => void done.push(`${name} ${String(target)}`.trim());
  const { element, tap } = mount(CategoriesSlider, { categories: { children: [category] } }, (container) => {
    container.bindMock(Content.LandingPageService, { open: note('open'), setLoading: () => undefined });
    container.bindMock(Menu.MainMenuService, { checkCategoryIsLP, getCategoryIconUrl: () => '/zoo.svg' });
    container.bindMock(Navigation.MainTabsService, {
      getViewStackForTab: () => ({ popTo: note('popTo'), push: note('push') }) as never,
      setActiveTab: note(''),
    });
  });
  expect(element.textContent).toContain('Dla zwierząt');
  tap();
  await vi.waitFor(() => expect(done).toEqual(steps));
});
