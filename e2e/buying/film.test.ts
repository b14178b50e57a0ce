import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { Film } from '../Film';
import { expect, test } from '../test';
import { buy, readyToOrder } from './orderSteps';

// It looks for a light screen that goes dark.
test('the screen is never taken away between the cart and the confirmation @not-everybodys-phone', async ({
  page,
  shop,
  sandbox,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.BLIK }));
  await shop.settle();
  await sandbox.fault({ kind: 'slow', seconds: 0.3 });
  const film = await Film.start(page);
  await buy(page, '123456');
  expect(await film.end()).toEqual([]);
});
