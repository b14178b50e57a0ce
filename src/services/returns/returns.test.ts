/*
 * Drives the returns wizard in a started shop against a sandbox backend, and checks both what the
 * services hold in `state` and what the sandbox's world has filed. `shopOf` starts the shop and
 * hands out shortcuts: `begin` loads an order and so opens a run, `choose` and `describe` fill
 * that run, and `sendReturn` files it. The order matters, because the shortcuts that fill a run
 * read `returns.state.run!`. Failures are planted with `sandbox.fault` ahead of the call that
 * should meet them, mostly for one time, so that the next attempt goes through.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { createSandbox } from '../../../sandbox';
import { guestOrder, pastOrder } from '../../../sandbox/model/orders/past';
import { visit } from '../../../sandbox/visit';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { Login } from '@/services/login/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { ETabsName } from '@/services/ui/shopOptions';
import { Returns } from './identifiers';
import { payloadOf } from './returnRun';

const SENDING = '/api/refund/';
/**
 * Written with spaces, so the check of the storage strips them on both sides before it compares.
 */
const ACCOUNT_NUMBER = '61 1090 1014 0000 0712 1981 2874';

/**
 * Leaving `customer` out gives the regular customer, while `null` starts without one, since a
 * default applies to `undefined` alone. Passing the sandbox of an earlier shop starts a second one
 * over the same world.
 */
async function shopOf(customer: string | null = 'stala@example.test', sandbox = createSandbox({ now: 'live' })) {
  if (customer) {
    await (
      await visit(sandbox, customer)
    )('GET /api/customers/summaries');
  }
  const shop = await startShop({ chunks: ['Returns', 'Login'], customer: customer ?? undefined, sandbox });
  const returns = shop.container.get(Returns.CustomerReturnsService);
  const past = (key: string) => pastOrder(sandbox.world, 5007, key);
  // Orders are loaded by `unique_hash`, not by `id`; the run carries the same value as its `hash`.
  const begin = (key: string) => returns.loadOrderData(past(key).unique_hash);
  /** Chooses the products at these places, with a reason. */
  const choose = (...places: number[]) => {
    for (const place of places) {
      // Tests name products by place, but updates go by hash, so a run must be loaded before this
      // is called.
      const { hash } = returns.state.run!.products[place];
      returns.updateProductDetails({ checked: true, reason: 'Inny powód' }, hash);
    }
  };
  /** What a customer says of the product at the place, with a photo. */
  const describe = async (place: number) => {
    // The update below names only the info and the photos, so it counts on `updateProductDetails`
    // keeping the tick and the reason set here.
    choose(place);
    const { hash } = returns.state.run!.products[place];
    const dataUrl = 'data:image/png;base64,iVBORzdjecie';
    // The upload comes first, because the attachment keeps its answer as `resource` beside the
    // picture's own data.
    const resource = await returns.gFileService.uploadPhoto({ dataUrl });
    const attachmentsExtended = [{ id: 1, format: 'png', size: 10, dataUrl, resource }];
    returns.updateProductDetails({ info: 'Za wysoki', attachmentsExtended }, hash);
    returns.state.run!.form.bankAccountNumber = ACCOUNT_NUMBER;
  };
  const logIn = async (email: string) => {
    const login = shop.container.get(Login.LoginService);
    // `login()` takes no arguments and works from the form, so the form has to be filled before
    // the call.
    Object.assign(login.state.form, { email, password: 'Haslo123' });
    await login.login();
  };
  const tabs = shop.container.get(Navigation.MainTabsService);
  // A function, so that each call reads the tab and view of that moment. The view is undefined if
  // the active tab has no stack.
  const screen = () => [tabs.state.activeTab, tabs.getViewStackForActiveTab()?.currentViewName];
  return { ...shop, returns, past, begin, choose, describe, logIn, tabs, screen };
}

it('sends two of three products by parcel locker, and only once', async () => {
  const { returns, begin, choose, requests, sandbox, screen } = await shopOf();
  await begin('several');
  const { run } = returns.state;
  // The product at place 0 can't be returned, which leaves places 1 to 3; the test chooses two of
  // these three.
  expect(run!.products.map(({ refund_allowed }) => refund_allowed)).toEqual([false, true, true, true]);
  expect(run!.form.clientAddress).toMatchObject({ firstName: 'Barbara', phonePrefix: '+48', country: 'pl' });
  choose(1, 2);
  const groups = run!.orderData.transport_groups!;
  expect(groups.flatMap(({ transport }) => transport)).toHaveLength(4);
  // A way back is chosen together with the group that holds it, so the group is looked up first
  // and its transport taken from it.
  const locker = groups.find(({ transport }) => transport[0].type.code === 'paczkomat')!;
  returns.selectTransport(locker.transport[0], locker);
  await returns.handleFirstStepSubmit();
  expect(screen()).toEqual([TabNames.TAB_HOME, ViewName.ACCOUNT_RETURNS_SECOND_STEP]);

  run!.form.pickupAddress.phoneNumber = '500600700';
  // The payload can be built without sending, which shows here that the form's `phoneNumber` goes
  // out as `phone_number`.
  expect(payloadOf(run!).pickupAddress).toMatchObject({ phone_number: '500600700' });
  // Two calls at once meet a sending under way, and the third meets one that is done. Three calls
  // must leave a single POST.
  await Promise.all([returns.sendReturn(), returns.sendReturn()]);
  await returns.sendReturn();
  expect(requests.filter((sent) => sent.startsWith(`POST ${SENDING}`))).toHaveLength(1);
  const filed = sandbox.world.returns[returns.state.confirmedReturnHash!];
  expect([filed.method, filed.lines.length]).toEqual(['paczkomat', 2]);
  await returns.loadOrders();
  expect(returns.state.orders!.active.map(({ hash }) => hash)).toContain(filed.hash);
  expect(returns.state.orders!.history.length).toBeGreaterThan(0);
});

it('files one return when the answer is lost, and when nobody could tell at first', async () => {
  const { returns, begin, choose, sandbox, past } = await shopOf();
  // Counts in the sandbox's world rather than in the shop, so a return filed twice would show as 2
  // even if the shop noticed nothing.
  const countOf = (key: string) =>
    Object.values(sandbox.world.returns).filter((it) => it.order === past(key).id).length;
  await begin('one');
  choose(0);
  // The sandbox files the return but its reply is lost. The run must still end as sent, with one
  // return on record.
  sandbox.fault({ kind: 'lose-answer', path: SENDING, method: 'POST', times: 1 });
  await returns.sendReturn();
  expect([returns.state.run!.isSent, countOf('one')]).toEqual([true, 1]);

  await begin('washer');
  choose(0);
  sandbox.fault({ kind: 'lose-answer', path: SENDING, method: 'POST', times: 1 });
  // This second fault also breaks the lookup at the second step's address, so the outcome stays
  // open: the call rejects and the run is marked `isOutcomeUnknown`.
  sandbox.fault({ kind: 'status', path: '/api/refund/second-step-view/*', times: 1 });
  await expect(returns.sendReturn()).rejects.toThrow('Failed to fetch');
  expect(returns.state.run).toMatchObject({ isSent: false, isOutcomeUnknown: true });
  // Both faults are used up by now. The return was filed the first time, so this call has to find
  // it instead of filing another, and the count stays 1.
  await returns.sendReturn();
  expect([returns.state.run!.isSent, countOf('washer')]).toEqual([true, 1]);
});

it('begins each return empty, also after an order that could not be loaded', async () => {
  const { returns, begin, sandbox, events } = await shopOf();
  await begin('one');
  returns.state.run!.form.bankAccountNumber = ACCOUNT_NUMBER;
  // Fails one load only. The run must then be null, not the previous order's, and the next `begin`
  // succeeds with an empty account number.
  sandbox.fault({ kind: 'status', path: '/api/refund/*', times: 1 });
  await begin('several');
  expect([returns.state.run, returns.state.loads.order.isError]).toEqual([null, true]);
  await begin('several');
  expect(returns.state.run!.form.bankAccountNumber).toBe('');
  await events.trigger(CustomerLeftEvent, { isSessionLost: false });
  expect(returns.state.run).toBeNull();
});

it('goes on with a return that was left, also after a restart, which alone forgets the account’s number', async () => {
  const first = await shopOf();
  await first.begin('several');
  await first.describe(1);
  const { hash } = first.returns.state.run!.products[1];
  await first.begin('one');
  // Nothing was chosen in this order, yet its one product counts as selected right after loading.
  // Its empty info shows that nothing came over from the other order.
  expect(first.returns.selectedProducts.map(({ info }) => info)).toEqual(['']);
  await first.begin('several');
  const chosen = () => first.returns.selectedProducts;
  expect([chosen()[0].info, first.returns.state.run!.form.bankAccountNumber]).toEqual(['Za wysoki', ACCOUNT_NUMBER]);
  expect(JSON.stringify({ ...localStorage })).toContain('Za wysoki');
  // The tokens there may hold any few digits.
  expect(JSON.stringify({ ...localStorage }).replaceAll(' ', '')).not.toContain(ACCOUNT_NUMBER.replaceAll(' ', ''));

  // The restart: a second shop over the first one's sandbox, while `localStorage` stays as it was
  // left. With `null` there is no new visit as the customer.
  const { returns, begin, sandbox } = await shopOf(null, first.sandbox);
  await begin('several');
  const { run } = returns.state;
  expect(returns.selectedProducts).toMatchObject([
    { hash, info: 'Za wysoki', offer: {}, attachmentsExtended: [{ dataUrl: 'data:image/png;base64,iVBORzdjecie' }] },
  ]);
  expect(run!.form).toMatchObject({ bankAccountNumber: '', clientAddress: { firstName: 'Barbara' } });
  await returns.sendReturn();
  expect(sandbox.world.returns[returns.state.confirmedReturnHash!].lines[0].photos).toHaveLength(1);
  // Once the form is cleared, loading the same order again must bring back no draft.
  returns.clearFormState();
  await begin('several');
  expect(returns.selectedProducts).toEqual([]);
});

it('gives a return back to the customer who lost the session while sending it, and to nobody else', async () => {
  const { container, returns, begin, describe, logIn, sandbox, past } = await shopOf();
  // Loses the session in the middle of sending. The run has to leave the screen and its text has
  // to leave `localStorage`.
  const lose = async (place: number) => {
    await begin('several');
    await describe(place);
    sandbox.fault({ kind: 'session-lost', times: 1 });
    await expect(returns.sendReturn()).rejects.toMatchObject({ code: expect.any(String) });
    // Polled, since the run may be cleared only after `sendReturn` has rejected.
    await expect.poll(() => returns.state.run).toBeNull();
    expect(JSON.stringify({ ...localStorage })).not.toContain('Za wysoki');
  };
  await lose(1);
  await logIn('stala@example.test');
  // No `begin` here: logging in alone brings the run back, this time with the account number,
  // which a restart would have dropped.
  await expect.poll(() => returns.state.run?.hash).toBe(past('several').unique_hash);
  expect(returns.state.run!.form.bankAccountNumber).toBe(ACCOUNT_NUMBER);
  await returns.sendReturn();
  expect(sandbox.world.returns[returns.state.confirmedReturnHash!].lines[0].photos).toHaveLength(1);

  await lose(2);
  await logIn('anna@example.test');
  // Waits until the other customer is in. Checked earlier, the nulls below would prove nothing.
  await expect.poll(() => container.get(Customer.CustomerService).isLoggedIn).toBe(true);
  expect([returns.state.run, await returns.gReturnDrafts.find(past('several').unique_hash)]).toEqual([null, null]);
});

it('keeps what was chosen when the order is loaded anew, but no way back that is gone', async () => {
  const { returns, begin, choose, sandbox, past, screen } = await shopOf();
  await begin('several');
  choose(1);
  const { run } = returns.state;
  const group = run!.orderData.transport_groups!.at(-1)!;
  returns.selectTransport(group.transport[0], group);
  // `run` was taken before this call and is read after it, so the renewal must update the same
  // object and keep the choices in it.
  await returns.renewOrderData();
  expect([returns.selectedProductsWithReasons.length, run!.selectedTransport?.type.code]).toEqual([1, 'pos']);

  const { offer } = past('several').lines[1];
  // Making the chosen product bulky takes the selected way back off the offer. Submitting notices
  // this, resets the choice to null and stays on the same screen.
  sandbox.world.products[sandbox.world.offers[offer].product_id].traits = { bulky: true };
  await returns.handleFirstStepSubmit();
  expect([run!.selectedTransport, screen()[1]]).toEqual([null, ViewName.HOME]);
});

it('tells a wrong order number from a failure', async () => {
  const { returns, sandbox } = await shopOf(null);
  const { number, unique_hash, addresses } = guestOrder(sandbox);
  const email = addresses!.main!.email!;
  // The number holds `&`, `#` and `%`, which would change the address if they weren't encoded. An
  // unknown order gives null, while a failing server below must reject.
  expect(await returns.getOrderHash('1&2#%', email)).toBeNull();
  expect(await returns.getOrderHash(number, email)).toBe(unique_hash);
  sandbox.fault({ kind: 'status', path: '/api/refund/*', times: 1 });
  await expect(returns.getOrderHash(number, email)).rejects.toThrow('fault');
});

it('sends a seller’s order without a way back', async () => {
  const { returns, begin, choose, sandbox, screen } = await shopOf();
  await begin('sellers');
  choose(0);
  await returns.handleFirstStepSubmit();
  // No transport was selected: a seller's order skips the second step, and the filed return has no
  // method.
  expect([returns.isMarketplaceOrder, screen()[1]]).toEqual([true, ViewName.ACCOUNT_RETURNS_THIRD_STEP]);
  await returns.sendReturn();
  expect(sandbox.world.returns[returns.state.confirmedReturnHash!].method).toBeUndefined();
});

it('opens what links name, with the page that shows it', async () => {
  const { container, screen, tabs } = await shopOf();
  const entry = container.get(Returns.ReturnsService);
  const open = (ending: string) => entry.handleUrl(`/centrum-pomocy/zwroty${ending}`);
  // The elements are evaluated from left to right, so the screen is read after both links. The
  // trailing slash makes the first link unknown; the second is handled without leaving the home
  // view.
  expect([await open('/zglos-zwrot/'), await open('/sprawdz-status-gosc'), screen()[1]]).toEqual([
    false,
    true,
    ViewName.HOME,
  ]);
  expect([await open('/zglos-zwrot'), entry.state.isRegisterReturnModalVisible]).toEqual([true, true]);
  expect(screen()).toEqual([TabNames.TAB_ACCOUNT, ViewName.HELP_CENTER_RETURNS]);
  // Goes back to the home tab, so that the account tab expected below can only come from the next
  // link.
  await tabs.setActiveTab(TabNames.TAB_HOME);
  await open('/sprawdz-status-kk');
  expect([...screen(), entry.state.activeTab]).toEqual([
    TabNames.TAB_ACCOUNT,
    ViewName.ACCOUNT_RETURNS,
    ETabsName.ADDED_RETURNS,
  ]);
});

it('asks guests for a login, and goes on where they wanted to', async () => {
  const { container, screen } = await shopOf(null);
  const entry = container.get(Returns.ReturnsService);
  await entry.handleUrl('/centrum-pomocy/zwroty/sprawdz-status-kk');
  expect([entry.state.isLoginModalVisible, screen()[1]]).toEqual([true, ViewName.HELP_CENTER_RETURNS]);
  // Called directly, without a real login, to show that the service remembers which page the link
  // wanted.
  await entry.handleLoginSuccess();
  expect([entry.state.isLoginModalVisible, entry.state.activeTab, screen()[1]]).toEqual([
    false,
    ETabsName.ADDED_RETURNS,
    ViewName.ACCOUNT_RETURNS,
  ]);
});

it('closes the letter to a seller when the session is lost, which closes what lies below it', async () => {
  const { container, events } = await shopOf();
  const letter = container.get(Returns.ReturnsSellerFormModalService);
  letter.show();
  await events.trigger(CustomerLeftEvent, { isSessionLost: true });
  expect(letter.isVisible).toBe(false);
});
