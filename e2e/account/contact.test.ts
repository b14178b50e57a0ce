import { pressBack } from '../finger';
import { expect, test } from '../test';
import { openContact } from './contactSteps';
import { logIn, logOut, openAccount, tapButton } from './customerSteps';

test('the contact form opens once, however many screens could show it, and back closes it', async ({ page, shop }) => {
  await shop.start({ customer: 'anna@example.test' });
  await openContact(page);
  await openAccount(page);
  await tapButton(page, 'Kontakt');
  await tapButton(page, 'Napisz do nas');
  const forms = page.locator('.dynamic-form');
  await expect(forms).toHaveCount(1);
  await shop.settle();
  await forms.locator('[type=submit]').tap();
  await expect(forms.locator(':focus')).toHaveAccessibleDescription(/Uzupełnij/);
  await pressBack(page);
  await expect(forms).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Napisz do nas' }).last()).toBeInViewport();
});

test('the coupons on the home tab are those of whoever is logged in', async ({ page, shop }) => {
  // The scripts of others bring two to everybody.
  await shop.start({ customer: 'anna@example.test', consent: 'given' });
  await tapButton(page, 'Kupony');
  await page.locator('ion-segment-button', { hasText: 'Tylko Twoje (6)' }).tap();
  await page.getByText('ANNA-HITY-10').waitFor();
  await openAccount(page);
  await logOut(page);
  await logIn(page, 'plus@example.test');
  await page.getByRole('heading', { name: 'Cześć, Magdalena!' }).waitFor();
  await page.getByRole('tab', { name: 'Start' }).tap();
  await page.getByText('SPOKOJ2').waitFor();
  await expect(page.locator('ion-segment-button', { hasText: 'Tylko Twoje (2)' })).toBeVisible();
  await expect(page.locator('body')).not.toContainText('ANNA-');
});
