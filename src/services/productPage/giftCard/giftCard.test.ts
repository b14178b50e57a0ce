/*
 * Checks both kinds of gift card and the handling of typed amounts. The older card is followed
 * through changes of amount, kind and look, a late list and a failed swap; the newer one through
 * its default and the customer's own amount. The last table runs `cleanAmount` and `correctAmount`
 * one after the other.
 */
import { expect, it, vi } from 'vitest';
import { ProductPage } from '../identifiers';
import { openPage } from '../testing/openPage';
import { cleanAmount, correctAmount } from './giftCardAmount';

it("keeps an older card's kind, look and amount through other choices and a return to the page", async () => {
  const { page, product, loader } = await openPage({ productId: 9005 });
  const card = page.get(ProductPage.ProductShowGiftCardService);
  await card.loadGiftCardVariants(product.state.offer!);
  expect(card.amount).toBe(10_000);

  // This label is remembered and looked for again under the other kind, and once more after the
  // way back.
  card.setSelectedPattern(card.patterns.find(({ label }) => label === 'Urodzinowy')!);
  card.setSelectedType(card.types[1]);
  expect(card.state.giftCard.selectedOffer?.product_id).toBe(9063);
  card.setSelectedType(card.types[0]);
  card.setSelectedVariant(card.state.variants[0]);
  // Typed after the variant is chosen, because choosing one overwrites the amount with its label.
  card.setCustomAmount('150');
  // The setters start swaps without returning a promise, so the test watches for the end of the
  // last one.
  await vi.waitFor(() => expect(card.state.isLoading).toBe(false));

  await loader.load({ productId: 9005 });
  // Returns at once because an amount is chosen, which leaves the typed 150 in place.
  await card.loadGiftCardVariants(product.state.offer!);
  expect(card.amount).toBe(15_000);
  expect(product.state.offer?.product_id).toBe(9062);
  expect(card.state.mainOffer?.product_id).toBe(9005);
});

it("keeps an older card's own amount, and the field for it, when the choices come late", async () => {
  const { page, product } = await openPage({ productId: 9005 });
  const card = page.get(ProductPage.ProductShowGiftCardService);
  // Not awaited yet: the field is opened and filled while the request is under way.
  const choices = card.loadGiftCardVariants(product.state.offer!);
  card.setShowCustomAmount(true);
  card.setCustomAmount('300');
  await choices;
  expect(card.state.showCustomAmount).toBe(true);
  expect(card.amount).toBe(30_000);
  // The default look is the page's own product, so no swap was needed.
  expect(card.state.giftCard.selectedOffer?.product_id).toBe(9005);
});

it('goes back to the look that is shown when another one cannot be loaded', async () => {
  const { page, product, sandbox } = await openPage({ productId: 9005 });
  const card = page.get(ProductPage.ProductShowGiftCardService);
  await card.loadGiftCardVariants(product.state.offer!);
  const { selectedPattern } = card.state.giftCard;
  // Set after the choices have arrived, so that what fails is the swap of looks.
  sandbox.fault({ kind: 'status', path: '/api/*' });
  card.setSelectedType(card.types[1]);
  await vi.waitFor(() => expect(card.state.isLoading).toBe(false));
  expect(card.state.giftCard).toMatchObject({ selectedPattern, selectedOffer: { product_id: 9005 } });
});

it('gives a newer card one amount, proposed only while the customer has chosen none', async () => {
  const card = (await openPage()).page.get(ProductPage.ProductShowNewGiftCardService);
  await card.loadGiftCardInfo(9065);
  expect(card.amount).toBe(10_000);

  card.customInputAmount = 75;
  // The typed 75 makes the amount 7500, so the list's default isn't proposed a second time.
  await card.loadGiftCardInfo(9065);
  expect(card.state).toMatchObject({ selectedPrice: 0, customInputAmount: 75 });
  card.selectedPrice = 50;
  expect(card.state).toMatchObject({ selectedPrice: 50, customInputAmount: 0 });
});

// Typed text, minimum, maximum, result. '1,5' loses its comma and becomes 15, '5' is raised to the
// minimum of 20, and a maximum of 0 sets no upper bound.
it.each([
  ['1,5', 10, 1000, '15'],
  ['25a', 20, 1000, '25'],
  ['0', 20, 1000, '20'],
  ['5', 20, 1000, '20'],
  ['5000', 20, 1000, '1000'],
  ['', 20, 1000, ''],
  ['150', 0, 0, '150'],
  ['0', 0, 0, ''],
])('takes the typed "%s" with limits of %i and %i for "%s"', (typed, minimum, maximum, amount) => {
  const limits = { minimum, maximum };
  expect(correctAmount(cleanAmount(typed, limits), limits)).toBe(amount);
});
