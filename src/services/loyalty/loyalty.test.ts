/*
 * Runs the loyalty services in a started shop with a sandbox as its server. Each test starts its
 * own shop through `open`, then changes the sandbox's world, clock or faults and checks what the
 * services show. Changes that arrive in their own time are polled with `vi.waitFor`. Tests that
 * post an activation wait for the live connection first.
 */
import { expect, it, vi } from 'vitest';
import { SessionLostEvent } from '@/api/events';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { CustomPageViewEvent } from '@/services/analytics/events';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { Content } from '@/services/content/identifiers';
import { Customer } from '@/services/customer/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { UI } from '@/services/ui/identifiers';
import { Loyalty } from './identifiers';

const ANNA = 'anna@example.test';

/**
 * Without a customer the shop starts for a guest.
 */
async function open(customer?: string) {
  const shop = await startShop({ chunks: ['Loyalty'], customer });
  const plus = shop.container.get(Loyalty.AccountPlusService);
  // A function rather than a promise, so that a test can wait again for a connection that was
  // closed in between.
  const listening = () => vi.waitFor(() => expect(plus.gMercureSubscriberService.isConnected).toBe(true));
  return { ...shop, plus, listening, card: shop.container.get(Loyalty.CustomerCardService) };
}

it.each([ANNA, 'byly@example.test'])('shows the activation of %s as it happens, and stops listening', async (email) => {
  const { sandbox, plus, listening } = await open(email);
  await listening();
  await sandbox.fetch('/_sandbox/plus', { method: 'POST', body: JSON.stringify({ email }) });

  // The test asks the service for nothing after the post, so the new state has to come from its
  // own listening.
  await vi.waitFor(() => expect(plus.state.expirationData?.show_button).toBe(false));
  expect([plus.isActive, plus.gMercureSubscriberService.isConnected]).toEqual([true, false]);
});

it('shows a member who is offered to extend the new end as soon as it is paid for', async () => {
  const { sandbox, plus, listening } = await open('plus@example.test');
  // Read before the activation, as the old end is what the new one is compared with.
  const end = plus.details!.active_until!;
  await plus.loadExpirationData();
  await listening();
  await sandbox.fetch('/_sandbox/plus', { method: 'POST', body: JSON.stringify({ email: 'plus@example.test' }) });

  await vi.waitFor(() => expect(plus.state.expirationData?.show_button).toBe(false));
  // Both ends are strings; parsing them compares moments instead of text.
  expect(Date.parse(plus.details!.active_until!)).toBeGreaterThan(Date.parse(end));
  expect(plus.gMercureSubscriberService.isConnected).toBe(false);
});

it('learns of an activation that it missed while the connection was lost', async () => {
  const { sandbox, plus, listening } = await open(ANNA);
  await listening();
  // From here on no real connection is made, and the handlers that the service passes can be
  // called by hand.
  const subscribed = vi.spyOn(plus.gMercureSubscriberService, 'initConnection').mockResolvedValue();
  await plus.initAccountPlusConnection();
  // Written straight into the sandbox's world instead of posted, as a change that the service
  // isn't told about.
  sandbox.world.customers[5001].plus_until = sandbox.clock.now() + 1e10;
  const { onOpen } = subscribed.mock.calls[0][0];
  // The two calls play a first opening and a reopening after a loss.
  onOpen!();
  onOpen!();
  await vi.waitFor(() => expect(plus.isActive).toBe(true));
});

it('learns after a long absence that a membership has ended, and listens for the next', async () => {
  const { sandbox, plus, events, listening } = await open(ANNA);
  await listening();
  await sandbox.fetch('/_sandbox/plus', { method: 'POST', body: JSON.stringify({ email: ANNA }) });
  await vi.waitFor(() => expect(plus.gMercureSubscriberService.isConnected).toBe(false));
  expect(plus.isActive).toBe(true);
  // Far enough to pass the end of the membership just activated.
  sandbox.clock.advance('400d');
  // One failed answer for the summaries must not keep the service from noticing the end.
  sandbox.fault({ kind: 'status', path: '/api/customers/summaries', times: 1 });
  await events.trigger(LongAbsenceEvent);
  // `wasActivated` stays true after the end, while `isActive` falls back to false.
  expect([plus.isActive, plus.wasActivated]).toEqual([false, true]);
  await listening();
});

it('asks for a card again when the customer wants to see it, and says when there is none', async () => {
  const { container, sandbox, card } = await open(ANNA);
  await vi.waitFor(() => expect(card.state.isReady).toBe(true));
  // With no barcode in the profile, the card has to be asked for.
  container.get(Customer.CustomerService).state.profile!.barcode_identifier = null;
  const assign = '/api/customers/assign-barcode-identifier';
  // Only the first request fails, so the second attempt to show the card can succeed.
  sandbox.fault({ kind: 'status', path: assign, times: 1 });

  card.setCustomerCardVisible(true);
  // A failure takes the card off the screen again and leaves one message.
  await vi.waitFor(() => expect(card.state.customerCardVisible).toBe(false));
  expect(container.get(UI.SnackbarService).state.snackbars).toHaveLength(1);
  card.setCustomerCardVisible(true);
  await vi.waitFor(() => expect(card.isCustomerCardEnabled).toBe(true));
  expect(card.state.customerCardVisible).toBe(true);
});

it('warns a member of the end until the warning is closed', async () => {
  const { plus, sandbox } = await open('plus@example.test');
  expect(await plus.loadExpirationData()).toBe(true);
  sandbox.fault({ kind: 'status', path: '*/expiration', times: 1 });
  expect(await plus.loadExpirationData()).toBe(false);
  // The title is still there although the second load failed.
  expect(plus.expirationAlertTitle).toBe('Twój Plus kończy się za 10 dni!');

  await plus.closeExpirationAlert();
  // Closing the warning leaves the offer to extend in place.
  expect(plus.state.expirationData).toMatchObject({ show_notification: false, show_button: true });
});

it('leaves neither an assigned barcode nor the stream to the next customer after a lost session', async () => {
  const { container, sandbox, events, plus, card, listening } = await open(ANNA);
  await listening();
  // With the number gone from both the sandbox and the profile, `initialize` has to get a new one
  // assigned.
  sandbox.world.customers[5001].card_number = '';
  container.get(Customer.CustomerService).state.profile!.barcode_identifier = null;
  await card.initialize();
  card.setCustomerCardVisible(true);
  expect(card.clientCard).toBe('2900000005001');

  // Deliberately not awaited: the request is under way when the session is lost, and its late
  // answer must not bring the barcode back.
  const late = card.assignCustomerBarcode();
  await Promise.all([events.trigger(SessionLostEvent), late]);
  expect([card.clientCard, card.state.customerCardVisible]).toEqual(['', false]);
  expect(plus.gMercureSubscriberService.isConnected).toBe(false);
});

it('hands the token to the game but not to the analytics', async () => {
  const { container, sandbox, events } = await open(ANNA);
  // `pid` and the second `id` are there to show that only the first `id` gets the token.
  sandbox.world.controlValues.mobile_app_lottery_rewards_link = 'https://game.test/?pid=1&id=x&id=y#top';
  const pages = container.get(Content.LandingPageService);
  // Keeps a page from really opening and records the address it was given.
  const opened = vi.spyOn(pages, 'open').mockResolvedValue();
  const viewed = vi.fn();
  events.on(CustomPageViewEvent, ({ pagePath }) => viewed(pagePath));

  await container.get(Loyalty.LotteryService).openRewards();
  // A JWT starts with `ey`, the base64url form of the opening of its JSON header.
  expect(opened.mock.calls[0][0]).toMatch(/\?pid=1&id=ey[\w.-]+&id=y#top$/);
  // The address still has `id=x`, so the token didn't reach the event.
  expect(viewed.mock.calls).toEqual([['https://game.test/?pid=1&id=x&id=y#top']]);
  expect(pages.state.isLoading).toBe(false);
});

it('leads a guest who wants to play to the login', async () => {
  const { container } = await open();
  await container.get(Loyalty.LotteryService).openEnterGame();
  expect(container.get(Navigation.MainTabsService).state.activeTab).toBe(TabNames.TAB_ACCOUNT);
});
