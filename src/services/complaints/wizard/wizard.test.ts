/*
 * Runs the wizard's services in a started shop against a sandbox whose requests can be made to
 * fail. begin() opens a report on a past order and gives access to the services, the sandbox and
 * the stored draft. The tests then compare what a service reports with what the sandbox really
 * holds, above all after a failed request or a lost answer.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { createSandbox } from '../../../../sandbox';
import { pastComplaint } from '../../../../sandbox/model/complaints/pastComplaints';
import { pastOrder } from '../../../../sandbox/model/orders/past';
import { visit } from '../../../../sandbox/visit';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { LandingPageTabsType } from '../constants';
import { Complaints } from '../identifiers';
import { OrderType } from '../lists/ComplaintListConstants';
import type { ComplaintProduct } from '../records';

const REGULAR = 'stala@example.test';

/** A complaint about the order has begun. */
async function begin(key: string) {
  const sandbox = createSandbox({ now: 'live' });
  await (
    await visit(sandbox, REGULAR)
  )('GET /api/customers/summaries');
  const { container } = await startShop({ chunks: ['ComplaintWizard'], customer: REGULAR, sandbox });
  const get = container.get.bind(container);
  const { number } = pastOrder(sandbox.world, 5007, key);
  await get(Complaints.ComplaintUtilsService).openReportView({ number, email: REGULAR }, OrderType.ONLINE);
  // A function, so that each call reads the draft as the sandbox holds it at that moment. It takes
  // the first one, which suits a world with a single draft.
  const draft = () => Object.values(sandbox.world.complaintDrafts)[0];
  return { get, sandbox, draft };
}

it('offers what was bought without the editors’ texts, and says what stands in the way', async () => {
  const { get, sandbox } = await begin('sold-out');
  const categories = get(Complaints.ComplaintCategoriesService);
  // Only the first request for the editors' pages fails. Loading still has to report true and list
  // both areas, as the texts are an extra.
  sandbox.fault({ kind: 'status', path: '/api/pages*', times: 1 });
  expect(await categories.loadCategoriesData()).toBe(true);
  expect(categories.areas).toEqual(['product', 'delivery']);

  const products = get(Complaints.ComplaintProductsService);
  await products.loadComplaintProducts();
  // No area is set beforehand: the state starts with Area.PRODUCT. The names rely on the order of
  // the loaded list.
  const [complained, recalled, returned] = products.productsBySelectedArea;
  expect(products.isEveryProductComplained).toBe(true);
  // This product has a complaint link, as checked below, so it carries no message of its own; the
  // sentence comes from the key 'Complaints.product.alert.complaint'.
  expect(products.getAlertTextByProduct(complained)).toBe('Ten produkt ma już otwartą reklamację.');
  expect(products.getAlertTextByProduct(recalled)).toContain('22 300 20 90');
  expect([complained, recalled, returned].map((it) => products.productHasComplaintLink(it))).toEqual([
    true,
    false,
    false,
  ]);
  await products.handleProductComplaintLinkClick(complained);
  const stack = get(Navigation.MainTabsService).getViewStackForActiveTab()!;
  // The last view on the stack is the one just opened; its hash shows that the link leads to the
  // complaint standing in the way.
  expect(stack.viewsParams.at(-1)).toMatchObject({
    viewName: ViewName.COMPLAINT_DETAILS,
    hash: pastComplaint(sandbox.world, 'locker').hash,
  });
});

it('leads a guest to a complaint by its number and e-mail address', async () => {
  const { container } = await startShop({ chunks: ['ComplaintWizard'] });
  const products = container.get(Complaints.ComplaintProductsService);
  // The cast is enough because the handler reads nothing but this field and, for a guest, not even
  // that.
  await products.handleProductComplaintLinkClick({ disabledReasonObject: 'a' } as ComplaintProduct);
  const stack = container.get(Navigation.MainTabsService).getViewStackForActiveTab()!;
  // Compares the whole set of parameters, so the 'a' from the product must not turn up among them.
  expect(stack.getCurrentViewParams()).toEqual({
    viewName: ViewName.ACCOUNT_COMPLAINTS,
    openTab: LandingPageTabsType.COMPLAINT_DETAILS,
  });
});

it('never writes over photos that it couldn’t read, and waits for those on their way', async () => {
  const { get, sandbox, draft } = await begin('one');
  const attachments = get(Complaints.ComplaintAttachmentsService);
  const saved = { filename: 'a.png', resource: 'a', size: 1, type: 'normal' as const, content: 'iVBORw0KGgo=' };
  // Put straight into the sandbox, so the service knows of this photo only if it manages to read
  // it.
  draft().files = [saved];
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/files', times: 1 });
  expect(await attachments.setAttachments()).toBe(false);
  // A false result alone wouldn't do: the stored photo must have survived the failed attempt.
  expect(draft().files).toEqual([saved]);

  attachments.setIsUploading(true);
  let isDone = false;
  // The assignment also passes isSaved on, so saving resolves to the result that is checked
  // further down.
  const saving = attachments.setAttachments().then((isSaved) => (isDone = isSaved));
  // Gives the save time to finish too early; without this pause isDone would be false even if
  // nothing waited for the upload.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(isDone).toBe(false);
  attachments.setIsUploading(false);
  expect(await saving).toBe(true);
  expect(draft().files.map(({ filename }) => filename)).toEqual(['a.png']);
});

it('keeps a day out of the complaint until it is confirmed and saved', async () => {
  const { get, sandbox, draft } = await begin('one');
  const dates = get(Complaints.ComplaintDatesDraftService);
  dates.setInitialData(null);
  // The first ten characters of the ISO form are the day as YYYY-MM-DD, in UTC. It comes from the
  // sandbox's clock, not the machine's.
  const day = new Date(sandbox.clock.now()).toISOString().slice(0, 10);
  dates.setDraft(day);
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/fields', times: 2 });
  // The array is filled from left to right, so hasChanges() is asked after persist() has ended. A
  // failed save keeps the change pending.
  expect([await dates.persist('fault_date'), dates.hasChanges()]).toEqual([false, true]);
  // Here the answer gets lost rather than refused: persist() must still end in true, with the day
  // stored in the draft.
  sandbox.fault({ kind: 'lose-answer', path: '/api/refund-complaint/fields', times: 1 });
  expect([await dates.persist('fault_date'), dates.hasChanges()]).toEqual([true, false]);
  expect(draft().fields.fault_date).toBe(day);
  const range = get(Complaints.ComplaintDatesService);
  // The limits of the field have to be loaded before getParsedData() is asked for them.
  await range.loadFieldDate('fault_date');
  expect(range.getParsedData('fault_date').maxDate).toBeInstanceOf(Date);
});
