import { expect, it } from 'vitest';
import { nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { ComplaintResetStateEvent } from '@/services/complaints/events';
import { Complaints } from '@/services/complaints/identifiers';
import type { ComplaintFieldConfig, SavedAttachment } from '@/services/complaints/records';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import DescriptionField from './DescriptionField.vue';

const PHOTO: SavedAttachment = { filename: 'a.png', resource: 'a', size: 1, type: 'normal', src: '' };
const asked = (code: string): ComplaintFieldConfig => ({
  code,
  name: code,
  description: '',
  visible: true,
  options: [{ value: 'a', label: 'a', description: 'a' }],
});

/** Of a code, whose kind of problem may say enough. */
async function describing() {
  const { container } = await startShop({ chunks: ['ComplaintWizard', 'Kit'] });
  const fields = container.get(Complaints.ComplaintFieldsService);
  const attachments = container.get(Complaints.ComplaintAttachmentsService);
  fields.state.fields = ['description', 'description_additional_info', 'digital_product_issue'].map(asked);
  fields.setFormValue({ selected_path: 'product_not_working', description: 'Kod jest zużyty' });
  attachments.setSavedAttachments({ normal: [PHOTO], serial_number: [] });
  mountComponent(DescriptionField, { container, install: installGlobalComponents });
  const told = () => [fields.getFieldValueAsString('description'), attachments.state.savedAttachments.normal.length];
  const tapSwitch = (index: number) => document.querySelectorAll<HTMLElement>('[role="switch"]')[index].click();
  await expect.poll(() => document.querySelectorAll('[role="switch"]').length).toBe(2);
  return { events: container.get(Korvo.Events) as Events, told, tapSwitch };
}

it('leaves out what is switched off, and brings it back with its switch', async () => {
  const { told, tapSwitch } = await describing();
  expect(told()).toEqual(['Kod jest zużyty', 1]);
  tapSwitch(1);
  await expect.poll(told).toEqual(['Kod jest zużyty', 0]);
  tapSwitch(1);
  await expect.poll(told).toEqual(['Kod jest zużyty', 1]);
  tapSwitch(0);
  await expect.poll(told).toEqual(['', 0]);
  tapSwitch(0);
  await expect.poll(told).toEqual(['Kod jest zużyty', 1]);
});

it('brings nothing back into the next complaint', async () => {
  const { events, told, tapSwitch } = await describing();
  tapSwitch(0);
  await expect.poll(told).toEqual(['', 0]);
  await events.trigger(ComplaintResetStateEvent);
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(told()).toEqual(['', 0]);
});

it('moves nothing under the finger that leaves a short description', async () => {
  const { container } = await startShop({ chunks: ['ComplaintWizard', 'Kit'] });
  const fields = container.get(Complaints.ComplaintFieldsService);
  fields.state.fields = ['description', 'description_additional_info'].map(asked);
  fields.setFormValue({ selected_path: 'product_not_working' });
  const { element, find } = mountComponent(DescriptionField, { container, install: installGlobalComponents });
  fields.setFormValue({ selected_path: 'product_not_working', description: 'Nie działa' });
  const isHinted = () => element.textContent!.includes('shortValueInfo');
  find('textarea').dispatchEvent(new FocusEvent('blur'));
  await nextTick();
  expect(isHinted()).toBe(false);
  await expect.poll(isHinted).toBe(true);
});
