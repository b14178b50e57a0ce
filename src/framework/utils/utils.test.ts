import { afterEach, describe, expect, it, vi } from 'vitest';
import { reactive } from 'vue';
import { decodeBase64Unicode, encodeBase64Unicode } from './text/base64';
import { copyText } from './page/copyText';
import { createElementFromHTML } from './page/createElementFromHTML';
import { decodeJwtPayload } from './text/decodeJwtPayload';
import { deepCopy } from './objects/deepCopy';
import { deepFreeze } from './objects/deepFreeze';
import { deepMerge } from './objects/deepMerge';
import { DeviceDetectorService } from './page/DeviceDetectorService';
import { generateUniqueId } from './text/generateUniqueId';
import { isEqual } from './objects/isEqual';
import { truncate } from './text/truncate';
import { waitForElement } from './page/waitForElement';
import { waitUntil } from './time/waitUntil';

describe('records', () => {
  it('merges in place without touching the records inside either side', () => {
    const base = { api: { url: 'a', country: 'pl' }, list: [1] };
    const target = { ...base };
    const source = { api: { url: 'b' }, stage: { name: 'rc' } };
    expect(deepMerge(target, source)).toBe(target);
    deepMerge(target, { stage: { name: 'prod' } });
    expect(target).toEqual({ api: { url: 'b', country: 'pl' }, list: [1], stage: { name: 'prod' } });
    expect(base.api.url).toBe('a');
    expect(source.stage.name).toBe('rc');
  });

  it('compares by value', () => {
    expect(isEqual({ a: [1, { b: 2 }] }, { a: [1, { b: 2 }] })).toBe(true);
    expect(isEqual({ a: undefined }, { b: undefined })).toBe(false);
    expect(isEqual([], {})).toBe(false);
  });

  it('copies state that holds other state, down to the last member', () => {
    const service = reactive({ id: 7, prices: [{ gross: 100 }] });
    const copy = deepCopy(reactive({ chosen: { ...service }, note: null }));
    service.prices[0].gross = 200;
    expect(structuredClone(copy)).toEqual({ chosen: { id: 7, prices: [{ gross: 100 }] }, note: null });
  });

  it('freezes what is inside, rings included', () => {
    const menu: { children: object[]; self?: object } = { children: [{ name: 'a' }] };
    menu.self = menu;
    expect(Object.isFrozen(deepFreeze(menu).children[0])).toBe(true);
    expect(menu).toHaveProperty('__isFrozen', true);
  });
});

describe('texts', () => {
  it('carries Polish letters through Base64 and reads the claims of a token', () => {
    expect(decodeBase64Unicode(encodeBase64Unicode('Zażółć'))).toBe('Zażółć');
    const payload = encodeBase64Unicode('{"name":"ż?>~"}').replaceAll('+', '-').replaceAll('/', '_').replace(/=+$/, '');
    expect(decodeJwtPayload(`head.${payload}.sign`)).toEqual({ name: 'ż?>~' });
    expect(decodeJwtPayload('no token')).toBeNull();
    expect(decodeJwtPayload('a.b.c')).toBeNull();
  });

  it('copies a text to the clipboard', async () => {
    await copyText('KOD10');
    expect(await navigator.clipboard.readText()).toBe('KOD10');
  });

  it('cuts only texts that are too long', () => {
    expect(truncate('abcdef', 3)).toBe('abc...');
    expect(truncate('abcdef', 6)).toBe('abcdef');
  });

  it('makes identifiers of four parts that differ', () => {
    expect(generateUniqueId()).toMatch(/^[0-9a-f]+(-[0-9a-f]{6}){3}$/);
    expect(generateUniqueId()).not.toBe(generateUniqueId());
  });

  it('makes an element from exactly one', () => {
    expect(createElementFromHTML('<p class="a">b<i>c</i></p>').outerHTML).toBe('<p class="a">b<i>c</i></p>');
    expect(() => createElementFromHTML('<p></p><p></p>')).toThrow('invalid html provided: <p></p><p></p>');
  });
});

describe('waiting', () => {
  afterEach(() => void vi.useRealTimers());

  it('goes on only for true, and not for ever', async () => {
    vi.useFakeTimers();
    const predicate = vi.fn<() => unknown>(() => 'true');
    const wait = waitUntil(predicate, { timeout: 120 });
    const failure = expect(wait).rejects.toThrow('waiting exceeded maximum timeout');
    await vi.runAllTimersAsync();
    await failure;
    expect(predicate).toHaveBeenCalledTimes(3);
  });

  it('gives the element once it is there', async () => {
    vi.useFakeTimers();
    const find = vi.fn<() => string | null>().mockReturnValueOnce(null).mockReturnValue('found');
    const found = waitForElement(find);
    await vi.runAllTimersAsync();
    await expect(found).resolves.toBe('found');
  });
});

describe('DeviceDetectorService', () => {
  it.each([
    [
      'Mozilla/5.0 (Linux; Android 14; Pixel 8) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/120.0 Mobile Safari/537.36',
      ['mobile', 'Chrome', 'Android 14; Pixel 8'],
    ],
    [
      'Mozilla/5.0 (iPad; CPU OS 17_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/17.0 Safari/604.1',
      ['tablet', 'Safari', 'Mac OS X'],
    ],
    [
      'Mozilla/5.0 (Windows NT 10.0; Win64; x64; rv:121.0) Gecko/20100101 Firefox/121.0',
      ['desktop', 'Firefox', 'Windows NT 10.0; Win64; x64; rv:121.0'],
    ],
    ['Mozilla/5.0 (SMART-TV; Linux; Tizen 5.0) Safari/537.36', ['other', 'Safari', 'Linux ']],
  ])('reads %s', (userAgent, expected) => {
    vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent);
    vi.spyOn(screen, 'width', 'get').mockReturnValue(1920);
    const detector = new DeviceDetectorService();
    expect([detector.getDeviceType(), detector.getBrowser(), detector.getOsName()]).toEqual(expected);
  });
});
