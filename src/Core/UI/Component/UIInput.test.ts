import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '../testing/mountComponent';
import UIInput from './UIInput.vue';

function show(props: Record<string, unknown>) {
  const onInput = vi.fn((text: string) => (given.modelValue = text));
  const { find, props: given } = mountComponent(UIInput, { props: { modelValue: '', onInput, ...props } });
  const field = find<HTMLInputElement>('input');
  const enter = (text: string, inputType = 'insertText') => {
    field.value = text;
    field.dispatchEvent(new InputEvent('input', { inputType, bubbles: true }));
  };
  return { field, find, enter, reported: () => onInput.mock.calls.map(([text]) => text), given };
}

it.each<[pattern: RegExp, entered: string, shown: string]>([
  [/[\w/-]/g, 'FV 12/3-a!', 'FV12/3-a'],
  [/^[\d,.]+$/, '12,5', '12,5'],
  [/^[\d,.]+$/, '12 zł', '7'],
  [/(\d+)(,\d)?/, '12,5 zł', '12,5'],
])('with %s makes "%s" "%s"', async (regexp, entered, shown) => {
  const { field, enter } = show({ regexp, modelValue: '7' });
  enter(entered);
  await nextTick();
  expect(field.value).toBe(shown);
});

it('keeps the caret in its place when it refuses a sign', () => {
  const { field } = show({ handleNumbersOnly: true });
  field.value = '12a34';
  field.setSelectionRange(3, 3);
  field.dispatchEvent(new InputEvent('input'));
  expect([field.value, field.selectionStart]).toEqual(['1234', 2]);
});

it('reports typed text after a pause, pasted text at once, and all before the form is sent', () => {
  vi.useFakeTimers();
  const { field, enter, reported } = show({ useDebounce: true });
  enter('a');
  enter('ab');
  expect(reported()).toEqual([]);
  vi.advanceTimersByTime(100);
  enter('abc', 'insertFromPaste');
  expect(reported()).toEqual(['ab', 'abc']);
  enter('abcd');
  field.dispatchEvent(new Event('change'));
  vi.runAllTimers();
  expect(reported()).toEqual(['ab', 'abc', 'abcd']);
  vi.useRealTimers();
});

it('takes what an older iPhone fills in, which tells only that the field has changed', () => {
  const { field, reported } = show({ type: 'password' });
  field.value = 'Haslo123';
  field.dispatchEvent(new Event('change'));
  expect(reported()).toEqual(['Haslo123']);
});

it('trims when it is left', () => {
  const { field, reported } = show({ trimOnBlur: true, modelValue: ' a ' });
  field.dispatchEvent(new FocusEvent('blur'));
  expect(reported()).toEqual(['a']);
});

it('counts as filled in while the browser keeps what it filled in to itself', async () => {
  const { field, find, enter } = show({});
  expect(find('.is-empty')).not.toBeNull();
  field.dispatchEvent(new Event('animationstart'));
  await nextTick();
  expect(find('.is-empty')).toBeNull();
  enter('');
  await nextTick();
  expect(find('.is-empty')).not.toBeNull();
});

it('announces a text that somebody else writes into a masked field, and reports it in shape', async () => {
  const onBeforeMask = vi.fn();
  const { field, given, reported } = show({ mask: { mask: '99-999' }, onBeforeMask });
  await vi.waitFor(() => expect(Object.hasOwn(field, 'value')).toBe(true), 20_000);
  given.modelValue = '00-001';
  await nextTick();
  expect(onBeforeMask).not.toHaveBeenCalled();

  for (const text of ['05500', '31-100']) {
    field.value = text;
    await nextTick();
    await nextTick();
  }
  expect(onBeforeMask.mock.calls).toEqual([['05500'], ['31-100']]);
  expect(reported()).toEqual(['05-500', '31-100']);
});

it('shapes a text by the mask that comes with it, not by the one before', async () => {
  const { field, given } = show({ mask: { mask: '999' } });
  await vi.waitFor(() => expect(Object.hasOwn(field, 'value')).toBe(true), 20_000);
  Object.assign(given, { mask: { mask: '9999' }, modelValue: '4567' });
  await nextTick();
  await vi.dynamicImportSettled();
  expect(given.modelValue).toBe('4567');
});
