import { Capacitor, CapacitorHttp } from '@capacitor/core';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { PerformanceLogSavedEvent } from '@/framework/utils/time/PerformanceLog';
import { BeforeRequestEvent } from './events';
import type { ApiPath, ApiRequestContext } from './records';
import { startApi } from './testApi';

vi.mock(import('@capacitor/core'), async (original) => ({
  ...(await original()),
  CapacitorHttp: { request: vi.fn() } as never,
}));

let sent: Request[];
let answer: () => Response;

function start() {
  const started = startApi((request) => {
    sent.push(request);
    return answer();
  });
  started.storage.setAuthCredentials('token');
  return started;
}

async function expectHeaders(context: ApiRequestContext, expected: Record<string, unknown>) {
  await start().api.get('/a', context);
  for (const [name, value] of Object.entries(expected)) expect(sent[0]?.headers.get(name), name).toEqual(value);
}

beforeEach(() => {
  localStorage.clear();
  sent = [];
  answer = () => Response.json({});
});

it.each<[ApiPath, string]>([
  ['a?b=1', '/a?b=1'],
  [{ url: 'offers', query: { filter: { id: [1] }, limit: 5, sort: undefined } }, '/offers?filter={"id":[1]}&limit=5'],
  [{ url: '/search', query: { phrase: 'M&M#1 +1' } }, '/search?phrase=M%26M%231 +1'],
])('builds the address of %j', (path, expected) => {
  const { api } = start();
  expect(api.getRequestUrl(path)).toBe(`http://shop.test/api${expected}`);
});

it('completes a link of an answer', () => {
  const { api } = start();
  expect(api.resolveURL('/api/files/1')).toBe('http://shop.test/api/files/1');
  expect(api.resolveURL('https://files.test/1')).toBe('https://files.test/1');
});

describe('the headers of a request', () => {
  it.each<[ApiRequestContext, Record<string, unknown>]>([
    [{}, { accept: 'application/vnd.tkz.api+json;version=v1', 'content-website': '4', 'x-korvo': 'standalone' }],
    [{ version: 'v3' }, { accept: 'application/vnd.tkz.api+json;version=v3', authorization: 'Bearer token' }],
    [
      { cartIndex: 0, paginationLimit: 0 },
      { 'cart-index': null, 'pagination-limit': '0' },
    ],
    [
      { cartIndex: 2, paginationPage: 3, cartReadOnly: true },
      { 'cart-index': '2', 'x-cart-readonly': '1' },
    ],
    [{ noCache: true }, { 'cache-control': 'no-cache', pragma: 'no-cache', expires: '0' }],
    [{ skipAuthToken: true }, { authorization: null }],
    [{ headers: { 'Content-Type': 'text/plain' } }, { 'content-type': 'application/json, text/plain' }],
    [{ headers: { 'Content-Type': 'text/plain' }, skipContentType: true }, { 'content-type': 'text/plain' }],
    [{ addDeviceInfo: true }, { 'x-device-info': expect.stringContaining('"device-name":"webapp"') }],
  ])('follow the context %j', expectHeaders);

  it('can be changed until the last moment', async () => {
    const { api, events } = start();
    events.on(BeforeRequestEvent, async ({ requestData }) => {
      await Promise.resolve();
      requestData.headers.set('x-captcha', 'solved');
    });
    await api.get('/a');
    expect(sent[0]?.headers.get('x-captcha')).toBe('solved');
  });
});

it('measures without the secrets in an address, and logs faults only', async () => {
  const { api, events, logger } = start();
  const measured = vi.fn();
  events.on(PerformanceLogSavedEvent, measured);
  answer = () => Response.json({}, { status: 404 });
  await api.get('/a');
  expect(logger.error).not.toHaveBeenCalled();
  answer = () => new Response('<html>', { status: 502 });
  const response = await api.get('/customers/biometric-code/s3cr3t?code=1234&page=2');
  expect(response).toMatchObject({ isOk: false, status: 502, data: null });
  expect(logger.error.mock.calls).toEqual([
    [
      'OndrelApiService',
      '[502]',
      'GET',
      'http://shop.test/api/customers/biometric-code/s3cr3t?code=1234&page=2',
      expect.stringMatching(/^\d\.\d\ds$/),
    ],
  ]);
  const address = '/customers/biometric-code/***?code=***&page=2';
  expect(measured.mock.lastCall?.[0]).toMatchObject({
    entry: { params: { title: address, description: `[GET] http://shop.test/api${address}` } },
  });
});

it.each([
  ['attachment; filename="faktura%20VAT.pdf"', 'faktura VAT.pdf'],
  ['attachment; filename="rabat 100%.pdf"', 'rabat 100%.pdf'],
  [undefined, 'file.pdf'],
])('names a download with the header %s', async (disposition, filename) => {
  const { api } = start();
  answer = () => new Response('%PDF', { headers: disposition ? { 'content-disposition': disposition } : {} });
  expect(await api.requestAsBlob('get', '/documents/1')).toMatchObject({ isOk: true, filename });
});

describe('on a phone', () => {
  it.each([
    ['parsed', { id: 'Łódź' }],
    ['as text', '{"id":"Łódź"}'],
  ])('takes JSON that arrives %s from the native plugin', async (_, data) => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    vi.mocked(CapacitorHttp.request).mockResolvedValue({ status: 200, headers: { 'x-total': '1' }, data, url: '' });
    const { api } = start();
    const response = await api.post({ url: '/a', query: { filter: { city: 'Łódź & co' } } }, { b: 1 });
    expect(response).toMatchObject({ isOk: true, data: { id: 'Łódź' } });
    expect(response.headers.get('X-Total')).toBe('1');
    expect(vi.mocked(CapacitorHttp.request).mock.lastCall?.[0]).toMatchObject({
      url: 'http://shop.test/api/a?filter=%7B%22city%22:%22%C5%81%C3%B3d%C5%BA%20%26%20co%22%7D',
      method: 'POST',
      data: '{"b":1}',
    });
    expect(sent).toEqual([]);
  });

  // As each phone's own HTTP stack hands it over.
  it.each([
    ['ios', 'an empty answer', 'The data couldn’t be read because it isn’t in the correct format.', 0, null],
    ['ios', 'an empty answer of untold length', 'Nie można odczytać danych.', '', null],
    ['android', 'an empty answer', '', 0, null],
    ['ios', 'a text', 'Łódź "A"\n', 14, 'Łódź "A"\n'],
    ['android', 'a text', '\\u0141ód\\u017a \\"A\\"\\n', 24, 'Łódź "A"\n'],
    ['android', 'a text of digits', '123', 5, '123'],
  ])('takes JSON on %s that is %s', async (platform, _, data, length, expected) => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    vi.mocked(CapacitorHttp.request).mockResolvedValue({
      status: 200,
      headers: { 'Content-Type': 'application/json', 'Content-Length': String(length) },
      data,
      url: '',
    });
    const { api } = start();
    const { isOk, data: read } = await api.post('/a', {});
    expect({ isOk, read }).toEqual({ isOk: true, read: expected });
  });

  it('counts half an answer as none', async () => {
    vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    const headers = { 'Content-Type': 'application/json' };
    vi.mocked(CapacitorHttp.request).mockResolvedValue({ status: 200, headers, data: '{"id":"1', url: '' });
    expect((await start().api.post('/a', {})).isOk).toBe(false);
  });
});
