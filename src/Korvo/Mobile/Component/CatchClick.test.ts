/*
 * Renders a paragraph of raw HTML inside the click catcher, clicks an element in it, then looks at
 * whether the default was prevented and what the mocked `open` was given.
 */
import { createApp, h } from 'vue';
import { expect, it, vi } from 'vitest';
import { CONTAINER } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { Content } from '@/services/content/identifiers';
import { Links } from '@/services/links/identifiers';
import CatchClick from './CatchClick';

const open = vi.fn(async () => undefined);

function render(html: string) {
  // All rows share `open`, so calls left from an earlier row would break both the exact count and
  // the "not called" check.
  open.mockClear();
  const container = new Container();
  container.bindMock(Korvo.Logger, {});
  container.bindMock(Content.LandingPageService, { open });
  container.bindMock(Links.RouteResolverService, { isExternalUrl: (address) => address.startsWith('http://other') });
  const app = createApp({ render: () => h(CatchClick, () => h('p', { innerHTML: html, title: 'Regulamin' })) });
  app.provide(CONTAINER, container);
  const page = document.createElement('div');
  app.mount(page);
  return page;
}

function click(element: Element) {
  // The listener sits on the paragraph, so the event has to bubble up to it; if it weren't
  // cancelable, `defaultPrevented` would stay false whatever the handler did.
  const event = new MouseEvent('click', { bubbles: true, cancelable: true });
  element.dispatchEvent(event);
  return event;
}

it.each([
  ['http://shop.test/dostawa', false],
  ['/dostawa', false],
  ['http://other.test/', true],
])('opens %s within the application', (address, forceInAppBrowser) => {
  // The click lands on the `<b>`, so the handler has to climb to the link around it.
  const event = click(render(`<a href="${address}"><b>Więcej</b></a>`).querySelector('b')!);
  expect(event.defaultPrevented).toBe(true);
  expect(open).toHaveBeenCalledExactlyOnceWith(address, { title: 'Regulamin', checkStartUrl: true, forceInAppBrowser });
});

it.each([
  ['tel:223001000', 'leaves it to the web view'],
  ['mailto:sklep@shop.test', 'leaves it to the web view'],
  ['#dostawa', 'leaves it to the web view'],
  ['javascript:alert(1)', 'refuses it'],
  ['data:text/html,hej', 'refuses it'],
])('opens no view for %s and %s', (href, outcome) => {
  const event = click(render(`<a href="${href}">Więcej</a>`).querySelector('a')!);
  expect(event.defaultPrevented).toBe(outcome === 'refuses it');
  expect(open).not.toHaveBeenCalled();
});
