/*
 * Gives four ways to the extra protection sold with a phone. The first three begin at the product
 * and open the Gwarancja Plus section themselves, while the last begins with a cart that has been
 * prepared with a service. Each way leaves the page on the view that is to be looked at.
 */
import { openCart, openSection, openWarranty, PHONE, withServices } from '../../buying/extrasSteps';
import { dialog, exactButton } from '../../locators';
import type { Stop } from '../Stop';

export const warranties: Stop[] = [
  {
    name: 'menu',
    product: PHONE,
    async go(page) {
      await openSection(page, /Gwarancja Plus/);
      // Without this wait the visit could look at the section before its offer stands there.
      await exactButton(page, /^Pełna ochrona/).waitFor();
    },
  },
  {
    name: 'monthly',
    product: PHONE,
    async go(page) {
      await openSection(page, /Gwarancja Plus/);
      const group = await openWarranty(page);
      await group.getByText('Co miesiąc').tap();
      // Matched by its beginning, so what follows "2 lata" in the label may change.
      await group.getByRole('radio', { name: /^2 lata/ }).tap();
    },
  },
  {
    name: 'monthly-info',
    product: PHONE,
    async go(page) {
      await openSection(page, /Gwarancja Plus/);
      const group = await openWarranty(page);
      await group.getByText('Co miesiąc').tap();
      await exactButton(group, 'Płatność miesięczna').first().tap();
      await page.getByText('Cenę ochrony dzielimy').waitFor();
    },
  },
  {
    name: 'of-line',
    cart: [PHONE],
    prepare: withServices([42_241]),
    async go(page) {
      await openCart(page);
      await exactButton(page, /^Ochrona/)
        .first()
        .tap();
      await exactButton(dialog(page, 'Dodatkowa ochrona'), 'Zrezygnuj').waitFor();
    },
  },
];
