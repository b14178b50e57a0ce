import { h, nextTick } from 'vue';
import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { CloseConfirmationEvent } from '@/services/dynamicForms/events';
import ReportError from './ReportError.vue';

it('tells what the form lacks, and loads one that failed again', async () => {
  const forms: any[] = [];
  let refresh = async () => undefined;
  const { element, container } = mountComponent(ReportError, {
    bind: (it) => it.bind(Korvo.Events, Events),
    install(app) {
      const page = (it: any) => {
        refresh = it.$attrs.refresh;
        return h('main', it.$slots.default());
      };
      app.component('PageFrame', { inheritAttrs: false, render: page });
      app.component('ViewLoading', { render: () => h('i', 'loading') });
      app.component('UIAlert', { props: ['type'], render: (it: any) => h('b', it.type) });
      app.component('UIButton', { render: (it: any) => h('button', it.$slots.default()) });
      app.component('UIDynamicForm', { created: (): unknown => undefined, mounted: register, render: () => h('form') });
    },
  });
  function register(this: unknown) {
    forms.push(this);
  }
  const tell = async (event: string, value?: unknown) => {
    forms.at(-1).$emit(event, value);
    await nextTick();
    return element.querySelector('b')?.textContent ?? null;
  };

  await tell('error', new Error('offline'));
  expect(element.querySelector('form, i')).toBeNull();
  await refresh();
  await nextTick();
  expect([forms.length, element.querySelector('i')?.textContent]).toEqual([2, 'loading']);

  expect(await tell('load')).toBe('info');
  expect(await tell('error', true)).toBe('error');
  expect(await tell('error', false)).toBe('info');
  expect(await tell('submit')).toBe('info');
  expect(await tell('submitSuccess')).toBeNull();
  await container.get(Korvo.Events).trigger(CloseConfirmationEvent, { id: 99 });
  await nextTick();
  expect(element.querySelector('b')?.textContent).toBe('info');
});
