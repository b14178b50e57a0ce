import type { Page } from '@playwright/test';
import type { Shop } from '../Shop';
import { frontButton } from '../locators';
import { test as inBrowser } from '../browserTest';
import { expect, test } from '../test';
import { hasNotes, takePhoto } from '../photos';
import { seeHeading } from './customerSteps';
import { formOn, FORM_PAGE } from './formSteps';
import { STALA } from './orderSteps';

async function openPhotos(shop: Shop) {
  await shop.start();
  await shop.open(FORM_PAGE);
  await formOn(shop.page).getByRole('switch', { name: 'Dodaj zdjęcia' }).tap();
  return formOn(shop.page).getByRole('button', { name: 'Wybierz zdjęcie' });
}

/** The platform gets it upright, small enough for its form, and without the place where it was taken. */
async function expectPhoto(page: Page, pick: () => Promise<unknown>, expected = [1200, 1600]) {
  const [request] = await Promise.all([page.waitForRequest('**/api/files'), pick()]);
  const content = (request.postDataJSON() as { content: string }).content;
  expect(hasNotes(Buffer.from(content, 'base64'))).toBe(false);
  const size = await page.evaluate(async (photo) => {
    const image = Object.assign(new Image(), { src: `data:image/jpeg;base64,${photo}` });
    await image.decode();
    return [image.naturalWidth, image.naturalHeight];
  }, content);
  expect(size).toEqual(expected);
}

for (const platform of ['android', 'ios'] as const) {
  test.describe(platform, () => {
    test.use({ platform });

    test("a camera's photos go with a form", async ({ page, phone, shop }) => {
      const add = await openPhotos(shop);
      await add.tap();
      await expect(add).toBeEnabled();
      await expect(page.getByRole('alertdialog')).toHaveCount(0);
      phone.camera.next = await takePhoto(page);
      expect(phone.camera.next.length).toBeGreaterThan(3_000_000);
      for (const number of [1, 2]) {
        await expectPhoto(page, () => add.tap());
        await formOn(page).getByText(`obrazek${number}`).waitFor();
      }
    });

    test('an invoice that is named by its number is saved and shown', async ({ page, phone, shop }) => {
      await shop.start({ customer: STALA });
      const { data } = await shop.api('GET /api/customers/orders/search?filter={"phrase":"Pralka"}');
      await shop.open(`/profile/order/${data.elements[0].number}`);
      await seeHeading(page, 'Podsumowanie');
      await frontButton(page, 'Pobierz fakturę').tap();
      await expect.poll(() => phone.files.shown).toEqual([expect.stringMatching(/Documents\/FV-[\w-]+\.pdf$/)]);
      expect(String(phone.files.saved.get(phone.files.shown[0]))).toMatch(/^%PDF/);
    });
  });
}

test.describe(() => {
  test.use({ platform: 'ios' });

  test('whoever keeps their photos to themselves is led to the settings', async ({ page, phone, shop }) => {
    phone.camera.answer = 'denied';
    const add = await openPhotos(shop);
    await add.tap();
    await frontButton(page, 'Otwórz ustawienia').tap();
    await expect.poll(() => phone.calls('NativeSettings', 'open')).toHaveLength(1);
  });
});

inBrowser("a browser takes a camera's photo too", async ({ page, shop }) => {
  const add = await openPhotos(shop);
  const pick = async (name: string, mimeType: string, buffer: Buffer) => {
    const chooser = page.waitForEvent('filechooser');
    await add.tap();
    await (await chooser).setFiles({ name, mimeType, buffer });
  };
  const photo = await takePhoto(page);
  await expectPhoto(page, () => pick('IMG_2041.jpg', 'image/jpeg', photo));
  await formOn(page).getByText('obrazek1').waitFor();

  // A whole conversation, which stays wide enough to be read.
  const conversation = await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1080, height: 15_000 });
    return canvas.toDataURL().split(',')[1];
  });
  const long = Buffer.from(conversation, 'base64');
  await expectPhoto(page, () => pick('Screenshot.png', 'image/png', long), [372, 5164]);
});
