import { expect, it, vi } from 'vitest';
import { Ondrel } from '@/api/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { createSandbox } from '../../../sandbox';
import { Captcha } from './identifiers';

it('are known after a failure to the next thing that is sent, also when that takes a new token', async () => {
  const sandbox = createSandbox();
  sandbox.world.controlValues.captcha_routes = '[{"route":"/api/refund","method":"POST"}]';
  const path = '/api/control-panel/captcha_routes';
  sandbox.fault({ kind: 'status', path, times: 1 });
  const { container } = await startShop({ chunks: ['Captcha'], sandbox });
  const { warn } = container.get(Korvo.Logger);
  await vi.waitFor(() => expect(vi.mocked(warn).mock.calls.flat()).toContain('captcha_routes'));

  // The token that the question then needs must not wait for its answer.
  sandbox.fault({ kind: 'expire', path, times: 1 });
  await container.get(Ondrel.OndrelApiService).post('/carts/nothing');
  expect(container.get(Captcha.CaptchaService).useCaptcha('/api/refund', 'POST')).toBe(true);
});
