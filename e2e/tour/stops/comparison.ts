/*
 * Shows the comparison of products, as a guest and as a customer, along with saved and shared
 * ones. Products are put in beforehand with `compared`, or comparisons are saved straight through
 * the API, so the stops only open them. `openSaved` and `saveTwo` depend on each other through the
 * title 'Na później'.
 */
import type { Page } from '@playwright/test';
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import { chooseComparisonAction, compared, openComparison, WASHERS, wished } from '../../shopping/listSteps';
import type { Visitor } from '../../Shop';
import type { Stop } from '../Stop';

const customer = 'anna@example.test';
/** A product for each box, the ordinary one without its price. */
const EVERY_KIND = [9012, 9015, 9076, 9020, 9014, 9002, 9008, 9006, 9005, 9001];
const prepare = compared([...WASHERS, 9018]);

/**
 * `openSaved` waits for the first of these titles, so a stop that uses it must have saved a
 * comparison under that name.
 */
async function saveTwo(api: Visitor) {
  await api('POST /api/customers/comparisons', { title: 'Na później', product: [9020, 9014] });
  await api('POST /api/customers/comparisons', { title: 'Pralka do nowego mieszkania', product: WASHERS });
}

async function openSaved(page: Page) {
  await openAccount(page);
  await tapButton(page, 'Porównania');
  // `exact` leaves out other buttons whose names merely contain the title.
  await page.getByRole('button', { name: 'Na później', exact: true }).waitFor();
}

/**
 * The same action leads to different headings: a customer gets the form for saving, a guest is
 * asked to log in.
 */
const afterAction = (action: string, heading: string) => async (page: Page) => {
  await openComparison(page);
  await chooseComparisonAction(page, action);
  await seeHeading(page, heading);
};

export const comparison: Stop[] = [
  { name: 'four', prepare, go: openComparison },
  {
    name: 'differences',
    prepare,
    async go(page) {
      await openComparison(page);
      await page.getByText('Tylko różnice').tap();
      // Counting starts at zero, so this is the second differing row, brought to the top of the
      // screen.
      await page
        .locator('.is-difference')
        .nth(1)
        .evaluate((row) => row.scrollIntoView({ block: 'start' }));
    },
  },
  { name: 'one', prepare: compared([9018]), go: openComparison },
  { name: 'empty', go: openComparison },
  { name: 'save', customer, prepare, go: afterAction('Zapisz porównanie', 'Zapisz porównanie') },
  { name: 'save-login', prepare, go: afterAction('Zapisz porównanie', 'Dobrze Cię widzieć') },
  {
    name: 'shared',
    link: `/share-compare?id=${WASHERS.slice(0, 2)}&activeGroup=Pralki`,
    // The link in this stop lists two washers, since an array placed in a template is joined with
    // commas.
    go: (page) => page.locator('.comparison-view').waitFor(),
  },
  { name: 'saved', customer, prepare: saveTwo, go: openSaved },
  {
    name: 'saved-details',
    customer,
    async prepare(api) {
      // `wished` returns a function that takes the API, hence the second pair of brackets. Only
      // the first product, 9012, goes on the wish list, so the others show how the box looks
      // without it.
      await wished([EVERY_KIND[0]])(api);
      await api('POST /api/customers/comparisons', { title: 'Na później', product: EVERY_KIND });
    },
    async go(page) {
      await openSaved(page);
      await tapButton(page, /^Na później/);
      await page.locator('.comparison-view').waitFor();
      await tapButton(page, 'Opcje porównania');
      await seeHeading(page, 'Opcje porównania');
    },
  },
  {
    name: 'with-similar',
    consent: 'given',
    product: WASHERS[0],
    async go(page) {
      await tapButton(page, 'Porównaj z podobnymi');
      await page.getByText('Oglądany produkt').waitFor();
    },
  },
  {
    name: 'refused',
    product: 9006,
    async go(page) {
      // Anchored at both ends, because a plain 'Porównaj' would also match 'Porównaj z podobnymi'.
      await tapButton(page, /^Porównaj$/);
      await seeHeading(page, 'Tego produktu nie da się porównać');
    },
  },
];
