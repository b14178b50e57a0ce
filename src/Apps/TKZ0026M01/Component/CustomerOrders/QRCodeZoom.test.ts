import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { ShowOrderQRCodeEvent } from '@/services/customerOrders/events';
import QRCodeZoom from './QRCodeZoom.vue';

vi.mock('./Menu/OrderQRCodeModal.vue', () => ({
  default: {
    inheritAttrs: false,
    props: ['isOpen'],
    render: ({ isOpen }: { isOpen: boolean }) => (isOpen ? 'kod' : ''),
  },
}));

it('shows a code as long as its customer is there', async () => {
  const { container, element } = mountComponent(QRCodeZoom, {
    bind(container) {
      container.bindMock(Korvo.Logger, {});
      container.bind(Korvo.Events, Events);
    },
  });
  const textAfter = async (tell: (events: Events) => Promise<unknown>) => {
    await tell(container.get(Korvo.Events));
    await nextTick();
    return element.textContent;
  };
  expect(
    await textAfter((events) =>
      events.trigger(ShowOrderQRCodeEvent, { orderId: 1, qrCode: '', title: '', description: '' }),
    ),
  ).toBe('kod');
  expect(await textAfter((events) => events.trigger(CustomerLeftEvent, { isSessionLost: true }))).toBe('');
});
