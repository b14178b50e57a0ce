/*
 * These stops bring the app to its views of extra services, on a product, in the cart, for one
 * cart line and for the order as a whole. The data fields of a stop set the starting point, such
 * as the product, the cart contents or services already prepared, and `go` then does the taps from
 * there. Stops that need the cart open it first, since the buttons they look for are in it.
 */
import { drawer, openCart, openSection, PHONE, servicesView, WASHER, withServices } from '../../buying/extrasSteps';
import { dialog, exactButton } from '../../locators';
import type { Stop } from '../Stop';

/**
 * Shared by the stops that differ only in customer, cart and prepared services. The wait for the
 * postcode text makes it end on the opened view, not merely on the tap.
 */
const openLineServices: Stop['go'] = async (page) => {
  await openCart(page);
  await exactButton(page, 'Usługi').tap();
  await page.getByText('Usługi dla kodu pocztowego').waitFor();
};

export const productServices: Stop[] = [
  {
    name: 'menu',
    product: PHONE,
    async go(page) {
      await openSection(page, /Usługi/);
      await servicesView(page)
        .getByRole('checkbox', { name: /^Szkło/ })
        .tap();
    },
  },
  {
    name: 'wraps',
    product: PHONE,
    async go(page) {
      await openSection(page, /Usługi/);
      await servicesView(page)
        .getByRole('checkbox', { name: /^Pakowanie/ })
        .tap();
      // Looked for inside the drawer only, and after the wrapping checkbox has been tapped.
      await exactButton(drawer(page), /^Miętowe/).tap();
    },
  },
  {
    name: 'description',
    product: WASHER,
    async go(page) {
      await exactButton(page, 'Szczegóły usługi: Wniesienie do mieszkania').tap();
      await exactButton(page, 'Dodaj usługę').waitFor();
    },
  },
  {
    name: 'cart',
    cart: [{ offer: PHONE * 10, quantity: 2 }],
    prepare: withServices([811, 832, 42_241], [841]),
    async go(page) {
      await openCart(page);
      // Centres the title in the viewport, so that what stands around it is in view too.
      await page.getByText('Wybrane usługi').evaluate((title) => title.scrollIntoView({ block: 'center' }));
    },
  },
  { name: 'of-line', cart: [WASHER], prepare: withServices([801]), go: openLineServices },
  {
    name: 'of-line-with-plus',
    customer: 'plus@example.test',
    cart: [PHONE],
    prepare: withServices([811, 832]),
    go: openLineServices,
  },
  {
    name: 'plus-offer',
    cart: [WASHER],
    prepare: withServices([801]),
    async go(page) {
      await openCart(page);
      await exactButton(page, /Zapłać mniej za usługi/).tap();
      await dialog(page, /^Z Quendrix Plus/).waitFor();
    },
  },
  {
    name: 'plus-line',
    cart: [9030],
    async go(page) {
      await openCart(page);
      await exactButton(page, 'Pokaż wszystkie').tap();
    },
  },
  {
    name: 'standalone',
    cart: [PHONE],
    async go(page) {
      await openCart(page);
      await exactButton(page, /^Usługi do zamówienia/).tap();
      await drawer(page)
        .getByRole('checkbox', { name: /^Powiadomienia/ })
        .tap();
    },
  },
];
