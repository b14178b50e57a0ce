/*
 * Drives the wish list through the screen in three situations: a logged-in customer, a guest who
 * logs in later, and a customer whose list another session changes. A page reload stands for the
 * restart, so what is still listed afterwards was kept outside the page's memory. Faults, held
 * requests and switches are set up before the step that meets them.
 */
import { logIn, openAccount, seeHeading, tapButton } from '../account/customerSteps';
import { openWishList, wished } from './listSteps';
import { sentToScript } from './recommendationSteps';
import { expect, test } from '../test';

test(
  "a customer's heart and scales outlast a restart, and a removal can be undone",
  { tag: '@iphone' },
  async ({ page, shop, sandbox, expectedErrors }) => {
    expectedErrors.push(/Could not remove/);
    await shop.start({ customer: 'firma@example.test' });
    await shop.openProduct(9018);
    await shop.settle();
    await tapButton(page, /^Do schowka$/);
    await expect(page.getByText('Dodano do schowka')).toBeVisible();
    await tapButton(page, /^Porównaj$/);
    await expect(page.getByText('Dodano do porównania (1/4)')).toBeVisible();

    await page.reload();
    await openWishList(page);
    const actions = page.locator('.lazy-wish-offer [aria-haspopup]').first();
    await actions.tap();
    await expect(page.getByRole('button', { name: 'Usuń z porównania' })).toBeVisible();
    // Fails one DELETE only: the first removal shows the error, and the same tap repeated below
    // gets through.
    await sandbox.fault({ kind: 'status', status: 400, path: '*/wish-lists/*', method: 'DELETE', times: 1 });
    await tapButton(page, 'Usuń ze schowka');
    await expect(page.getByText('Nie udało się usunąć produktu ze schowka')).toBeVisible();
    await actions.tap();
    await tapButton(page, 'Usuń ze schowka');
    await expect(page.getByRole('heading', { name: 'Schowek jest pusty' })).toBeVisible();
    await tapButton(page, 'Cofnij');
    // Without `exact`, the name would also match the heading of the empty list, "Schowek jest
    // pusty".
    await expect(page.getByRole('heading', { name: 'Schowek', exact: true })).toBeFocused();
    await expect(page.locator('.lazy-wish-offer .offer-box-name')).toHaveCount(1);
  },
);

test("a guest's heart, tapped before the list is there, outlasts a restart and joins the customer's list", async ({
  page,
  shop,
}) => {
  // A promise runs its executor at once, so this is assigned before the route or the test can use
  // it.
  let letListThrough!: () => void;
  const tapped = new Promise<void>((resolve) => (letListThrough = resolve));
  // Holds just the first request for the lists until the heart has been tapped; later ones, such
  // as after the reload, pass freely.
  await page.route('**/wishlist/api/wish-lists', (route) => tapped.then(() => route.continue()), { times: 1 });
  await shop.start({ consent: 'given' });
  await shop.openProduct(9018);
  // Polls, since events may arrive after the tap, and looks at the type alone among everything
  // sent so far.
  const told = (type: string) =>
    expect.poll(() => sentToScript(page)).toContainEqual(expect.objectContaining({ type }));
  // Until the banner has said that the customer agrees, nothing is sent.
  await told('page.visit');
  await page.locator('.product-actions').getByRole('button', { name: 'Do schowka', exact: true }).tap();
  letListThrough();
  await expect(page.getByText('Dodano do schowka')).toBeVisible();
  await told('product.addToFavorite');

  await page.reload();
  await openWishList(page);
  await expect(page.locator('.lazy-wish-offer')).toHaveCount(1);

  await openAccount(page);
  await logIn(page, 'anna@example.test');
  await seeHeading(page, /^Cześć, /);
  await page.getByRole('tab', { name: 'Start' }).tap();
  await expect(page.locator('.lazy-wish-offer')).toHaveCount(6);
  await page.locator('.lazy-wish-offer [aria-haspopup]').first().tap();
  await tapButton(page, 'Usuń ze schowka');
  await told('product.removeFromFavorite');
});

test('a long list loads what comes near, and follows another phone through the hub', async ({
  page,
  shop,
  sandbox,
}) => {
  const customer = 'firma@example.test';
  await sandbox.control('wish_list_config_mobile', 'MICROAPP_MERCURE');
  // Products 100001 to 100030, so adding 9018 below makes a 31st entry and no duplicate.
  await shop.start({ customer, prepare: wished(Array.from({ length: 30 }, (_, index) => 100_001 + index)) });
  await openWishList(page);
  await shop.settle();
  await expect(page.locator('.lazy-wish-offer')).toHaveCount(30);
  // All 30 boxes stand, but few have a name yet. `count()` doesn't retry, so the page has to
  // settle first.
  expect(await page.locator('.lazy-wish-offer .offer-box-name').count()).toBeLessThan(8);

  const other = await shop.visit(customer);
  const Authorization = `Bearer ${(await other('GET /api/customers/summaries')).data.jwt_token}`;
  await other('POST /_app/wishlist/api/v2/wish-list-items', { itemId: '9018', type: 'product' }, { Authorization });
  // The page is neither reloaded nor touched after the other session's request, so the new entry
  // has to reach it by itself.
  await expect(page.locator('.lazy-wish-offer')).toHaveCount(31);

  await tapButton(page, 'Usuń wszystko');
  await tapButton(page, 'Tak, usuń');
  await expect(page.getByRole('heading', { name: 'Schowek jest pusty' })).toBeVisible();
});
