/*
 * Runs the address book and the list of frequently asked questions against a started shop whose
 * platform is a sandbox. The address tests begin with `open()`, which starts a shop for one
 * customer; faults and control values set on its sandbox then decide how requests go, and the
 * tests compare outcomes, state and the list of streets. The test of the questions replaces two
 * repository methods with fixed answers, so that it depends on grouping alone.
 */
import { describe, expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Outcome } from '@/framework/utils/requests/Outcome';
import { CustomerLeftEvent } from '@/services/customer/events';
import { AddressPersonType, AddressRelationType } from '@/services/customer/records';
import { Account } from './identifiers';

const { TRANSPORT, BILLING, ACCOUNT } = AddressRelationType;
/**
 * Here `phone` is empty and `phone_number` is filled; after a load the first test expects the
 * number in `phone` too.
 */
const OFFICE = {
  relation_type: TRANSPORT,
  type: AddressPersonType.COMPANY,
  company: 'Biuro',
  street: 'Prosta',
  house_number: '2',
  postcode: '00-001',
  city: 'Warszawa',
  phone: '',
  phone_number: '500100200',
};

describe('the address book', () => {
  async function open() {
    // `streets` is a function, so each call reads the book as it stands then, in the book's own
    // order.
    const shop = await startShop({ chunks: ['Account'], customer: 'anna@example.test' });
    const book = shop.container.get(Account.CustomerAddressService);
    return { ...shop, book, streets: () => book.getAddresses(TRANSPORT).map(({ street }) => street) };
  }

  it('adds an address, makes it the default, changes and deletes it', async () => {
    const { book, streets, requests } = await open();
    await book.addAddress(OFFICE);
    await book.loadAddresses();
    const office = book.getAddresses(TRANSPORT)[1];
    expect(office.phone).toBe('500100200');

    await book.setDefaultAddress(office);
    expect(requests).toContain(`POST /api/customers/addresses/accounts/companies/${office.id}`);
    await book.updateAddresses(office, { ...OFFICE, street: 'Krzywa' });
    // The office stood at index 1 after loading; as the default address it now comes before the
    // other one.
    expect(streets()).toEqual(['Krzywa', 'ul. Lipowa']);

    await book.deleteAddress(office);
    expect(streets()).toEqual(['ul. Lipowa']);
  });

  it('finds out in the book what became of a lost answer', async () => {
    const { book, streets, sandbox } = await open();
    const lose = (times = 1) => sandbox.fault({ kind: 'lose-answer', path: '/api/customers/addresses/*', times });
    await book.loadAddresses();
    lose();
    expect(await book.addAddress(OFFICE)).toBe(Outcome.DONE);
    const office = book.getAddresses(TRANSPORT).find(({ street }) => street === 'Prosta')!;
    lose();
    expect(await book.updateAddresses(office, { ...OFFICE, street: 'Krzywa' })).toBe(Outcome.DONE);
    // One lost answer leaves the read that follows intact, so the book can tell what happened.
    // With two, that read is lost as well, and the outcome stays `UNKNOWN`.
    lose(2);
    expect(await book.setDefaultAddress(office)).toBe(Outcome.UNKNOWN);
    lose();
    expect([await book.deleteAddress(office), streets()]).toEqual([Outcome.DONE, ['ul. Lipowa']]);
  });

  it('tells of a write that fails', async () => {
    const { book, sandbox } = await open();
    // The customer starts with one transport address, so a limit of 1 is already reached and the
    // platform turns the next one down.
    sandbox.world.controlValues.transport_address_limit = '1';

    expect(await book.addAddress(OFFICE)).toBe(Outcome.NOT_DONE);
    // An address type the book doesn't handle is thrown as an error, not returned as an outcome.
    await expect(book.deleteAddress({ id: 1, relation_type: ACCOUNT })).rejects.toThrow(
      'type account is not supported',
    );
    expect(book.state.isLoading).toBe(false);
  });

  // Columns are the limit, the addresses left and whether the book is full. One address is below 2
  // but reaches 1. A missing limit counts as full even with no address, while a text that is no
  // number sets no limit.
  it.each([
    ['2', 1, false],
    ['1', 1, true],
    [null, 0, true],
    ['wiele', 1, false],
  ])('with the limit %s and %i addresses is full: %s', async (limit, count, isFull) => {
    const { book, sandbox } = await open();
    if (limit === null) delete sandbox.world.controlValues.transport_address_limit;
    else sandbox.world.controlValues.transport_address_limit = limit;
    await Promise.all([book.loadLimits(), book.loadAddresses()]);
    // Needs the loaded list, since the address to delete is taken from it.
    if (count === 0) await book.deleteAddress(book.getAddresses(TRANSPORT)[0]);
    expect([book.getAddresses(TRANSPORT).length, book.isLimitReached(TRANSPORT)]).toEqual([count, isFull]);
  });

  it('knows no limit that could not be read, and keeps its list when it can’t be loaded again', async () => {
    const { book, sandbox, streets } = await open();
    await book.loadAddresses();
    // The first load has to succeed before this, or there would be no list to keep. A limit that
    // couldn't be read doesn't count as reached, unlike one that was read and found missing.
    sandbox.fault({ kind: 'status', times: 9 });
    await Promise.all([book.loadLimits(), book.loadAddresses()]);
    expect([book.isLimitReached(TRANSPORT), book.state.isLoadingFailed, streets()]).toEqual([
      false,
      true,
      ['ul. Lipowa'],
    ]);
  });

  it('forgets a phone number that was removed', async () => {
    const { book } = await open();
    await book.loadAddresses();
    const [invoice] = book.getAddresses(BILLING);
    // The copy still carries the old `phone`; only `phone_number` is cleared, and both must come
    // back empty.
    await book.updateAddresses(invoice, { ...invoice, phone_number: '' });
    expect(book.getAddresses(BILLING)[0]).toMatchObject({ phone: '', phone_number: '' });
  });

  it('goes with the customer, also while it loads', async () => {
    const { book, events } = await open();
    // The customer leaves while the load is under way, and its late answer must not bring the
    // addresses back.
    await Promise.all([book.loadAddresses(), events.trigger(CustomerLeftEvent)]);
    expect(book.state.addresses).toBeNull();
  });
});

it('groups questions by the menu, and lists one of two groups once', async () => {
  const { container } = await startShop({ chunks: ['Account'] });
  const faq = container.get(Account.FAQService);
  // Entry 0 is in category 1, entry 1 in both 1 and 2, and entry 2 in 1.
  const entries = [[1], [1, 2], [1]].map((ids, id) => ({
    id,
    name: '"Czy?"',
    content: '<p>Tak</p>',
    categories: ids.map((it) => ({ id: it })),
  }));
  vi.spyOn(faq.gFAQRepository, 'getFAQ').mockResolvedValue(entries);
  vi.spyOn(faq.gMenuRepository, 'getCategoryById').mockResolvedValue({
    children: [{ id: 3 }, { id: 2 }, { id: 1 }],
  } as never);
  await Promise.all([faq.loadFAQ(), faq.loadFaqMenuCategoryById(9)]);

  faq.setGroupedQuestions(2);
  // JavaScript lists integer-like keys in ascending order, so this shows which groups exist, not
  // the menu's order of 3, 2, 1. Category 3 has no questions and gets no group.
  expect(Object.keys(faq.state.groupedFAQ)).toEqual(['1', '2']);
  expect(faq.state.homePageFAQ.map(({ id }) => id)).toEqual([0, 1]);
  // Parsing proves that the quotes in the name are escaped; the answer has lost its HTML tags.
  expect(JSON.parse(faq.questions).mainEntity[0]).toMatchObject({ name: '"Czy?"', acceptedAnswer: { text: 'Tak' } });

  // Written out as it is, this name would end the script element early. The pattern below
  // therefore allows no "<" between the opening and the closing tag.
  entries[0].name = '</script>';
  faq.injectSchemaOrg();
  const { content } = faq.gHTMLInjector.getAllInjections().find(({ id }) => id === 'schema-org-faq-page')!;
  expect(content).toMatch(/^<script type="application\/ld\+json">[^<]+<\/script>$/);
});
