/*
 * Mounts a made-up tag whose loaded definition does nothing, so the tests see only how classes and
 * listeners are passed on.
 */
import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { toolkitElement } from './toolkitElement';

it('takes changed classes and leaves those that the toolkit has set', async () => {
  const element = toolkitElement('ion-test', async () => ({ defineCustomElement: vi.fn() }));
  const { find, props } = mountComponent(element, { props: { class: ['row', { chosen: true }] } });
  find('ion-test').classList.add('hydrated');
  props.class = 'row new';
  await nextTick();
  // The update removes the remembered `row` and `chosen`, then adds `row` and `new`; `hydrated`
  // was added from outside and never remembered, so it stays.
  expect([...find('ion-test').classList].sort()).toEqual(['hydrated', 'new', 'row']);
});

it("hears the toolkit's events", () => {
  const onIonChange = vi.fn();
  const element = toolkitElement('ion-test', async () => ({ defineCustomElement: vi.fn() }));
  const { find } = mountComponent(element, { props: { onIonChange } });
  find('ion-test').dispatchEvent(new Event('ionChange'));
  expect(onIonChange).toHaveBeenCalledOnce();
});
