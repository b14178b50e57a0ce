import { expect, test } from '../phone';

test('the phone opens a link, goes back through the application and puts it aside', async ({ page, phone }) => {
  await page.addInitScript(() => localStorage.setItem('skipSplashScreen', '1'));
  await page.goto('/');
  const start = page.getByRole('tab', { name: 'Start' });
  await expect(start).toHaveAttribute('aria-selected', 'true');

  await phone.emit('App', 'appUrlOpen', { url: 'zuntqx://open/%2Fprofile%2Forder%2Flist' });
  await expect(page.getByRole('heading', { name: 'Moje zamówienia' })).toBeVisible();
  await phone.emit('App', 'backButton');
  await expect(page.getByRole('heading', { name: 'Moje zamówienia' })).toBeHidden();
  await phone.emit('App', 'backButton');
  await expect(start).toHaveAttribute('aria-selected', 'true');

  expect(await phone.calls('App', 'minimizeApp')).toHaveLength(0);
  await phone.emit('App', 'backButton');
  expect(await phone.calls('App', 'minimizeApp')).toHaveLength(1);
});

test('a newer version is offered, and the back button does not push the offer aside', async ({ page, phone }) => {
  phone.answers.AppUpdate.getAppUpdateInfo = { availableVersionCode: '31600001' };
  await page.goto('/');
  const offer = page.getByRole('dialog', { name: 'Dostępna jest nowa wersja' });
  await expect(offer).toBeVisible();
  await phone.emit('App', 'backButton');
  await page.getByRole('button', { name: 'Aktualizuj' }).tap();
  expect(await phone.calls('AppUpdate', 'openAppStore')).toHaveLength(1);
  await page.getByRole('button', { name: 'Nie teraz' }).tap();
  await expect(offer).toBeHidden();
});
