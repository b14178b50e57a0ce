import { defineComponent, h, nextTick, reactive } from 'vue';
import { beforeEach, expect, it, vi } from 'vitest';
import UIInput from '@/Core/UI/Component/UIInput.vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { formsLoader } from '@/services/forms/loader';
import Form from './Component/Form.vue';
import FormElement from './Component/FormElement.vue';
import type { FormObserver } from './FormObserver';

const values = reactive({ name: '', email: '' });
beforeEach(() => {
  Object.assign(values, { name: '', email: '' });
  Element.prototype.scrollIntoView = vi.fn();
});

/** A form with a name and an e-mail address. */
function show(formProps: object = {}, others: () => unknown = () => []) {
  const field = (name: keyof typeof values, rules: string) =>
    h(FormElement, { name, rules }, () =>
      h(UIInput, { modelValue: values[name], 'onUpdate:modelValue': (text: string) => (values[name] = text) } as never),
    );
  const Screen = defineComponent({
    render: () =>
      h(Form, formProps, () => [field('name', 'required|min:2'), field('email', 'required|email'), others()]),
  });
  const { element, find } = mountComponent(Screen, {
    bind: (container) => {
      container.bindMock(Korvo.TranslationService, { translate: (key) => key.split('.').at(-1)! });
      formsLoader(container);
    },
  });
  const [name, email] = element.querySelectorAll('input');
  return {
    name,
    email,
    errors: () => Array.from(element.querySelectorAll('.error'), (error) => error.textContent),
    enter: async (input: HTMLInputElement, text: string) => {
      input.value = text;
      input.dispatchEvent(new InputEvent('input', { bubbles: true }));
      await settled();
    },
    leave: async (input: HTMLInputElement) => {
      input.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
      await settled();
    },
    submit: async () => {
      find('form').dispatchEvent(new Event('submit', { cancelable: true }));
      await settled();
    },
  };
}

/** What a screen reader reads after the field's name */
const messagesOf = (input: Element) => document.getElementById(input.getAttribute('aria-describedby')!)!;

const settled = () => new Promise((resolve) => setTimeout(resolve));

it('shows an error when the field is left, not while typing, and only until it is mended', async () => {
  const { name, email, errors, enter, leave } = show();
  await leave(email);
  await enter(name, 'A');
  expect(errors()).toEqual([]);
  await leave(name);
  expect(errors()).toEqual(['min']);
  expect(name.getAttribute('aria-invalid')).toBe('true');
  expect(messagesOf(name).textContent).toContain('min');

  await enter(name, 'An');
  expect(errors()).toEqual([]);
  await enter(name, '');
  await leave(name);
  expect(errors()).toEqual(['required']);
});

it('is not sent with errors, and leads to the first one', async () => {
  const events: string[] = [];
  const listen = (name: string) => () => events.push(name);
  const { name, email, errors, enter, submit } = show({
    onSubmit: listen('submit'),
    onInvalid: listen('invalid'),
    onValidationFailed: listen('validationFailed'),
  });
  await enter(name, 'Anna');
  await submit();
  expect(events).toEqual(['invalid', 'validationFailed']);
  expect(errors()).toEqual(['required']);
  expect(document.activeElement).toBe(email);
  // The focus won't read out a message that comes now.
  expect(messagesOf(email).getAttribute('aria-live')).toBe('polite');
});

it('has the message of a box read out as well', async () => {
  const consent = () => h(FormElement, { noLabel: true, rules: 'checked' }, () => h('input', { type: 'checkbox' }));
  const { name, email, enter, submit } = show({}, consent);
  await enter(name, 'Anna');
  await enter(email, 'anna@poczta.pl');
  await submit();
  expect(messagesOf(document.activeElement!).textContent).toContain('checked');
});

it('is sent once, and keeps the errors of the answer until their field changes', async () => {
  let answer!: () => void;
  const submitHandler = vi.fn(async (form: FormObserver) => {
    await new Promise<void>((resolve) => (answer = resolve));
    form.setErrors({ email: 'taken' });
  });
  const { name, email, errors, enter, submit } = show({ submitHandler });
  await enter(name, 'Anna');
  await enter(email, 'anna@poczta.pl');
  await submit();
  await submit();
  answer();
  await settled();
  expect(submitHandler).toHaveBeenCalledOnce();
  expect(errors()).toEqual(['taken']);
  expect(document.activeElement).toBe(email);
  await enter(email, 'ania@poczta.pl');
  expect(errors()).toEqual([]);
});

it('tells once of errors that the screen hands over anew with each rendering', async () => {
  const seen = reactive<{ invalid?: boolean }>({});
  const onInvalid = vi.fn((isInvalid: boolean) => (seen.invalid = isInvalid));
  const Screen = defineComponent({
    render: () => [
      String(seen.invalid),
      h(FormElement, { name: 'name', customErrors: ['Zajęte'], onInvalid } as never, () => h('input', { value: '' })),
    ],
  });
  const { element } = mountComponent(Screen, {
    bind: (container) => {
      container.bindMock(Korvo.TranslationService, { translate: (key) => key });
      formsLoader(container);
    },
  });
  await nextTick();
  expect(element.textContent).toContain('Zajęte');
  expect(onInvalid.mock.calls).toEqual([[true, []]]);
});

it('scrolls its container to the first error where that is not to take the focus', async () => {
  const scrollableElement = Object.assign(document.createElement('div'), { scrollTo: vi.fn() });
  const { name, email, enter, submit } = show({ focusOnFirstError: false, scrollableElement, scrollOffset: 20 });
  vi.spyOn(email.closest('.ui-form-element')!, 'getBoundingClientRect').mockReturnValue({ top: 300 } as DOMRect);
  await enter(name, 'Anna');
  await submit();
  expect(scrollableElement.scrollTo).toHaveBeenCalledWith({ top: 280, behavior: 'smooth' });
  expect(document.activeElement).not.toBe(email);
});

it('brings the field into view when the keyboard opens over it, and leaves the page alone when that closes', () => {
  const pageHeight = vi.spyOn(document.documentElement, 'clientHeight', 'get').mockReturnValue(800);
  const { name } = show();
  name.focus();
  const resize = (height: number) => {
    pageHeight.mockReturnValue(height);
    vi.mocked(name.scrollIntoView).mockClear();
    window.dispatchEvent(new Event('resize'));
    return vi.mocked(name.scrollIntoView).mock.calls.length;
  };
  expect([resize(500), resize(800)]).toEqual([1, 0]);
});
