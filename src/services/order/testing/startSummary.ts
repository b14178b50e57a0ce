import { Ondrel } from '@/api/identifiers';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Korvo } from '@/framework/identifiers';
import { Checkout } from '@/services/checkout/identifiers';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { createSandbox } from '../../../../sandbox';
import { chargedFor } from '../../../../sandbox/model/payment/transactions';
import { addToCart, headphonesOf, reachSummary, type CheckoutChoices } from '../../../../sandbox/orderSteps';
import { Order } from '../identifiers';

interface Situation extends CheckoutChoices {
  /** A seller's product is in the cart too. */
  isMixed?: boolean;
  /** A laptop is in the cart, with a teacher's voucher. */
  hasVoucher?: boolean;
  /** Settings of the shop that differ. */
  controlValues?: Record<string, string>;
}

/** For tests: Anna on the loaded summary. The sandbox's clock stands until it is advanced. */
export async function startSummary({ isMixed, hasVoucher, controlValues, ...checkout }: Situation) {
  const sandbox = createSandbox();
  Object.assign(sandbox.world.controlValues, controlValues);
  const shop = await startShop({ chunks: ['Order'], customer: 'anna@example.test', sandbox });
  const { container } = shop;
  const platform = container.get(Ondrel.OndrelApiService);
  const ask = async (request: string, body?: object) => {
    const [method, path] = request.split(' ');
    const headers = { Authorization: `Bearer ${platform.accessToken}` };
    const response = await sandbox.fetch(path, { method, headers, body: body && JSON.stringify(body) });
    return { status: response.status, data: JSON.parse((await response.text()) || 'null') };
  };
  const api = Object.assign(ask, { tokens: { access_token: platform.accessToken! } });

  await addToCart(api, headphonesOf(sandbox.world, 'retailer'));
  if (isMixed) await addToCart(api, headphonesOf(sandbox.world, 'seller'));
  if (hasVoucher) {
    await addToCart(api, sandbox.world.offers[90_190]);
    await api('POST /api/carts/payment-codes/voucherForTeacher');
  }
  await reachSummary(api, checkout);
  await container.get(Checkout.CartStepperService).goToSummation();

  const summary = container.get(Order.MarketplaceSummaryService);
  const confirmation = container.get(Order.MarketplaceConfirmationService);
  await summary.loadData();
  return {
    ...shop,
    api,
    summary,
    confirmation,
    manager: container.get(OrderPayment.MarketplacePaymentManagerService),
    cartStack: container.get(Korvo.ViewStackController).get('cart'),
    /** Buys, and loads the confirmation as its screen does. */
    async buy() {
      await summary.makeOrder();
      await confirmation.loadFinishedOrders();
    },
    charged: () => chargedFor(sandbox.world, sandbox.world.orderGroups[confirmation.orderHash!]),
    count: (request: string) => shop.requests.filter((sent) => sent.includes(request)).length,
  };
}
