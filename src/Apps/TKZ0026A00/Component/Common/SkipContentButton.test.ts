/*
 * Checks where the focus ends up when a skip button is tapped or gets a Tab. Each row mounts the
 * same small page with other props on the button, sends the input, runs the timers and compares
 * the id of the focused element.
 */
import { h } from 'vue';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { AriaHelper } from '@/services/ui/AriaHelper';
import { UI } from '@/services/ui/identifiers';
import SkipContentButton from './SkipContentButton.vue';

beforeEach(() => {
  vi.useFakeTimers();
  // A DOM without layout reports no rects, so a visibility check based on them would find nothing
  // to focus.
  vi.spyOn(Element.prototype, 'getClientRects').mockReturnValue([{}] as unknown as DOMRectList);
  Element.prototype.scrollIntoView ??= () => undefined;
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const NAMED = { nextSectionId: 'offers' };

it.each<[string, object, string]>([
  ['a tap', {}, 'more'],
  ['a tap', { parentElement: 'top' }, 'offers'],
  ['a tap', NAMED, 'offers'],
  ['a tap', { ...NAMED, findFocusable: true }, 'offer'],
  ['a tap', { ...NAMED, findFocusable: true, sectionHasTabIndex: true }, 'offers'],
  ['a tap', { ...NAMED, findFocusable: true, goDirect: true }, 'offers'],
  ['Tab', NAMED, 'offers'],
  ['Tab', {}, 'skip'],
  ['Tab', { ...NAMED, withinSection: true }, 'skip'],
  ['Tab', { ...NAMED, skipTabNextSection: false }, 'skip'],
])('%s with %j leaves the focus on "%s"', (input, props, id) => {
  // The hidden button stands before "more", so a tap without props must pass over it to end there.
  const page = () => [
    h('div', { id: 'top' }, [
      h('section', [h(SkipContentButton, { id: 'skip', ...props }), h('button', { id: 'banner' })]),
      h('button', { style: 'visibility: hidden' }),
      h('button', { id: 'more' }),
    ]),
    h('section', { id: 'offers', tabindex: 0 }, [h('button', { id: 'offer' })]),
  ];
  const { find } = mountComponent(page, {
    install: (app) => app.component('UIButton', { render: () => h('button') }),
    bind: (container) => container.bind(UI.AriaHelper, AriaHelper),
  });
  const button = find('#skip');
  button.focus();
  // A dispatched key event doesn't move the focus by itself, so "skip" means that the component
  // left Tab alone.
  if (input === 'Tab') button.dispatchEvent(new KeyboardEvent('keydown', { key: 'Tab' }));
  else button.click();
  vi.runAllTimers();
  expect(document.activeElement!.id).toBe(id);
});
