import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Captcha as CaptchaServices } from '@/services/captcha/identifiers';
import Captcha from './Captcha.vue';

it.each([
  ['GoogleV3', true, true],
  ['GoogleV3', false, false],
  ['', true, false],
])('of the kind "%s" for a protected request (%s) is shown: %s', async (version, isProtected, isShown) => {
  const useCaptcha = vi.fn(() => isProtected);
  const { element } = mountComponent(Captcha, {
    props: { apiRoute: '/api/refund', method: 'PUT' },
    bind: (container) =>
      container.bindMock(CaptchaServices.CaptchaService, {
        state: { apiRoutes: [], version, token: '', data: {}, isLoading: false, missedPath: '' },
        isMissed: () => false,
        useCaptcha,
        load: async () => undefined,
        loadConfiguration: async () => undefined,
      }),
    install: (app) => {
      app.component('i18n', { inheritAttrs: false, render: () => 'reCAPTCHA' });
      app.component('UILink', {});
    },
  });
  await vi.waitFor(() => expect(element.textContent).toBe(isShown ? 'reCAPTCHA' : ''));
  expect(useCaptcha).toHaveBeenCalledWith('/api/refund', 'PUT');
});
