import { beforeEach, expect, it, vi } from 'vitest';
import { AfterRequestEvent, BeforeRequestEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { OndrelApiAuthStrategy } from '@/api/OndrelApiAuthStrategy';
import type { AppConfig } from '@/framework/config/AppConfig';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { Common } from '../common/identifiers';
import { CaptchaService } from './CaptchaService';
import { GoogleV3Provider } from './GoogleV3Provider';
import { GregwarProvider } from './GregwarProvider';
import { Captcha } from './identifiers';

type GoogleConfig = AppConfig['captcha']['google'];

const execute = vi.fn();
const logger = { warn: vi.fn(), error: vi.fn() };
let scripts: HTMLScriptElement[];

beforeEach(() => {
  let answers = 0;
  execute.mockReset().mockImplementation(async () => `answer ${++answers}`);
  logger.warn.mockReset();
  logger.error.mockReset();
  scripts = [];
  vi.stubGlobal('grecaptcha', undefined);
  vi.spyOn(document.head, 'append').mockImplementation((script) => {
    scripts.push(script as HTMLScriptElement);
    setTimeout(() => {
      vi.stubGlobal('grecaptcha', { ready: (callback: () => void) => callback(), execute });
      (script as HTMLScriptElement).onload?.(new Event('load'));
    });
  });
});

const ROUTES = '[{"route":"/api/refund","method":"POST"}]';

async function start(google: Partial<GoogleConfig> = {}, ask = async (): Promise<string | null> => ROUTES) {
  const container = new Container();
  const config = {
    baseUrl: 'https://shop.example',
    captcha: {
      version: 'GoogleV3',
      google: { apiKey: 'key', whiteList: [], useBypass: false, supportToken: '', maxAttempts: 3, ...google },
    },
  };
  container.bindMock(Korvo.AppService, { getConfig: () => config as never });
  container.bindMock(Korvo.Logger, logger);
  container.bindMock(Common.ControlPanelService, {
    getValue: async () => '[{"site_key":"panel key"}]',
    precache: async (key) => {
      const value = await ask();
      return value === null ? null : { key, value };
    },
  });
  container.bind(Ondrel.OndrelApiAuthStrategy, OndrelApiAuthStrategy);
  container.bind(Korvo.Events, Events);
  container.bind(Captcha.CaptchaService, CaptchaService);
  container.bind(Captcha.GoogleV3Provider, GoogleV3Provider);
  container.bind(Captcha.GregwarProvider, GregwarProvider);
  container.flushQueue();
  const events = container.get(Korvo.Events);
  await events.trigger(FrontReadyEvent);

  /** The header with which a request leaves that came with one of its own. */
  const send = async (url: string, method: string) => {
    const headers = new Headers({ 'x-captcha': 'given' });
    await events.trigger(BeforeRequestEvent, { requestId: url, requestData: { headers, method, url } });
    return headers.get('x-captcha');
  };
  const service = container.get(Captcha.CaptchaService);
  /** Whether the captcha is to blame for the platform's answer. */
  const isToBlame = async (url: string, status: number) => {
    await events.trigger(AfterRequestEvent, { requestId: url, responseData: { status } } as never);
    return service.isMissed(url);
  };
  return Object.assign(send, { isToBlame, service });
}

it('gives each protected request an answer of its own', async () => {
  const send = await start();
  const sent = await Promise.all([
    send('https://api.example/api/refund?id=1', 'post'),
    send('/api/refund', 'POST'),
    send('/api/refund', 'GET'),
    send('/api/refund/', 'POST'),
  ]);
  expect(sent).toEqual(['answer 1', 'answer 2', null, null]);
  expect(execute).toHaveBeenCalledWith('key', { action: 'submit' });
  expect(scripts.map(({ src }) => src)).toEqual(['https://www.google.com/recaptcha/api.js?render=key']);
});

it('asks as often as configured, then sends the request without an answer', async () => {
  const send = await start({ apiKey: '', controlPanelApiKey: 'site keys' });
  execute.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce('');
  expect(await send('/api/refund', 'POST')).toBe('answer 1');
  expect(execute).toHaveBeenLastCalledWith('panel key', { action: 'submit' });

  execute.mockClear().mockRejectedValue(new Error('offline'));
  expect(await send('/api/refund', 'POST')).toBeNull();
  expect(execute).toHaveBeenCalledTimes(3);
  expect(logger.error).toHaveBeenCalledOnce();
});

it('ends where the script hangs, loads it again for the next request, and is to blame only for a refusal', async () => {
  const send = await start();
  vi.useFakeTimers();
  vi.mocked(document.head.append).mockImplementationOnce(() => undefined);
  const sent = send('/api/refund', 'POST');
  await vi.advanceTimersByTimeAsync(8000);
  expect(await sent).toBeNull();
  vi.useRealTimers();
  expect(await send.isToBlame('/api/refund', 412)).toBe(true);
  // Another form, sent later, is refused for a reason of its own.
  await send('/api/customers/registration', 'POST');
  expect(await send.isToBlame('/api/customers/registration', 412)).toBe(false);

  expect(await send('/api/refund', 'POST')).toBe('answer 1');
  expect(await send.isToBlame('/api/refund', 412)).toBe(false);
  execute.mockResolvedValue('');
  await send('/api/refund', 'POST');
  expect(await send.isToBlame('/api/refund', 200)).toBe(false);

  await send('/api/refund', 'POST');
  expect(await send.isToBlame('/api/refund', 412)).toBe(true);
  // Whoever opens the form again hasn't tried it yet.
  await send.service.load();
  expect(send.service.isMissed('/api/refund')).toBe(false);
});

it('asks again which requests are protected after a failure, but for what that question needs', async () => {
  const ask = vi.fn().mockResolvedValueOnce(null).mockResolvedValue(ROUTES);
  const send = await start({}, ask);
  await send('/api/control-panel/captcha_routes', 'GET');
  await send('/api/customers/authentication', 'POST');
  expect(ask).toHaveBeenCalledOnce();

  expect(await Promise.all([send('/api/refund', 'POST'), send('/api/carts', 'PUT')])).toEqual(['answer 1', null]);
  expect(ask).toHaveBeenCalledTimes(2);
});

it('holds no request up for long while that question has no answer', async () => {
  const ask = vi
    .fn()
    .mockResolvedValueOnce(null)
    .mockReturnValue(new Promise(() => undefined));
  const send = await start({}, ask);
  vi.useFakeTimers();
  const sent = send('/api/refund', 'POST');
  await vi.advanceTimersByTimeAsync(5000);
  expect(await sent).toBeNull();
  vi.useRealTimers();
});

it.each<[string, Partial<GoogleConfig>, string]>([
  ['the support token while the bypass is on', { useBypass: true, supportToken: 'support' }, 'support'],
  ['a real answer without a support token', { useBypass: true }, 'answer 1'],
  [
    'a real answer on a listed host',
    { useBypass: true, supportToken: 'support', whiteList: ['localhost'] },
    'answer 1',
  ],
  ['a real answer while the bypass is off', { supportToken: 'support' }, 'answer 1'],
])('sends %s', async (_what, google, expected) => {
  const send = await start(google);
  expect(await send('/api/refund', 'POST')).toBe(expected);
});

it.each(['no JSON', '{"route":"/api/refund","method":"POST"}'])('does without the list of routes %s', async (list) => {
  const send = await start({}, async () => list);
  expect(await send('/api/refund', 'POST')).toBeNull();
  expect(logger.error).toHaveBeenCalledOnce();
});
