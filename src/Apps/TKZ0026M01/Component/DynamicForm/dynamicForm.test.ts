import { h, nextTick, ref } from 'vue';
import { expect, it, vi } from 'vitest';
import { installBaseComponents } from '../UI/baseComponents';
import { installFirstComponents } from '../UI/firstComponents';
import { installLaterComponents, laterComponents } from '../UI/laterComponents';
import { startShop } from '../../start/testing/startShop';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { CustomerLeftEvent } from '@/services/customer/events';
import { DynamicForms } from '@/services/dynamicForms/identifiers';
import { Korvo } from '@/framework/identifiers';
import { EVERY_FIELD_FORM } from '../../../../../sandbox/model/shop/contactForms';
import type { DynamicForm } from '@/Core/ContactCenter/Component/DynamicForm.vue';

/** As screens place it. */
async function show() {
  const shop = await startShop({ chunks: ['DynamicForms'] });
  const form = ref<DynamicForm>();
  const onLoad = vi.fn();
  const render = () => h(laterComponents.UIDynamicForm, { ref: form, id: EVERY_FIELD_FORM, type: 'kontakt', onLoad });
  const mounted = mountComponent(render, {
    container: shop.container,
    install(app) {
      for (const install of [installFirstComponents, installBaseComponents, installLaterComponents]) install(app);
    },
  });
  const choices = () => [...mounted.element.querySelectorAll<HTMLInputElement>('[type=radio]')];
  await vi.waitFor(() => expect(choices()).toHaveLength(3), 10_000);
  expect(onLoad).toHaveBeenCalledOnce();
  const model = shop.container.get(DynamicForms.DynamicFormService).formModel!;
  return { ...shop, ...mounted, choices, model, form: () => form.value! };
}

it('shows the fields that the answers ask for, and tells them to whoever placed it', async () => {
  const { element, choices, model, form } = await show();
  expect(element.textContent).not.toContain('NIP');
  choices()[1].click();
  await vi.waitFor(() => expect(element.textContent).toContain('NIP'));

  model.setValue(815, 'inny');
  await nextTick();
  model.setValue(817, 'Coś jeszcze');
  expect(form().formDump[817]).toEqual(['Coś jeszcze']);
  model.setValue(815, 'produkt');
  await nextTick();
  expect(form().formDump[817]).toEqual([]);
  expect(form().formFields.map(({ name }) => name)).toContain('consentForm');
});

it('says what the platform has against a field that it doesn’t show', async () => {
  const { element, model } = await show();
  model.setValidationErrors(803, 'Brak numeru firmy');
  await nextTick();
  expect(element.querySelector('[role=alert]')?.textContent).toContain('Brak numeru firmy');
});

it('agrees to what is read and to what is ticked, never to what nobody sees', async () => {
  const { element, model } = await show();
  const [all, first] = element.querySelectorAll<HTMLInputElement>('.field-consents [type=checkbox]');
  expect(model.buildFormData().consents).toEqual(['21']);
  all.click();
  expect(model.buildFormData().consents).toEqual(['21', '22', '23']);
  all.click();
  expect(model.buildFormData().consents).toEqual([]);
  first.click();
  expect(model.buildFormData().consents).toEqual(['21', '22']);
});

it('is empty for the next customer, but for what goes without saying', async () => {
  const { container, model } = await show();
  model.setValue(821, 'Moja sprawa');
  model.addAttachment(825, { name: 'zdjecie.png', size: 10 }, 'zdjecie');
  await container.get(Korvo.Events).trigger(CustomerLeftEvent, { isSessionLost: false });
  await nextTick();
  expect([model.getValue(821), model.getAttachments()]).toEqual(['', []]);
  expect(model.buildFormData().consents).toEqual(['21']);
});
