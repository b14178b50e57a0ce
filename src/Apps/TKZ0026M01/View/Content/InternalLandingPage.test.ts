import { expect, it, vi } from 'vitest';
import { h } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import type { BaseComponent } from '@/framework/components';
import { InternalLandingPageEvent } from '@/services/content/events';
import { Navigation } from '@/services/navigation/identifiers';
import { startShop } from '../../start/testing/startShop';
import LandingPage, { InternalLandingPage } from './InternalLandingPage.vue';

vi.mock('../../Component/Layout/PageHeader.vue', () => ({
  default: {
    props: ['title', 'onBack'],
    render: ({ title, onBack }: { title: string; onBack(): void }) => h('button', { onClick: onBack }, title),
  },
}));
vi.mock('@/Core/Content/Component/OndrelHTML.vue', () => ({
  default: { props: ['content'], render: ({ content }: { content: string }) => h('main', { innerHTML: content }) },
}));

it('shows another page in its place, and goes back to the first', async () => {
  const { container, events } = await startShop();
  const statuses: Record<string, number> = { '/broken': 502 };
  vi.stubGlobal('fetch', async (url: string) => new Response(`page ${url}`, { status: statuses[url] }));
  const opened = vi.spyOn(InternalLandingPage.prototype, 'open');
  const stack = container.get(Navigation.MainTabsService).getViewStackForActiveTab()!;
  vi.spyOn(stack, 'getCurrentViewInstance').mockImplementation(() => opened.mock.contexts[0] as BaseComponent);
  const { element, find } = mountComponent(LandingPage, {
    container,
    props: { htmlUrl: '/first', title: 'Pierwsza: ' },
    install(app) {
      app.component('PageFrame', (_, { slots }) => h('div', [slots.header?.(), slots.default?.()]));
      app.component('ViewLoading', (_, { slots }) => slots.default?.());
      app.component('UIButton', (_, { slots }) => h('button', slots.default?.()));
    },
  });
  const shows = (text: string) => vi.waitFor(() => expect(element.textContent).toBe(text));
  await shows('Pierwsza: page /first');

  await events.trigger(InternalLandingPageEvent, { htmlUrl: '/second?a=1', title: 'Druga: ' });
  await shows('Druga: page /second?a=1');
  expect(find('#sgparam').dataset.url).toBe('/second?a=1');

  find('button').click();
  await shows('Pierwsza: page /first');

  await events.trigger(InternalLandingPageEvent, { htmlUrl: '/broken', title: 'Trzecia: ' });
  await shows('Trzecia: Layout.PageFailedCommon.LoadingFailed.TextCommon.LoadingFailed.Retry');
});
