/*
 * Runs the shop against a sandboxed platform and checks what becomes of a half-written complaint
 * when the application ends, the platform drops its draft, the session is lost, the complaint is
 * sent or another one is begun. Each test starts from `writing`, which leaves the description step
 * open with a text and an account number typed. The sandbox's world holds the platform's state, so
 * tests change it directly to stage a loss and read it to see what arrived, while faults stage
 * requests that fail. What the browser itself keeps is checked through `localStorage`.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { createSandbox, type Sandbox } from '../../../sandbox';
import { writeComplaint } from '../../../sandbox/complaintSteps';
import { guestOrder, pastOrder } from '../../../sandbox/model/orders/past';
import { visit } from '../../../sandbox/visit';
import { SessionLostEvent, SessionRefusedEvent } from '@/api/events';
import { Ondrel } from '@/api/identifiers';
import { Customer } from '@/services/customer/identifiers';
import { Login } from '@/services/login/identifiers';
import { Navigation } from '@/services/navigation/identifiers';
import { TabNames } from '@/services/navigation/tabs';
import { ViewName } from '@/services/navigation/viewNames';
import { Complaints } from './identifiers';
import { OrderType } from './lists/ComplaintListConstants';
import { STEP_VIEWS } from './contract/stepViews';
import type { WishForUnfinished } from './UnfinishedComplaintService';

const STALA = 'stala@example.test';
const ACCOUNT = '61109010140000071219812874';
const TYPED = 'Wyświetlacz miga po włączeniu.';
const PHOTO = { filename: 'a.png', resource: 'a', size: 1, type: 'normal' as const, content: 'iVBORw0KGgo=' };

/**
 * Calling this twice with the same sandbox imitates a customer who comes back: the platform's
 * state and `localStorage` stay, while the container and its services are new. `get` is bound
 * because the tests take it out of the object and call it on its own.
 */
async function start(sandbox: Sandbox, customer?: string) {
  const shop = await startShop({ chunks: ['ComplaintWizard', 'Login'], customer, sandbox });
  const get = shop.container.get.bind(shop.container);
  const tabs = get(Navigation.MainTabsService);
  const stack = tabs.getViewStackForTab(TabNames.TAB_ACCOUNT)!;
  return {
    ...shop,
    get,
    tabs,
    stack,
    fields: get(Complaints.ComplaintFieldsService),
    unfinished: get(Complaints.UnfinishedComplaintService),
    utils: get(Complaints.ComplaintUtilsService),
    // Names of the open complaint steps from the bottom of the account tab up; other views on the
    // stack are left out.
    steps: () => stack.viewsParams.map(({ viewName }) => viewName).filter((name) => STEP_VIEWS.includes(name)),
    // Read afresh at each call, since a complaint that is begun again gets another token. After a
    // lost session it is null, so that test reads `unfinished.token` there.
    token: () => get(Complaints.UnfinishedComplaintService).token!,
  };
}

/** In the description step, with something typed that the platform doesn't have. */
async function writing(customer?: string) {
  const sandbox = createSandbox({ now: 'live' });
  const api = await visit(sandbox, customer);
  if (customer) await api('GET /api/customers/summaries');
  const order = customer ? pastOrder(sandbox.world, 5007, 'several') : guestOrder(sandbox);
  const shop = await start(sandbox, customer);
  const { fields, get, stack, token, utils } = shop;
  await stack.push(customer ? ViewName.ACCOUNT_COMPLAINTS_PREVIEW : ViewName.ACCOUNT_COMPLAINTS);
  await shop.tabs.setActiveTab(TabNames.TAB_ACCOUNT);
  const { number, addresses } = order;
  // The report has to be open before the next line, which needs its token.
  expect(await utils.openReportView({ number, email: addresses!.main!.email }, OrderType.ONLINE)).toBe(true);
  await writeComplaint(api, token());
  // Looks the draft up by the current token, so after a new beginning it shows the new draft and
  // not the former one.
  const draft = () => sandbox.world.complaintDrafts[token()];
  draft().files = [PHOTO];
  // The description step has to be pushed last, because the topmost answering step is the one that
  // is kept as the place to return to.
  await stack.push(ViewName.COMPLAINT_REASON_STEP);
  await stack.push(ViewName.COMPLAINT_DESCRIPTION_STEP);
  const products = get(Complaints.ComplaintProductsService);
  // The loads are finished before anything is typed, so that what they bring can't arrive on top
  // of the typed text.
  await Promise.all([fields.fieldConfigs(), fields.loadFieldsData(), products.loadSelectedComplaintProduct()]);
  fields.setFormFieldValue('description', TYPED);
  fields.setFormFieldValue('bank_account_number', ACCOUNT);
  // A watcher writes the kept copy some time after the change. Without this wait a test could end
  // the application before the text was kept.
  await expect.poll(() => shop.unfinished.complaint?.answers.description).toBe(TYPED);
  return { ...shop, draft, number };
}

it.each([undefined, STALA])('goes on with the draft after an ended application (%s)', async (customer) => {
  const { sandbox, container, token } = await writing(customer);
  const former = token();
  // The account number was typed like the description, but it is taken out of the answers before
  // they are kept.
  expect(JSON.stringify({ ...localStorage })).not.toContain(ACCOUNT);
  container.dispose();

  const { fields, get, steps, unfinished, utils, token: current } = await start(sandbox, customer);
  // Known before anything has been requested for it, as it comes from the kept copy.
  expect(unfinished.complaint?.product?.name).toBeTruthy();
  // A dropped request is no refusal, so nobody can tell yet whether the draft is there. The first
  // attempt ends with false and gives nothing up; a later one succeeds when the three faults are
  // used up.
  sandbox.fault({ kind: 'drop', path: '/api/refund-complaint/fields', times: 3 });
  expect(await utils.resumeComplaint()).toBe(false);
  await expect.poll(() => utils.resumeComplaint()).toBe(true);
  expect(steps()).toEqual(STEP_VIEWS.slice(0, 3));
  // The same token shows that the former draft was taken up and not begun again.
  expect([current(), fields.getFieldValueAsString('description')]).toEqual([former, TYPED]);
  expect(get(Complaints.ComplaintProductsService).state.selectedProduct).toBeDefined();

  // Whoever starts anew has another one.
  await get(Complaints.ComplaintService).clearStorage();
  expect(unfinished.complaint).toBeNull();
});

it('begins again with the answers where the platform has dropped the draft, also in the middle of a step', async () => {
  const { fields, get, sandbox, steps, token, draft, number } = await writing(STALA);
  const former = token();
  delete sandbox.world.complaintDrafts[former];
  expect(await fields.setFields()).toBe(false);
  // The visible alert is what the draft service watches; it then asks the platform for the draft
  // and resumes the complaint when that is refused.
  get(Complaints.ComplaintCanNotFetchOrSaveToBackendAlertService).showAlert();
  await expect.poll(() => token()).not.toBe(former);
  // The token changes before the answers have been sent again, so the draft may only be compared
  // when the opening has ended.
  await expect.poll(() => get(Complaints.ComplaintUtilsService).state.isLoading.openReportView).toBe(false);
  expect(draft()).toMatchObject({ fields: { description: TYPED, complaint_reason: 'Produkt nie działa' } });
  expect(sandbox.world.orders[draft().order!].number).toBe(number);
  expect(draft().item).toBeDefined();
  expect([steps(), fields.getFieldValueAsString('description')]).toEqual([STEP_VIEWS.slice(0, 3), TYPED]);
});

it('leads whoever has lost the session back into the complaint, and shows nothing of it to another', async () => {
  const { events, fields, get, stack, steps, token, unfinished } = await writing(STALA);
  const former = token();
  // Takes the credentials away and triggers both session events, then waits until no step is open
  // any more.
  const lose = async () => {
    get(Ondrel.OndrelRequestStorage).setAuthCredentials(null);
    await events.trigger(SessionRefusedEvent);
    await events.trigger(SessionLostEvent);
    await expect.poll(steps).toEqual([]);
  };
  const logIn = async (email: string) => {
    const login = get(Login.LoginService);
    Object.assign(login.state.form, { email, password: 'Haslo123' });
    await login.login(true);
    await login.postLogin(false);
    await expect.poll(() => get(Customer.CustomerService).isLoggedIn).toBe(true);
  };
  await lose();
  expect([unfinished.token, unfinished.complaint]).toEqual([null, null]);
  await logIn(STALA);
  // Nothing here asks to resume: logging in as the same customer is enough to bring the steps
  // back.
  await expect.poll(steps).toEqual(STEP_VIEWS.slice(0, 3));
  expect([token(), fields.getFieldValueAsString('description')]).toEqual([former, TYPED]);

  await lose();
  await logIn('anna@example.test');
  // Another customer finds a single view in the account tab and no kept complaint.
  expect([unfinished.complaint, stack.size()]).toEqual([null, 1]);
  expect(JSON.stringify({ ...localStorage })).not.toContain(TYPED);
});

it('forgets a complaint that was sent, though its steps are still open', async () => {
  const { get, stack, token, unfinished, sandbox } = await writing(STALA);
  await writeComplaint(await visit(sandbox, STALA), token());
  const complaint = get(Complaints.ComplaintService);
  await complaint.saveComplaint();
  const { hash } = complaint.state.complaintInfo;
  expect(hash).toBeTruthy();
  // Navigating makes the draft service keep what is open, and the answering steps still lie under
  // this page. The sent complaint must not be stored anew by that.
  await stack.push(ViewName.COMPLAINT_THANK_YOU_PAGE, { hash });
  expect([unfinished.complaint, JSON.stringify({ ...localStorage })]).toEqual([
    null,
    expect.not.stringContaining(TYPED),
  ]);
});

it('is lost for another one only if the customer says so, and not where that is refused', async () => {
  const { sandbox, token, unfinished, utils } = await writing(STALA);
  const former = token();
  const { number, addresses } = pastOrder(sandbox.world, 5007, 'one');
  const begin = async (wish: WishForUnfinished, email = addresses!.main!.email) => {
    // Not awaited yet: the opening waits for the answer to the question, which is given two lines
    // further down.
    const start = utils.openReportView({ number, email }, OrderType.ONLINE);
    await expect.poll(() => unfinished.isReplacementAsked).toBe(true);
    unfinished.answerReplacement(wish);
    // The elements are evaluated from left to right, so the token and the text are read after the
    // opening has ended.
    return [await start, token() === former, unfinished.complaint?.answers.description];
  };
  expect(await begin('none')).toEqual([true, true, TYPED]);
  // With an address that doesn't belong to the order the opening fails. The token is already
  // another one by then, but the kept text is still there.
  expect(await begin('replace', 'inny@example.test')).toEqual([false, false, TYPED]);
  expect(await begin('replace')).toEqual([true, false, TYPED]);
});

it('keeps nothing of one product for another, also when the platform forgets it late', async () => {
  const { draft, fields, get, sandbox } = await writing(STALA);
  const complaint = get(Complaints.ComplaintDraftService);
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/product', method: 'DELETE', times: 2 });
  complaint.startOver();
  // Joins the cleaning that `startOver` has begun and reports its failure. The complaint stays
  // stale, so the next call cleans once more, with the faults used up.
  expect(await complaint.untilClean()).toBe(false);
  expect(await complaint.untilClean()).toBe(true);
  expect(draft().item).toBeUndefined();
  expect(draft().files).toEqual([]);
  // Only the area survives, as it is left out when the answers are emptied.
  expect(Object.entries(draft().fields).filter(([, data]) => data.length > 0)).toEqual([['complaint_area', 'product']]);
  await fields.loadFieldsData();
  expect(fields.getFieldValueAsString('description')).toBe('');
});

it('sends nothing of one complaint once more for the next when its answer is lost late', async () => {
  const { draft, get, requests, sandbox, token, utils } = await writing(STALA);
  const complaint = get(Complaints.ComplaintDraftService);
  const attachments = get(Complaints.ComplaintAttachmentsService);
  // The answer is lost after half a second, which leaves time to change the complaint while the
  // request is under way.
  const loseLate = (method: string, path: string) =>
    sandbox.fault({ kind: 'drop', seconds: 0.5, path: `/api/refund-complaint/${path}`, method, times: 1 });
  await attachments.loadSavedAttachments();
  loseLate('PUT', 'files');
  const saving = attachments.setAttachments();
  const lists = () => requests.filter((request) => request === 'PUT /api/refund-complaint/files');
  // The request has to be on its way before the complaint is started over, otherwise there would
  // be no late answer to lose.
  await expect.poll(lists).toHaveLength(1);
  complaint.startOver();
  expect([await saving, await complaint.untilClean()]).toEqual([false, true]);
  // The other one has emptied it.
  expect(lists()).toHaveLength(2);

  loseLate('PUT', 'files');
  loseLate('DELETE', 'product');
  complaint.startOver();
  const cleaning = complaint.untilClean();
  const former = token();
  const { number, addresses } = pastOrder(sandbox.world, 5007, 'one');
  await utils.openReportView({ number, email: addresses!.main!.email }, OrderType.ONLINE);
  expect(token()).not.toBe(former);
  // The new draft gets a photo and a product of its own. If the cleaning of the former one were
  // sent once more under the new token, both would be gone.
  Object.assign(draft(), { files: [PHOTO], item: 1 });
  await cleaning;
  expect(draft()).toMatchObject({ files: [PHOTO], item: 1 });
});
