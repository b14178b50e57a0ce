import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Content } from '@/services/content/identifiers';
import { OneTrustFailedEvent } from '@/services/cookies/events';
import { Cookies } from '@/services/cookies/identifiers';
import { startShop } from '../../start/testing/startShop';
import LandingPageCookieModal from './LandingPageCookieModal.vue';

async function openPolicy(path = '/polityka-cookies') {
  const { container } = await startShop({ chunks: ['Cookies'] });
  const policies = container.get(Cookies.CookiesPolicyService);
  policies.setLpUrl(path);
  policies.setOpenState(true);
  const { find } = mountComponent(LandingPageCookieModal, {
    container,
    install: (app) => {
      app.component('UIModal', (_, { slots }) => slots.content?.());
      for (const name of ['UIButton', 'ViewLoading']) app.component(name, () => null);
    },
  });
  await vi.waitFor(() => expect(find('.policy h1')).not.toBeNull());
  return { container, find };
}

it("opens the policy's links over the application, which would otherwise be left", async () => {
  const { container, find } = await openPolicy('/lp,promocje-wybrane-dla-ciebie');
  const open = vi.spyOn(container.get(Content.LandingPageService), 'open').mockResolvedValue();
  const click = new MouseEvent('click', { bubbles: true, cancelable: true });
  find('a').dispatchEvent(click);
  expect(click.defaultPrevented).toBe(true);
  expect(open).toHaveBeenCalledWith('/lp,tydzien-prania', expect.objectContaining({ forceInAppBrowser: true }));
});

it('has a button for the settings once the banner has brought them, else says why it has none', async () => {
  const { container, find } = await openPolicy();
  await vi.waitFor(() => expect(find('#ot-sdk-btn').style.visibility).toBe('hidden'));
  expect(find('.policy').textContent).not.toContain('Common.CookieSettingsFailed');
  await container.get(Korvo.Events).trigger(OneTrustFailedEvent);
  await vi.waitFor(() => expect(find('.policy').textContent).toContain('Common.CookieSettingsFailed'));
  expect(find('#ot-sdk-btn')).toBeNull();

  const banner = Object.assign(document.createElement('div'), { id: 'onetrust-pc-sdk' });
  document.body.append(banner);
  const second = await openPolicy();
  await vi.waitFor(() => expect(second.find('#ot-sdk-btn').textContent).toBe('Common.CookieSettings'));
  expect(second.find('#ot-sdk-btn').style.visibility).toBe('');
  banner.remove();
});
