/*
 * Runs the list and the submit form against a sandboxed shop, and the recognition of document
 * numbers on its own. Each shop test starts a fresh shop through shopOf, which loads the first
 * page and opens the form before the test acts. Faults set on the sandbox make chosen requests
 * fail, so that the tests can check what the state keeps and what a repeated call does. The last
 * test needs no shop: it feeds patterns to checkNumber directly.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { UI } from '@/services/ui/identifiers';
import { pastOrder } from '../../../sandbox/model/orders/past';
import { PAPERS } from '../../../sandbox/seed/papers';
import { checkNumber, readPatterns } from './documentNumbers';
import { BillingDocuments } from './identifiers';

/**
 * The star at the end lets the fault match whatever query string the list request carries.
 */
const LIST = '/api/customers/documents/list*';

async function shopOf() {
  const shop = await startShop({ chunks: ['BillingDocuments'], customer: 'stala@example.test' });
  const list = shop.container.get(BillingDocuments.BillingDocumentsListService);
  const form = shop.container.get(BillingDocuments.BillingDocumentSubmitService);
  await list.loadDocuments();
  await form.openForm();
  const add = (number: string, amount: string) => {
    form.setFormField('number', number);
    form.setFormField('amount', amount);
    return form.submitForm();
  };
  // The helper add sets both fields and submits; its promise gives true when the document was
  // taken and false when not.
  return { ...shop, list, form, add };
}

it('scrolls through all documents past a page that fails, and begins anew with each choice', async () => {
  const { list, requests, sandbox } = await shopOf();
  const { totalCount } = list.state.pagination;
  // Set after shopOf has loaded page one, so the fault hits the request for page two.
  sandbox.fault({ kind: 'status', path: LIST, times: 1 });
  await list.loadNextPage();
  expect([list.state.documents.length, list.state.isError]).toEqual([10, true]);
  // The page number moves only when an answer comes, so after the failure this asks for page two
  // again and leaves no gap.
  while (!list.isLastPage) await list.loadNextPage();
  // Counting distinct ids shows that no document is missing; more than 10 in total proves that
  // there was a second page to scroll to.
  expect([new Set(list.state.documents.map(({ id }) => id)).size, totalCount > 10]).toEqual([totalCount, true]);
  // Whoever has scrolled keeps their place.
  const sent = requests.length;
  expect([await list.renewDocuments(), requests.length]).toEqual([true, sent]);

  // On the last page loadNextPage reloads from page one, so two loads run at once here, and the
  // result has to be that of the chosen filter.
  await Promise.all([list.loadNextPage(), list.setCurrentFilterOption('invoice')]);
  await list.setCurrentSortOption('amount_total');
  const amounts = list.state.documents.map(({ amount_total: amount }) => amount!);
  expect(amounts).toEqual([...amounts].sort((a, b) => a - b));
  expect(new Set(list.state.documents.map(({ type }) => type))).toEqual(new Set(['invoice']));
});

it('takes a receipt from paper, refused until its amount is right, and lists it first', async () => {
  const { add, form, list } = await shopOf();
  // Scrolls to the end first, so that a length of 10 further down proves that the list went back
  // to its first page.
  while (!list.isLastPage) await list.loadNextPage();
  const [{ number }] = PAPERS;
  expect(await add(number, '1.2.3')).toBe(false);
  // The typed 1.2.3 is kept as 1,2: the point becomes a comma and what follows the second one is
  // dropped.
  expect([form.state.model.amount, form.submitErrorCode]).toEqual(['1,2', 'AMOUNT_DOES_NOT_MATCH']);
  expect(form.formSubmitErrors.amount).toHaveLength(1);

  expect(await add(number, '249')).toBe(true);
  expect(form.state).toMatchObject({ isOpen: false, model: { number: '' } });
  // Polled, since the list may still be loading when the submission has already answered.
  await expect.poll(() => list.state.documents[0].number).toBe(number);
  expect(list.state.documents).toHaveLength(10);
});

it('looks for a document whose answer was lost in the account', async () => {
  const { add, form, sandbox } = await shopOf();
  const [{ number }] = PAPERS;
  const path = '/api/customers/documents/receipts';
  sandbox.fault({ kind: 'status', path, times: 1 });
  expect(await add(number, '249')).toBe(false);
  expect(form.refusal.title).toContain('server.DEFAULT');
  // The receipt's answer is lost and the list request fails as well, so nobody can tell whether it
  // was taken. The third attempt meets no fault and ends as taken.
  sandbox.fault({ kind: 'lose-answer', path, times: 1 });
  sandbox.fault({ kind: 'drop', path: LIST, times: 1 });
  expect(await add(number, '249')).toBe(false);
  expect(form.refusal.title).toContain('unanswered');
  expect(await add(number, '249')).toBe(true);
});

// The first form's answer is awaited only after a second form is open, once for a wrong amount and
// once for the right one.
it.each([
  ['1', false],
  ['249', true],
])('leaves the next form alone when that of a paper with %s zł is answered: %s', async (amount, isTaken) => {
  const { add, container, form } = await shopOf();
  const adding = add(PAPERS[0].number, amount);
  form.closeForm();
  await form.openForm();
  form.setFormField('number', 'S1');
  expect(await adding).toBe(isTaken);
  expect([form.isError, form.state]).toMatchObject([false, { isOpen: true, model: { number: 'S1' } }]);
  // Of a document that was taken the form itself tells.
  expect(container.get(UI.SnackbarService).state.snackbars).toHaveLength(isTaken ? 0 : 1);
});

it('says why a document is refused, and which order has it', async () => {
  const { add, form, sandbox } = await shopOf();
  for (const { number, refusal } of PAPERS.filter((paper) => paper.refusal)) {
    await add(number, '100');
    expect(form.submitErrorCode).toBe(refusal);
  }
  await add('S999/000000000000', '100');
  expect([form.submitErrorCode, form.formSubmitErrors.number.length]).toEqual(['NOT_FOUND', 1]);

  const order = pastOrder(sandbox.world, 5007, 'one');
  // The number is built from the order's id, padded with zeros to twelve digits: an id of 42 would
  // give S000/000000000042.
  await add(`S000/${String(order.id).padStart(12, '0')}`, '100');
  expect([form.submitErrorCode, form.orderNumber]).toEqual(['DOCUMENT_ALREADY_EXIST_IN_ORDERS', order.number]);
  // The order number of the refusal before must not linger once another refusal follows.
  await add('S999/000000000000', '12,');
  expect([form.submitErrorCode, form.orderNumber]).toEqual(['DEFAULT', '']);
});

// Columns are number, kind, shortest and longest length. A first part of five characters, as in
// s1010, takes the second length, 18 instead of 17. S101 has no slash and fits no kind, so it gets
// the widest range over all kinds, 16 to 22.
it.each([
  ['S101/000026030001', 'receipt', 17, 17],
  ['s1010/000026030001', 'receipt', 18, 18],
  ['S101/F/000', 'invoice', 20, 20],
  ['S101/SP/000', 'specification', 21, 21],
  ['F1/2', 'electronic', 16, 22],
  ['S101', null, 16, 22],
])('tells by %s that it is %s', (number, type, min, max) => {
  const codes = ['receipt', 'invoice', 'specification', 'electronic'];
  const warnings: string[] = [];
  // The kinds count although isEnabled is false, since only the presence of that key matters. The
  // unknown code proforma yields a warning and no pattern.
  const entries = [...codes.map((code) => ({ code, regex: '^.+$', isEnabled: false })), { code: 'proforma' }];
  const patterns = readPatterns(JSON.stringify(entries), (message) => warnings.push(message));
  expect(checkNumber(number, patterns)).toMatchObject({ type, min, max, firstLetters: ['S', 'F'] });
  expect(warnings).toEqual(['Regex code not supported: proforma']);
});
