import { expect, it, vi } from 'vitest';
import { h } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import type { BaseComponent } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { InternalLandingPageEvent } from '@/services/content/events';
import { Content } from '@/services/content/identifiers';
import { Links } from '@/services/links/identifiers';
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

const mountPage = (container: Container, props: Record<string, string>) =>
  mountComponent(LandingPage, {
    container,
    props,
    install(app) {
      app.component('PageFrame', (_, { slots }) => h('div', [slots.header?.(), slots.default?.()]));
      app.component('ViewLoading', (_, { slots }) => slots.default?.());
      app.component('UIButton', (_, { slots }) => h('button', slots.default?.()));
    },
  });

it('shows another page in its place, but no stranger that a redirect leads to, and goes back to the first', async () => {
  const { container, events } = await startShop();
  const statuses: Record<string, number> = { '/broken': 502 };
  const redirects: Record<string, string> = {
    '/moved': 'https://m.shop.test/moved',
    '/sold': 'https://m.shop.test.evil/',
  };
  vi.stubGlobal('fetch', async (url: string) => {
    const response = new Response(`page ${url}`, { status: statuses[url] });
    return Object.defineProperty(response, 'url', { value: redirects[url] ?? '' });
  });
  container.get(Korvo.AppService).getConfig().payments.baseMobileUrl = 'https://m.shop.test';
  const opened = vi.spyOn(InternalLandingPage.prototype, 'open');
  const stack = container.get(Navigation.MainTabsService).getViewStackForActiveTab()!;
  vi.spyOn(stack, 'getCurrentViewInstance').mockImplementation(() => opened.mock.contexts[0] as BaseComponent);
  const { element, find } = mountPage(container, { htmlUrl: '/first', title: 'Pierwsza: ' });
  const shows = (text: string) => vi.waitFor(() => expect(element.textContent).toBe(text));
  await shows('Pierwsza: page /first');

  await events.trigger(InternalLandingPageEvent, { htmlUrl: '/second?a=1', title: 'Druga: ' });
  await shows('Druga: page /second?a=1');
  expect(find('#sgparam').dataset.url).toBe('/second?a=1');

  find('button').click();
  await shows('Pierwsza: page /first');

  await events.trigger(InternalLandingPageEvent, { htmlUrl: '/moved', title: 'Dla telefonów: ' });
  await shows('Dla telefonów: page /moved');

  for (const htmlUrl of ['/broken', '/sold']) {
    await events.trigger(InternalLandingPageEvent, { htmlUrl, title: `${htmlUrl}: ` });
    await shows(`${htmlUrl}: Layout.PageFailedCommon.LoadingFailed.TextCommon.LoadingFailed.Retry`);
  }
});

it('is shared under its own address, though another was looked up meanwhile', async () => {
  const { container } = await startShop();
  await container.get(Links.RouteResolverService).resolveRoute('/hity-cenowe');
  mountPage(container, { html: '<p>Raty 0%</p>', path: 'raty-0-procent' });
  expect(container.get(Content.EditorContentService).currentUrl).toMatch(/\/raty-0-procent$/);
});
