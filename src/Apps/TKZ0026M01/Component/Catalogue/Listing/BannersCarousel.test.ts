/*
 * Takes the carousel through the states of a listing that never has offers: first load, loaded,
 * and loading once more. The provider's state is reactive, so setting `status` is enough to render
 * it again.
 */
import { nextTick, reactive } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Analytics } from '@/services/analytics/identifiers';
import { Catalogue } from '@/services/catalogue/identifiers';
import { Content } from '@/services/content/identifiers';
import { Search } from '@/services/search/identifiers';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import BannersCarousel from './BannersCarousel.vue';

// Each banner shows as the text "baner", which makes the text of the carousel tell whether the
// banners are there.
vi.mock('../../Home/SeenPromotion.vue', () => ({ default: { inheritAttrs: false, render: () => 'baner' } }));

it('lets the first offers come before the banners, which stay when a filter has left no offer', async () => {
  const state = reactive({ status: 'loading', offers: [], banners: [{ id: 1, name: 'Tydzień prania' }] });
  const { element, find } = mountComponent(BannersCarousel, {
    install: installGlobalComponents,
    bind(container) {
      container.bindMock(Analytics.GTMProductCommonHelper, {});
      container.bindMock(Catalogue.FiltersService, {});
      container.bindMock(Catalogue.ProductListContextProvider, { provider: { state } as never });
      container.bindMock(Content.LandingPageService, {});
      container.bindMock(Korvo.Events, {});
      container.bindMock(Search.SearchService, {});
    },
  });
  // Before the first answer there is no banner, only the element that holds its place.
  expect([element.textContent, find('.is-awaited')]).toEqual(['', expect.anything()]);
  // The second "loading" differs from the first: the banners have been shown by then and must not
  // vanish again.
  for (const status of ['loaded', 'loading']) {
    state.status = status;
    await nextTick();
    expect([element.textContent, find('.is-awaited')]).toEqual(['baner', null]);
  }
});
