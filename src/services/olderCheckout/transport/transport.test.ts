/*
 * Opens the delivery step of the older checkout with one product in the cart and checks what
 * choosing a transport does to the point modals, the view stack and the cart. Each test gets a
 * shop of its own from openStep, which loads the step's data before it hands back the helpers. The
 * tests then act through the step and the modal services, and read the outcome from the same
 * container.
 */
import { expect, test, vi } from 'vitest';
import { startCheckout } from '@/Apps/TKZ0026M01/start/testing/startCheckout';
import { Korvo } from '@/framework/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Points } from '@/services/points/identifiers';
import { UI } from '@/services/ui/identifiers';
import { OlderCheckout } from '../identifiers';
import { olderCheckoutLoader } from '../loader';

const HEADPHONES = 9018;

async function openStep(customer?: string) {
  const shop = await startCheckout({ products: [HEADPHONES], customer });
  const { container } = shop;
  container.expand(olderCheckoutLoader);
  const step = container.get(OlderCheckout.CartTransportService);
  const transports = container.get(Delivery.TransportService);
  // Has to be done before `choose` is called, which searches the transport groups.
  await step.loadData();
  return {
    ...shop,
    step,
    transports,
    // Compares only the first transport of each group, so a test has to name the code that stands
    // first.
    choose: (code: string) =>
      step.setTransport(transports.transportGroups.find((it) => it.transport[0].code === code)!),
    viewName: () => container.get(Korvo.ViewStackController).get('cart').getCurrentViewParams().viewName,
    stores: container.get(Points.PosModalService),
    carriers: container.get(OlderCheckout.PosCommonMapModalService),
  };
}

test('a transport asks for its point, and nobody goes on without', async () => {
  const { step, choose, carriers, container, viewName } = await openStep();
  await choose('inpost');
  expect(carriers.data.isVisible).toBe(true);

  // Hidden first, so that the modal seen below can only have been opened by goToPaymentView.
  carriers.data.hide();
  await step.goToPaymentView();
  expect([carriers.data.isVisible, viewName() === ViewName.CART_PAYMENT]).toEqual([true, false]);

  // The search comes before setPoint because the next line takes the first of the modal's points.
  await container.get(Points.PosInpostService).findForCurrentMapPosition(52.23, 21.01, 5);
  await carriers.setPoint(carriers.data.points[0]);
  await step.handlePointSelected();
  await step.goToPaymentView();
  expect(viewName()).toBe(ViewName.CART_PAYMENT);
});

test('a locker comes back with its transport, and another kind asks for a point of its own', async () => {
  const { choose, carriers, container, stores, heldCart } = await openStep();
  await choose('inpost');
  await container.get(Points.PosInpostService).findForCurrentMapPosition(52.23, 21.01, 5);
  const [locker] = carriers.data.points;
  await carriers.setPoint(locker);
  // Closed here, so that the check after the second `inpost` tells whether choosing it again
  // opened the modal.
  carriers.data.hide();

  await choose('kurier');
  await choose('inpost');
  expect(carriers.data.isVisible).toBe(false);
  expect(JSON.stringify(heldCart().transports)).toContain(String((locker as { id: unknown }).id));

  // This one is expected in the other modal service: `stores`, not `carriers`.
  await choose('Odbior');
  expect(stores.isVisible).toBe(true);
});

test('a refused transport leaves the cart with the one it has, and says so', async () => {
  const { step, choose, sandbox, container } = await openStep();
  const before = step.selectedTransportId;
  const told = vi.spyOn(container.get(UI.SnackbarService), 'error');
  // Two requests are made to fail, yet a single message is expected below.
  sandbox.fault({ kind: 'status', method: 'POST', path: '/api/carts/transport-groups/statuses', times: 2 });
  await choose('inpost');
  expect(told).toHaveBeenCalledOnce();
  expect([step.selectedTransportId, step.state.isBusy]).toEqual([before, false]);
});
