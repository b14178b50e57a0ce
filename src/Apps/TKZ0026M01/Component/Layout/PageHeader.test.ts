import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import { Cart } from '@/services/cart/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { WishList } from '@/services/wishList/identifiers';
import PageHeader from './PageHeader.vue';

/** The header of a page that stands above another, or of the first page. */
async function show(previous: string | null, props: object = {}) {
  const events: string[] = [];
  const log = (name: string) => () => void events.push(name);
  const viewStack = {
    canGoBack: async () => previous !== null,
    getPreviousViewName: () => previous,
    pop: async () => log('pop')(),
  } as Partial<ViewStackInstance> as ViewStackInstance;
  const { find } = mountComponent(PageHeader, {
    props: { title: 'Laptopy', onBack: log('back'), onClose: log('close'), ...props },
    bind: (container) => {
      container.bindMock(Cart.CartService, { count: 0 });
      container.bindMock(Korvo.Events, {});
      container.bindMock(Korvo.TranslationService, {
        translate: (key: string, params = {}) => [key, ...Object.values(params)].join(' '),
      });
      container.bindMock(Korvo.ViewStackController, { getFor: () => viewStack });
      container.bindMock(Navigation.MainTabsService, {});
      container.bindMock(WishList.WishListManagerService, { getDefaultWishListForProducts: () => null });
    },
    install: (app) => {
      for (const name of ['IonButtons', 'IonToolbar']) app.component(name, { template: '<div><slot /></div>' });
    },
  });
  await new Promise((resolve) => setTimeout(resolve, 10));
  return { events, backButton: find('.back-button-action button') };
}

const NAMED = 'Layout.Header.BackToPrevious';
const UNNAMED = 'Layout.Header.BackButton';

it.each([
  [null, {}, undefined],
  [null, { useBackButton: true }, UNNAMED],
  [ViewName.CART, {}, `${NAMED} Layout.ScreenName.Cart`],
  [ViewName.CART, { previousScreenName: 'Promocje' }, `${NAMED} Promocje`],
  ['Unknown:View', {}, UNNAMED],
  [ViewName.CART, { hideBackButton: true, useBackButton: true }, undefined],
  [ViewName.CART, { closeButton: true }, undefined],
])('above %s with %o its back button says %s', async (previous, props, label) => {
  const { backButton } = await show(previous, props);
  expect(backButton?.getAttribute('aria-label')).toBe(label);
});

it.each([
  [{}, ['back', 'close', 'pop']],
  [{ preventStepBack: true }, ['back']],
])('with %o going back means %o', async (props, expected) => {
  const { backButton, events } = await show(ViewName.CART, props);
  backButton.click();
  await vi.waitFor(() => expect(events).toEqual(expected));
});

it('leaves one page, however often it is tapped before that is gone', async () => {
  const { backButton, events } = await show(ViewName.CART);
  backButton.click();
  backButton.click();
  await vi.waitFor(() => expect(events).toContain('pop'));
  expect(events.filter((event) => event === 'pop')).toHaveLength(1);
});
