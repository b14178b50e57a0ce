/*
 * Drives the chat service through a started shop, with the vendor's script replaced by elements
 * that the test itself completes. `startChat` collects what is appended to the head and hands out
 * a stub widget, along with functions that let the script arrive, close the chat or count
 * snackbars. Each test begins an opening, settles the script in some way, and then compares the
 * service's three state flags.
 */
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { UI } from '@/services/ui/identifiers';
import { Content } from './identifiers';

/** The vendor's script, which does what the test wants. */
async function startChat() {
  const { container } = await startShop();
  const scripts: HTMLScriptElement[] = [];
  // Nothing appended from here on enters the document, so no script is fetched. The spy comes
  // after `startShop`, which keeps scripts added during the start out of the count.
  vi.spyOn(document.head, 'append').mockImplementation((script) => void scripts.push(script as HTMLScriptElement));
  const closing: (() => void)[] = [];
  const widget = {
    open: vi.fn(),
    close: vi.fn(),
    events: { addListener: (_: string, listener: () => void) => void closing.push(listener) },
  };
  // With `hasHandle` false the script loads and the ready event still fires, but the global handle
  // stays missing.
  const arrive = (hasHandle = true) => {
    scripts.at(-1)!.dispatchEvent(new Event('load'));
    if (hasHandle) window.inteliwiseAPI = { widgets: { default: widget } };
    document.dispatchEvent(new CustomEvent('inteliwiseWidgetReady', { detail: { widget } }));
  };
  const snackbars = () => container.get(UI.SnackbarService).state.snackbars.length;
  // The global outlives a test, so a handle set by an earlier one would still be found here.
  delete window.inteliwiseAPI;
  return { chat: container.get(Content.InteliwiseService), scripts, widget, arrive, closing, snackbars };
}

it('fetches the chat once, and opens it again after the customer has closed it', async () => {
  const { chat, scripts, widget, arrive, closing } = await startChat();
  const opening = chat.loadAndOpenWidget();
  // Awaited before the script arrives: this would hang if a second call waited for the first.
  await chat.loadAndOpenWidget();
  expect(chat.state).toEqual({ isLoaded: false, isLoading: true, isOpen: false });
  arrive();
  await opening;
  expect(chat.state).toEqual({ isLoaded: true, isLoading: false, isOpen: true });
  closing[0]();
  expect(chat.state.isOpen).toBe(false);
  await chat.loadAndOpenWidget();
  // One script in all, but two openings: the first on arrival, the second after closing.
  expect([scripts.length, widget.open.mock.calls.length]).toEqual([1, 2]);
});

it.each([
  ['fails', ({ scripts }) => void scripts.at(-1)!.dispatchEvent(new Event('error'))],
  ['brings no chat', ({ arrive }) => arrive(false)],
  ['never gets ready', () => void vi.advanceTimersByTime(15_000)],
] as [string, (shop: Awaited<ReturnType<typeof startChat>>) => void][])(
  'says so when the script %s, and tries again with the next tap',
  async (_, happen) => {
    const shop = await startChat();
    // Faked only now, since the shop has started on real timers.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    const opening = shop.chat.loadAndOpenWidget();
    happen(shop);
    await opening;
    vi.useRealTimers();
    expect(shop.chat.state).toEqual({ isLoaded: false, isLoading: false, isOpen: false });
    expect(shop.snackbars()).toBe(1);
    const again = shop.chat.loadAndOpenWidget();
    shop.arrive();
    await again;
    expect(shop.chat.state.isOpen).toBe(true);
  },
);
