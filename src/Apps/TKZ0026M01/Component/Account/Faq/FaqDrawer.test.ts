/*
 * Opens a question in the drawer, taps a link in its answer and checks that the application opens
 * the link in place of the browser and that the drawer asks to be closed.
 */
import { expect, it, vi } from 'vitest';
import { h } from 'vue';
import { Korvo } from '@/framework/identifiers';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Content } from '@/services/content/identifiers';
import { Links } from '@/services/links/identifiers';
import FaqDrawer from './FaqDrawer.vue';

it('opens the link of an answer within the application', async () => {
  const [open, onHandleClose] = [vi.fn(), vi.fn()];
  const { find } = mountComponent(FaqDrawer, {
    props: { isOpen: true, questions: [{ id: 1, name: 'Gdzie?', content: 'Tutaj' }], onHandleClose },
    bind(container) {
      container.bindMock(Korvo.Logger, {});
      container.bindMock(Content.LandingPageService, { open });
      container.bindMock(Links.RouteResolverService, { isExternalUrl: () => false });
    },
    install(app) {
      app.component('UIDrawer', {
        render: (drawer: { $slots: { default(): [] } }) => h('div', drawer.$slots.default()),
      });
      app.component('UIIcon', { render: () => null });
    },
  });
  find('.header').click();
  await vi.waitFor(() => expect(find('.answer')).not.toBeNull());
  const link = document.createElement('a');
  link.href = '/regulamin';
  // Added by hand after rendering, so the tap has to be caught above the link, by bubbling.
  find('.answer').append(link);

  // Unless the event is cancelable, defaultPrevented would stay false whatever the handler does.
  const tap = new MouseEvent('click', { bubbles: true, cancelable: true });
  link.dispatchEvent(tap);
  expect([tap.defaultPrevented, open.mock.calls[0]?.[0]]).toEqual([true, '/regulamin']);
  expect(onHandleClose).toHaveBeenCalledOnce();
});
