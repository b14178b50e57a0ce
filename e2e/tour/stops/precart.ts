/*
 * Lists the stops around the drawer that opens after a product is added to the cart, and one for
 * accessories offered in the cart itself. The helper addToCart does the adding and returns the
 * drawer, which the accessories stop uses to keep its taps inside it.
 */
import { addToCart, chooseWarranty, openCart, PHONE, SET } from '../../buying/extrasSteps';
import { dialog, exactButton } from '../../locators';
import type { Stop } from '../Stop';

export const precart: Stop[] = [
  { name: 'drawer', product: 9006, go: addToCart },
  { name: 'warranties', product: PHONE, go: addToCart },
  {
    name: 'set',
    product: SET,
    async go(page) {
      await addToCart(page);
      await chooseWarranty(page);
    },
  },
  {
    name: 'accessories',
    product: PHONE,
    async go(page) {
      // Keeps the returned drawer, so the buttons below are searched for in it and not on the
      // product page underneath.
      const precart = await addToCart(page);
      await exactButton(precart, 'Zobacz akcesoria').tap();
      await exactButton(precart, /^Dodaj:/)
        .first()
        .tap();
      // The label changes once the accessory is in the cart. No first() is used here, so exactly
      // one added accessory is expected.
      await exactButton(precart, /^Dodano:/).waitFor();
    },
  },
  {
    name: 'line-accessories',
    cart: [PHONE],
    async go(page) {
      await openCart(page);
      await exactButton(page, 'Akcesoria').tap();
      // Limited to the dialog; the stop ends when there is something to add, and leaves the cart
      // unchanged.
      await exactButton(dialog(page, 'Akcesoria'), /^Dodaj:/)
        .first()
        .waitFor();
    },
  },
];
