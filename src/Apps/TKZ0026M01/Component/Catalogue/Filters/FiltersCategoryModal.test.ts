/*
 * Walks through the category drawer from the top level to a leaf and watches whether the footer's
 * actions are there. The modal is mounted with mocked services and simple replacements for its
 * child components, so only its own choice of what to show and when to apply is tested.
 */
import { h } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import UIClickable from '@/Korvo/Mobile/Component/UI/UIClickable.vue';
import { Analytics } from '@/services/analytics/identifiers';
import { Catalogue } from '@/services/catalogue/identifiers';
import { Menu } from '@/services/menu/identifiers';
import { Search } from '@/services/search/identifiers';
import { UI } from '@/services/ui/identifiers';
import FiltersCategoryModal from './FiltersCategoryModal.vue';

// Vitest hoists these mocks above the imports; `h` can still be used since it is read only when
// the component renders. The class "actions" is what the test looks for.
vi.mock('./FiltersActions.vue', () => ({ default: { render: () => h('i', { class: 'actions' }) } }));
vi.mock('./FiltersActive.vue', () => ({ default: { render: () => null } }));
vi.mock('./FiltersItemPrice.vue', () => ({ default: { render: () => null } }));
vi.mock('../../Common/CategoryIcon.vue', () => ({ default: { render: () => null } }));

it('has no button for results while a category is being chosen, which it would leave out', async () => {
  // AGD has a category below it and so opens a further level; Pralki has none and carries the link
  // to apply.
  const rootCategory = { children: [{ id: 1, name: 'AGD', children: [{ id: 2, name: 'Pralki', link: '/pralki' }] }] };
  const applyFilters = vi.fn(async () => undefined);
  const provider = { state: { status: 'loaded' }, currentCategory: null, applyFilters };
  const drawer = {
    // Renders both the default and the footer slot, as the actions would be missed if their slot
    // were left out.
    render: ({ $slots }: { $slots: Record<string, (() => []) | undefined> }) =>
      h('div', [$slots.default?.(), $slots.footer?.()]),
  };
  const { element, find } = mountComponent(FiltersCategoryModal, {
    props: { isOpen: true, rootCategory },
    bind(container) {
      container.bindMock(Analytics.GTMProductCommonHelper, {});
      container.bindMock(Analytics.UserTimingService, { stopMeasure: () => undefined });
      container.bindMock(Catalogue.FiltersService, { state: { filtersActive: [] } as never, shownFilters: [] });
      container.bindMock(Catalogue.ProductListContextProvider, { provider: provider as never });
      container.bindMock(Korvo.Events, {});
      container.bindMock(Korvo.TranslationService, {});
      container.bindMock(Menu.MainMenuService, { isHidden: () => false, getCategoryName: ({ name }) => name });
      container.bindMock(Search.SearchService, {});
      container.bindMock(UI.SnackbarService, {});
    },
    install(app) {
      // UIClickable is the real component because the test clicks on it; buttons and icons may
      // render nothing.
      app.component('UIDrawer', drawer).component('UIClickable', UIClickable);
      for (const name of ['UIButton', 'UIIcon']) app.component(name, () => null);
    },
  });
  // Takes the first clickable whose text contains the name, and throws if there is none.
  const choose = (name: string) =>
    [...element.querySelectorAll<HTMLElement>('.ui-clickable')]
      .find(({ textContent }) => textContent!.includes(name))!
      .click();
  expect(find('.actions')).not.toBeNull();
  choose('AGD');
  await vi.waitFor(() => expect(find('.actions')).toBeNull());
  choose('Pralki');
  // Choosing the leaf must apply its link at once, without a button for results.
  expect(applyFilters).toHaveBeenCalledWith('/pralki');
});
