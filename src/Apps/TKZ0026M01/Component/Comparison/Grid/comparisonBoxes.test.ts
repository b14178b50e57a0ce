import { expect, it } from 'vitest';
import type { Offer } from '@/services/product/records';
import { kindOfBox, wishListBoxOf } from '../../Offer/Box/offerBoxes';
import { comparisonBoxOf } from './comparisonBoxes';

it.each([
  ['Przedsprzedaż - Produkcja Zunt', null, 'OfferAvailablePreorderBox', 'ComparisonOfferPreorderBox'],
  ['Dostępny od ręki', 'Wkrótce', 'OfferPreview', 'ComparisonOfferPreview'],
  ['Marketplace E-Kod', null, 'OfferEcodeBox', 'ComparisonOfferUnavailableBox'],
  ['Produkt archiwalny QX', null, 'OfferUnavailableBox', 'ComparisonOfferArchivalBox'],
  ['Nowa karta podarunkowa', null, 'OfferUnavailableBox', 'ComparisonOfferUnavailableBox'],
  ['Produkt gratisowy', null, 'OfferGratis', 'ComparisonOfferGratis'],
])('shows "%s" (preview: %s) as %s on the wish list and as %s in a comparison', (name, preview_info, ...boxes) => {
  const offer = { availability: { name }, preview_info } as Offer;
  expect([wishListBoxOf(offer), comparisonBoxOf(offer)]).toEqual(boxes);
});

it("stresses a preorder's date", () => {
  const offer = { availability: { display_name: 'Premiera 30-03-2026' } } as Offer;
  expect(kindOfBox('OfferAvailablePreorderBox').noteOf!(offer)).toBe('Premiera <strong>30-03-2026</strong>');
});
