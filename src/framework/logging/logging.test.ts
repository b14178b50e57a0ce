import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { ConsoleAppender } from './ConsoleAppender';
import { FrontLogger } from './FrontLogger';
import { LoggerStorage } from './LoggerStorage';
import { maskSecrets } from './maskSecrets';

describe('FrontLogger', () => {
  let container: Container;
  let logger: FrontLogger;
  let storage: LoggerStorage;

  beforeEach(() => {
    container = new Container();
    container.bind(Korvo.Logger, FrontLogger);
    container.bind(Korvo.LoggerStorage, LoggerStorage);
    container.flushQueue();
    logger = container.get(Korvo.Logger);
    storage = container.get(Korvo.LoggerStorage);
    const postLogCallback = storage.addLog.bind(storage);
    logger.configure({ logLevel: 'warn', appenders: [{ provider: ConsoleAppender }], postLogCallback });
  });

  it('writes its level and above to the console, but keeps all, without their secrets', () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    const debug = vi.spyOn(console, 'debug').mockReturnValue();

    logger.debug('Cart', 'before the store is enabled');
    storage.state.isLoggingEnabled = true;
    logger.debug('Opened /reset/s3cr3t');
    logger.warn('Cart', 'failed', { pin: '1234' });

    expect(debug).not.toHaveBeenCalled();
    expect(warn).toHaveBeenCalledExactlyOnceWith('[WARN ][Cart]', 'failed', { pin: '***' });
    expect(storage.state.logs).toMatchObject([
      { tag: 'Opened /reset/***', message: [] },
      { tag: 'Cart', message: ['failed', { pin: '***' }] },
    ]);
  });

  it('keeps the latest thousand entries', () => {
    storage.state.isLoggingEnabled = true;
    for (let index = 0; index < 1005; index += 1) logger.debug('Loop', index);
    expect(storage.state.logs).toHaveLength(1000);
    expect(storage.state.logs[0].message).toEqual([5]);
  });
});

describe('maskSecrets', () => {
  it.each([
    ['https://shop.test/reset?token=abc123&lang=pl', 'https://shop.test/reset?token=***&lang=pl'],
    ['https://ala:kot@shop.test/payments/payu/token/abc123?x=1', 'https://***@shop.test/payments/payu/token/***?x=1'],
    ['/login?next=%2Fa%3Fpassword%3Dkot', '/login?next=%2Fa%3Fpassword%3D***'],
    ['[https://shop.test/reset/a.b?c=d] opened', '[https://shop.test/reset/***] opened'],
    ['zuntqx://open/https%3A%2F%2Fshop.test%2Freset%2Fs3cr3t', 'zuntqx://open/https%3A%2F%2Fshop.test%2Freset%2F***'],
    [
      '/api/customers/biometric-code/s3cr3t?code=1&pin=12&page=2',
      '/api/customers/biometric-code/***?code=***&pin=***&page=2',
    ],
    ['zuntqx://open/%2Fa%3Fcode%3D1%2B2%26page%3D2', 'zuntqx://open/%2Fa%3Fcode%3D***%26page%3D2'],
    ['/orders/3f9a8b7c6d5e4f3a2b1c0d9e/summary', '/orders/***/summary'],
    ['/telewizor-samsung-ue55du7172u-4k?sort=1', '/telewizor-samsung-ue55du7172u-4k?sort=1'],
    ['{"password":"a, b","pin":1234,"email":"a@b.pl"}', '{"password":***,"pin":***,"email":"a@b.pl"}'],
    [String.raw`{"message":"{\"pin\":\"1234\",\"page\":2}"}`, String.raw`{"message":"{\"pin\":***,\"page\":2}"}`],
    ['/cards?filter=%7B%22pin%22%3A%221234%22%7D&page=2', '/cards?filter=%7B%22pin%22%3A***&page=2'],
    ['Authorization: Bearer abc.def', 'Authorization: *** ***'],
    ['card 4111 1111 1111 1111 refused', 'card *** refused'],
    ['to 61 1090 1014 0000 0712 1981 2874 or "PL61109010140000071219812874"', 'to *** or "***"'],
    ['order 40012345678 shipping: 1, opinion=5', 'order 40012345678 shipping: 1, opinion=5'],
  ])('masks %s', (text, masked) => {
    expect(maskSecrets(text)).toBe(masked);
  });

  it('masks fields at any depth and leaves the original alone', () => {
    const login = { email: 'a@b.pl', plainPassword: 'kot', session: { refresh_token: 'abc', hasPassword: true } };
    expect(
      maskSecrets([login, { giftPin: '1234', pin: 1234, blikCode: '777123', sms_code: '1', spinner: 'on' }]),
    ).toEqual([
      { email: 'a@b.pl', plainPassword: '***', session: { refresh_token: '***', hasPassword: true } },
      { giftPin: '***', pin: '***', blikCode: '***', sms_code: '***', spinner: 'on' },
    ]);
    expect(login.plainPassword).toBe('kot');
  });

  it('keeps errors errors, with their causes', () => {
    const error = Object.assign(new TypeError('bad token=abc', { cause: new Error('cvv=123') }), { code: 'E1' });
    const masked = maskSecrets(error) as Error;
    expect(masked).toBeInstanceOf(Error);
    expect(masked).toMatchObject({ name: 'TypeError', message: 'bad token=***', code: 'E1' });
    expect((masked.cause as Error).message).toBe('cvv=***');
    expect(masked.stack).not.toContain('abc');
  });

  it('comes back from records that hold themselves', () => {
    const record: Record<string, unknown> = { name: 'loop' };
    record.self = record;
    expect(maskSecrets(record)).toMatchObject({ name: 'loop', self: { name: 'loop' } });
  });
});
