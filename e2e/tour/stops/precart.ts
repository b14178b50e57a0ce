import { addToCart, button, chooseWarranty, dialog, openCart, PHONE, SET } from '../../extrasSteps';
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
      const precart = await addToCart(page);
      await button(precart, 'Dalej').tap();
      await button(precart, /^Dodaj:/)
        .first()
        .tap();
      await button(precart, /^Dodano:/).waitFor();
    },
  },
  {
    name: 'line-accessories',
    cart: [PHONE],
    async go(page) {
      await openCart(page);
      await button(page, /^Dobierz akcesoria/).tap();
      await button(dialog(page, 'Dobierz akcesoria'), /^Dodaj:/)
        .first()
        .waitFor();
    },
  },
];
