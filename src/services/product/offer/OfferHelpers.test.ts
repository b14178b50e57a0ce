/*
 * Pins down how offers are read for display: the identifier chosen, the codes of sets, the end of
 * a code price, the order of the gallery, the rounding of ratings and the box for an availability.
 * Each case builds a small offer from two factories and states just the members it is about. The
 * expected values therefore document the fallbacks, which matter more here than the plain reads.
 */
import { describe, expect, it, vi } from 'vitest';
import { capitalizeWords } from '@/framework/utils/text/capitalizeWords';
import {
  getMainCategory,
  getOfferAttribute,
  getOfferEans,
  getOfferGalleryItems,
  getOfferItemId,
  getOpinionsAverages,
  getVariantOfferKey,
  isOutletOffer,
  roundRatingToHalf,
} from './OfferHelpers';
import { hasActiveCodePrice, isAppOnlyPromoPrice } from '../prices/PriceDisplayHelpers';
import { getOfferBoxComponentName } from './OfferViewHelpers';
import type { Offer } from '../records';

/**
 * The helpers search by `original_name`. Called without values, it gives an attribute that exists
 * but is empty, which must read the same as a missing one.
 */
const attribute = (original_name: string, ...values: string[]) => ({ name: original_name, original_name, values });
/**
 * The `product_id` of 0 is falsy on purpose of the fallback: unless a case sets its own, the
 * identifier comes from `id`, which is 7.
 */
const offer = (members: Partial<Offer>): Offer => ({ id: 7, product_id: 0, name: 'Pralka', ...members });

describe('an offer', () => {
  // The rows follow the order of precedence: grouped identifiers beat the `erp_id` attribute, so
  // "3" is ignored in the first row. An `erp_id` without values gives way to `pre_index`, then
  // come `product_id` and `id`.
  it.each<[Partial<Offer> | null, string]>([
    [{ grouped_identifiers: { erp_id: ['1', '2'] }, system_attributes: [attribute('erp_id', '3')] }, '1, 2'],
    [{ system_attributes: [attribute('erp_id', '3'), attribute('pre_index', '4')] }, '3'],
    [{ system_attributes: [attribute('erp_id'), attribute('pre_index', '4')] }, '4'],
    [{ product_id: 9 }, '9'],
    [{}, '7'],
    [null, ''],
  ])('%j is known as "%s"', (members, id) => {
    // Null is passed on as it is, while `{}` is truthy and becomes an offer.
    expect(getOfferItemId(members && offer(members))).toBe(id);
  });

  it('reads as empty where it has nothing', () => {
    expect(getOfferAttribute(null, 'ean')).toBeNull();
    expect(getOfferAttribute(offer({}), 'ean', true)).toBeNull();
    expect(getMainCategory(offer({}))).toBeNull();
    expect(getOpinionsAverages(offer({}))).toBeUndefined();
    expect(getOfferGalleryItems(offer({}))).toEqual([]);
    expect(getVariantOfferKey(offer({}), 'Kolor')).toBe('');
    expect([isOutletOffer, isAppOnlyPromoPrice, hasActiveCodePrice].some((test) => test(offer({})))).toBe(false);
  });

  // `is_product_set` alone decides which attribute is read. The codes of the set stay out of the
  // result for a single product even when both attributes are there.
  it('has the codes of a set when it is one', () => {
    const system_attributes = [attribute('ean', '1'), attribute('product_set_ean', '2', '3')];
    expect(getOfferEans(offer({ system_attributes }))).toEqual(['1']);
    expect(getOfferEans(offer({ system_attributes, is_product_set: true }))).toEqual(['2', '3']);
    expect(getOfferAttribute(offer({ system_attributes }), 'product_set_ean', true)).toBe('2, 3');
  });

  it('loses its code price with the last piece', () => {
    // Without an argument there is no hot deal, so no quantity limits the price; with 0 the deal
    // exists but all 5 pieces are gone.
    const price = (remaining_quantity?: number) => {
      const hot_deal = remaining_quantity === undefined ? null : { quantity_promoted: 5, remaining_quantity };
      const _for_action_price = { code: 'MARZEC', code_price: { amount: 9900, currency: 'PLN' }, hot_deal };
      return hasActiveCodePrice(offer({ promotionPricesSalesChannel: { web: { _for_action_price } } }));
    };
    expect([price(), price(1), price(0)]).toEqual([true, true, false]);
  });
});

describe('the gallery', () => {
  // Each item carries the whole offer, which would bloat the expectations. `toEqual` ignores
  // members that are undefined, so blanking it is enough.
  const shown = (members: Partial<Offer>) =>
    getOfferGalleryItems(offer(members)).map((item) => ({ ...item, offer: undefined }));
  const picture = { type: 'PICTURE', url: '1.svg', zoom: '1.svg' };

  it('shows pictures, then films, then the view from all sides', () => {
    // An empty `multimedia_order` counts as none, so the items come from the gallery and the
    // attributes.
    const media = (movies: string, views: string) => ({
      gallery: ['1.svg'],
      multimedia_order: [],
      system_attributes: [attribute('movie_link_json', movies), attribute('gallery_360_json', views)],
    });
    // Both films are kept, but of the two views only the first.
    expect(shown(media('["a","b"]', '["v/1","v/2"]'))).toEqual([
      picture,
      { type: 'VIDEO', videoId: 'a' },
      { type: 'VIDEO', videoId: 'b' },
      { type: 'PICTURE_360', src: 'v/1' },
    ]);
    // A value without brackets is a single film's identifier, and an empty list of views adds
    // nothing.
    expect(shown(media('a', '[]'))).toEqual([picture, { type: 'VIDEO', videoId: 'a' }]);

    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    // The broken film list starts with a bracket, so it is parsed and dropped instead of being
    // taken for an identifier. The one warning comes from the view, whose value must be JSON on
    // this path.
    expect(shown(media('[a', 'v/1'))).toEqual([picture]);
    expect(warn).toHaveBeenCalledOnce();
  });

  it('follows the given order alone when there is one', () => {
    const item = (attribute_code: string, attribute_value: string) => ({ attribute_code, attribute_value });
    const multimedia_order = [
      item('movie_link_json', 'a'),
      item('gallery_360_json', '[]'),
      item('gallery_360_json', 'v/1'),
      item('photo', '1.svg'),
    ];
    // `2.svg` is missing because the gallery isn't consulted, and the `[]` entry is filtered out.
    // Here a bare `v/1` is accepted as a view, unlike in the attribute.
    expect(shown({ gallery: ['2.svg'], multimedia_order })).toEqual([
      { type: 'VIDEO', videoId: 'a' },
      { type: 'PICTURE_360', src: 'v/1' },
      picture,
    ]);
  });
});

it('rounds ratings to halves', () => {
  // 4.24 doubles to 8.48, rounds to 8 and halves to 4, whereas 4.25 doubles to 8.5, rounds to 9
  // and gives 4.5.
  expect([0, 4.24, 4.25, 4.74, 4.75, 4.99].map(roundRatingToHalf)).toEqual([0, 4, 4.5, 4.5, 5, 5]);
});

// Names are compared exactly, and one that no box lists, like the third, gets
// `OfferOtherAvailable`.
it.each([
  ['Dostępny od ręki', 'OfferAvailable'],
  ['Produkt Archiwalny Outlet', 'OfferUnavailable'],
  ['Produkt archiwalny QX', 'OfferOtherAvailable'],
  ['Marketplace E-Kod', 'OfferECode'],
])('shows "%s" in the box %s', (availability, box) => {
  expect(getOfferBoxComponentName(availability)).toBe(box);
});

it('writes names in capitals as names', () => {
  expect(capitalizeWords('ŻWIRKI I WIGURY, BIELSKO-BIAŁA')).toBe('Żwirki I Wigury, Bielsko-Biała');
});
