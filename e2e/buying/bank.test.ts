import type { Page } from '@playwright/test';
import { PaymentId } from '../../sandbox/model/payment/paymentMethods';
import { comeBackAfter } from '../absence';
import { frontButton } from '../locators';
import { expect, test } from '../test';
import { atBank, buy, payUnheard, placed, readyToOrder, tiles } from './orderSteps';

// Paying on the page of a bank that has an application of its own.

const thanks = (page: Page) => page.getByText('Dziękujemy');

async function openBank(page: Page): Promise<{ bank: Page; wayBack: string }> {
  await buy(page);
  const opener = frontButton(page, 'Przejdź do płatności');
  const [bank] = await Promise.all([page.context().waitForEvent('page'), opener.tap()]);
  await frontButton(bank, 'Zapłać').waitFor();
  return { bank, wayBack: await wayBackOf(page) };
}

async function wayBackOf(page: Page): Promise<string> {
  return new URL(`/payment/success/hash/${(await placed(page))[0].hash}`, page.url()).href;
}

for (const platform of ['android', 'ios'] as const) {
  test.describe(platform, () => {
    test.use({ platform });

    test("the bank's application opens, and its way back leads past the page to the paid order", async ({
      page,
      phone,
      shop,
      expectedErrors,
    }) => {
      expectedErrors.push(/does not have a registered handler/);
      await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
      const { bank, wayBack } = await openBank(page);
      // The shop's terms open in a window of their own, which may be closed or stay.
      for (const isClosed of [true, false]) {
        const opening = bank.waitForEvent('popup');
        await bank.evaluate(() => void window.open('/regulamin'));
        const terms = await opening;
        await expect.poll(() => phone.browser.front).toBe(terms);
        if (isClosed) await phone.browser.leave();
      }
      phone.browser.installed.push('zubr');
      await bank.evaluate(() => void (location.href = 'zubr://pay/1'));
      await expect.poll(() => phone.browser.handedOver).toEqual(['zubr://pay/1']);
      await phone.leave();
      await phone.comeBack(wayBack);
      await expect.poll(() => phone.browser.front).toBeUndefined();
      // The bank tells the platform last.
      await expect(tiles(page)).toContainText('Czekamy na potwierdzenie');
      await payUnheard(page);
      await expect(tiles(page)).toContainText('Zapłacono');
    });

    test('a page that is closed after a visit to another application may have been paid, and nobody pays twice', async ({
      page,
      phone,
      shop,
    }) => {
      await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
      await openBank(page);
      await phone.leave();
      await phone.comeBack();
      await phone.browser.leave();
      await expect(tiles(page)).toContainText('Nie płać drugi raz');
      await payUnheard(page);
      await expect(thanks(page)).toBeVisible();
      await expect(tiles(page)).toContainText('Zapłacono');
    });

    test('whoever comes back to an application that the phone has ended finds the paid order', async ({
      page,
      phone,
      sandbox,
      shop,
    }) => {
      await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
      const { wayBack } = await openBank(page);
      await payUnheard(page);
      // The way back waits for the profile, and nobody is asked about the order until then.
      await sandbox.fault({ kind: 'slow', seconds: 4, path: '/api/customers/summaries', times: 1 });
      await phone.restart({ link: wayBack });
      let wasAsked = false;
      const asking = page.getByRole('dialog').waitFor({ timeout: 0 });
      void asking.then(() => (wasAsked = true)).catch(() => undefined);
      await expect(tiles(page)).toContainText('Zapłacono');
      await shop.settle();
      expect(wasAsked).toBe(false);
      expect(phone.browser.front).toBeUndefined();
      if (platform === 'ios') return;
      // Android hands the link over at later starts too.
      await phone.restart({ link: wayBack });
      await page.locator('.home').waitFor();
      await shop.settle();
      expect(phone.browser.front).toBeUndefined();
    });
  });
}

test('once nobody asks any more about a page that was closed, one tap leads to it again, or to another payment', async ({
  page,
  phone,
  sandbox,
  shop,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
  await openBank(page);
  await phone.leave();
  await phone.comeBack();
  await phone.browser.leave();
  await expect(tiles(page)).toContainText('Nie płać drugi raz');
  await comeBackAfter('2m', { page, sandbox });
  await expect(frontButton(page, 'Zmień sposób płatności')).toBeVisible();
  await atBank(page, frontButton(page, 'Dokończ płatność'), 'Zapłać');
  await expect(tiles(page)).toContainText('Zapłacono');
});

test.describe('an iPhone short of memory', () => {
  test.use({ platform: 'ios' });

  test("starts the application anew below the bank's page, which still leads to the order", async ({
    page,
    phone,
    shop,
  }) => {
    await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
    const { bank } = await openBank(page);
    await page.reload();
    const offer = page.getByRole('dialog', { name: 'Zamówienie czeka na płatność' });
    await expect(offer).toBeVisible();
    await frontButton(bank, 'Zapłać').dispatchEvent('click');
    await expect(tiles(page)).toContainText('Zapłacono');
    await expect(offer).toBeHidden();
    expect(phone.browser.front).toBeUndefined();
  });

  test('asks for no money that arrives after its page was closed', async ({ page, phone, shop }) => {
    await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
    await openBank(page);
    await page.reload();
    const offer = page.getByRole('dialog', { name: 'Zamówienie czeka na płatność' });
    await expect(offer).toBeVisible();
    await phone.browser.leave();
    await payUnheard(page);
    await expect(offer).toBeHidden();
    await expect(page.getByRole('dialog').filter({ hasText: 'opłacone' })).toBeVisible();
  });
});

test('a way back from a payment that is settled opens no page of the web', async ({ page, phone, shop }) => {
  await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
  await buy(page);
  await atBank(page, frontButton(page, 'Przejdź do płatności'), 'Zapłać');
  await expect(tiles(page)).toContainText('Zapłacono');
  await phone.comeBack(await wayBackOf(page));
  await shop.settle();
  expect(phone.browser.front).toBeUndefined();
  await expect(tiles(page)).toContainText('Zapłacono');
});

test('without its application the bank shows another page, which the back button leaves first', async ({
  page,
  phone,
  shop,
}) => {
  await shop.start(readyToOrder({ payment: PaymentId.FAST_TRANSFER }));
  const { bank } = await openBank(page);
  const [first, other] = [bank.url(), `${bank.url()}&step=2`];
  await bank.evaluate((url) => {
    location.href = `intent://pay#Intent;scheme=zubr;S.browser_fallback_url=${encodeURIComponent(url)};end`;
  }, other);
  await expect.poll(() => bank.url()).toBe(other);
  await phone.browser.goBack();
  expect(bank.url()).toBe(first);
  await phone.browser.goBack();
  await expect(page.getByText('Nie mamy jeszcze Twojej wpłaty')).toBeVisible();
});
