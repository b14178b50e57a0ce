import { nextTick, type App } from 'vue';
import { expect, it, vi } from 'vitest';
import UIInput from '@/Core/UI/Component/UIInput.vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import LegacyUIInput from './LegacyUIInput.vue';
import LegacyUIInputPassword from './LegacyUIInputPassword.vue';

const install = (app: App) => app.component('UIInput', UIInput);

function type(field: HTMLInputElement, text: string) {
  field.focus();
  field.value = text;
  field.dispatchEvent(new InputEvent('input', { bubbles: true }));
}

it('the older field binds a model, and tells its text when it is left', () => {
  const [onUpdate, onBlur] = [vi.fn(), vi.fn()];
  const props = { modelValue: 'Ala', 'onUpdate:modelValue': onUpdate, onBlur };
  const field = mountComponent(LegacyUIInput, { props, install }).find<HTMLInputElement>('input');
  expect(field.value).toBe('Ala');
  type(field, 'Ola');
  field.blur();
  expect([onUpdate.mock.calls, onBlur.mock.calls]).toEqual([[['Ola']], [['Ola']]]);
});

it('a masked secret shows no signs for what is still missing, and can be uncovered', async () => {
  const props = { modelValue: '12', mask: { mask: '9999' } };
  const { find } = mountComponent(LegacyUIInputPassword, { props, install });
  const field = find<HTMLInputElement>('input');
  await vi.waitFor(() => expect(Object.hasOwn(field, 'value')).toBe(true), 20_000);
  field.focus();
  const shownText = () => Reflect.get(HTMLInputElement.prototype, 'value', field) as string;
  expect([field.type, shownText()]).toEqual(['password', '12']);
  find('button').click();
  await nextTick();
  expect(field.type).toBe('text');
});
