import { beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest';
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import { Deferred } from '@/framework/events/Deferred';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { Common } from '@/services/common/identifiers';
import { FocusTrapUnpauseEvent } from './events';
import { FocusTrapService } from './FocusTrapService';
import { UI } from './identifiers';

let service: FocusTrapService;
let events: Events;
let switchValue: string | null;

beforeEach(() => {
  switchValue = null;
  const container = new Container();
  container.bind(Korvo.Events, Events);
  container.bindMock(Korvo.Logger, { info: () => undefined });
  container.bindMock(Common.ControlPanelService, { getValue: async () => switchValue });
  container.bind(UI.FocusTrapService, FocusTrapService);
  container.flushQueue();
  events = container.get(Korvo.Events);
  service = container.get(UI.FocusTrapService);
  document.body.innerHTML = `<div class="navigation-root"><button>Otwórz</button></div>
    <div id="drawer">Szuflada</div><div id="dialog">Okno</div><input aria-label="Czat">`;
  document.querySelector('button')!.focus();
});

async function open(id: string) {
  const element = document.getElementById(id)!;
  const trap = await service.createFocusTrap(element, { initialFocus: element, delayInitialFocus: false });
  trap.activate();
  onTestFinished(() => void trap.deactivate());
  await settle();
  return trap;
}
/** Traps finish their work later. */
const settle = () => new Promise((resolve) => setTimeout(resolve, 20));
const focused = () => document.activeElement!.textContent;
const waitForFocusOn = (text: string) => vi.waitFor(() => expect(focused()).toBe(text));

it('waits while something covers the overlay, and gives the focus back through all that are open', async () => {
  const isVisible = vi.spyOn(service, 'isVisible').mockReturnValue(false);
  const drawer = await open('drawer');
  expect(focused()).toBe('Otwórz');
  isVisible.mockReturnValue(true);
  await events.trigger(FocusTrapUnpauseEvent);
  await waitForFocusOn('Szuflada');

  const dialog = await open('dialog');
  await waitForFocusOn('Okno');
  for (const [trap, former] of [
    [dialog, 'Szuflada'],
    [drawer, 'Otwórz'],
  ] as const) {
    trap.deactivate();
    await waitForFocusOn(former);
  }
});

it('gives the focus back to where it came from when two overlays close at once', async () => {
  vi.spyOn(service, 'isVisible').mockReturnValue(true);
  const drawer = await open('drawer');
  const dialog = await open('dialog');
  await waitForFocusOn('Okno');
  dialog.deactivate();
  drawer.deactivate();
  await vi.waitFor(() => expect(focused()).toBe('Otwórz'));
});

it('disables the pages and overlays behind the one on top, and leaves the focus to what stands beside them', async () => {
  vi.spyOn(service, 'isVisible').mockReturnValue(true);
  const disabled = () =>
    Array.from(document.querySelectorAll<HTMLElement>('body > *'))
      .filter(({ inert }) => inert)
      .map(({ id, className }) => id || className);
  const drawer = await open('drawer');
  expect(disabled()).toEqual(['navigation-root']);
  const dialog = await open('dialog');
  expect(disabled()).toEqual(['navigation-root', 'drawer']);

  const chat = document.querySelector('input')!;
  const onTap = vi.fn();
  chat.addEventListener('click', onTap);
  chat.focus();
  chat.click();
  await settle();
  // Something above it all has gone, such as a loader.
  await events.trigger(FocusTrapUnpauseEvent);
  await settle();
  expect(onTap).toHaveBeenCalledOnce();
  expect(document.activeElement).toBe(chat);

  dialog.deactivate();
  expect(disabled()).toEqual(['navigation-root']);
  drawer.deactivate();
  expect(disabled()).toEqual([]);
});

describe('while an overlay slides', () => {
  const field = (id: string) => document.querySelector<HTMLElement>(`#${id} textarea`)!;

  /** Its way in or out ends with `arrive`. */
  async function slideIn(id: string) {
    const element = document.getElementById(id)!;
    let way = new Deferred();
    const trap = await service.createFocusTrap(element, {
      initialFocus: element,
      checkCanActivate: () => way.promise,
      checkCanDeactivate: () => way.promise,
    });
    trap.activate();
    await settle();
    const arrive = async () => {
      way.resolve();
      await settle();
      way = new Deferred();
    };
    return { trap, arrive };
  }

  beforeEach(() => {
    vi.spyOn(service, 'isVisible').mockReturnValue(true);
    for (const id of ['drawer', 'dialog']) {
      document.getElementById(id)!.insertAdjacentHTML('beforeend', '<textarea></textarea>');
    }
  });

  it('lets taps and the focus into it, also above another, and leaves the focus there', async () => {
    await open('dialog');
    field('dialog').focus();
    const { trap, arrive } = await slideIn('drawer');
    const onTap = vi.fn();
    field('drawer').addEventListener('click', onTap);
    field('drawer').click();
    field('drawer').focus();
    await arrive();
    expect(onTap).toHaveBeenCalledOnce();
    expect(document.activeElement).toBe(field('drawer'));

    trap.deactivate();
    await arrive();
    expect(document.activeElement).toBe(field('dialog'));
  });

  it('gives the focus back though it was closed before it stood', async () => {
    const { trap, arrive } = await slideIn('drawer');
    field('drawer').focus();
    trap.deactivate();
    await arrive();
    expect(focused()).toBe('Otwórz');
  });

  it('leaves the focus with a field that is entered on its way out', async () => {
    const { trap, arrive } = await slideIn('drawer');
    await arrive();
    trap.deactivate();
    field('dialog').focus();
    await arrive();
    expect(document.activeElement).toBe(field('dialog'));
  });
});

it('lets go and takes the focus no more once the shop has switched it off', async () => {
  vi.spyOn(service, 'isVisible').mockReturnValue(true);
  await open('drawer');
  await waitForFocusOn('Szuflada');
  switchValue = '1';
  await events.trigger(ResumeApplicationEvent);
  await waitForFocusOn('Otwórz');
  switchValue = '0';
  await events.trigger(ResumeApplicationEvent);
  await open('dialog');
  expect(focused()).toBe('Otwórz');
});

it.each([
  ['nothing', () => ['drawer'], true],
  ['the consents', () => ['consents', 'drawer'], false],
  ['a snackbar', (x: number) => (x === 50 ? ['snackbar', 'drawer'] : ['drawer']), true],
  ['a snackbar and the consents', (x: number) => (x === 50 ? ['snackbar'] : ['consents']), false],
  ['what only catches taps', () => ['catcher', 'drawer'], true],
  ['what only catches taps, and the consents', () => ['catcher', 'consents', 'drawer'], false],
])('tells whether an overlay is seen below %s', (_name, idsAt, isSeen) => {
  document.body.innerHTML = `<p id="drawer"></p><p id="consents"></p><p id="snackbar" data-focus-trap-no-block></p>
    <p id="catcher" data-focus-trap-invisible></p>`;
  document.elementsFromPoint = (x) => idsAt(x).map((id) => document.getElementById(id)!);
  const drawer = document.getElementById('drawer')!;
  drawer.getBoundingClientRect = () => new DOMRect(0, 0, 100, 100);
  expect(service.isVisible(drawer)).toBe(isSeen);
});
