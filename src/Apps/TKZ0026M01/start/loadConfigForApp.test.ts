import { expect, it, vi } from 'vitest';
import { loadConfigForApp } from './loadConfigForApp';

it("loads the web shop's configuration for a stage", async () => {
  const ofWebShop = (stage: 'loc' | 'prod') => loadConfigForApp({ appCode: 'TKZ0026A01', stage });
  const local = await ofWebShop('loc');
  expect(local).toMatchObject({
    name: 'TKZ0026A01',
    showKorvoOverlay: true,
    googleEnvironment: 'TEST',
    p24CardPayment: { scripts: { verify: expect.any(String) } },
    gateway: { apps: { mps: { gatewayPath: '/mps' }, opinion: { gatewayPath: '/opinion' } } },
  });
  expect(local).not.toHaveProperty('assetsUrl');
  expect(await ofWebShop('prod')).toMatchObject({ showKorvoOverlay: false, googleEnvironment: 'PRODUCTION' });
});

it('knows no other application', async () => {
  await expect(loadConfigForApp({ appCode: 'toString', stage: 'prod' })).rejects.toThrow('no configuration');
});

it.each(['https://gateway.shop.test/app', 'https://gateway.shop.test/app/'])('sends metrics below %s', async (url) => {
  vi.stubEnv('SHOP_GATEWAY_URL', url);
  vi.resetModules();
  const { baseConfig } = await import('./config');
  expect(baseConfig.analytics.metricsUrl).toBe('https://gateway.shop.test/app/korvo-harvester/api/events');
});

it('compares with an origin as browsers write it', async () => {
  vi.stubEnv('SHOP_GAME_URL', 'https://game.test/');
  vi.stubEnv('SHOP_CHAT_FRAME_ORIGIN', 'https://chat.test/');
  vi.resetModules();
  const { baseConfig } = await import('./config');
  expect([baseConfig.links.gameUrl, baseConfig.chat.frameOrigin]).toEqual(['https://game.test', 'https://chat.test']);
});
