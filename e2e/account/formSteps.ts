import type { Locator, Page } from '@playwright/test';
import { write } from '../finger';

/** The form with every kind of field, which editors have put into a page. */
export const FORM_PAGE = '/lp,napisz-do-nas';

export const formOn = (page: Page): Locator => page.locator('.dynamic-form').last();

/** What the picture asks to copy. */
export async function copyCaptcha(page: Page, form = formOn(page)): Promise<void> {
  const picture = form.getByAltText('Kod do przepisania');
  const letters = await picture.evaluate(async (image: HTMLImageElement) =>
    [...(await (await fetch(image.src)).text()).matchAll(/<text[^>]*>(.)/g)].map(([, letter]) => letter).join(''),
  );
  await write(form.getByLabel('Przepisz kod z obrazka'), letters);
}

export async function chooseTopic(page: Page, topic: string): Promise<void> {
  await formOn(page).getByRole('combobox', { name: 'Temat' }).or(formOn(page).getByLabel('Temat')).first().tap();
  await page.locator('.option', { hasText: topic }).tap();
}

/** By its name, since the platform refuses the same picture twice. */
export async function addPhoto(page: Page, content: string): Promise<void> {
  await pickPhoto(page, formOn(page), content);
}

export async function pickPhoto(page: Page, form: Locator, content = 'zdjęcie'): Promise<void> {
  const chooser = page.waitForEvent('filechooser');
  await form.getByRole('button', { name: 'Wybierz zdjęcie' }).tap();
  await (await chooser).setFiles({ name: 'zdjecie.png', mimeType: 'image/png', buffer: Buffer.from(content) });
}

/** As Anna, a private person. */
export async function fillForm(page: Page): Promise<void> {
  const form = formOn(page);
  await write(form.getByLabel('Imię'), 'Anna');
  await write(form.getByLabel('E-mail'), 'anna@example.test');
  await chooseTopic(page, 'Pytanie o produkt');
  await write(form.getByLabel('Wiadomość'), 'Czy ta pralka zmieści się pod blatem?');
  await form.getByRole('checkbox', { name: /Akceptuję regulamin/ }).tap();
  await copyCaptcha(page);
}
