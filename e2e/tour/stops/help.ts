import { addPhoto, fillForm, formOn, FORM_PAGE } from '../../account/formSteps';
import { tapButton } from '../../account/customerSteps';
import type { Stop } from '../Stop';

const TOO_BIG = 'x'.repeat(3_100_000);

export const help: Stop[] = [
  { name: 'form', link: FORM_PAGE, go: (page) => formOn(page).getByLabel('Imię').waitFor() },
  {
    name: 'form-filled',
    link: FORM_PAGE,
    async go(page) {
      await fillForm(page);
      await formOn(page).getByRole('switch', { name: 'Dodaj zdjęcia' }).tap();
      await addPhoto(page, 'one');
      await formOn(page).getByText('obrazek1').waitFor();
      await addPhoto(page, TOO_BIG);
      await formOn(page).getByText('To zdjęcie jest za duże').waitFor();
      await tapButton(page, 'Pełna treść');
    },
  },
  {
    name: 'form-errors',
    link: FORM_PAGE,
    async go(page) {
      await formOn(page).getByRole('button', { name: 'Wyślij' }).tap();
      await formOn(page).getByText('Bez adresu nie odpowiemy').waitFor();
    },
  },
  {
    name: 'form-sent',
    link: FORM_PAGE,
    async go(page) {
      await fillForm(page);
      await formOn(page).getByRole('button', { name: 'Wyślij' }).tap();
      await page.getByRole('heading', { name: 'Wysłane' }).waitFor();
    },
  },
];
