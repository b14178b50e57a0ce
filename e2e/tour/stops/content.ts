/*
 * Stops that open a content page by its link and wait for an element that shows its content has
 * arrived.
 */
import { formOn, FORM_PAGE } from '../../account/formSteps';
import { rememberProducts } from '../../shopping/recommendationSteps';
import type { Stop } from '../Stop';

const OFFER_FOR_YOU = '/lp,oferta-wybrana-specjalnie-dla-ciebie';

export const content: Stop[] = [
  { name: 'page', link: '/raty-0-procent', go: (page) => page.getByText('Wybierz płatność ratalną').waitFor() },
  { name: 'campaign', link: '/lp,tydzien-prania', go: (page) => page.locator('.week article').first().waitFor() },
  { name: 'page-with-form', link: FORM_PAGE, go: (page) => formOn(page).getByLabel('E-mail').waitFor() },
  {
    name: 'offer-for-you',
    consent: 'given',
    prepare: rememberProducts([100_001]),
    link: OFFER_FOR_YOU,
    // Needs both the consent and the remembered product above; the next stop opens the same link
    // with neither and gets a message instead of products.
    go: (page) => page.locator('.offer-for-you-section article').first().waitFor(),
  },
  { name: 'no-offer-for-you', link: OFFER_FOR_YOU, go: (page) => page.getByText('Nie mamy jeszcze oferty').waitFor() },
];
