/*
 * Visits the customer's own reviews, the reviews of a product, the seller's addresses for returns
 * and complaints, and the rating of a whole order. The helpers here open the customer's list and
 * build on each other, while product stops use shared steps on the page of their `product`. Those
 * that send or break something are marked `isAlone`, apart from the single rating, which ends at
 * its alert.
 */
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import { BUYER, fillOpinions, rateOrder } from '../../account/purchaseSteps';
import { openRatings, openReviewForm, openReviews } from '../../shopping/reviewSteps';
import type { Page } from '@playwright/test';
import { tab } from '../../locators';
import type { Stop } from '../Stop';

async function openOwnReviews(page: Page) {
  await openAccount(page);
  await tapButton(page, 'Moje opinie');
  await seeHeading(page, 'Moje opinie');
}

/**
 * The button is searched for inside the cards, so one with the same name elsewhere on the page is
 * not tapped. The wait is for the text field, which `write-failed` relies on too.
 */
async function openForm(page: Page) {
  await openOwnReviews(page);
  await page.locator('.ui-card').getByRole('button', { name: 'Dodaj opinię' }).first().tap();
  await page.getByLabel('Treść opinii').waitFor();
}

/**
 * The tab bears the same name as the page, so the page must be open before it is tapped.
 */
async function openWritten(page: Page) {
  await openOwnReviews(page);
  await tab(page, 'Moje opinie').tap();
}

export const opinions: Stop[] = [
  {
    name: 'to-write',
    customer: BUYER,
    async go(page) {
      await openOwnReviews(page);
      await page.getByText('Data zakupu').first().waitFor();
    },
  },
  {
    name: 'written',
    customer: 'anna@example.test',
    async go(page) {
      await openWritten(page);
      await page.getByText('Dodano').first().waitFor();
    },
  },
  {
    name: 'written-none',
    customer: BUYER,
    async go(page) {
      await openWritten(page);
      await seeHeading(page, 'Nie ma tu jeszcze opinii');
    },
  },
  { name: 'write', customer: BUYER, go: openForm },
  {
    name: 'write-failed',
    customer: BUYER,
    expectedErrors: [/500/],
    isAlone: true,
    // Only the scale of ratings fails. `openForm` still has to find its text field, so the form
    // itself loads and the error stands inside it. The fault comes first because opening the form
    // asks for the scale.
    async go(page, { sandbox }) {
      await sandbox.fault({ kind: 'status', path: '/_app/opinion/opinions/object/*' });
      await openForm(page);
      await seeHeading(page, 'Nie udało się wczytać skali ocen');
    },
  },
  { name: 'list', product: 9018, go: openReviews },
  { name: 'none', product: 9011, go: openReviews },
  {
    name: 'no-match',
    product: 9019,
    // The product has reviews, but none confirmed by a purchase, so the filter empties the list.
    // `none` shows a product that has no reviews at all.
    async go(page) {
      await openReviews(page);
      await page.getByText('Tylko potwierdzone zakupem').tap();
      await seeHeading(page, 'Nie ma jeszcze takich opinii');
    },
  },
  {
    name: 'details',
    product: 9018,
    async go(page) {
      await openReviews(page);
      await tapButton(page, /Marta z Torunia/);
      await seeHeading(page, 'Szczegóły oceny');
    },
  },
  ...Object.entries({ 'seller-returns': /zwrot/i, 'seller-complaints': /reklamac/i }).map(([name, link]): Stop => ({
    name,
    product: 9008,
    // Serves two stops built from the object above, its keys being the names and its patterns the
    // links: `seller-returns` taps the button matching 'zwrot', `seller-complaints` the one
    // matching 'reklamac'. Both end at a heading that begins with 'Adres do'.
    async go(page) {
      await page.locator('.marketplace-seller button').first().tap();
      await page.getByRole('dialog').getByRole('button', { name: link }).tap();
      await seeHeading(page, /^Adres do /);
    },
  })),
  {
    name: 'form',
    product: 9018,
    customer: 'anna@example.test',
    async go(page, { shop }) {
      await openReviews(page);
      await openReviewForm(shop);
    },
  },
  {
    name: 'ratings',
    product: 9018,
    async go(page, { shop }) {
      await openReviews(page);
      await openReviewForm(shop);
      // `nth` counts from zero, so this taps the fourth label of the first rating.
      await (await openRatings(shop)).first().locator('label').nth(3).tap();
      await tapButton(page, 'Zapisz ocenę');
      await page.getByRole('alert').waitFor();
    },
  },
  { name: 'rate-order', customer: BUYER, go: (_page, { shop }) => rateOrder(shop, [9018]) },
  {
    name: 'rate-order-partly',
    customer: BUYER,
    isAlone: true,
    expectedErrors: [/422/, /Some opinions were added/],
    // The form starts with three products, as the three texts in `rate-order-done` show. Unticking
    // the last one leaves two, and of their two texts the second contains a word that gets
    // refused, hence '1 z 2'. Both the refusal and the partial success are listed as expected
    // errors.
    async go(page, { shop }) {
      await rateOrder(shop, [9018]);
      await page.locator('fieldset.product').last().getByRole('checkbox').first().tap();
      await fillOpinions(page, ['Polecam', 'cenzura']);
      await page.getByRole('checkbox', { name: /Akceptuję/ }).tap();
      await tapButton(page, 'Wyślij opinie');
      await page.getByText('Wysłane opinie: 1 z 2', { exact: true }).waitFor();
    },
  },
  {
    name: 'rate-order-done',
    customer: BUYER,
    isAlone: true,
    async go(page, { shop }) {
      await rateOrder(shop, [9018]);
      // One text for each of the three products; the consent must be ticked before sending.
      await fillOpinions(page, ['Polecam', 'Polecam', 'Polecam']);
      await page.getByRole('checkbox', { name: /Akceptuję/ }).tap();
      await tapButton(page, 'Wyślij opinie');
      await seeHeading(page, 'Dziękujemy za opinie');
    },
  },
];
