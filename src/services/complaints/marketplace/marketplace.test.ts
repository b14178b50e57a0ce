/*
 * Runs complaints and returns for marketplace orders against a sandbox platform, with a started
 * shop and its real services. Each test builds its own shop through `shopOf`, so moved clocks,
 * injected faults and filed complaints don't reach the next one. The faults are set for one
 * request each, which lets a test check the failure and then carry on with the same shop.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { createSandbox } from '../../../../sandbox';
import { pastOrder } from '../../../../sandbox/model/orders/past';
import { visit } from '../../../../sandbox/visit';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Returns } from '@/services/returns/identifiers';
import { UI } from '@/services/ui/identifiers';
import { Complaints } from '../identifiers';
import { OrderType } from '../lists/ComplaintListConstants';

const REGULAR = 'stala@example.test';

async function shopOf(chunk: string) {
  const sandbox = createSandbox({ now: 'live' });
  await (
    await visit(sandbox, REGULAR)
  )('GET /api/customers/summaries');
  const shop = await startShop({ chunks: [chunk, 'Sellers'], customer: REGULAR, sandbox });
  const get = shop.container.get.bind(shop.container);
  // Looks the order up in the sandbox's world on each call, by customer number and key.
  const orderOf = (key: string) => pastOrder(sandbox.world, 5007, key);
  const start = (key: string) => {
    const { number, addresses } = orderOf(key);
    const order = { number, email: addresses!.main!.email };
    return get(Complaints.ComplaintUtilsService).openReportView(order, OrderType.ONLINE);
  };
  // A function and not a value, because the current view changes as the tests go on.
  const view = () => get(Navigation.MainTabsService).getViewStackForActiveTab()?.currentViewName;
  return { ...shop, get, orderOf, start, view };
}

it('takes a seller’s late order by a short form, with nothing of the complaint before', async () => {
  const { get, sandbox, start, view } = await shopOf('ComplaintWizard');
  const attachments = get(Complaints.ComplaintAttachmentsService);
  expect(await start('sellers')).toBe(true);
  expect(view()).toBe(ViewName.COMPLAINT_CATEGORIES);
  // Left over from the complaint that was started in time; the short form must not take it along.
  const photo = { resource: 'old', file: { name: 'old.jpg', size: 1 } } as never;
  attachments.addAttachmentByType(photo, 'normal');

  // Ten days take the same order past its time for complaints, so the second start opens the short
  // form in place of the category step.
  sandbox.clock.advance('10d');
  expect(await start('sellers')).toBe(true);
  const late = get(Complaints.MarketplaceComplaintTimeExceededService);
  expect([late.isVisible, late.state.orderEmail]).toEqual([true, REGULAR]);
  expect(attachments.state.files.normal).toEqual([]);

  const products = get(Complaints.ComplaintProductsService);
  late.updateFormField('orderItemId', products.productsBySelectedArea[0].orderItemId);
  late.updateFormField('description', 'Słuchawki nie ładują się.');
  late.updateFormField('email', REGULAR);
  // The first attempt meets an error status on saving. The text has to survive it, since the later
  // attempts send the same form without typing it again.
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/save', times: 1 });
  await expect(late.createComplaint()).rejects.toThrow('Cannot create complaint');
  expect([late.isCreateMessageSuccessVisible, late.state.form.description]).toEqual([
    false,
    'Słuchawki nie ładują się.',
  ]);
  // Counted ahead of the lost answer, so that the attempt which loses it and the retry together
  // may add one complaint only.
  const before = Object.keys(sandbox.world.complaints).length;
  // Here the platform files the complaint but its answer doesn't get back. The attempt still
  // counts as failed, and `mayHaveArrived` lets the next one go on to success.
  sandbox.fault({ kind: 'lose-answer', path: '/api/refund-complaint/save', times: 1 });
  await expect(late.createComplaint()).rejects.toThrow('Cannot create complaint');
  expect(late.state.mayHaveArrived).toBe(true);
  await late.createComplaint();
  expect(late.isCreateMessageSuccessVisible).toBe(true);
  expect(Object.keys(sandbox.world.complaints)).toHaveLength(before + 1);
  const { hash } = get(Complaints.ComplaintService).state.complaintInfo;
  expect(sandbox.world.complaints[hash]).toMatchObject({
    files: [],
    fields: { selected_path: 'marketplace_incident_time_exceeded', claim_type: 'Zgłoszenie Marketplace' },
  });
});

it('knows the calendar by heart', async () => {
  const { get } = await shopOf('ComplaintWizard');
  const dates = get(UI.DateUtilsService);
  // Day names start with Sunday by default; a second argument of 1 makes the week start on Monday.
  expect([dates.getDayNames('long')[0], dates.getDayNames('long', 1)[0]]).toEqual(['niedziela', 'poniedziałek']);
  expect(dates.getMonthNames('long')[0]).toBe('Styczeń');
  // Months count from 0: month 1 of 2024 is a leap-year February with 29 days, and -3 for January
  // 2025 gives its last three days.
  expect([dates.getMonthDays(1, 2024).length, dates.getMonthDays(0, 2025, -3)]).toEqual([29, [29, 30, 31]]);
});

it('neither opens the form nor the steps when nobody can tell which of them it takes', async () => {
  const { get, sandbox, start, view } = await shopOf('ComplaintWizard');
  // Without the categories, nobody knows whether the order is late. Opening either way would be a
  // guess, so the start returns false and the error shows at the order number.
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/categories', times: 1 });
  expect(await start('sellers')).toBe(false);
  expect(view()).not.toBe(ViewName.COMPLAINT_CATEGORIES);
  expect(get(Complaints.MarketplaceComplaintTimeExceededService).isVisible).toBe(false);
  expect(get(Complaints.ComplaintOrderNumberService).state.isError).toBe(true);
});

it('leads to the seller in place of a return, and never to the seller of another order', async () => {
  const { get, sandbox, orderOf, view } = await shopOf('Returns');
  const returns = get(Returns.ReturnsService);
  get(Returns.CustomerReturnsService).setIsReturnsTmpContactForMarketplaceEnabledByTools(true);
  const contact = get(Returns.MarketplaceReturnsSellerContactService);
  await returns.startReturn(orderOf('sellers'));
  expect(contact.state).toMatchObject({ isVisible: true, isContactDataEmpty: false });
  expect(contact.state.seller!.contact!.email).toContain('@');
  contact.hide();

  // Fails the next refund request, which is the one for the other order. `seller` must then be
  // null, as the first order's seller was loaded just before and would otherwise pass for this
  // one's.
  sandbox.fault({ kind: 'status', path: '/api/*refund*', times: 1 });
  expect(await contact.show(orderOf('one').unique_hash)).toBe(false);
  expect(contact.state).toMatchObject({ isVisible: false, isError: true, seller: null });
  // The fault is used up by now, and this order goes to the first step of an ordinary return.
  await returns.startReturn(orderOf('one'));
  expect(view()).toBe(ViewName.ACCOUNT_RETURNS_FIRST_STEP);
});
