import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { UAInteractionEvent } from '@/services/analytics/events';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import BuyAgainDrawer from './BuyAgainDrawer.vue';

it('reports once per opening that all is selected, also of an order with one product', async () => {
  const { container, events } = await startShop({ chunks: ['CustomerOrders'], customer: 'stala@example.test' });
  const labels: unknown[] = [];
  events.on(UAInteractionEvent, ({ eventlabel }) => void labels.push(eventlabel));
  const order = { number: '26000000001', items: [{ product_id: 9018, is_standard_item: true }] };
  const { props } = mountComponent(BuyAgainDrawer, {
    props: { isOpen: false, order },
    container,
    install: installGlobalComponents,
  });
  props.isOpen = true;
  await vi.waitFor(() => expect(document.body.textContent).toContain('drawer.unselectAll'), 10_000);
  expect(labels).toEqual(['Kup ponownie | Zaznacz wszystkie']);
});
