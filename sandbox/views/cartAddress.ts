import { type CartShare, isAfter } from '../cartShares';
import { RETAILER } from '../model/cart/basket';
import { addressesOf, hasRequiredConsents, needsInstallation } from '../model/cart/cartAddresses';
import { paymentsOf } from '../model/cart/cartPayments';
import type { CartAddress } from '../world';

/** From this amount on a company pays the tax to an account of its own, which only some payments can do. */
const SPLIT_PAYMENT_FROM = 1_500_000;

const BLANK = Object.fromEntries(
  'first_name last_name company_name email street house_number apartment_number city postcode nip phone'
    .split(' ')
    .map((field) => [field, null]),
);

export const addressShare: CartShare = {
  show(basket, view, totals) {
    const { cart } = basket;
    const addresses = addressesOf(basket);
    view.addresses = Object.values(addresses).map((address) => ({
      ...BLANK,
      ...Object.fromEntries(Object.entries(address).filter(([, value]) => value !== undefined)),
    }));
    Object.assign(view.parameters, {
      same_billing_address: !addresses.billing,
      same_shipping_address: !addresses.shipping,
    });
    if (!view.legacy_cart) return;

    const canSplit = paymentsOf(basket).own?.method.strategies?.includes('SPLIT_PAYMENT');
    Object.assign(view.legacy_cart, {
      is_proforma: Boolean(cart.invoice?.is_proforma),
      invoice_type: cart.invoice?.type ?? 0,
    });
    Object.assign(view.legacy_cart._embedded, {
      accountAddress: summaryAddress(addresses.main),
      transportAddress: summaryAddress(addresses.shipping ?? addresses.main),
      billingAddress: summaryAddress(addresses.billing ?? addresses.main),
      billingRecipientAddress: summaryAddress(addresses.billing_recipient),
      installationSiteAddress: summaryAddress(addresses.installation_site),
      sameTransportAddress: !addresses.shipping,
      sameBillingAddress: !addresses.billing,
      displayInstallationAddress: needsInstallation(basket),
      splitPayment: {
        potential_split_payment: totals.bySeller[RETAILER].total >= SPLIT_PAYMENT_FROM,
        status: Boolean(canSplit) || paymentsOf(basket).own?.method.kind === 'leasing',
      },
    });
  },

  check(basket, step) {
    if (!isAfter(step, 'address')) return undefined;
    if (!basket.cart.addresses?.main) return { error_code: 'cart_address_required', to_step: 'address' };
    return hasRequiredConsents(basket) ? undefined : { error_code: 'cart_consents_required', to_step: 'address' };
  },

  linesChanged(basket) {
    if (!needsInstallation(basket)) delete basket.cart.addresses?.installation_site;
  },
};

/** As the retailer's own cart names its fields. */
function summaryAddress(address: CartAddress | undefined) {
  if (!address) return null;
  const { company_name, phone, client_type, country, ...same } = address;
  return {
    ...same,
    address_type: client_type,
    company: company_name,
    phone_number: phone,
    country: country.toUpperCase(),
  };
}
