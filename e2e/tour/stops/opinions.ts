import { seeHeading, tapButton } from '../../account/customerSteps';
import { openRatings, openReviewForm, openReviews } from '../../shopping/reviewSteps';
import type { Stop } from '../Stop';

export const opinions: Stop[] = [
  { name: 'list', product: 9018, go: openReviews },
  { name: 'none', product: 9011, go: openReviews },
  {
    name: 'no-match',
    product: 9019,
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
      await (await openRatings(shop)).first().locator('label').nth(3).tap();
      await tapButton(page, 'Zapisz ocenę');
      await page.getByRole('alert').waitFor();
    },
  },
];
