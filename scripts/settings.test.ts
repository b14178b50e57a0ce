import { resolveConfig } from 'vite';
import { expect, it, vi } from 'vitest';
import { checkSettings } from './settings.mjs';

const GOOD = { SHOP_SERVICE_PHONE: '+48221234567', SHOP_FIREBASE_API_KEY: 'key', SHOP_IOS_APP_ID: 'id1' };

it.each([
  ['https://gateway.shop.test/_app', true],
  ['http://localhost:8080', true],
  ['wss://live.shop.test', true],
  ['{origin}/_app/', true],
  ['gateway.shop.test', false],
  ['https://', false],
  ['/_app/', false],
])('takes "%s" for an address: %s', (address, isGood) => {
  expect(checkSettings({ ...GOOD, SHOP_GATEWAY_URL: address }).errors).toHaveLength(isGood ? 0 : 1);
  expect(checkSettings({ ...GOOD, SHOP_GATEWAY_URL_PRE: address }).errors).toHaveLength(isGood ? 0 : 1);
});

it.each([
  ['http://api.shop.test', 1],
  ['http://localhost.shop.test/api', 1],
  ['https://api.shop.test', 0],
  ['http://localhost:8080/api', 0],
  ['http://127.0.0.1', 0],
])('of the platform at "%s" has %i warnings, and refuses none', (address, count) => {
  const { errors, warnings } = checkSettings({ ...GOOD, SHOP_API_URL_PRE: address });
  expect([errors.length, warnings.length]).toEqual([0, count]);
});

it('takes a domain for the card operator, and no address', () => {
  expect(checkSettings({ ...GOOD, SHOP_P24_DOMAIN: 'secure-1.operator.test' }).errors).toEqual([]);
  expect(checkSettings({ ...GOOD, SHOP_P24_DOMAIN: 'https://operator.test' }).errors).toHaveLength(1);
});

it('names what nobody reads, and knows settings of a stage, of the web shop and of the build', () => {
  const known = {
    SHOP_API_URL_PRE: 'https://a.test',
    SHOP_GTM_ID: 'GTM-1',
    SHOP_BUILD_NUMBER: '31500042',
    SHOP_ONETRUST_DOMAIN_SCRIPT: '0191-shop',
  };
  expect(checkSettings({ ...GOOD, ...known })).toEqual({ errors: [], warnings: [] });
  expect(checkSettings({ ...GOOD, SHOP_API_ULR: 'https://a.test' }).warnings).toEqual([
    expect.stringContaining('SHOP_API_ULR'),
  ]);
});

it('puts settings into a build, no secret of the machine, and none of either into that of the journeys', async () => {
  const settings = ['SHOP_API_URL', 'SHOP_API_URL_PRE', 'SHOP_GTM_ID'];
  for (const name of [...settings, 'SHOP_SIGNING_PASSWORD', 'SHOP_RECAPTCHA_KEY_SECRET']) vi.stubEnv(name, 'x');
  const read = async (options: object) => {
    const { env } = await resolveConfig({ ...options, logLevel: 'silent' }, 'build', 'production', 'production');
    return Object.keys(env)
      .filter((name) => env[name] === 'x')
      .sort();
  };
  expect(await read({})).toEqual(settings);
  expect(await read({ envPrefix: 'JOURNEY_' })).toEqual([]);
  vi.unstubAllEnvs();
});

it('tells what a deployment lacks', () => {
  const { errors, warnings } = checkSettings({});
  expect(errors).toEqual([]);
  expect(warnings.join()).toMatch(/SHOP_SERVICE_PHONE.*Google/s);

  const phones = checkSettings({ ...GOOD, SHOP_IOS_APP_ID: '' }, { isForPhones: true });
  expect(phones.errors).toEqual([expect.stringContaining('SHOP_API_URL')]);
  for (const isForPhones of [true, false]) {
    const sold = checkSettings({ ...GOOD, SHOP_API_URL: 'https://a.test', SHOP_IOS_APP_ID: '' }, { isForPhones });
    expect(sold.errors).toEqual([]);
    expect(sold.warnings.join()).toMatch(/SHOP_GATEWAY_URL.*SHOP_API_CLIENT_ID.*SHOP_OMNIBUS_TOKEN/s);
    expect(sold.warnings.some((warning) => warning.startsWith('SHOP_IOS_APP_ID'))).toBe(isForPhones);
  }
});
