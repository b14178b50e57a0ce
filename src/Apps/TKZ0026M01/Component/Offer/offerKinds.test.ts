import { expect, it } from 'vitest';
import { PriceService } from '@/services/common/settings/PriceService';
import type { Offer } from '@/services/product/records';
import { listingKindOf } from '../Catalogue/OfferBox/listingOffers';
import { lastSeenBoxOf } from './Box/offerBoxes';
import { installmentText } from './Installment/installmentText';

const offerThatIs = (name: string, members?: Partial<Offer>) => ({ availability: { name }, ...members }) as Offer;

it.each([
  ['Dostępny od ręki - Produkcja Zunt', 'cart', 'OfferAvailableBox'],
  ['Dostawa 5-7 dni', 'cart', 'OfferAvailableTPO'],
  ['Marketplace E-Kod', 'cart', 'OfferUnavailableBox'],
  ['Marketplace - niedostępny', 'notify', 'OfferUnavailableBox'],
  ['Produkt tylko w sklepie', 'store', 'OfferShopOnlyBox'],
  ['Karta podarunkowa', 'page', 'OfferGiftCard'],
])('"%s" offers "%s" on a listing, and is last seen in %s', (name, action, box) => {
  expect([listingKindOf(offerThatIs(name)).action, lastSeenBoxOf(offerThatIs(name))]).toEqual([action, box]);
});

it('sells nothing from a listing that is only announced, archived or without a visible price', () => {
  const actionOf = (members: Partial<Offer>) => listingKindOf(offerThatIs('Dostępny od ręki', members)).action;
  expect(actionOf({ preview_info: 'Wkrótce' })).toBe('notify');
  expect(actionOf({ availability: { name: 'Produkt archiwalny QX', type: 'archived' } })).toBeUndefined();
  expect(actionOf({ switches: { showProductPrice: false } })).toBe('page');
});

it.each([
  [1, 12_345, 'od 123,45 zł x 10'],
  [1, 2_499_990, 'od 24\u202F999,90 zł x 10'],
  [3, 12_345, 'od 123,45 zł'],
  [4, 12_345, 'od 10'],
  [1, 0, ''],
])('writes instalments in the form %d', (form, amount, text) => {
  const bankOffer = { prefix: 'od', display_strategy: form, installments_number: 10, interest_on_loan: 0 };
  const installment_amount = { amount, currency: 'PLN' };
  const prices = new PriceService();
  expect(installmentText({ ...bankOffer, installment_amount }, (...money) => prices.priceToString(...money))).toBe(
    text,
  );
});
