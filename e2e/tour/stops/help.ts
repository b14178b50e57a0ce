/*
 * Leads the tour to the help centre, its articles, the guides and the contact form. Stops with a
 * `link` start on that page, and several of them only wait for a text that shows it has rendered;
 * the others tap their way there, the searching ones through `openHelp`. A `go` usually ends in a
 * wait, so that the screen is ready when its promise resolves.
 */
import type { Page } from '@playwright/test';
import { addPhoto, fillForm, formOn, FORM_PAGE } from '../../account/formSteps';
import { openAccount, seeHeading, tapButton } from '../../account/customerSteps';
import { write } from '../../finger';
import type { Stop } from '../Stop';

/**
 * Long enough, at 3,100,000 characters, for the form to refuse the photo. `form-filled` waits for
 * that refusal, so a string the form accepts would leave the stop hanging until it times out.
 */
const TOO_BIG = 'x'.repeat(3_100_000);

/**
 * Without `search` the box stays untouched and the centre's first view remains. A term is typed
 * only after the heading shows.
 */
const openHelp = async (page: Page, search = '') => {
  await openAccount(page);
  await tapButton(page, 'Centrum pomocy');
  await seeHeading(page, 'Centrum pomocy');
  if (search) await write(page.getByRole('searchbox', { name: 'Wyszukaj w centrum pomocy' }), search);
};

export const help: Stop[] = [
  { name: 'start', customer: 'anna@example.test', go: (page) => openHelp(page) },
  {
    name: 'results',
    customer: 'anna@example.test',
    async go(page) {
      // The awaited question does not contain the typed term, so changing either means checking
      // again that one still finds the other.
      await openHelp(page, 'zamówieni');
      await page.getByText('Gdzie jest moja paczka?').waitFor();
    },
  },
  {
    name: 'not-found',
    customer: 'anna@example.test',
    async go(page) {
      await openHelp(page, 'hulajnoga');
      await page.getByText('Brak wyników wyszukiwania').waitFor();
    },
  },
  {
    name: 'answer',
    link: '/centrum-pomocy/platnosci?scrollTo=7505&tab=',
    go: (page) => page.getByText('Zapłać ponownie').waitFor(),
  },
  {
    name: 'tabs',
    link: '/centrum-pomocy/karta-podarunkowa',
    go: (page) => page.getByText('Jak długo ważna jest karta?').waitFor(),
  },
  {
    name: 'track-order',
    link: '/centrum-pomocy/sledzenie-zamowienia',
    go: (page) => page.getByText('Otwórz czat').waitFor(),
  },
  {
    name: 'contact-form',
    link: '/centrum-pomocy/formularz-kontaktowy',
    go: (page) => page.getByLabel('Wiadomość').waitFor(),
  },
  {
    name: 'guide',
    link: '/poradniki/telewizory/jaki-telewizor-wybrac',
    go: (page) => page.getByText('Zmierz odległość').waitFor(),
  },
  {
    name: 'guides',
    async go(page) {
      await page.getByRole('tab', { name: 'Kategorie' }).tap();
      await tapButton(page, 'Poradniki');
      await seeHeading(page, 'Najnowsze wpisy');
    },
  },
  { name: 'form', link: FORM_PAGE, go: (page) => formOn(page).getByLabel('Imię').waitFor() },
  {
    name: 'form-filled',
    link: FORM_PAGE,
    // One photo is accepted before the other is refused, so the screen holds both the listed
    // 'obrazek1' and the message about size. Waiting between the two keeps the results apart.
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
    // Nothing is filled in before sending, which is what brings up the message about the missing
    // address.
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
