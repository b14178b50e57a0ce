import { expect, it } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import ComplaintStatusTimeline from './ComplaintStatusTimeline.vue';

it('tells no ear that what has happened is still to come', () => {
  const statusesData = ['Przyjęta', 'Sprawdzana'].map((name) => ({ code: '', name, createdAt: '2026-12-26' }));
  const { element } = mountComponent(ComplaintStatusTimeline, {
    props: { statusesData },
    install: installGlobalComponents,
  });
  expect(element.textContent).toContain('Przyjęta');
  expect(element.textContent).not.toContain('Order.Tracking.ToCome');
});
