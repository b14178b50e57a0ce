/*
 * Runs the address drawer against a sandboxed shop and checks saving, the lookup of a company by
 * its number, postcode errors and refusals. A shared helper starts the shop, loads the address
 * book, mounts the drawer and returns handles to type, save and read messages. Faults set on the
 * sandbox make its answers slow or failing, so that a test can act while a request is under way.
 */
import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Account } from '@/services/account/identifiers';
import { AddressPersonType, AddressRelationType } from '@/services/customer/records';
import { UI } from '@/services/ui/identifiers';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import MyAccountAddAddressDrawer from './MyAccountAddAddressDrawer.vue';

const { TRANSPORT, BILLING } = AddressRelationType;
const PERSON = {
  type: AddressPersonType.PERSON,
  address_name: 'Dom',
  first_name: 'Anna',
  last_name: 'Nowak',
  email: 'anna@example.test',
  street: 'Polna',
  house_number: '8',
  postcode: '00-625',
  city: 'Warszawa',
  phone_number: '501502503',
};
const COMPANY = { ...PERSON, type: AddressPersonType.COMPANY, company: 'Stolarnia', nip: '' };

/**
 * Despite the assertion it gives null until the drawer has rendered, which is what open() waits
 * on.
 */
const field = (name: string) => document.querySelector<HTMLInputElement>(`.drawer [name="${name}"]`)!;

async function open(addressToEdit: object, prepare?: (shop: Awaited<ReturnType<typeof startShop>>) => void) {
  const shop = await startShop({ chunks: ['MyData'], customer: 'anna@example.test' });
  // Has to run before the book is loaded, so that a limit or fault set here already applies to the
  // loading.
  prepare?.(shop);
  const book = shop.container.get(Account.CustomerAddressService);
  await Promise.all([book.loadAddresses(), book.loadLimits()]);
  const props = { isOpen: false, addressToEdit, onClose: vi.fn() };
  const mounted = mountComponent(MyAccountAddAddressDrawer, {
    props,
    container: shop.container,
    install: installGlobalComponents,
  });
  // Mounted closed and opened afterwards, so the drawer sees isOpen change as it would in use.
  mounted.props.isOpen = true;
  await vi.waitUntil(() => field('street'));
  return {
    ...shop,
    book,
    props: mounted.props,
    onClose: props.onClose,
    message: () => shop.container.get(UI.SnackbarService).state.snackbars.at(-1)?.props.message,
    async type(name: string, value: string) {
      field(name).value = value;
      // Setting the value from a script fires no event, so the form learns of it only through this
      // one.
      field(name).dispatchEvent(new Event('input', { bubbles: true }));
      await nextTick();
    },
    save: () => document.querySelector<HTMLElement>('.drawer [type="submit"]')!.click(),
  };
}

it('leaves an invoice address in its country while the list of countries can’t be had', async () => {
  const { save, onClose, sandbox } = await open(
    { ...PERSON, id: 50_011, relation_type: BILLING, country: 'Niemcy', postcode: '10115', city: 'Berlin' },
    (shop) => shop.sandbox.fault({ kind: 'status', path: '/api/countries', times: 9 }),
  );
  save();
  await vi.waitUntil(() => onClose.mock.calls.length);
  expect(sandbox.world.customers[5001].addresses[1]).toMatchObject({ country: 'Niemcy', city: 'Berlin' });
});

it('fills in a company by its number, takes back only that when it changes, and drops it with the country', async () => {
  const { type } = await open({ ...COMPANY, relation_type: BILLING });
  await type('nip', '5260250274');
  // That nothing changes can't be waited for, so the lookup just gets some time to end.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(field('company').value).toBe('Stolarnia');

  await type('nip', '1234563218');
  await vi.waitUntil(() => field('company').value.startsWith('Zieliński'));
  // Changed by hand after the lookup filled it in, so it no longer belongs to what may be taken
  // back.
  await type('house_number', '99');
  await type('nip', '5260250274');
  await vi.waitUntil(() => field('company').value === '');
  // The street came from the lookup and goes with the old number; the typed 99 stays.
  expect([field('street').value, field('house_number').value]).toEqual(['', '99']);

  field('country').click();
  // Gives undefined until the list of options is drawn, so it can be polled.
  const germany = () =>
    [...document.querySelectorAll<HTMLElement>('.option')].find((it) => it.textContent.includes('DE'));
  (await vi.waitUntil(germany)).click();
  await vi.waitUntil(() => field('nip').value === '');
});

it('keeps what was typed while the company was looked up, and the place as a whole', async () => {
  const { type, sandbox } = await open({ type: AddressPersonType.COMPANY, relation_type: BILLING });
  await type('nip', '1234563218');
  // Typed without waiting for the lookup, whose answer must then leave this field alone but still
  // fill in the rest.
  await type('company', 'Moja');
  await vi.waitUntil(() => field('street').value);
  expect([field('company').value, field('house_number').value]).toEqual(['Moja', '12']);

  await type('nip', '5260250274');
  await vi.waitUntil(() => field('street').value === '');
  // Holds the answer back for 100 ms, so the street is typed before it comes; the 200 ms below
  // outlast it.
  sandbox.fault({ kind: 'slow', seconds: 0.1, path: '/api/gus/*', times: 1 });
  await type('nip', '1234563218');
  await type('street', 'Polna');
  await new Promise((resolve) => setTimeout(resolve, 200));
  // The house number stays empty although the lookup knows one: next to a typed street it would
  // make up an address that doesn't exist.
  expect([field('company').value, field('street').value, field('house_number').value]).toEqual(['Moja', 'Polna', '']);
});

it('says of a postcode without towns that it is wrong, not that the town is missing', async () => {
  const { type, save } = await open({ ...PERSON, relation_type: TRANSPORT });
  const errors = () => [...document.querySelectorAll('.drawer .has-error')].map((it) => it.textContent.trim());
  await type('postcode', '99-999');
  const shown = [expect.stringContaining('PostCodeNotFound')];
  await vi.waitFor(() => expect(errors()).toEqual(shown));
  save();
  await new Promise((resolve) => setTimeout(resolve, 50));
  // Saving must neither replace the error nor add a second one for the town.
  expect(errors()).toEqual(shown);
  await type('postcode', '00-625');
  await vi.waitFor(() => expect(errors()).toEqual([]));
});

it.each([
  ['was saved', 200],
  ['finds the book full', 409],
])('stays open with what is typed when the one that was closed before %s', async (_, status) => {
  const { book, props, onClose, message, save, sandbox, type } = await open(
    { ...PERSON, relation_type: TRANSPORT },
    (shop) => (shop.sandbox.world.controlValues.transport_address_limit = status === 200 ? '9' : '1'),
  );
  // The delay leaves time to close and reopen the drawer before the first save is answered.
  sandbox.fault({ kind: 'slow', seconds: 0.2, method: 'PUT', path: '/api/customers/addresses/*', times: 1 });
  if (status !== 200) sandbox.fault({ kind: 'status', status, method: 'PUT', path: '/api/customers/addresses/*' });
  // Counted before saving, so that a greater number later shows that the address was added.
  const known = book.state.addresses!.length;
  save();
  await vi.waitUntil(() => book.state.isLoading);
  for (const isOpen of [false, true]) {
    props.isOpen = isOpen;
    // Vue gathers changes made in one tick; without this wait, closing and reopening would cancel
    // out and go unnoticed.
    await nextTick();
  }
  await type('street', 'Długa');
  // Either outcome ends the wait: the full book's modal for 409, one more address for 200.
  await vi.waitUntil(() => book.state.isAddressExceededModalOpen || book.state.addresses!.length > known);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(Boolean(message())).toBe(status === 200);
  // The late answer belongs to the earlier opening and must not close the present one.
  expect(onClose).not.toHaveBeenCalled();
  expect(field('street').value).toBe('Długa');
});

// The limit of one is set for transport addresses, so an invoice address doesn't run into it, and
// a record with an id is a change that needs no further room.
it.each([
  ['a full book', { relation_type: TRANSPORT }, true],
  ['a full book of the other kind', { relation_type: BILLING }, false],
  ['a change in a full book', { relation_type: TRANSPORT, id: 50_010 }, false],
])('after a refusal with %s says that nothing fits: %s', async (_, address, isFull) => {
  const { save, onClose, book, message, sandbox } = await open({ ...PERSON, ...address }, (shop) => {
    shop.sandbox.world.controlValues.transport_address_limit = '1';
  });
  sandbox.fault({ kind: 'status', path: '/api/customers/addresses/*' });
  save();
  // There is no message when the book is full, so the wait falls through to the modal's flag.
  await vi.waitUntil(() => message() ?? book.state.isAddressExceededModalOpen);
  // The drawer asks to be closed once when the modal takes over, and not at all after another
  // refusal.
  expect([book.state.isAddressExceededModalOpen, onClose.mock.calls.length]).toEqual([isFull, Number(isFull)]);
  expect(field('street').value).toBe('Polna');
});
