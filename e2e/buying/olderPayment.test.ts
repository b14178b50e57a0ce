import { COMPANY_ADDRESS } from '../../sandbox/checkoutSteps';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { reachSummary } from '../../sandbox/orderSteps';
import { frontButton, heading } from '../locators';
import { expect, test } from '../test';
import { SPEAKER } from './cartSteps';
import { acceptRegulations, goOn, reachPayment, seeDrawer, withChoices } from './checkoutSteps';
import { amountIn, atBank, placed } from './orderSteps';

const AIR_CONDITIONER = 9050;
const WARRANTY = 41_120;

// The retailer's cart alone, which has a checkout of its own.
test.use({ entry: 'olderCheckout.html' });

test('a company leases without its warranty, and takes its second thoughts back', async ({ page, shop }) => {
  await shop.start({
    customer: 'firma@example.test',
    cart: [AIR_CONDITIONER],
    async prepare(api) {
      const [{ cart_item: item }] = (await api('GET /api/carts/items')).data.elements;
      await api('PUT /api/carts/services/multiple', [{ serviceId: WARRANTY, parentHash: item.hash }]);
      await reachSummary(api, { payment: PaymentId.LEASING, addresses: [COMPANY_ADDRESS], transport: { day: null } });
    },
  });
  await reachPayment(page);
  await goOn(page, 'Przejdź do adresu');
  await frontButton(await seeDrawer(page, 'Leasing nie obejmuje ochrony'), 'Usuń ochronę i przejdź dalej').tap();
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  await heading(page.locator('.cart-summary'), 'Twoje dane').waitFor();
  await frontButton(page, /^Kupuję/).tap();

  await frontButton(page, 'Przejdź do wniosku').tap();
  const timer = page.getByRole('timer');
  await timer.waitFor();
  await frontButton(page.getByRole('banner'), 'Zamknij').tap();
  const question = await seeDrawer(page, 'Przerwać płatność?');
  await expect(timer).toBeHidden();
  await frontButton(question, 'Nie, chcę zapłacić').tap();
  await expect(timer).toBeVisible();
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Podpisz umowę');
  await heading(page, /^Dziękujemy/).waitFor();

  const [{ orders, payments, charged }, ...more] = await placed(page);
  expect([more, charged]).toEqual([[], payments[0].amount]);
  expect(orders[0].lines[0].services.map(({ name }) => name)).not.toContainEqual(
    expect.stringMatching(/gwarancja|ochrona/i),
  );
});

test('a gift card that fails keeps the choice open, and then pays a part', async ({
  page,
  shop,
  sandbox,
  expectedErrors,
}) => {
  expectedErrors.push(/500/);
  await shop.start({
    customer: 'anna@example.test',
    cart: [SPEAKER],
    prepare: withChoices(PaymentId.CASH_ON_DELIVERY),
  });
  await reachPayment(page);
  await page.getByRole('checkbox', { name: 'Karta podarunkowa' }).tap();
  await page.getByRole('checkbox', { name: /100,00/ }).tap();
  await sandbox.fault({ kind: 'status', method: 'PUT', path: '/api/carts/gift-cards/statuses', times: 2 });
  const choose = frontButton(page, 'Zapłać wybranymi kartami');
  await choose.tap();
  await expect(page.getByText('Nie udało się zmienić kart podarunkowych')).toBeVisible();
  await choose.tap();

  await expect(page.getByRole('checkbox', { name: 'Karta podarunkowa' })).toBeChecked();
  await goOn(page, 'Przejdź do adresu');
  await acceptRegulations(page);
  await goOn(page, 'Przejdź do podsumowania');
  const summary = page.locator('.cart-summary');
  await heading(summary, 'Twoje dane').waitFor();
  const total = await amountIn(summary.getByText('Do zapłaty').last().locator('..'));
  await frontButton(page, /^Kupuję/).tap();
  await heading(page, /^Dziękujemy/).waitFor();
  const [{ orders, payments }] = await placed(page);
  expect([payments[0].amount, orders[0].total]).toEqual([total, total + 100_00]);
});
