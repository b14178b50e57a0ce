// What a customer is in the middle of is theirs. A new place that keeps something begun gets a row here.
import { nextTick } from 'vue';
import { describe, expect, it, onTestFinished } from 'vitest';
import { SessionLostEvent, SessionRefusedEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { COMPLAINT_TOKEN_KEY } from '@/api/requestHeaders';
import { Korvo } from '@/framework/identifiers';
import { ChildContainer, type Container } from '@/framework/ioc';
import { UserStorage } from '@/framework/storage/UserStorage';
import { Address } from '@/services/address/identifiers';
import { Cart } from '@/services/cart/identifiers';
import { STEP_VIEWS } from '@/services/complaints/contract/stepViews';
import { Complaints } from '@/services/complaints/identifiers';
import { Customer } from '@/services/customer/identifiers';
import { Login } from '@/services/login/identifiers';
import { Opinions } from '@/services/opinions/identifiers';
import { Order } from '@/services/order/identifiers';
import { ProductPage } from '@/services/productPage/identifiers';
import { ProductShowScope } from '@/services/productPage/screen/ProductShowScope';
import { ProductServices } from '@/services/productServices/identifiers';
import { Returns } from '@/services/returns/identifiers';
import { Warranties } from '@/services/warranties/identifiers';
import { createSandbox, type Sandbox } from '../../../../sandbox';
import type { Fault } from '../../../../sandbox/faults';
import { guestOrder, pastOrder } from '../../../../sandbox/model/orders/past';
import { PaymentId } from '../../../../sandbox/model/payment/paymentMethods';
import { addToCart, headphonesOf, placeOrder } from '../../../../sandbox/orderSteps';
import { visit } from '../../../../sandbox/visit';
import { startShop } from './testing/startShop';

const STALA = 'stala@example.test';
/**
 * A product id. The steps derive the id of its offer as PHONE * 10, so 9018 gives 90180 for the
 * cart, the service and the warranty.
 */
const PHONE = 9018;
/**
 * The mark that each find returns when the begun thing is there. Places that keep text store it
 * and read it back, while those that keep something else return it in place of what they found.
 */
const TYPED = 'Magazynowa';
/**
 * Set after the customer's first visit to the same path, so the preparation succeeds and the
 * application's own request for the profile is the one that fails.
 */
const PROFILE_FAILS: Fault = { kind: 'status', path: '/api/customers/summaries' };
/**
 * Shared by the two places that live on a product page. ProductPage doesn't need ProductServices
 * or Warranties in chunks.ts, so they have to be named here.
 */
const PAGE_CHUNKS = ['ProductPage', 'ProductServices', 'Warranties', 'Opinions'];

/**
 * One row of the table below. The tests call begin once, then find as often as they like, so find
 * must not itself begin or end anything. A row without finish is left out of the test about
 * sending.
 */
interface Place {
  chunks: string[];
  /**
   * Runs in a started application, as a guest or as a customer, and must leave behind something
   * that find recognises as TYPED.
   */
  begin(container: Container, sandbox: Sandbox): Promise<void>;
  /** What whoever uses the application is shown of it. */
  find(container: Container, sandbox: Sandbox): Promise<unknown>;
  /** It is ordered or sent. */
  finish?(container: Container): void;
}

/** Open once in each application. */
const pages = new WeakMap<Container, ChildContainer>();

/**
 * Gives begin and find the same page within one application, so find reads the services that begin
 * wrote to. The page is remembered before it has loaded, so the first call must be awaited before
 * a second one may rely on the offer. A second application has another container and so gets a
 * page of its own, which can show the begun thing only if it was stored.
 */
async function pageOf(container: Container): Promise<ChildContainer> {
  const open = pages.get(container);
  if (open) return open;
  const page = new ChildContainer(container);
  pages.set(container, page);
  // The page lives until the test ends, not until its first user is done, because later calls to
  // find come back to it.
  onTestFinished(() => page.dispose());
  page.expand(ProductShowScope);
  const loader = page.get(ProductPage.ProductPageLoader);
  await loader.load({ productId: PHONE });
  await loader.postLoadProductData();
  // Opinions start from the offer that the loader has put in the page's state, so this has to
  // follow both loading steps.
  await page.get(Opinions.OpinionService).startFor(page.get(ProductPage.ProductShowService).state.offer!);
  return page;
}

/**
 * The order is relied on: index 0 is the customer's past order, index 1 the guest's. Begin picks
 * one by whether somebody is logged in, and find looks through both.
 */
const returnable = (sandbox: Sandbox) => [pastOrder(sandbox.world, 5007, 'one'), guestOrder(sandbox)];

/**
 * Each key becomes the start of a test title, as in "an address that was begun", and each row goes
 * through the whole suite below.
 */
const PLACES: Record<string, Place> = {
  'an address': {
    chunks: ['Payment', 'Address'],
    async begin(container) {
      // The cart needs an item before the address step, here one piece of offer 90180. It is put
      // there through the API, so the refresh that follows is what tells the cart service of it.
      await container.get(Ondrel.OndrelApiService).put('/carts/items', { offer_id: PHONE * 10, quantity: 1 });
      await container.get(Cart.MarketPlaceCartService).refresh();
      container.get(Address.MarketplaceAddressManagerService).deliveryAddress.fillAddress({ street: TYPED });
    },
    async find(container) {
      await container.get(Cart.MarketPlaceCartService).refresh();
      return container.get(Address.MarketplaceAddressManagerService).deliveryAddress.state.address.street;
    },
    finish: (container) => container.get(Address.MarketplaceAddressManagerService).forgetAddresses(),
  },
  'a complaint': {
    chunks: ['Complaints'],
    async begin(container) {
      const complaints = container.get(Complaints.UnfinishedComplaintService);
      // The same 'token' is what finish passes to forgetFiled, so the two texts must stay equal.
      container.get(Korvo.UserStorage).setAsPlain(COMPLAINT_TOKEN_KEY, 'token', { ofCustomer: true });
      complaints.keep({ purchase: { number: '1' }, step: STEP_VIEWS[2], answers: { description: TYPED } });
    },
    async find(container) {
      return container.get(Complaints.UnfinishedComplaintService).complaint?.answers.description;
    },
    finish: (container) => container.get(Complaints.UnfinishedComplaintService).forgetFiled('token'),
  },
  'a return': {
    chunks: ['Returns'],
    async begin(container, sandbox) {
      const returns = container.get(Returns.CustomerReturnsService);
      // A logged-in customer returns her own order and a guest the guest order. The email that
      // getOrderHash gets comes from that same order.
      const order = returnable(sandbox)[returns.gCustomerService.isLoggedIn ? 0 : 1];
      await returns.loadOrderData((await returns.getOrderHash(order.number, order.addresses!.main!.email!))!);
      returns.updateProductDetails({ info: TYPED }, returns.state.run!.products[0].hash);
    },
    async find(container, sandbox) {
      const drafts = container.get(Returns.ReturnDrafts);
      // Both orders are looked up whoever is logged in, since a guest's draft must still be found
      // after the guest logs in. The first item with an info decides, and with no draft at all the
      // result is undefined.
      const runs = await Promise.all(returnable(sandbox).map(({ unique_hash: hash }) => drafts.find(hash)));
      return runs.flatMap((run) => run?.refundItems ?? []).find(({ info }) => info)?.info;
    },
    finish: (container) =>
      container.get(Returns.ReturnDrafts).drop(container.get(Returns.CustomerReturnsService).state.run!),
  },
  'an opinion': {
    chunks: PAGE_CHUNKS,
    async begin(container) {
      (await pageOf(container)).get(Opinions.OpinionService).updateFormValues({ title: TYPED });
    },
    async find(container) {
      return (await pageOf(container)).get(Opinions.OpinionService).state.form.title;
    },
    finish: (container) => pages.get(container)!.get(Opinions.OpinionDrafts).drop(PHONE),
  },
  'the payment of an order': {
    chunks: ['Order'],
    async begin(container, sandbox) {
      // Another buyer places the order directly in the sandbox. The application under test only
      // gets its hash to keep, so neither its cart nor its checkout takes part.
      const buyer = await visit(sandbox, 'firma@example.test');
      await addToCart(buyer, headphonesOf(sandbox.world, 'retailer'));
      const hash = await placeOrder(buyer, { payment: PaymentId.FAST_TRANSFER });
      container.get(Order.UnpaidOrderService).keep(hash);
    },
    async find(container) {
      const unpaid = container.get(Order.UnpaidOrderService);
      await unpaid.load();
      // Gives TYPED when at least one unpaid checkout was loaded, and false otherwise, which the
      // tests count as not seen.
      return unpaid.state.checkouts.length > 0 && TYPED;
    },
  },
  "a product's service and warranty": {
    chunks: PAGE_CHUNKS,
    async begin(container) {
      const page = await pageOf(container);
      const services = page.get(ProductServices.ServicesService);
      // Service and warranty are chosen for the same offer, 90180, because find requires both to
      // be present or both to be gone.
      services.storeServiceV2(services.cartServicesV2[0], PHONE * 10);
      page.get(Warranties.WarrantiesService).setSelectedServiceByIds(42, 42_240, PHONE * 10);
    },
    async find(container) {
      const page = await pageOf(container);
      // Lets Vue run pending watchers first, so that the service and the warranty are compared
      // after both have settled.
      await nextTick();
      const services = page.get(ProductServices.ServicesService).state.selectedServicesV2Ids.length;
      const warranty = page.get(Warranties.WarrantiesService).selectedWarranty(PHONE * 10);
      // One without the other would be bought unseen.
      expect(services > 0).toBe(warranty !== null);
      return warranty && TYPED;
    },
  },
};

/**
 * Starts an application on the given sandbox and returns it with two steps, logIn and loseSession.
 * Without a customer it starts as a guest, and with a refresh token it starts with that token
 * already in storage. Login is added to the chunks because every place needs logIn.
 */
async function start(chunks: string[], sandbox: Sandbox, customer?: string, refreshToken?: string) {
  const shop = await startShop({
    chunks: [...chunks, 'Login'],
    customer,
    sandbox,
    // The token goes in through startShop's bind hook, with no access token beside it.
    bind: (it) => refreshToken && it.get(Ondrel.OndrelRequestStorage).setAuthCredentials(null, refreshToken),
  });
  // Bound to the container, since it is called below as a plain function.
  const get = shop.container.get.bind(shop.container);
  const customers = get(Customer.CustomerService);
  // Asks for a finished attempt, not for a logged-in customer. So it also ends for a guest and
  // when the profile could not be loaded.
  await expect.poll(() => customers.state.isReady && !customers.state.isLoading).toBe(true);
  return {
    ...shop,
    // Goes through the login service as a form would: fill in, log in, then the work after it. It
    // returns once the customer service reports a login, so a test may look at what was kept
    // straight away.
    async logIn(email: string) {
      const login = get(Login.LoginService);
      Object.assign(login.state.form, { email, password: 'Haslo123' });
      await login.login();
      await login.postLogin(false);
      await expect.poll(() => customers.isLoggedIn).toBe(true);
    },
    async loseSession() {
      // The credentials go before the events, so that listeners already find none.
      get(Ondrel.OndrelRequestStorage).setAuthCredentials(null);
      // Found twice, as at a start.
      await shop.events.trigger(SessionRefusedEvent);
      for (let time = 0; time < 2; time++) await shop.events.trigger(SessionLostEvent);
    },
  };
}

describe.each(Object.entries(PLACES))('%s that was begun', (_, { chunks, begin, find, finish }) => {
  // Prepares one test: a fresh sandbox, an optional fault, a started application and the thing
  // begun in it. Leaving out the customer begins as a guest. The returned seen reads from this
  // application, so a test that starts another one has to call find itself.
  async function beginAs(customer?: string, fault?: Fault) {
    const sandbox = createSandbox({ now: 'live' });
    const api = await visit(sandbox, STALA);
    // Her past orders are made when she first comes.
    await api('GET /api/customers/summaries');
    if (fault) sandbox.fault(fault);
    const shop = await start(chunks, sandbox, customer);
    await begin(shop.container, sandbox);
    // What watchers do with the begun thing happens on Vue's next tick, so the tests wait for it
    // before they change the session.
    await nextTick();
    return { ...shop, seen: () => find(shop.container, sandbox) };
  }

  it('waits through a lost session where no guest sees it, for the same customer', async () => {
    const { logIn, loseSession, seen } = await beginAs(STALA);
    await loseSession();
    expect(await seen()).not.toBe(TYPED);
    // Not even something empty, which would count as newer.
    expect(new UserStorage().forgetCustomer()).toEqual({});
    // The same customer gets it back, and it is still stored afterwards: being shown doesn't use
    // it up.
    await logIn(STALA);
    expect(await seen()).toBe(TYPED);
    expect(new UserStorage().forgetCustomer()).not.toEqual({});
  });

  it("ends with another's login", async () => {
    const { container, logIn, loseSession, seen } = await beginAs(STALA);
    await loseSession();
    await logIn('anna@example.test');
    expect(await seen()).not.toBe(TYPED);
    // The second half logs the first customer in again, to show that the other login ended the
    // thing and didn't merely hide it.
    await container.get(Login.LoginService).customerLogout();
    await logIn(STALA);
    expect(await seen()).not.toBe(TYPED);
  });

  it('is over after a logout', async () => {
    const { container, logIn, seen } = await beginAs(STALA);
    await container.get(Login.LoginService).customerLogout();
    await logIn(STALA);
    expect(await seen()).not.toBe(TYPED);
  });

  // Begun without a customer, so the first login takes it over. After that it behaves as if she
  // had begun it: hidden when the session is lost and not given to the next person.
  it('passes from a guest to whoever logs in, and then belongs to them', async () => {
    const { logIn, loseSession, seen } = await beginAs();
    await logIn(STALA);
    expect(await seen()).toBe(TYPED);
    await loseSession();
    expect(await seen()).not.toBe(TYPED);
    await logIn('anna@example.test');
    expect(await seen()).not.toBe(TYPED);
  });

  it("is nobody's when the session is lost before it is known whose it was", async () => {
    const { logIn, loseSession, sandbox, seen } = await beginAs(STALA, PROFILE_FAILS);
    expect(await seen()).toBe(TYPED);
    // Empties the sandbox's list of faults in place, so the profile can be loaded again for the
    // login that follows.
    sandbox.faults.length = 0;
    await loseSession();
    expect(await seen()).not.toBe(TYPED);
    await logIn('anna@example.test');
    expect(await seen()).not.toBe(TYPED);
  });

  it('is never shown to who has logged in in another window', async () => {
    const { container, sandbox } = await start(chunks, createSandbox({ now: 'live' }), STALA);
    // Stands for a login in another window: the shared storage names another session while this
    // application still holds the first. It must come between start and begin, which is why this
    // test doesn't use beginAs.
    localStorage.setItem('customer_session', 'session_of_next');
    await begin(container, sandbox);
    await nextTick();
    expect(new UserStorage().forgetCustomer()).toEqual({});
  });

  // Runs for the four places that have a finish: the address, the complaint, the return and the
  // opinion. That condition is also what makes finish! sound below.
  it.runIf(finish)('is over once it is sent, also if its guest has logged in in another window meanwhile', async () => {
    const { container } = await beginAs();
    localStorage.setItem('customer_session', 'session_of_window');
    finish!(container);
    await nextTick();
    expect(new UserStorage().forgetCustomer()).toEqual({});
  });

  it('waits also when the next start finds the session lost', async () => {
    const { container, sandbox } = await beginAs(STALA);
    // The first application ends without a logout, so what it stored stays for the next one.
    container.dispose();
    // The same sandbox, so the customer and her orders are still there, but no customer and a
    // refresh token named 'revoked'. This start has to find out for itself that the session is
    // lost.
    const { container: next, logIn } = await start(chunks, sandbox, undefined, 'revoked');
    expect(await find(next, sandbox)).not.toBe(TYPED);
    await logIn(STALA);
    expect(await find(next, sandbox)).toBe(TYPED);
  });
});
