// The next person on this phone must find nothing of the last. Every service is searched, so a new one is too.
import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { expect, it, vi } from 'vitest';
import { SessionLostEvent, SessionRefusedEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { Deferred } from '@/framework/events/Deferred';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { Account } from '@/services/account/identifiers';
import { Address } from '@/services/address/identifiers';
import { Complaints } from '@/services/complaints/identifiers';
import { BillingDocuments } from '@/services/billingDocuments/identifiers';
import { Consents } from '@/services/consents/identifiers';
import { Coupons } from '@/services/coupons/identifiers';
import { Customer } from '@/services/customer/identifiers';
import { CustomerOrders } from '@/services/customerOrders/identifiers';
import { Delivery } from '@/services/delivery/identifiers';
import { GiftCards } from '@/services/giftCards/identifiers';
import { Login } from '@/services/login/identifiers';
import { Loyalty } from '@/services/loyalty/identifiers';
import { Opinions } from '@/services/opinions/identifiers';
import { startSummary } from '@/services/order/testing/startSummary';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { Payment } from '@/services/payment/identifiers';
import { UI } from '@/services/ui/identifiers';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { GiftCardNumber } from '../../../../sandbox/seed/giftCards';
import { chunks } from './olderCheckout/chunks';

const SAVED_CARD = 'stala-visa-tpay';
const OF_ANNA = [
  'anna@example.test',
  'Wiśniewska',
  'Lipowa',
  '500600001',
  '2900000005001',
  GiftCardNumber.ANNA_100,
  'Tablet%20Ani',
  'ANNA-URODZINY-40',
  SAVED_CARD,
];

/** What is stored whoever uses the phone. A new key stands here, or is set with `ofCustomer`. */
const OF_PHONE = [
  'isDarkMode',
  'CustomerService:userLastLoginState',
  'DID_SET_WISHLIST_LEGACY_TOKEN',
  'TKZ__device_id',
  'rate-app-service-voted',
  'rate-app-service-last',
  'rate-app-service-duration',
  'rate-app-service-sessions',
];

/** Where the services and the storages hold one of the texts, by the shortest way from a service. */
function findTraces(container: Container, texts: string[]): string[] {
  const services = container.getAllServices() as object[];
  const queue = services.map((service): [string, unknown] => [service.constructor.name, service]);
  queue.push(['localStorage', { ...localStorage }], ['sessionStorage', { ...sessionStorage }]);
  const seen = new Set<unknown>([window, document]);
  const traces: string[] = [];
  for (const [path, value] of queue) {
    if (typeof value === 'string' && texts.some((text) => value.includes(text))) traces.push(path);
    if (typeof value !== 'object' || !value || seen.has(value) || value instanceof Node) continue;
    seen.add(value);
    const add = (key: unknown, member: unknown) => queue.push([`${path}.${String(key)}`, member]);
    if (value instanceof Map || value instanceof Set) for (const [key, member] of value.entries()) add(key, member);
    // Reactive properties stand on the prototype.
    else for (const key in value) add(key, (value as Record<string, unknown>)[key]);
  }
  return traces;
}

async function loadAllChunks(container: Container): Promise<void> {
  const loader = container.get(Korvo.AsyncContainerLoader);
  // The wish lists' manager loads the one of its back ends that is in use.
  for (const name of Object.keys(chunks)) if (!/^WishList./.test(name)) await loader.loadChunk(name);
  await expect.poll(() => container.get(Customer.CustomerService).isLoggedIn).toBe(true);
}

/** What the screens of the account and the checkout ask for. */
function loadWhatIsHers(container: Container): Promise<unknown> {
  const complaint = container.get(Complaints.ComplaintOrderNumberService);
  complaint.state.form.email = 'anna@example.test';
  return Promise.all([
    complaint.setOnlineOrderNumberByNumberAndEmail('26000000001', 'anna@example.test'),
    container.get(Complaints.CustomerComplaintListService).loadList(),
    container.get(Account.AccountSecurityService).loadDevices(),
    container.get(Account.CustomerAddressService).loadAddresses(),
    container.get(OlderCheckout.OlderCartAddressService).loadView(),
    container.get(OlderCheckout.CheckoutAddressService).loadAddresses(),
    container.get(Address.CustomerAddressManagementService).loadAddresses(),
    container.get(BillingDocuments.BillingDocumentsListService).loadDocuments(),
    container.get(CustomerOrders.BuyAgainService).loadProducts([9018]),
    container.get(CustomerOrders.CustomerOrdersService).loadOrders(),
    container.get(Consents.CustomerConsentsService).loadCustomerConsents(),
    container.get(Coupons.CustomerPromotionsService).loadAssignedCoupons(),
    container.get(Delivery.DeliveryCalendarService).loadDeliveryCalendarDaysInit(),
    container.get(Delivery.MarketplaceTransportService).loadTransports(),
    container.get(GiftCards.CustomerGiftCardService).loadGiftCards(),
    container.get(Loyalty.CustomerCardService).initialize(),
    container.get(OrderPayment.CustomerCardsService).getCustomerCards(),
    container.get(Opinions.CustomerReviewsService).loadData(true),
    container.get(Payment.CartGiftCardService).loadGiftCards(),
    container.get(Payment.GiftCardService).loadGiftCards(),
    container.get(Payment.MarketplacePaymentService).loadPayments(),
  ]);
}

const ENDS = {
  'a logout': (container: Container) => container.get(Login.LoginService).customerLogout(),
  async 'a lost session'(container: Container) {
    container.get(Ondrel.OndrelRequestStorage).setAuthCredentials(null);
    await container.get(Korvo.Events).trigger(SessionRefusedEvent);
    await container.get(Korvo.Events).trigger(SessionLostEvent);
  },
};

it.each([
  ['a logout', 'on the summary'],
  ['a lost session', 'on the summary'],
  ['a logout', 'after an order'],
] as const)('%s %s leaves nothing of the customer', async (end, moment) => {
  const { container, sandbox, buy, confirmation } = await startSummary({
    payment: PaymentId.FAST_TRANSFER,
    isMixed: true,
  });
  sandbox.world.paymentCards[SAVED_CARD].customer = 5001;
  await loadAllChunks(container);
  await loadWhatIsHers(container);
  if (moment === 'after an order') await buy();

  const { accessToken } = container.get(Ondrel.OndrelApiService);
  const texts = [...OF_ANNA, accessToken, confirmation.orderHash].filter((text) => typeof text === 'string');
  expect(findTraces(container, texts)).not.toEqual([]);
  await ENDS[end](container);
  await expect.poll(() => findTraces(container, texts)).toEqual([]);
  const ofNextGuest = ['guest_session', `TKZ__${localStorage.getItem('guest_session')}`];
  const expected = [...OF_PHONE, ...ofNextGuest];
  expect(
    [...Object.keys(localStorage), ...Object.keys(sessionStorage)].filter((key) => !expected.includes(key)),
  ).toEqual([]);
});

it('a lost session leaves the order that is being paid, until the customer has left it', async () => {
  const { container, buy, confirmation, manager, cartStack } = await startSummary({ payment: PaymentId.CARD });
  await loadAllChunks(container);
  await loadWhatIsHers(container);
  await buy();
  await cartStack.setPages([{ name: ViewName.CART }, { name: ViewName.CART_CONFIRMATION }]);
  const { orderHash } = confirmation;

  await ENDS['a lost session'](container);
  expect(cartStack.currentViewName).toBe(ViewName.CART_CONFIRMATION);
  expect([confirmation.orderHash, manager.totalPayments]).toEqual([orderHash, 1]);
  await confirmation.refresh();
  expect(confirmation.state.isError).toBe(false);

  await cartStack.popTo(0);
  // Which order is still to be paid waits for their own login.
  const waiting = 'CustomerCacheCleaner.fInterrupted.begun.Order:UnpaidCheckouts';
  await expect.poll(() => findTraces(container, [...OF_ANNA, orderHash!])).toEqual([waiting]);
});

it('a session lost on a step of the checkout brings the login, and the same customer back to the step', async () => {
  const { container, cartStack } = await startSummary({ payment: PaymentId.BLIK });
  await loadAllChunks(container);
  await container.get(Navigation.MainTabsService).setActiveTab(TabNames.TAB_CART);
  const pages = cartStack.viewsParams.map(({ viewName }) => viewName);
  expect(pages.length).toBeGreaterThan(1);

  await ENDS['a lost session'](container);
  await expect.poll(() => container.get(Login.LoginModalService).isVisible).toBe(true);
  expect(cartStack.currentViewName).toBe(ViewName.CART);
  expect(container.get(UI.SnackbarService).state.snackbars).toMatchObject([
    { props: { message: expect.stringContaining('wygasło') } },
  ]);

  const login = container.get(Login.LoginService);
  Object.assign(login.state.form, { email: 'anna@example.test', password: 'Haslo123' });
  await login.login(true);
  await login.postLogin();
  await expect.poll(() => cartStack.viewsParams.map(({ viewName }) => viewName)).toEqual(pages);
});

it('drops every answer that comes after its customer has left', async () => {
  const { container, requests } = await startSummary({ payment: PaymentId.FAST_TRANSFER });
  await loadAllChunks(container);
  const { fetch } = window;
  const hasLeft = new Deferred();
  const earlier = requests.length;
  let answers = 0;
  vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
    const answer = await fetch(url, init);
    answers += 1;
    await hasLeft.promise;
    return answer;
  });
  const loading = loadWhatIsHers(container);
  await expect.poll(() => answers > 8 && answers === requests.length - earlier).toBe(true);
  vi.stubGlobal('fetch', fetch);
  await ENDS['a logout'](container);
  hasLeft.resolve();
  await loading;
  expect(findTraces(container, OF_ANNA)).toEqual([]);
});
