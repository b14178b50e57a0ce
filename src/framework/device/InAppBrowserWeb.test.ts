import { expect, it, vi } from 'vitest';
import { InAppBrowserWeb } from './InAppBrowserWeb';

const SHOP = 'https://shop.test';

it('hears only pages of the shop, in the window that it opened', async () => {
  const opened = { close: vi.fn() } as unknown as Window;
  const open = vi.spyOn(window, 'open').mockReturnValue(opened);
  const browser = new InAppBrowserWeb();
  const addresses: string[] = [];
  await browser.addListener('urlChangeEvent', ({ url }: { url: string }) => addresses.push(url));

  await browser.open({ url: `${SHOP}/a?in-app-browser=false`, trustedOrigins: [SHOP] });
  expect(String(open.mock.lastCall?.[0])).toBe('https://shop.test/a?in-app-browser=true');

  const post = (source: Window, data: unknown, origin = SHOP) =>
    window.dispatchEvent(new MessageEvent('message', { source: source as MessageEventSource, origin, data }));
  post(window, { type: 'url-change', url: 'https://other.test' });
  post(opened, { type: 'url-change', url: `${SHOP}/cart/add-items?product_id=1` }, 'https://seller.test');
  post(opened, { type: 'url-change', url: 'https://shop.test/b' });
  post(opened, null);
  post(window, { type: 'close' });
  expect(addresses).toEqual(['https://shop.test/b']);
  expect(opened.close).not.toHaveBeenCalled();
  post(opened, { type: 'close' });
  expect(opened.close).toHaveBeenCalledOnce();
});

it('notices that the customer closed the window', async () => {
  vi.useFakeTimers();
  const opened = { close: vi.fn(), closed: false };
  vi.spyOn(window, 'open').mockReturnValue(opened as unknown as Window);
  const browser = new InAppBrowserWeb();
  const handleClose = vi.fn();
  await browser.addListener('closeEvent', handleClose);

  await browser.open({ url: SHOP, trustedOrigins: [SHOP] });
  vi.advanceTimersByTime(2000);
  expect(handleClose).not.toHaveBeenCalled();
  opened.closed = true;
  vi.advanceTimersByTime(2000);
  expect(handleClose).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
