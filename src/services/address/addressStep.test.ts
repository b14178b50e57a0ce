/*
 * Runs the address step through the real services of a started checkout whose server is a sandbox,
 * and checks what reaches the cart, the log and the local storage. Most tests begin with openStep,
 * which starts the shop, picks a payment, loads the step and hands back helpers to read and fill
 * the addresses. They then change the cart behind the form, inject a fault, move the clock or
 * trigger an event, and load or submit again. A restart is played by a second shop on the same
 * sandbox, with a container of its own. The later tests cover the client type, validation rules,
 * the address book and the order of consents.
 */
import { describe, expect, onTestFinished, test, vi } from 'vitest';
import { nextTick, watch } from 'vue';
import { startCheckout } from '@/Apps/TKZ0026M01/start/testing/startCheckout';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import {
  choosePayment,
  chooseTransport,
  COMPANY_ADDRESS,
  giveAddresses,
  HOME_ADDRESS,
  type TransportChoice,
} from '../../../sandbox/checkoutSteps';
import { PaymentId } from '../../../sandbox/model/payment/paymentMethods';
import { SessionLostEvent, SessionRefusedEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { Common } from '@/services/common/identifiers';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Forms } from '@/services/forms/identifiers';
import { Login } from '@/services/login/identifiers';
import { OrderMadeEvent } from '@/services/order/contract/events';
import { EClientType } from '@/services/payment/contract/checkoutEnums';
import { actionConsentsOf, bulkSelection } from './consentSelection';
import { Address } from './identifiers';
import type { CartAddressData } from './contract/records';

const ANNA = 'anna@example.test';
const AIR_CONDITIONER = 9050;
const COMPANY = { company_name: 'Zieliński Projekty', nip: '1234563218' };

interface Options {
  customer?: string;
  products?: number[];
  transport?: TransportChoice;
  payment?: number;
}

type Api = Awaited<ReturnType<typeof startCheckout>>['api'];

/**
 * The payment is chosen before the load, so the cart that the step reads already has it. A guest
 * then gets the home address typed in; with a customer the form stays as the load has left it, so
 * tests with a customer type what they need themselves.
 */
async function openStep({ payment, products = [9016], ...options }: Options = {}) {
  const shop = await startCheckout({ products, ...options });
  const { container } = shop;
  await choosePayment(shop.api, payment);
  const step = container.get(Address.MarketplaceFormAddressService);
  expect(await step.load()).toBe(true);
  const manager = container.get(Address.MarketplaceAddressManagerService);
  const address = (type: CartAddressData['address_type']) => manager.getAddressByType(type);
  if (!options.customer) address('main').fillAddress(HOME_ADDRESS);
  return { ...shop, step, address, clientType: container.get(Address.MarketplaceClientTypeService) };
}

/**
 * The credentials go first, so that whatever the two events set off already runs without them.
 */
async function loseSession({ container, events }: Pick<Awaited<ReturnType<typeof openStep>>, 'container' | 'events'>) {
  container.get(Ondrel.OndrelRequestStorage).setAuthCredentials(null);
  await events.trigger(SessionRefusedEvent);
  await events.trigger(SessionLostEvent);
}

/**
 * The login chunk has to be loaded before its service is taken from the container.
 */
async function logInAgain(container: Container) {
  await container.get(Korvo.AsyncContainerLoader).loadChunk('Login');
  const login = container.get(Login.LoginService);
  Object.assign(login.state.form, { email: ANNA, password: 'Haslo123' });
  await login.login();
  await login.postLogin(false);
}

describe('sending the step', () => {
  // Wire transfer matters here: the pro-forma wish is sent as true just when the client is a
  // company, the box is ticked and the payment offers it.
  test('saves the visible addresses for one type of client, and the cart brings them back', async () => {
    const { step, address, heldCart, container } = await openStep({ payment: PaymentId.WIRE_TRANSFER });
    address('main').fillAddress({ client_type: 'company', ...COMPANY });
    address('shipping').fillAddress({ ...HOME_ADDRESS, address_type: 'shipping', street: 'Polna' });
    address('shipping').setVisible(true);
    // Filled but never made visible, so this address must be missing from what the cart holds.
    address('billing').fillAddress({ street: 'Ukryta' });
    container.get(Address.MarketplaceInvoiceService).setProforma(true);

    await step.submit();
    expect(step.state.isError).toBe(false);
    const { addresses, invoice, consents } = heldCart();
    expect(Object.keys(addresses!)).toEqual(['main', 'shipping']);
    // The guest's first name was typed by openStep, yet a company is sent without it, while the
    // visible shipping address keeps its own.
    expect(addresses).toMatchObject({ main: { ...COMPANY, first_name: undefined }, shipping: { first_name: 'Anna' } });
    expect(invoice?.is_proforma).toBe(true);
    expect(consents).toEqual([7105]);

    // The second load shows that visibility follows the cart: shipping was saved and comes back
    // visible, billing was not.
    await step.load();
    expect([address('shipping').isVisible, address('billing').isVisible]).toEqual([true, false]);
  });

  test('keeps a refusal by field, and nothing that was typed reaches the log', async () => {
    const { step, address, logged } = await openStep();
    // The sandbox refuses this address, which gives a refusal tied to one field. Its key joins the
    // address type and the field name, as in main.email.
    address('main').fillAddress({ email: 'anna@tymczasowy.test' });

    await step.submit();
    expect(step.state).toMatchObject({ isError: true, errors: { 'main.email': [expect.any(String)] } });
    // Searches all the warnings as one string, arguments included, for the email's domain and for
    // parts of the address. The step may log field names but no values.
    expect(JSON.stringify(logged.warn.mock.calls)).not.toMatch(/tymczasowy\.test|Wiśniewska|500600001|Lipowa/);
  });

  test('writes to the cart once at a time, and nothing after a refusal', async () => {
    const { step, sandbox, requests } = await openStep();
    // Taken before the stub replaces it, as the wrapper would otherwise call itself.
    const { fetch } = window;
    let underway = 0;
    let most = 0;
    vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
      // Counts the request in before comparing, and out again in finally, even after a failure.
      // Requests in sequence leave the peak at 1; two that overlap would raise it to 2.
      most = Math.max(most, ++underway);
      return fetch(url, init).finally(() => (underway -= 1));
    });
    // Looks at the requests of this submission alone and keeps the path segment after carts/, so
    // /api/carts/consents/statuses becomes consents.
    const submit = async () => {
      const earlier = requests.length;
      await step.submit();
      return requests.slice(earlier).map((request) => request.match(/carts\/(\w+)/)?.[1]);
    };

    // The order in which submit awaits its services. The postcode check comes first in that method
    // but sends nothing with this transport, so it leaves no entry.
    expect(await submit()).toEqual(['consents', 'invoice', 'addresses']);
    expect(most).toBe(1);
    sandbox.fault({ kind: 'status', status: 422, path: '/api/carts/consents/statuses' });
    // The refused request is still listed because it was sent. The invoice and the addresses would
    // have followed it, and neither is there.
    expect(await submit()).toEqual(['consents']);
    expect(step.state).toMatchObject({ isError: true, isBusy: false });
  });

  test("stops at a postcode that the transport doesn't reach, and can go back to the earlier one", async () => {
    const { step, address, container, countOf } = await openStep({ transport: { code: 'delivery_today' } });
    const postcodes = container.get(Address.MarketplaceDeliveryPostcodeService);
    // A postcode outside the reach of this transport. The home address, typed in by openStep, has
    // the one to go back to.
    address('main').fillAddress({ postcode: '32-020' });

    await step.submit();
    expect(postcodes.deliveryUnavailableForPostCodeVisibilityState.isVisible).toBe(true);
    // The postcode is checked before the consents and the addresses are written, so a refusal
    // there must leave both untouched.
    expect(countOf(/consents\/statuses|mp\/carts\/addresses/)).toBe(0);
    await postcodes.setPreviousPostcode();
    expect(address('main').state.address.postcode).toBe(HOME_ADDRESS.postcode);
  });

  test('asks again about a postcode when the one it has accepted is changed back', async () => {
    const { step, address, countOf } = await openStep({ transport: { code: 'delivery_today' } });
    // The new postcode is accepted, but the email makes the addresses fail later, so the step
    // stays unsent and can be submitted again.
    address('main').fillAddress({ postcode: '00-625', email: 'anna@tymczasowy.test' });
    const asked = async () => {
      await step.submit();
      return countOf(/carts\/postcodes/);
    };

    // The first submission asks about 00-625 and the second has no need to. Going back to the home
    // postcode costs one more request, although that one was fine earlier: what counts is the last
    // accepted postcode, not the whole history.
    const first = await asked();
    expect(await asked()).toBe(first);
    address('main').fillAddress({ postcode: HOME_ADDRESS.postcode });
    expect(await asked()).toBe(first + 1);
  });

  test('can wait while the customer reads the regulations: what they ticked is still there', async () => {
    const { step, container } = await openStep({ customer: ANNA });
    const { form } = container.get(Address.CartAddressService);
    form.selectedConsents = [7102];
    const seen = vi.fn();
    // With a sync flush the watcher fires at the moment the array is replaced. The default flush
    // could miss a selection that is cleared and put back within the same tick.
    watch(() => form.selectedConsents, seen, { flush: 'sync' });
    await step.load(true);
    expect(form.selectedConsents).toEqual([7102]);
    expect(seen).not.toHaveBeenCalled();
  });

  test.each([
    ['takes once what was asked for ahead', false, [1, 2]],
    ['asks again for what could not be had ahead', true, [2, 3]],
  ])('%s', async (_, fails, counts) => {
    const { step, sandbox, countOf } = await openStep({ customer: ANNA });
    // Subtracted below, since openStep has already asked for the address book once in its own
    // load.
    const before = countOf(/customers\/addresses/);
    if (fails) sandbox.fault({ kind: 'status', path: '/api/customers/addresses', times: 1 });
    // With nothing failing, this asks once, the first load uses the result and the second asks
    // anew: 1, then 2. With one fault the request made ahead is spent, so the first load asks
    // again and the second once more: 2, then 3.
    await step.loadAhead();
    const asked = async () => (await step.load(), countOf(/customers\/addresses/) - before);
    expect([await asked(), await asked()]).toEqual(counts);
  });

  test('is impossible without the consents, but not without the prefixes or the countries', async () => {
    const { step, sandbox, container } = await openStep();
    // Emptied, so that the load can't lean on prefixes that openStep has already fetched.
    container.get(Common.PhoneService).state.prefixData = [];
    sandbox.fault({ kind: 'status', path: '/api/phones/prefixes' });
    expect(await step.load()).toBe(true);
    sandbox.fault({ kind: 'status', path: '/api/carts/consents/form' });
    // Of the content requests, the consents alone decide the result of load; the prefixes failed
    // above and it still returned true.
    expect(await step.load()).toBe(false);
  });
});

describe('what was typed and not sent', () => {
  // Differs from the home address in street and postcode, so a test can tell this draft from what
  // openStep typed.
  const TYPED = { ...HOME_ADDRESS, street: 'Polna', postcode: '00-625' };

  test('outlasts each reload of the cart, and a restart', async () => {
    const { step, address, sandbox } = await openStep();
    address('main').fillAddress({ ...TYPED, client_type: 'company', ...COMPANY });
    address('shipping').fillAddress({ street: 'Leśna' });
    address('shipping').setVisible(true);
    address('billing').setVisible(true);
    // Twice in a row, as the draft has to survive being put back and read again, not just the
    // first reload.
    await step.load();
    await step.load();
    // Hiding is a change too: the next load must not bring the billing address back from the
    // earlier draft.
    address('billing').setVisible(false);
    await step.load();
    // Takes the lookup as a parameter, so that the same reading serves the running shop and the
    // restarted one.
    const seen = (of: typeof address) => [
      of('main').state.address,
      ...(['shipping', 'billing'] as const).map((type) => [of(type).isVisible, of(type).state.address.street]),
    ];
    const expected = [
      expect.objectContaining({ ...TYPED, client_type: 'company', ...COMPANY }),
      [true, 'Leśna'],
      [false, null],
    ];
    expect(seen(address)).toEqual(expected);
    // There is none until the customer asks for it.
    address('billing_recipient').setVisible(true);
    // Lets Vue's queued effects run before a second shop starts from what the first has left
    // behind.
    await nextTick();

    // The same sandbox keeps the cart while the container is new, so whatever was typed has to
    // come from outside the old services.
    const { container } = await startShop({ chunks: ['Payment', 'Address'], sandbox });
    const manager = container.get(Address.MarketplaceAddressManagerService);
    // Asked for before the cart has come.
    manager.getAddressByType('main');
    await nextTick();
    await container.get(Address.MarketplaceFormAddressService).load();
    expect(seen((type) => manager.getAddressByType(type))).toEqual(expected);
    // Looks the address up without asking for one, so it passes just when the load itself has
    // restored it as visible.
    expect(manager.findAddressByType('billing_recipient')?.isVisible).toBe(true);
  });

  test('is there a day after its last change, and no more after two, however often the cart was read', async () => {
    const { step, address, sandbox } = await openStep();
    // Registered before the clock is touched, so the real time returns even if an expectation
    // fails midway.
    onTestFinished(() => void vi.useRealTimers());
    // Without fake timers this moves the date alone, so promises and timers still run. The waits
    // add up, because each starts from the date set by the one before.
    const wait = (hours: number) => vi.setSystemTime(Date.now() + hours * 3_600_000);
    const streetAfterRestart = async () => {
      const { container } = await startShop({ chunks: ['Payment', 'Address'], sandbox });
      await container.get(Address.MarketplaceFormAddressService).load();
      await nextTick();
      return container.get(Address.MarketplaceAddressManagerService).getAddressByType('shipping').state.address.street;
    };
    address('shipping').fillAddress({ street: 'Leśna' });
    address('shipping').setVisible(true);
    await nextTick();
    // A former version kept no time.
    localStorage.removeItem('Address:changed');
    // With no time kept, 100 hours don't count against the draft. It is there at hour 100 and at
    // 124, and gone at 148. The reads at 124 must not extend its life, or just 24 hours would have
    // passed at the end.
    wait(100);
    expect(await streetAfterRestart()).toBe('Leśna');
    wait(24);
    await step.load();
    // Checks the running shop and a restarted one at the same moment, as both have to agree on the
    // age.
    expect([address('shipping').state.address.street, await streetAfterRestart()]).toEqual(['Leśna', 'Leśna']);
    wait(24);
    expect(await streetAfterRestart()).toBeNull();

    // Nor where the application has been open all the while.
    address('shipping').fillAddress({ street: 'Polna' });
    await nextTick();
    // Two days without a restart: the load of the running shop has to drop the draft by itself,
    // its visibility included.
    wait(48);
    await step.load();
    expect([address('shipping').isVisible, address('shipping').state.address.street]).toEqual([false, null]);
  });

  test('gets the postcode that the delivery step is given later, where the order goes', async () => {
    const { step, address, api } = await openStep();
    // Changes the postcode on the server, past the form, as another step would, and then lets the
    // form catch up.
    const deliverTo = async (postcode: string) => {
      await api('POST /api/carts/postcodes', { postcode });
      await step.load();
    };
    const placeOf = (type: 'main' | 'shipping') => {
      const { street, postcode, city } = address(type).state.address;
      // Treats a null city and an empty one alike, as the point is that none is left.
      return [street, postcode, city || ''];
    };
    address('main').fillAddress(TYPED);
    await deliverTo('30-002');
    // With no separate delivery address the order goes to main, so main takes the new postcode.
    // The typed street stays; the city is cleared.
    expect(placeOf('main')).toEqual(['Polna', '30-002', '']);

    address('shipping').fillAddress({ ...TYPED, address_type: 'shipping', street: 'Leśna' });
    address('shipping').setVisible(true);
    // Now shipping is visible and takes 80-180, while main keeps the 30-002 of the earlier change.
    await deliverTo('80-180');
    expect([placeOf('main'), placeOf('shipping')]).toEqual([
      ['Polna', '30-002', ''],
      ['Leśna', '80-180', ''],
    ]);
  });

  test('includes a delivery address that the cart has dropped for a locker: it comes back with the courier', async () => {
    const { step, address, api, heldCart } = await openStep();
    address('shipping').fillAddress({ ...TYPED, address_type: 'shipping' });
    address('shipping').setVisible(true);
    // One round of choosing a transport, loading and sending. It returns both sides: whether the
    // form shows the address and what street the cart holds for it.
    const sendWith = async (code: string) => {
      await chooseTransport(api, { code });
      await step.load();
      await step.submit();
      return [address('shipping').isVisible, heldCart().addresses?.shipping?.street];
    };
    expect(await sendWith('kurier')).toEqual([true, 'Polna']);
    expect(await sendWith('inpost')).toEqual([false, undefined]);
    // One more load while the locker is chosen, so the hidden address must outlast a reload that
    // doesn't show it.
    await step.load();
    expect(await sendWith('kurier')).toEqual([true, 'Polna']);
  });

  test('has no type of client that only an earlier payment asked for', async () => {
    const { step, address, api } = await openStep({ products: [9050], payment: PaymentId.LEASING });
    await step.load();
    // Nobody typed this type: leasing asks for a company. Once the payment changes, it must go
    // back to a person, while the street that was typed stays.
    expect(address('main').state.address.client_type).toBe('company');
    await choosePayment(api, PaymentId.BLIK);
    await step.load();
    expect(address('main').state.address).toMatchObject({ client_type: 'person', street: 'ul. Lipowa' });
  });

  test.each([
    ['a cart that knows only its postcode', (api: Api) => api('POST /api/carts/postcodes', { postcode: '30-002' })],
    ["a company's cart", (api: Api) => giveAddresses(api, [COMPANY_ADDRESS])],
  ])('is back after a lost session as a change of %s, not of the one that the guest had', async (_, prepare) => {
    const { step, address, api, container, events } = await openStep({
      customer: ANNA,
      products: [AIR_CONDITIONER],
    });
    // The cart is prepared before the load, so that what is typed next is a change of exactly this
    // cart.
    await prepare(api);
    await step.load();
    address('main').fillAddress({ street: 'Polna', postcode: '00-625', city: 'Warszawa' });
    address('installation_site').fillAddress({ street: 'Leśna' });
    await nextTick();
    // A copy, because the form's own object is about to be emptied and refilled.
    const typed = { ...address('main').state.address };
    await loseSession({ container, events });
    await step.load();
    // The guest must not see what the customer has typed.
    expect(address('main').state.address.street).toBeNull();
    // As the form does by itself.
    address('main').fillAddress({ city: 'Kraków' });
    await nextTick();

    await logInAgain(container);
    await step.load();
    // The whole address is compared, so the city has to be Warszawa again: the guest's Kraków may
    // neither replace the customer's draft nor mix with it.
    expect(address('main').state.address).toEqual(typed);
    expect(address('installation_site').state.address.street).toBe('Leśna');
  });

  test.each([false, true])(
    'gives way to what a guest has sent since the session was lost (ordered: %s)',
    async (isOrdered) => {
      const { step, address, container, events } = await openStep({ customer: ANNA });
      address('main').fillAddress({ street: 'Dawna' });
      await nextTick();
      await loseSession({ container, events });
      // Gives the guest a cart with an item before the step is loaded and sent.
      await container.get(Ondrel.OndrelApiService).put('/carts/items', { offer_id: 90160, quantity: 1 });
      await step.load();
      address('main').fillAddress(TYPED);
      await step.submit();
      expect(step.state.isError).toBe(false);
      if (isOrdered) await events.trigger(OrderMadeEvent);

      await logInAgain(container);
      // Whatever a restart would read.
      expect(JSON.stringify(localStorage)).not.toContain('Dawna');
      await step.load();
      // The guest's street wins over the customer's older one, whether or not an order came in
      // between.
      expect(address('main').state.address.street).toBe('Polna');
    },
  );

  test.each([CustomerLeftEvent, OrderMadeEvent])('ends with %o', async (event) => {
    const { step, address, events } = await openStep();
    // Not awaited yet: the event arrives while the load is under way, and answers that come in
    // afterwards must not bring the address back.
    const loading = step.load();
    await events.trigger<object>(event);
    await loading;
    expect(address('main').state.address.street).not.toBe(HOME_ADDRESS.street);
    expect(JSON.stringify(localStorage)).not.toContain(HOME_ADDRESS.street);
  });
});

test.each<[string, Options, string[]]>([
  ['a courier', {}, []],
  ['a parcel locker', { transport: { code: 'inpost' } }, ['shipping']],
  ['leasing', { products: [9050], payment: PaymentId.LEASING }, ['shipping']],
  ['a payment without invoices', { payment: PaymentId.PAYPO }, ['billing']],
  ["sellers' items only", { products: [9008] }, []],
])('%s rules out %j', async (_, options, blocked) => {
  const { address } = await openStep(options);
  // Both types are checked in each case, so an empty list means that neither is blocked.
  expect((['shipping', 'billing'] as const).filter((type) => address(type).state.isBlocked)).toEqual(blocked);
});

test.each([
  [PaymentId.LEASING, 9050, EClientType.PERSON, 'leasingClientTypeVisibilityState'],
  [PaymentId.INSTALMENTS, 9050, EClientType.COMPANY, 'installmentClientTypeVisibilityState'],
  [PaymentId.PAYPO, 9016, EClientType.COMPANY, 'payPoClientTypeVisibilityState'],
  [PaymentId.BLIK, 9009, EClientType.COMPANY, 'splitPaymentClientTypeVisibilityState'],
] as const)('payment %i for product %i refuses a %s and says why', async (payment, product, type, drawer) => {
  // Each row names a payment, a product, the client type that they refuse and the drawer that
  // explains it.
  const { clientType } = await openStep({ customer: ANNA, products: [product], payment });
  const preventDefault = vi.fn();

  clientType.processAddressTypeClick(type, { preventDefault });
  expect(clientType.clientType).not.toBe(type);
  expect(preventDefault).toHaveBeenCalled();
  expect(clientType[drawer].isVisible).toBe(true);
  // The refused type tells which one is left: true in the leasing row, which refuses a person, and
  // false in the three that refuse a company.
  expect(clientType.canBeCompany).toBe(type === EClientType.PERSON);
});

test('an address is checked by the rules of its own country and prefix', async () => {
  const { address, container } = await openStep();
  const main = address('main');
  // Reads the rules at the moment of the call, so the same three values can be judged again after
  // the country has changed.
  const passes = (field: 'phone' | 'postcode' | 'nip', value: string) =>
    container.get(Forms.ValidationService).validateField({ field, value, rules: main.rules[field] }).valid;
  const verdicts = () => [passes('phone', '20123456'), passes('postcode', '10115'), passes('nip', 'DE123456789')];

  expect(verdicts()).toEqual([false, false, false]);
  // Typed before the change of country so that there is something to clear: the tax number,
  // postcode and city are emptied with it, while the street stays.
  main.fillAddress({ nip: '5261040828' });
  main.setCountry('DE');
  // Set after the country and different from Germany's own prefix, so the phone number is judged
  // by the prefix that was picked.
  main.fillAddress({ phone_prefix: '+45' });
  expect(verdicts()).toEqual([true, true, true]);
  expect(main.state.address).toMatchObject({
    country: 'de',
    postcode: '',
    city: '',
    nip: '',
    street: HOME_ADDRESS.street,
  });
});

test('an entry of the address book fills the form that asked, also after a reload, and is then the default', async () => {
  const { address, container, step } = await openStep({ customer: ANNA });
  const book = container.get(Address.MarketplaceAddressBookService);
  const defaults = container.get(Address.MarketplaceDefaultAddressService);
  const entry = defaults.getDefaultAddressesForAddressType(address('billing'))!;
  // The main form has no default on offer here while billing has, so the two forms are judged
  // separately.
  expect(defaults.isAvailable(address('main'))).toBe(false);
  expect(defaults.isAvailable(address('billing'))).toBe(true);

  book.setAddressService(address('billing'));
  // The load falls between opening the book and choosing an entry; the choice must still reach the
  // billing form shown now.
  await step.load();
  book.setSelectedAddress(entry);
  book.setSelectedAddressForActiveTab();
  expect(address('billing').state.address).toMatchObject({
    address_type: 'billing',
    street: entry.street,
    country: 'pl',
  });
  // Once the form holds the default entry, there is nothing left to offer.
  expect(defaults.isAvailable(address('billing'))).toBe(false);
});

test('the address book goes on to the deliveries once its last invoice address is deleted', async () => {
  const { address, container } = await openStep({ customer: ANNA });
  const book = container.get(Address.MarketplaceAddressBookService);
  const entries = container.get(Address.CustomerAddressManagementService);
  book.setAddressService(address('billing'));
  expect(book.activeTab).toBe('billing');
  // The tab isn't set again after the loop, so it has to follow the entries by itself when no
  // billing one is left.
  for (const entry of entries.billingAddresses) await entries.deleteAddress(entry);
  expect(book.activeTab).toBe('transport');
});

test.each([
  ['the delivery', 'shipping', {}],
  ['a lessee', 'main', { products: [9050], payment: PaymentId.LEASING }],
] satisfies [string, CartAddressData['address_type'], Options][])(
  'a foreign entry of the address book leaves %s in Poland, and asks for its postcode',
  async (_, type, options) => {
    const { address, container } = await openStep({ customer: ANNA, ...options });
    const book = container.get(Address.MarketplaceAddressBookService);
    const [entry] = container.get(Address.CustomerAddressManagementService).transportAddresses;
    // Turned into a foreign entry in place, so the book offers it with the changed country.
    Object.assign(entry, { country_iso_name: 'DE', postcode: '10115', city: 'Berlin' });

    book.setAddressService(address(type));
    book.setSelectedAddress(entry);
    book.setSelectedAddressForActiveTab();
    // Just the street is taken over. The postcode and city belong to the other country, so they
    // are left empty rather than filled with 10115 and Berlin.
    expect(address(type).state.address).toMatchObject({
      street: entry.street,
      country: 'pl',
      postcode: '',
      city: '',
    });
  },
);

test("nothing of a customer's addresses is left when they leave", async () => {
  const { address, container, events } = await openStep({ customer: ANNA });
  const invoice = container.get(Address.MarketplaceInvoiceService);
  // Set to true first, so that the false expected after the event proves a reset.
  invoice.setProforma(true);

  await events.trigger(CustomerLeftEvent);
  expect(address('main').state.address.last_name).toBeNull();
  expect(invoice.state.isProforma).toBe(false);
  expect(container.get(Address.CustomerAddressManagementService).state.addresses).toEqual([]);
});

test('consents before the first group are shown in reverse, and texts stay accepted when all are unticked', () => {
  // The index serves as the id and as the value, so the numbers expected below are positions in
  // the list of types.
  const consents = [1, 1, 3, 4, 1].map((type, id) => ({
    value: [id],
    html_options: { consent_id: id, consent_display_type: type, content: '' },
  }));
  // Ids 0 and 1 come out as 1 and 0, while 3 and 4 keep their order. Id 2, of type 3, is missing
  // among the actions and is the one value that remains selected when everything is unticked.
  expect(actionConsentsOf(consents).map(({ html_options }) => html_options.consent_id)).toEqual([1, 0, 3, 4]);
  expect(bulkSelection(consents, false)).toEqual([2]);
});
