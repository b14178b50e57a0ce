/*
 * Runs the tracking service of a started shop against a sandbox that plays the platform. Each test
 * opens an order by its link as a guest and then checks the state after searches, PINs and
 * changes. Faults are set just before the call they should hit, and `times: 1` lets the next call
 * through again. The steps within a test build on each other, so their order matters.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { createSandbox } from '../../../../sandbox';
import { pastOrder } from '../../../../sandbox/model/orders/past';
import { SAFE_PIN } from '../../../../sandbox/model/orders/tracking';
import { visit } from '../../../../sandbox/visit';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { CustomerOrders } from '../identifiers';
import { SafeAccessContextType } from './records';
import { trackingScope } from './trackingScope';

/**
 * The customer whose orders the guest follows; the form has to show this address after a link was
 * opened.
 */
const STALA = 'stala@example.test';

/** A guest; the orders are those of somebody else. */
async function guest() {
  const sandbox = createSandbox({ now: 'live' });
  await (
    await visit(sandbox, STALA)
  )('GET /api/customers/summaries');
  // The calendar repository is loaded from the Delivery chunk, and `trackingScope` binds the
  // service that is fetched below.
  const shop = await startShop({ chunks: ['CustomerOrders', 'Delivery'], sandbox, bind: trackingScope });
  const past = (key: string) => pastOrder(sandbox.world, 5007, key);
  return { ...shop, past, tracking: shop.container.get(CustomerOrders.TrackingOrderService) };
}

it('follows an order by its link, and shows nothing of it once another link is rejected', async () => {
  const { tracking, past, sandbox } = await guest();
  const { unique_hash: hash, number } = past('in-progress');
  // One call fills order, form and possibilities, so all of them can be checked at once.
  await tracking.getOrderCredentialsByHash(hash);
  expect(tracking.state).toMatchObject({
    order: { order_number: number },
    model: { orderNumber: number, email: STALA },
    cancelAllowed: true,
    free_change_allowed: true,
  });

  await tracking.getOrderCredentialsByHash('nieznany');
  // The order from the valid link is gone, although this link led to none.
  expect(tracking.state).toMatchObject({ order: null, isError: true });
  // Blanks and a capital letter in the address must not prevent the order from being found.
  await tracking.searchForOrder(past('washer').number, ' Stala@example.test ');
  expect(tracking.state.order?.order_items?.[0].sub_items?.length).toBeGreaterThan(1);

  // The "+" has to arrive as typed. The address is wrong for this order, so the answer is "not
  // found".
  await tracking.searchForOrder(number, 'inny+adres@example.test');
  expect(tracking.state).toMatchObject({ order: null, orderNotFound: true });
  // Another kind of failure: it is an error, but no proof that the order doesn't exist, so
  // `orderNotFound` goes back to false.
  sandbox.fault({ kind: 'status', path: '/api/orders/trackings/*', times: 1 });
  await tracking.searchForOrder(number, STALA);
  expect(tracking.state).toMatchObject({ order: null, isError: true, orderNotFound: false });

  await tracking.searchForOrder(number, STALA);
  // Somebody starts to type another number while the order is still shown.
  tracking.state.model.orderNumber = '26';
  sandbox.fault({ kind: 'status', path: '/api/orders/trackings/*', times: 1 });
  await tracking.reloadOrder();
  // The reload asked for the held order, not for "26", and its failure left that order in place.
  expect(tracking.state).toMatchObject({ order: { order_number: number }, isError: true });
});

it('changes an order only with the PIN that was sent for it', async () => {
  const { tracking, past } = await guest();
  const order = past('in-progress');
  await tracking.getOrderCredentialsByHash(order.unique_hash);
  // No PIN has been validated yet, so the cancellation is refused.
  expect(await tracking.cancelOrder(tracking.state.order!)).toBe(Outcome.NOT_DONE);

  const [item] = tracking.state.order!.order_items!;
  // The record type declares no id, which the choice needs, hence the cast.
  const [service] = tracking.filterServicesV2(item)! as unknown as { id: number; display_name: string }[];
  const chosen = { service_id: service.id, parent_hash: item.hash };
  // An equal copy is pushed too, which the service has to drop before it sends the list.
  tracking.state.selectedServicesV2Ids.push(chosen, { ...chosen });
  // A wrong PIN fails before anything is added, and the choice stays for the second try.
  await expect(tracking.addOrderServices(order.unique_hash, '0')).rejects.toMatchObject({ code: '403' });
  expect(tracking.state.pinError).toBe(true);
  await tracking.addOrderServices(order.unique_hash, SAFE_PIN);
  // The item has the new part only after the reload, and that is what takes the service off its
  // list.
  await tracking.reloadOrder();
  expect(tracking.filterServicesV2(item)?.some(({ display_name: name }) => name === service.display_name)).toBe(false);

  await tracking.loadDeliveryCalendarDays();
  const day = tracking.state.deliveryCalendarDays!.at(-1)!;
  await tracking.validatePin(SAFE_PIN, tracking.state.order, SafeAccessContextType.CHANGE_SHIPMENT_DATE);
  await tracking.changeDeliveryDate(day.id, order.unique_hash);
  // `order` is the sandbox's own record, so this proves that the change arrived there.
  expect(order.delivery.day).toBe(day.day);
  // The validated PIN was good for one change; the same change again is refused.
  await expect(tracking.changeDeliveryDate(day.id, order.unique_hash)).rejects.toMatchObject({ code: '403' });
  expect(tracking.state.deliveryChangeError).toBe(true);
  await tracking.validatePin(SAFE_PIN, tracking.state.order, SafeAccessContextType.CANCEL_ORDER);
  expect(await tracking.cancelOrder(tracking.state.order!)).toBe(Outcome.DONE);
});

it('calls nothing failed whose answer was lost', async () => {
  const { tracking, past, sandbox } = await guest();
  const { unique_hash: hash } = past('in-progress');
  await tracking.getOrderCredentialsByHash(hash);
  const order = tracking.state.order!;
  await tracking.loadDeliveryCalendarDays();
  await tracking.validatePin(SAFE_PIN, order, SafeAccessContextType.CHANGE_SHIPMENT_DATE);
  // The request arrives but its answer doesn't, so nobody can say that the change failed.
  sandbox.fault({ kind: 'lose-answer', path: '/api/delivery-calendars/orders/days', times: 1 });
  await expect(tracking.changeDeliveryDate(tracking.state.deliveryCalendarDays![0].id, hash)).rejects.toMatchObject({
    code: 'NO_ANSWER',
  });
  // The caller gets the error, yet the screen isn't told of a failure.
  expect(tracking.state.deliveryChangeError).toBe(false);

  await tracking.validatePin(SAFE_PIN, order, SafeAccessContextType.CANCEL_ORDER);
  sandbox.fault({ kind: 'status', path: '/api/orders/*/restrictive-cancel', times: 1 });
  // The request failed and the check finds the order not being cancelled, so it is surely not
  // done.
  expect(await tracking.cancelOrder(order)).toBe(Outcome.NOT_DONE);
  sandbox.fault({ kind: 'lose-answer', path: '/api/orders/*/restrictive-cancel', times: 1 });
  // The check after the lost answer is dropped as well, which leaves no way to tell.
  sandbox.fault({ kind: 'drop', path: '/api/orders/trackings/*', times: 1 });
  expect(await tracking.cancelOrder(order)).toBe(Outcome.UNKNOWN);
  // Both faults are used up, so the cancellation can now be confirmed.
  expect(await tracking.cancelOrder(order)).toBe(Outcome.DONE);
});
