import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { createSandbox } from '../../../sandbox';
import { writeComplaint } from '../../../sandbox/complaintSteps';
import { pastOrder } from '../../../sandbox/model/orders/past';
import { visit } from '../../../sandbox/visit';
import { TabNames } from '@/services/navigation/tabs';
import { Navigation } from '@/services/navigation/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { ComplaintAddressCategory } from './addresses/addressConstants';
import { formerAddressLoader } from './addresses/formerAddressLoader';
import { Complaints } from './identifiers';
import { OrderType } from './lists/ComplaintListConstants';

const STALA = 'stala@example.test';
const { CLIENT, COURIER_PICKUP } = ComplaintAddressCategory;
const [COURIER, LOCKER, SHOP] = ['complaint_courier', 'complaint_parcel_locker', 'complaint_stationary_shop'];

/** A complaint that only lacks what a test is about. */
async function writing(order = 'one') {
  const sandbox = createSandbox({ now: 'live' });
  const api = await visit(sandbox, STALA);
  await api('GET /api/customers/summaries');
  const shop = await startShop({ chunks: ['ComplaintWizard'], customer: STALA, sandbox });
  const get = shop.container.get.bind(shop.container);
  const { number, addresses } = pastOrder(sandbox.world, 5007, order);
  await get(Complaints.ComplaintUtilsService).openReportView(
    { number, email: addresses!.main!.email },
    OrderType.ONLINE,
  );
  const [token] = Object.keys(sandbox.world.complaintDrafts);
  await writeComplaint(api, token);
  const sent = () => shop.requests.filter((request) => !request.startsWith('GET'));
  return { ...shop, get, draft: () => sandbox.world.complaintDrafts[token], sent };
}

/** The data step has loaded. */
async function choosing(order?: string) {
  const shop = await writing(order);
  const { get, draft } = shop;
  delete draft().fields.transport_code;
  const addresses = get(Complaints.ComplaintNewAddressService);
  const transports = get(Complaints.NewComplaintTransportsService);
  const choice = get(Complaints.TransportChoiceService);
  await Promise.all([addresses.loadData(), transports.loadTransports()]);
  return { ...shop, addresses, transports, choice };
}

it('shows countries by code and sends them by name, and takes none for Poland', async () => {
  const { get, sandbox, draft } = await writing();
  draft().addresses!.client_address!.country = 'Niemcy';
  const addresses = get(Complaints.ComplaintNewAddressService);
  sandbox.fault({ kind: 'status', path: '/api/countries*', times: 1 });
  expect(await addresses.loadData()).toBe(false);
  expect(await addresses.loadData()).toBe(true);
  expect(addresses.form[CLIENT].country).toBe('DE');

  addresses.setFieldValues(CLIENT, { city: 'Berlin', company: 'nie osoby' });
  expect(addresses.hasChanges(CLIENT)).toBe(true);
  expect(await addresses.saveData(CLIENT)).toBe(true);
  expect(addresses.hasChanges(CLIENT)).toBe(false);
  expect(draft().addresses!.client_address).toMatchObject({ country: 'Niemcy', city: 'Berlin' });
  expect(draft().addresses!.client_address!.company).toBeFalsy();
  const rules = get(Complaints.ComplaintNewAddressValidationService).getRulesByAddressCategory(CLIENT);
  expect(rules.postCode).toEqual({ required: true, multiple_regex: ['^\\d{5}$'] });
});

it('shows a transport as chosen once the platform has it, and falls back on the one before', async () => {
  const { addresses, transports, choice, sandbox, draft } = await choosing();
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/transports', method: 'PUT', times: 2 });
  expect(await choice.choose(COURIER, false)).toBe(false);
  expect([transports.selectedTransportCode, choice.isReady]).toEqual([null, false]);

  expect(await choice.choose(SHOP, false)).toBe(false);
  expect([transports.selectedTransportCode, choice.isReady]).toEqual([SHOP, true]);
  expect(await choice.choose(COURIER, false)).toBe(true);
  expect(addresses.form[COURIER_PICKUP].street).toBe(addresses.form[CLIENT].street);
  expect(choice.isReady).toBe(false);
  expect(await choice.drop()).toBe(true);
  expect([transports.selectedTransportCode, draft().fields.transport_code]).toEqual([SHOP, SHOP]);
});

it('brings the courier’s day back with the courier, and sends nothing when nothing was chosen', async () => {
  const { get, addresses, choice, draft, sent } = await choosing();
  await choice.choose(COURIER, false);
  const days = get(Complaints.ComplaintDatesDraftService);
  days.setDraft('2026-03-20');
  await days.persist('preferred_pickup_date');
  await addresses.saveData(COURIER_PICKUP);
  choice.confirm();
  const before = sent().length;
  expect(await choice.drop()).toBe(true);
  expect(sent()).toHaveLength(before);

  await choice.choose(LOCKER, false);
  expect(draft().fields).not.toHaveProperty('preferred_pickup_date');
  expect(await choice.drop()).toBe(true);
  expect(draft().fields).toMatchObject({ transport_code: COURIER, preferred_pickup_date: '2026-03-20' });
  // And can still be changed.
  expect(get(Complaints.ComplaintFieldsService).isFieldVisible('preferred_pickup_date')).toBe(true);
});

it('says either that there is an account or that there is none', async () => {
  const { get, draft } = await writing();
  const fields = get(Complaints.ComplaintFieldsService);
  const account = get(Complaints.BankAccountModalService);
  fields.setFormFieldValue('bank_account_number_not_exists', '1');
  await account.saveData();
  expect(draft().fields.bank_account_number_not_exists).toBe('1');
  fields.setFormValue({ bank_account_number: '61109010140000071219812874', bank_account_number_not_exists: '' });
  await account.saveData();
  expect(draft().fields).toMatchObject({
    bank_account_number: '61109010140000071219812874',
    bank_account_number_not_exists: '',
  });
});

it('files what the summary shows, also after changes that failed half-way and were dropped', async () => {
  const { get, addresses, choice, transports, sandbox, draft } = await choosing();
  const fields = get(Complaints.ComplaintFieldsService);
  const modal = get(Complaints.DescriptionModalService);
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/fields/configs', times: 1 });
  expect(await fields.fieldConfigs()).toBe(false);
  expect(await fields.ensureFieldConfigs()).toBe(true);
  expect(fields.isFieldVisible('description')).toBe(true);
  await fields.loadFieldsData();
  await get(Complaints.ComplaintAttachmentsService).loadSavedAttachments();
  const told = fields.getFieldValueAsString('description');
  const { city } = addresses.form[CLIENT];
  await addresses.saveData(CLIENT);

  modal.show();
  fields.setFormFieldValue('description', 'Coś zupełnie innego');
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/files', method: 'PUT', times: 2 });
  expect(await modal.saveData()).toBe(false);
  modal.restoreData();
  addresses.setFieldValues(CLIENT, { city: 'Sopot' });
  sandbox.fault({ kind: 'lose-answer', path: '/api/refund-complaint/address/*', times: 2 });
  expect(await addresses.saveData(CLIENT)).toBe(false);
  addresses.cancelChanges(CLIENT);
  expect([draft().fields.description, draft().addresses!.client_address!.city]).toEqual([
    'Coś zupełnie innego',
    'Sopot',
  ]);

  await choice.choose(SHOP, false);
  await choice.choose(COURIER, false);
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/transports', method: 'PUT', times: 2 });
  expect(await choice.drop()).toBe(false);
  expect([transports.selectedTransportCode, draft().fields.transport_code]).toEqual([SHOP, undefined]);

  await get(Complaints.ComplaintSummaryStepService).processSummaryStep();
  const { hash } = get(Complaints.ComplaintService).state.complaintInfo;
  const filed = sandbox.world.complaints[hash];
  const { description, transport_code: transport } = filed.fields;
  expect([description, filed.addresses!.client_address!.city, transport]).toEqual([told, city, SHOP]);
});

it('saves an address and photos also when the first answer is lost', async () => {
  const { get, addresses, sandbox } = await choosing();
  const attachments = get(Complaints.ComplaintAttachmentsService);
  await attachments.loadSavedAttachments();
  for (const path of ['address/*', 'files'])
    sandbox.fault({ kind: 'lose-answer', path: `/api/refund-complaint/${path}`, method: 'PUT', times: 1 });
  expect([await addresses.saveData(CLIENT), await attachments.setAttachments()]).toEqual([true, true]);
});

it('keeps what was typed, and which photos were taken out, when an older answer comes', async () => {
  const { get, draft } = await writing();
  const fields = get(Complaints.ComplaintFieldsService);
  await fields.loadFieldsData();
  fields.setFormFieldValue('description', 'Jeszcze nie zapisane');
  await fields.loadFieldsData();
  await fields.loadFieldsData();
  expect(fields.getFieldValueAsString('description')).toBe('Jeszcze nie zapisane');

  // Whoever goes back from the summary may say otherwise before that has heard what was saved for it.
  const none = 'bank_account_number_not_exists';
  await fields.setFieldsByValues([{ fieldCode: none, data: '1' }]);
  fields.setFormFieldValue(none, '1');
  const asked = fields.loadFieldsData();
  fields.setFormFieldValue(none, '');
  await asked;
  expect(fields.clientHasBankAccount).toBe(true);

  draft().files = ['a', 'b'].map((name) => ({
    filename: `${name}.jpg`,
    resource: name,
    size: 1,
    type: 'normal' as const,
    content: '',
  }));
  const attachments = get(Complaints.ComplaintAttachmentsService);
  await attachments.loadSavedAttachments();
  const late = attachments.loadSavedAttachments();
  attachments.removeSavedAttachment('a.jpg', 'normal');
  await late;
  expect(attachments.state.savedAttachments.normal.map(({ filename }) => filename)).toEqual(['b.jpg']);
});

it('files a complaint once, also after a lost answer, and leaves no way back to its steps', async () => {
  const { get, sandbox } = await writing();
  const before = Object.keys(sandbox.world.complaints).length;
  const filed = () => Object.keys(sandbox.world.complaints).length - before;
  const summary = get(Complaints.ComplaintSummaryStepService);
  sandbox.fault({ kind: 'status', status: 422, path: '/api/refund-complaint/save', times: 1 });
  await summary.processSummaryStep();
  expect([summary.state.failure, filed()]).toEqual(['refused', 0]);
  sandbox.fault({ kind: 'lose-answer', path: '/api/refund-complaint/save', times: 1 });
  await summary.processSummaryStep();
  expect([summary.state.failure, filed()]).toEqual(['unknown', 1]);
  await summary.processSummaryStep();
  expect([summary.state.failure, filed()]).toEqual([null, 1]);

  const stack = get(Navigation.MainTabsService).getViewStackForTab(TabNames.TAB_ACCOUNT)!;
  const names = () => stack.viewsParams.map(({ viewName }) => viewName);
  expect(names().slice(1)).toEqual([ViewName.COMPLAINT_THANK_YOU_PAGE]);
  await get(Complaints.ComplaintUtilsService).leaveFiledComplaint();
  expect(names().slice(1)).toEqual([ViewName.ACCOUNT_COMPLAINTS_PREVIEW]);
});

it("isn't sent with a day on which nobody can come any more", async () => {
  const { addresses, choice, get, sandbox } = await choosing();
  const summary = get(Complaints.ComplaintSummaryStepService);
  const day = get(Complaints.ComplaintDatesDraftService);
  const chooseDay = async (later: number) => {
    day.setDraft(new Date(Date.now() + later * 86_400_000).toLocaleDateString('sv'));
    expect(await day.persist('preferred_pickup_date')).toBe(true);
  };
  await choice.choose(COURIER, false);
  expect(await addresses.saveData(COURIER_PICKUP)).toBe(true);
  choice.confirm();
  const before = Object.keys(sandbox.world.complaints).length;
  const send = async () => {
    await summary.processSummaryStep();
    return [summary.state.failure, Object.keys(sandbox.world.complaints).length - before];
  };
  sandbox.fault({ kind: 'status', path: '/api/refund-complaint/date*', times: 1 });
  await chooseDay(0);
  // The days that were offered then can't be asked for, and today is too late for certain.
  expect(await send()).toEqual(['dayPassed', 0]);
  await chooseDay(1);
  sandbox.clock.advance('6d');
  expect(await send()).toEqual(['dayPassed', 0]);
  await get(Complaints.ComplaintDatesService).loadFieldDate('preferred_pickup_date');
  day.setDraft(get(Complaints.ComplaintDatesService).state.config.preferred_pickup_date.minDate);
  await day.persist('preferred_pickup_date');
  expect(await send()).toEqual([null, 1]);
});

it('remembers a pickup address for each transport where a host wants that', async () => {
  const { container, get } = await writing();
  container.expand(formerAddressLoader);
  const addresses = get(Complaints.ComplaintAddressService);
  await addresses.loadAddresses();
  const client = addresses.state.addresses[CLIENT].formModel!;
  expect(addresses.state.addresses[COURIER_PICKUP].formModel).toEqual(client);
  addresses.storeTransportAddressInCache(client, COURIER);
  addresses.storeTransportAddressInCache({ ...client, country: 'Niemcy' }, LOCKER);
  expect([...addresses.state.transportAddressesCache.keys()]).toEqual([COURIER]);

  await expect(addresses.saveClientAddress({ ...client, city: '' })).rejects.toThrow(
    'ComplaintAddressService:saveClientAddress - Cannot save address. ' +
      'ComplaintAddressService:saveAddress - Cannot save address. ' +
      'ComplaintAddressService:saveAddress - Values: city can not be empty',
  );
});
