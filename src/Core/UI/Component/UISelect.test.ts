import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '../testing/mountComponent';
import UISelect from './UISelect.vue';

const banks = ['Bank (Bałtycki)', 'Kasa <i>Górska</i>'].map((label, value) => ({ label, value: String(value) }));

async function show(props: Record<string, unknown> = {}) {
  const events: unknown[] = [];
  const listen = (name: string) => (value: unknown) => events.push(value === undefined ? name : [name, value]);
  const { element, find } = mountComponent(UISelect, {
    props: { options: banks, boldMatched: true, onInput: listen('input'), onClose: listen('close'), ...props },
  });
  const field = find<HTMLInputElement>('input');
  const press = async (key: string) => {
    field.dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true }));
    await nextTick();
  };
  await press('ArrowDown');
  return {
    events,
    press,
    marked: () => Array.from(element.querySelectorAll('[role=option] b'), ({ textContent }) => textContent),
    text: () => element.textContent,
    search: async (text: string) => {
      field.value = text;
      field.dispatchEvent(new InputEvent('input'));
      await nextTick();
    },
  };
}

it('finds and marks what was typed, whatever signs it has', async () => {
  const { marked, search } = await show();
  await search('(ba');
  await vi.waitFor(() => expect(marked()).toEqual(['(Ba']));
  await search('i');
  await vi.waitFor(() => expect(marked()).toEqual(['i']));
  await search('gór');
  await vi.waitFor(() => expect(marked()).toEqual(['Gór']));
});

it('chooses by keyboard', async () => {
  const { events, press } = await show();
  await press('ArrowDown');
  await press('Enter');
  expect(events).toEqual([['input', banks[1]], 'close']);
});

it('takes a typed value when it closes, and the typed text where that is wanted', async () => {
  const { events, press, search } = await show({ emitSearch: true });
  await search('1');
  await press('Escape');
  expect(events).toEqual(['close', ['input', { label: '1', value: '1' }], ['input', banks[1]]]);
});

it('tells a search without result from one that is too short', async () => {
  const { search, text } = await show({ searchLengthLimit: 3, noResultDescription: 'Nie ma' });
  await search('xy');
  expect(text()).toContain('noOptionResult');
  await search('xyz');
  expect(text()).toContain('noResult');
});
