import { expect, it, vi } from 'vitest';
import { InAppBrowserWeb } from './InAppBrowserWeb';

it('hears only the window that it opened', async () => {
  const opened = { close: vi.fn() } as unknown as Window;
  const open = vi.spyOn(window, 'open').mockReturnValue(opened);
  const browser = new InAppBrowserWeb();
  const addresses: string[] = [];
  await browser.addListener('urlChangeEvent', ({ url }: { url: string }) => addresses.push(url));

  await browser.open({ url: 'https://shop.test/a?in-app-browser=false' });
  expect(String(open.mock.lastCall?.[0])).toBe('https://shop.test/a?in-app-browser=true');

  const post = (source: Window, data: unknown) =>
    window.dispatchEvent(new MessageEvent('message', { source: source as MessageEventSource, data }));
  post(window, { type: 'url-change', url: 'https://other.test' });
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

  await browser.open({ url: 'https://shop.test/' });
  vi.advanceTimersByTime(2000);
  expect(handleClose).not.toHaveBeenCalled();
  opened.closed = true;
  vi.advanceTimersByTime(2000);
  expect(handleClose).toHaveBeenCalledOnce();
  vi.useRealTimers();
});
