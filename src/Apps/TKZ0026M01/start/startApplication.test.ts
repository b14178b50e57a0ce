import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Api, Ondrel } from '@/api/identifiers';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { SecureStorage } from '@/framework/storage/SecureStorage';
import { ScreenReaderService } from '@/services/device/ScreenReaderService';
// Ahead of the tests, since it takes longer than a test may.
import './appContainerLoader';
import { configureContainer } from './configureContainer';
import { startApplication } from './startApplication';

vi.mock('./AppComponent.vue', () => ({ default: { render: () => 'Sklep' } }));
// Else the application would still be at work when the page is gone.
vi.mock('@/framework/utils/time/whenIdle', () => ({ whenIdle: () => new Promise(() => undefined) }));

beforeEach(() => {
  for (const level of ['debug', 'info', 'warn', 'error'] as const) vi.spyOn(console, level).mockReturnValue();
});
afterEach(() => {
  vi.unstubAllEnvs();
  vi.unstubAllGlobals();
  localStorage.clear();
  delete window.__KORVO_CONFIG__;
});

it('shows the application although nothing around it works and a service cannot be created', async () => {
  vi.spyOn(SecureStorage.prototype, 'get').mockRejectedValue(new Error('locked'));
  vi.spyOn(ScreenReaderService.prototype, 'initialize').mockRejectedValue(new Error('no plugin'));
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('offline')));
  const { flushQueue } = Container.prototype;
  vi.spyOn(Container.prototype, 'flushQueue').mockImplementationOnce(function (this: Container) {
    this.bind(
      class {
        constructor() {
          throw new Error('unknown to old phones');
        }
      },
    );
    flushQueue.call(this);
  });
  document.body.innerHTML = '<div id="korvo"></div>';
  await startApplication();
  await vi.waitFor(() => expect(document.body.textContent).toBe('Sklep'));
});

it('can create every service that the application binds', async () => {
  const container = await configureContainer();
  expect(container.getAllServices().length).toBeGreaterThan(30);
});

it('lets payments alone follow the stage that a developer chose', async () => {
  vi.stubEnv('SHOP_WEB_URL_RC', 'https://rc.shop.test');
  localStorage.setItem('api_env', JSON.stringify({ env: 'rc' }));
  window.__KORVO_CONFIG__ = { api: { url: 'https://api.shop.test' } };
  const container = await configureContainer();

  const config = container.get(Korvo.AppService).getConfig();
  expect(config).toMatchObject({
    harvester: { env: 'production' },
    api: { url: 'https://api.shop.test', source: 'cart' },
  });
  expect(config.baseUrl).not.toBe('https://rc.shop.test');

  const paymentConfig = container.get(Api.PaymentConfig);
  expect(paymentConfig).toMatchObject({
    harvester: { env: 'rc' },
    baseUrl: 'https://rc.shop.test',
    payments: { baseUrl: 'https://rc.shop.test' },
  });
  expect(paymentConfig.api.url).not.toBe('https://api.shop.test');
});

it.each([
  ['the build names for the chosen stage', 'https://rc.shop.test/api', 'https://rc.shop.test/api'],
  ['a script of a page left there', 'https://thief.test/api', 'https://shop.test/api'],
])('sends tokens to a stored address that %s: %s', async (_whose, apiUrl, expected) => {
  vi.stubEnv('SHOP_API_URL_RC', 'https://rc.shop.test/api');
  vi.stubEnv('SHOP_ROUTE_URL_RC', 'https://rc.shop.test/api');
  window.__KORVO_CONFIG__ = { api: { url: 'https://shop.test/api' }, legacyApi: { route: 'https://shop.test/api' } };
  localStorage.setItem('api_env', JSON.stringify({ env: 'rc', apiUrl, routeUrl: apiUrl }));
  const { apiUrl: api, routerUrl } = (await configureContainer()).get(Ondrel.OndrelRequestStorage);
  expect([api, routerUrl]).toEqual([expected, expected]);
});

it.each(['unknown', ''])('takes the production stage for payments when "%s" is stored', async (env) => {
  localStorage.setItem('api_env', JSON.stringify({ env }));
  const container = await configureContainer();
  expect(container.get(Api.PaymentConfig)).toEqual(container.get(Korvo.AppService).getConfig());
});
