/*
 * Checks through the real repository that a poorer answer doesn't replace the offer a list has
 * shown.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { ProductGQL } from '../identifiers';
import { seenOffer } from './seenOffers';

it('keeps what a list showed of a product, also when somebody then asks for its name alone', async () => {
  const { container } = await startShop({ chunks: ['Catalogue'] });
  const repository = container.get(ProductGQL.ProductGQLRepository);
  await repository.getProductOffersByProduct('productId', [9018], ['BASE', 'PRICE', 'GALLERY']);
  const shown = seenOffer(9018);
  expect(shown).toMatchObject({ product_id: 9018, price_gross: expect.any(Number), gallery: expect.any(Array) });
  await repository.getProductOffersByProduct('productId', [9018], ['PRODUCT_ID', 'NAME']);
  // `toBe` wants the very same object. The second answer has no gallery, so `rememberOffers` skips
  // it and the first stays.
  expect(seenOffer(9018)).toBe(shown);
});
