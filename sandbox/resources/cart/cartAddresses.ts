/*
 * Stores the cart's addresses, invoice choice and consents, and builds the consent form from what
 * the cart holds. Addresses come in as a typed list or as one form for each kind and client, and
 * both end as records with the same defaults. Edits to the cart run as callbacks of one helper
 * that loads the basket, applies the edit and then touches it, so an edit that throws is never
 * followed by the touch.
 */
import { type Call, fail, type Routes } from '../../http';
import { type Basket, basketOf } from '../../model/cart/basket';
import { touch } from '../../model/cart/cart';
import { CART_CONSENTS, faultsOf, saveAddresses } from '../../model/cart/cartAddresses';
import { emailAddress, flag, list, number, object, oneOf, optional, type Shaped, text, whole } from '../../shapes';
import type { CartAddress, CartAddressType } from '../../world';

const TEXT = optional(text);
const CLIENT_TYPE = oneOf('person', 'company');
const FIELDS = {
  first_name: TEXT,
  last_name: TEXT,
  email: TEXT,
  street: TEXT,
  house_number: TEXT,
  apartment_number: TEXT,
  postcode: TEXT,
  city: TEXT,
  nip: TEXT,
  phone: TEXT,
  phone_prefix: TEXT,
  country: TEXT,
};
const ADDRESS = object({
  ...FIELDS,
  address_type: oneOf('main', 'shipping', 'billing', 'billing_recipient', 'installation_site'),
  client_type: CLIENT_TYPE,
  company_name: TEXT,
  save_as_default: optional(flag),
});

/** An address as the requests of the retailer's own cart hold it, and their names for the kinds. */
const FORM = { ...FIELDS, company: TEXT };
const KINDS: [name: string, type: CartAddressType][] = [
  ['account', 'main'],
  ['transport', 'shipping'],
  ['billing', 'billing'],
  ['billing_recipient', 'billing_recipient'],
  ['installation_site', 'installation_site'],
];

/** Who buys, where to, with which document and which consents. */
export function cartAddresses({ get, post, put, delete: remove }: Routes): void {
  put('mp/carts/addresses', (call) => {
    // The defaults are spread last so that they win over the optional fields: an address with
    // country 'DE' and no prefix goes on as 'de' and '+48'.
    const addresses = call.bodyAs(list(ADDRESS)).map((address) => ({ ...address, ...withDefaults(address) }));
    change(call, (basket) => saveAddresses(basket, addresses));
  });

  post('carts/addresses', (call) => {
    const client = call.body({ address_type: CLIENT_TYPE }).address_type;
    const addresses = KINDS.flatMap(([name, type]) => {
      // Client and kind make up the key, so a company's 'transport' form is read from
      // `company_transport_address`. The kinds are read one by one, and one without a form adds
      // nothing to the list.
      const key = `${client}_${name}_address`;
      const form = call.body({ [key]: optional(object(FORM)) })[key];
      return form ? [fromForm(form, type, client)] : [];
    });
    change(call, (basket) => saveAddresses(basket, addresses));
  });
  for (const [name, type] of KINDS) {
    // 'billing_recipient' gives `carts/billing-recipient-address`. A string pattern replaces just
    // the first underscore, which is enough while no name in KINDS has two.
    const path = `carts/${name.replace('_', '-')}-address`;
    // Works on a cart without addresses too: the optional chain skips the delete, and the basket
    // is still touched.
    remove(path, (call) => change(call, ({ cart }) => delete cart.addresses?.[type]));
    for (const [suffix, client] of [
      ['private-persons', 'person'],
      ['companies', 'company'],
    ] as const) {
      post(`${path}-${suffix}`, (call) => {
        const address = fromForm(call.body(FORM), type, client);
        // Checked before the cart is loaded for the change, so a faulty form answers 400 with its
        // faults and stores nothing. An empty object means the address is fine.
        const faults = faultsOf(address);
        if (Object.keys(faults).length > 0) fail(400, faults);
        change(call, ({ cart }) => ((cart.addresses ??= {})[type] = address));
      });
    }
  }

  get('invoices/choices', ({ version }) =>
    version === 'v1'
      ? { 0: 'tkz_cart_flow_bundle.invoice.einvoice', 1: 'tkz_cart_flow_bundle.invoice.paperinvoice' }
      : ['tkz_cart_flow_bundle.invoice.einvoice'],
  );
  post('carts/invoice/type', (call) => {
    const { invoice_type: type, is_proforma } = call.body({ invoice_type: whole(0, 1), is_proforma: optional(flag) });
    change(call, ({ cart }) => (cart.invoice = { type, is_proforma }));
  });
  // Every order gets its document, and nobody here writes to consultants.
  post('carts/invoice/status', (call) => void call.body({ status: flag }));
  put('carts/b2b/email', (call) => void call.body({ email: emailAddress }));

  for (const path of ['carts/consents/form', 'carts/registration/consents/form']) {
    get(path, (call) => {
      const given = basketOf(call).cart.consents ?? [];
      // A consent of type 3 counts as given whatever the cart holds; the others need their id
      // among the stored ones.
      const fields = CART_CONSENTS.map(({ id, type, isRequired = false, content, short }) => ({
        required: isRequired,
        value: type === 3 || given.includes(id) ? [id] : undefined,
        html_options: { consent_id: id, consent_display_type: type, content, shortContent: short },
      }));
      return { fields: [{ name: 'ids', fields }] };
    });
  }
  post('carts/consents/statuses', (call) => {
    const { ids } = call.body({ ids: list(number) });
    // One unknown id refuses the whole list. The accepted list replaces the stored one, so a
    // consent left out of it is withdrawn.
    if (ids.some((id) => !CART_CONSENTS.some((consent) => consent.id === id))) fail(400, 'There is no such consent');
    change(call, ({ cart }) => (cart.consents = ids));
  });
}

function withDefaults({ country = 'pl', phone_prefix = '+48' }: Shaped<typeof FIELDS>) {
  return { country: country.toLowerCase(), phone_prefix };
}

/**
 * `company` is taken out of the rest because the stored address calls it `company_name`; left in,
 * it would be kept under both names.
 */
function fromForm(
  { company, ...fields }: Shaped<typeof FORM>,
  type: CartAddressType,
  client: CartAddress['client_type'],
): CartAddress {
  return { ...fields, ...withDefaults(fields), address_type: type, client_type: client, company_name: company };
}

/**
 * The result of `work` is ignored, which lets callers pass a bare assignment or delete as the
 * callback.
 */
function change(call: Call, work: (basket: Basket) => unknown): void {
  const basket = basketOf(call);
  work(basket);
  touch(basket);
}
