import { h, nextTick, reactive, type Component } from 'vue';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { BackButtonService } from '@/framework/navigation/BackButtonService';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import { FocusTrapUnpauseEvent, ModalClosedEvent, ModalOpenedEvent } from '@/services/ui/events';
import ToolkitModal from '@/Korvo/Mobile/Component/UI/ToolkitModal.vue';
import { ComponentModalsService } from '@/services/ui/ComponentModalsService';
import { NavigationMethod } from '@/services/ui/enums';
import { UI } from '@/services/ui/identifiers';
import ActionLoader from '../Loading/ActionLoader.vue';
import UIDrawer from './UIDrawer.vue';
import UIModal from './UIModal.vue';
import UIRadioGroupDrawer from './UIRadioGroupDrawer.vue';

vi.mock('@ionic/core/components/ion-modal.js', () => ({ defineCustomElement: vi.fn() }));

const bind = (container: Container) => {
  container.bind(Korvo.Events, Events);
  container.bind(Korvo.BackButtonService, BackButtonService);
  container.bindMock(Korvo.Logger, { error: () => undefined });
  container.bind(UI.ComponentModalsService, ComponentModalsService);
  container.bindMock(UI.FocusTrapService, { createFocusTrap: () => new Promise(() => undefined) });
};
const slots = { default: () => 'Treść', content: () => 'Treść' };

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      observe() {}
      disconnect() {}
    },
  );
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

describe('UIDrawer', () => {
  const open = async (more = {}) => {
    const onClose = vi.fn();
    const onAfterLeave = vi.fn();
    const props = { isOpen: true, title: 'Dostawa', onClose, onAfterLeave, ...more };
    const mounted = mountComponent(UIDrawer, { props, slots, bind });
    await vi.advanceTimersByTimeAsync(1000);
    return { ...mounted, onClose, onAfterLeave, drawer: () => document.querySelector<HTMLElement>('.drawer') };
  };

  it('asks to be closed, and is gone once it has slid out, though no animation ever reported its end', async () => {
    const { drawer, onAfterLeave, onClose, props } = await open();
    expect(drawer()!.className).toContain('is-open');
    for (let tap = 0; tap < 2; tap += 1) drawer()!.querySelector<HTMLElement>('.close')!.click();
    await vi.advanceTimersByTimeAsync(150);
    expect(onClose).toHaveBeenCalledOnce();

    props.isOpen = false;
    await vi.advanceTimersByTimeAsync(249);
    expect(drawer()?.textContent).toContain('Treść');
    await vi.advanceTimersByTimeAsync(1);
    expect(drawer()).toBeNull();
    expect(onAfterLeave).toHaveBeenCalledOnce();
  });

  it('closes by the back button alone when it is blocked', async () => {
    const { container, drawer, onClose } = await open({ isBlocked: true });
    expect(drawer()!.querySelector('.close, .tick')).toBeNull();
    drawer()!.querySelector<HTMLElement>('.drawer-backdrop')!.click();
    const sheet = drawer()!.querySelector<HTMLElement>('.drawer-content')!;
    vi.spyOn(sheet, 'offsetHeight', 'get').mockReturnValue(400);
    for (const [type, pageY] of Object.entries({ touchstart: 0, touchmove: 300, touchend: 300 }))
      sheet.dispatchEvent(Object.assign(new Event(type), { touches: [{ pageX: 0, pageY }] }));
    await vi.advanceTimersByTimeAsync(150);
    expect(onClose).not.toHaveBeenCalled();

    expect(container.get(Korvo.BackButtonService).handleBackButton()).toBe(true);
    await vi.advanceTimersByTimeAsync(150);
    expect(onClose).toHaveBeenCalledOnce();
  });

  it('is asked for the back button first when it was opened last, wherever it is declared', async () => {
    const closed: string[] = [];
    const draw = (name: string, isOpen: boolean) =>
      h(UIDrawer as Component, { title: name, isOpen, onClose: () => closed.push(name) });
    const { container, props } = mountComponent(
      {
        props: ['open'],
        render: ({ open: names }: { open: string }) => ['A', 'B'].map((name) => draw(name, names.includes(name))),
      },
      { props: { open: '' }, bind },
    );
    for (const open of ['B', 'BA']) {
      props.open = open;
      await vi.advanceTimersByTimeAsync(1000);
    }
    container.get(Korvo.BackButtonService).handleBackButton();
    await vi.advanceTimersByTimeAsync(150);
    expect(closed).toEqual(['A']);
  });

  it('leaves together with its page', async () => {
    const { container, element, onClose, props } = await open({ isOpen: false });
    const page = document.createElement('div');
    page.className = 'ion-page';
    element.replaceWith(page);
    page.append(element);
    props.isOpen = true;
    await nextTick();
    vi.spyOn(page, 'getClientRects').mockReturnValue([] as unknown as DOMRectList);
    await container.get(Korvo.Events).trigger(ViewStackNavigatedEvent);
    expect(onClose).toHaveBeenCalledOnce();
  });
});

it.each([
  ['a drawer', UIDrawer],
  ['a modal', UIModal],
])('%s that is opened again before its first trap was there leaves none behind', async (_, component) => {
  const isActive: boolean[] = [];
  const createFocusTrap = async () => {
    await new Promise((resolve) => setTimeout(resolve, 5000));
    const index = isActive.push(false) - 1;
    return { activate: () => (isActive[index] = true), deactivate: () => (isActive[index] = false) };
  };
  const { props } = mountComponent(component, {
    props: { isOpen: false, title: 'Dostawa' },
    slots,
    bind(container) {
      bind(container);
      container.bindMock(UI.FocusTrapService, { createFocusTrap } as never);
    },
  });
  for (const isOpen of [true, false, true]) {
    props.isOpen = isOpen;
    await vi.advanceTimersByTimeAsync(1000);
  }
  await vi.advanceTimersByTimeAsync(9000);
  expect(isActive).toEqual([false, true]);
  props.isOpen = false;
  await vi.advanceTimersByTimeAsync(1000);
  expect(isActive).toEqual([false, false]);
});

describe('UIRadioGroupDrawer', () => {
  it.each([
    ['a tap chooses and closes', NavigationMethod.TOUCH, ['-date']],
    ['the arrow keys pass the options, and Enter closes', NavigationMethod.KEYBOARD, []],
  ])('%s', async (_, navigationMethod, closedWith) => {
    const onInput = vi.fn();
    // What leaves is drawn no more.
    const onClose = vi.fn(() => expect(document.querySelector('.drawer .is-checked')!.textContent).toBe('-date'));
    const options = ['date', '-date'].map((value) => ({ value, label: value }));
    mountComponent(UIRadioGroupDrawer, {
      props: { isOpen: true, title: 'Sortuj', value: 'date', options, onInput, onClose },
      bind(container) {
        bind(container);
        container.bindMock(UI.NavigationMethodService, { navigationMethod });
      },
    });
    await vi.advanceTimersByTimeAsync(1000);
    const [first, second] = document.querySelectorAll<HTMLInputElement>('.drawer input');
    expect(first.checked).toBe(true);
    second.click();
    await vi.advanceTimersByTimeAsync(0);
    expect(onInput.mock.calls).toEqual([['-date']]);
    expect(onClose.mock.calls).toEqual(closedWith.map((value) => [value]));
    expect(second.checked).toBe(true);

    second.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
    expect(onClose).toHaveBeenLastCalledWith('-date');
  });
});

describe('UIModal', () => {
  it('tells its back arrow and the back button from its close button', async () => {
    const onClose = vi.fn();
    const { container, props } = mountComponent(UIModal, {
      props: { isOpen: false, modalTitle: 'Adres', showBackButton: true, onClose },
      slots,
      bind,
    });
    const backButton = container.get(Korvo.BackButtonService);
    expect(backButton.handleBackButton()).toBe(false);

    props.isOpen = true;
    await nextTick();
    await nextTick();
    document.querySelector<HTMLElement>('.back-btn')!.click();
    document.querySelector<HTMLElement>('.dialog-close-btn:not(.back-btn)')!.click();
    await vi.advanceTimersByTimeAsync(0);
    backButton.handleBackButton();
    expect(onClose.mock.calls).toEqual([[{ type: 'back' }], [{ type: 'close' }], [{ type: 'back' }]]);
  });

  it('reports that it is shown once its content stands', async () => {
    const onDidPresent = vi.fn(() => document.querySelector('.dialog-body')?.textContent);
    const { props } = mountComponent(UIModal, { props: { isOpen: false, onDidPresent }, slots, bind });
    props.isOpen = true;
    await vi.advanceTimersByTimeAsync(0);
    expect(onDidPresent).toHaveReturnedWith('Treść');
  });

  it.each([UIModal, ToolkitModal])('gives the back button to the one opened last, wherever it stands', async (kind) => {
    const open = reactive({ first: false, second: false });
    const modal = (name: keyof typeof open, component: unknown) =>
      h(component as never, { isOpen: open[name], onClose: () => (open[name] = false) }, slots);
    const { container } = mountComponent({ render: () => [modal('first', kind), modal('second', UIModal)] }, { bind });
    for (const name of ['second', 'first'] as const) {
      open[name] = true;
      await nextTick();
    }
    container.get(Korvo.BackButtonService).handleBackButton();
    expect(open).toEqual({ first: false, second: true });
  });

  it.each([
    [false, null, ''],
    [true, 'none', 'Kraków'],
  ])(
    'with forceRender %s, closing it leaves a display of %s and a typed text "%s"',
    async (forceRender, display, text) => {
      const { props } = mountComponent(UIModal, {
        props: { isOpen: true, forceRender },
        slots: { content: () => h('input') },
        bind,
      });
      const modal = () => document.querySelector<HTMLElement>('.ui-modal');
      const field = () => modal()!.querySelector('input')!;
      await vi.advanceTimersByTimeAsync(1000);
      field().value = 'Kraków';
      props.isOpen = false;
      await vi.advanceTimersByTimeAsync(1000);
      expect(modal()?.style.display ?? null).toBe(display);
      props.isOpen = true;
      await vi.advanceTimersByTimeAsync(1000);
      expect(modal()!.style.display).toBe('');
      expect(field().value).toBe(text);
    },
  );

  it('tells everybody that it opens and closes', async () => {
    const { container, props } = mountComponent(UIModal, { props: { isOpen: false }, slots, bind });
    const events: string[] = [];
    for (const type of [ModalOpenedEvent, ModalClosedEvent]) {
      container.get(Korvo.Events).on(type, () => events.push(type.name));
    }
    for (const isOpen of [true, false]) {
      props.isOpen = isOpen;
      await vi.advanceTimersByTimeAsync(100);
    }
    expect(events).toEqual(['ModalOpenedEvent', 'ModalClosedEvent']);
  });
});

it.each([
  ['screen', 1],
  ['content of a page', 0],
])('lets overlays that opened under a loader over the %s take the focus once it is gone', async (place, times) => {
  const { container, props } = mountComponent(ActionLoader, {
    props: { loading: true, isLocal: place !== 'screen' },
    bind,
  });
  const onGone = vi.fn();
  container.get(Korvo.Events).on(FocusTrapUnpauseEvent, onGone);
  props.loading = false;
  await vi.advanceTimersByTimeAsync(1000);
  expect(onGone).toHaveBeenCalledTimes(times);
});
