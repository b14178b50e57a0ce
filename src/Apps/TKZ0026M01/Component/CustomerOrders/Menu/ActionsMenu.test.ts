import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { CustomerOrders } from '@/services/customerOrders/identifiers';
import { pastOrder } from '../../../../../../sandbox/model/orders/past';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import ActionsMenu from './ActionsMenu.vue';

async function openMenu(key: string) {
  const { container, sandbox } = await startShop({ chunks: ['CustomerOrders'], customer: 'stala@example.test' });
  const orders = container.get(CustomerOrders.CustomerOrdersService);
  await orders.loadOrderByNumber(pastOrder(sandbox.world, 5007, key).number);
  const { order } = orders.state;
  expect(order?._embedded?.cancellation_possibility).toBe(true);
  mountComponent(ActionsMenu, { props: { order }, container, install: installGlobalComponents });
  return { orders, sandbox };
}

async function tap(text: string) {
  const find = () => [...document.querySelectorAll('button')].find(({ textContent }) => textContent.includes(text));
  await vi.waitFor(() => expect(find()).toBeDefined());
  find()!.click();
}

it('looks again at an order that can’t be cancelled any more', async () => {
  const { orders, sandbox } = await openMenu('in-progress');
  sandbox.clock.advance('2d');
  await tap('Orders.Cancel');
  await tap('Orders.CancelConfirm.Yes');
  await expect.poll(() => orders.state.order?._embedded?.cancellation_possibility).toBe(false);
});

it.each([
  ['in-progress', true],
  ['unpaid', false],
])('before an order is cancelled that is %s, speaks of its money: %s', async (key, speaks) => {
  // The drawer of the case before is still sliding away.
  await expect.poll(() => document.querySelector('.drawer')).toBeNull();
  await openMenu(key);
  await tap('Orders.Cancel');
  await expect.poll(() => document.body.textContent).toContain('Orders.CancelConfirm.Yes');
  expect(document.body.textContent.includes('Orders.CancelConfirm.Money')).toBe(speaks);
});
