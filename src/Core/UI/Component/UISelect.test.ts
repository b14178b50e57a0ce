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

it.each<[Record<string, unknown>, string, string]>([
  [{ optionsLimit: 1 }, 'Bałtycki', 'Górska'],
  [{ loading: true }, 'Common.global.loading', 'Górska'],
  [{ showBeforeList: true, textBeforeList: 'Banki' }, 'Banki', 'noOptionResult'],
  [{ options: [], noOptionsDescription: 'Brak banków' }, 'Brak banków', 'noOptionResult'],
  [{ options: [], showNoOptions: false }, '', 'noOptionResult'],
  [{ disabled: true }, '', 'Górska'],
])('with %j says "%s" and not "%s"', async (props, said, unsaid) => {
  const { text } = await show(props);
  expect(text()).toContain(said);
  expect(text()).not.toContain(unsaid);
});

it('closes without a word of a choice when the chosen option is chosen again', async () => {
  const { events, press } = await show({ modelValue: { label: 'Inna nazwa', value: '1' }, trackBy: 'value' });
  await press('Enter');
  expect(events).toEqual(['close']);
});

it('offers to empty the field, and opens for the focus', async () => {
  const [onClearInput, onOpen] = [vi.fn(), vi.fn()];
  const { find } = mountComponent(UISelect, {
    props: { options: banks, modelValue: banks[0], withCancelInput: true, openOnFocus: true, onClearInput, onOpen },
  });
  find('.cancel').click();
  expect([onClearInput.mock.calls.length, onOpen.mock.calls.length]).toEqual([1, 0]);
  find('input').focus();
  expect(onOpen).toHaveBeenCalledOnce();
});

it('stands as a skeleton until a floating list can be placed', async () => {
  const { find } = mountComponent(UISelect, { props: { options: banks, fixedOptions: true, showSkeleton: true } });
  expect([find('.skeleton-ui-select'), find('[role=combobox]')].map(Boolean)).toEqual([true, false]);
  await vi.waitFor(() => expect(find('[role=combobox]')).not.toBeNull(), 20_000);
  expect(find('.skeleton-ui-select')).toBeNull();
});
