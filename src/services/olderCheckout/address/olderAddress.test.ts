/*
 * Drives the address step of the older checkout against a sandboxed shop, plus one group that
 * checks the payload builder alone. The tests of the step start a checkout, expand the loader,
 * take a service from the container, change its form and submit it. They then compare two sides:
 * what the service reports, and what `heldCart()` says the shop has kept. Several reset or reload
 * the service in between, because an address has to be found again from the cart and not merely
 * remembered by the form.
 */
import { OlderCheckout } from '@/services/olderCheckout/identifiers';
import { describe, expect, test } from 'vitest';
import { startCheckout } from '@/Apps/TKZ0026M01/start/testing/startCheckout';
import type { ApiError } from '@/api/ApiError';
import { AddressRelationType } from '@/services/customer/records';
import { InvoiceDocumentType } from '@/services/cart/contract/constants';
import { olderCheckoutLoader } from '../loader';
import { CartAddressBuilder } from '@/services/olderCheckout/address/CartAddressBuilder';

const STREET = { street: 'Polna', house_number: '1', apartment_number: '', postcode: '00-123', city: 'Warszawa' };
/**
 * Complete enough to be accepted as a delivery address; the tests blank one field, such as `phone`
 * or `last_name`, to have it refused.
 */
const BUYER = {
  ...STREET,
  email: 'a@example.test',
  first_name: 'Ala',
  last_name: 'Kot',
  phone: '500600700',
  phone_prefix: '+48',
};

describe('the payload', () => {
  // Fills the same slots for both kinds of customer, so whatever differs between the two payloads
  // comes from `isCompany` alone.
  function buildFor(isCompany: boolean) {
    const address = { ...BUYER, company: '', nip: '1234563218', full_name: 'Ala Kot' };
    const builder = new CartAddressBuilder();
    builder.setIsCompany(isCompany);
    builder.addAccountAddress(address);
    builder.addCustomBillingAddress({ ...address, email: 'other@example.test' });
    builder.addCustomBillingRecipientAddress({ ...address, phone: '' });
    builder.addCustomAirConditionerDeliveryAddress(STREET);
    return builder.build();
  }

  test('of a person has neither a tax number nor an invoice recipient', () => {
    // Billing is expected without phone and prefix. The installation site was given only a street,
    // yet it must come out with the name, email and phone of the buyer and with a country.
    // `toEqual` also fails on any further key that has a value, which is how a stray tax number or
    // recipient would show.
    const { phone, phone_prefix: _prefix, ...billing } = BUYER;
    expect(buildFor(false)).toEqual({
      address_type: 'person',
      person_account_address: BUYER,
      person_billing_address: billing,
      person_installation_site_address: { ...billing, phone, country: 'pl' },
    });
  });

  test('of a company has no installation site, and no prefix without a number', () => {
    const payload = buildFor(true);
    expect(payload.person_installation_site_address).toBeUndefined();
    // The recipient went in with an empty phone and the prefix `+48`; the prefix has to be emptied
    // along with the number.
    expect(payload.company_billing_recipient_address).toMatchObject({ nip: '1234563218', phone_prefix: '' });
  });
});

test("the step begins with the customer's address, sends another for the delivery, and finds it again", async () => {
  const { container, api, heldCart } = await startCheckout({ products: [9016], customer: 'anna@example.test' });
  await api('POST /api/carts/payment-groups/statuses', { payment_group: 1 });
  container.expand(olderCheckoutLoader);
  const service = container.get(OlderCheckout.OlderCartAddressService);
  await service.loadView();
  // Nothing has been typed yet, so the step is valid through the customer's saved address alone.
  expect(service.state.isValid).toBe(true);

  service.setOtherDeliveryAddressState(true);
  // An empty phone gets the delivery refused. The error comes back under the `shipping.` prefix,
  // with exactly one message for the field.
  service.changeStateFormDelivery({ ...BUYER, phone: '' });
  expect(await service.submitView()).toMatchObject({
    status: false,
    errors: { 'shipping.phone': [expect.any(String)] },
  });
  service.changeStateFormDelivery(BUYER);
  expect(await service.submitView()).toEqual({ status: true });
  expect(heldCart().addresses?.shipping?.street).toBe('Polna');

  // Without the reset, the form could pass by still holding what was typed above; after it, the
  // address has to come from the cart.
  service.resetState();
  await service.loadView();
  expect(service.form).toMatchObject({ otherDeliveryAddress: true, delivery: { street: 'Polna' } });
});

test('a saved address in Poland is for the delivery too', async () => {
  const { container, api, heldCart } = await startCheckout({ products: [9016], customer: 'anna@example.test' });
  await api('POST /api/carts/payment-groups/statuses', { payment_group: 1 });
  container.expand(olderCheckoutLoader);
  const service = container.get(OlderCheckout.OlderCartAddressService);
  await service.loadView();
  const [entry] = service.gCustomerAddressService.getAddresses(AddressRelationType.TRANSPORT);

  service.setSelectedAddress(entry);
  // Choosing the saved address leaves the delivery without an address of its own, so the main one
  // serves both.
  expect(service.form.otherDeliveryAddress).toBe(false);
  service.setInvoiceAddress(entry);
  service.form.otherInvoiceAddress = true;
  expect(await service.submitView()).toEqual({ status: true });
  // The country must arrive in lower case, both for the main address and for the invoice.
  expect(heldCart().addresses).toMatchObject({ main: { country: 'pl' }, billing: { country: 'pl' } });
});

test('another address that was sent can be taken back, though the rest of the step has failed, and answers are lost', async () => {
  const { container, api, sandbox, heldCart } = await startCheckout({
    products: [9016],
    customer: 'anna@example.test',
  });
  await api('POST /api/carts/payment-groups/statuses', { payment_group: 1 });
  container.expand(olderCheckoutLoader);
  const service = container.get(OlderCheckout.OlderCartAddressService);
  await service.loadView();
  service.setOtherDeliveryAddressState(true);
  service.changeStateFormDelivery(BUYER);
  // Only the invoice type fails. The delivery address is stored all the same, so the cart is ahead
  // of a step that reported failure, and the next submit has to start from there.
  sandbox.fault({ kind: 'status', status: 500, path: '/api/carts/invoice/type', times: 2 });
  expect(await service.submitView()).toMatchObject({ status: false });
  expect(heldCart().addresses?.shipping?.street).toBe('Polna');

  service.setOtherDeliveryAddressState(false);
  // One answer is lost for each method, on whichever address path is called first. The submit must
  // still end well and leave no delivery address behind.
  for (const method of ['DELETE', 'POST'])
    sandbox.fault({ kind: 'lose-answer', method, path: '/api/carts/*address*', times: 1 });
  expect(await service.submitView()).toEqual({ status: true });
  expect(heldCart().addresses?.shipping).toBeUndefined();
});

test('the place where an air conditioner is fitted is found again, and can be taken back', async () => {
  const { container, api, heldCart } = await startCheckout({ products: [9050], customer: 'anna@example.test' });
  await api('POST /api/carts/payment-groups/statuses', { payment_group: 1 });
  container.expand(olderCheckoutLoader);
  const service = container.get(OlderCheckout.OlderCartAddressService);
  await service.loadView();
  // Null means that the question hasn't been answered yet, which differs from the `false` set
  // further down to take the place back.
  expect(service.form.otherAirConditionerDeliveryAddress).toBeNull();
  service.form.otherAirConditionerDeliveryAddress = true;
  service.changeAirConditionerAddress(STREET);
  expect(await service.submitView()).toEqual({ status: true });

  service.resetState();
  await service.loadView();
  expect(service.form).toMatchObject({
    otherAirConditionerDeliveryAddress: true,
    airConditionerAddress: { street: 'Polna' },
  });
  service.form.otherAirConditionerDeliveryAddress = false;
  expect(await service.submitView()).toEqual({ status: true });
  expect(heldCart().addresses?.installation_site).toBeUndefined();
});

test('the older form sends all that it can, and fails once with everything that was refused', async () => {
  const { container, sandbox, heldCart } = await startCheckout({ products: [9016] });
  container.expand(olderCheckoutLoader);
  const service = container.get(OlderCheckout.CheckoutAddressService);
  // The main address is refused for its empty last name while the delivery is good, so one submit
  // meets both outcomes.
  Object.assign(service.state.model, {
    address: { ...BUYER, last_name: '' },
    otherDeliveryAddress: true,
    delivery: BUYER,
  });
  sandbox.fault({ kind: 'drop', path: '/api/carts/invoice/status' });

  // The rejection is turned into a value to look into. Had the submit succeeded, there would be no
  // `data` to read and the next line would fail the test.
  const failure = await service.submitForm().catch((error: ApiError) => error);
  // One error carries both refusals, the field's first and then the dropped request's, under the
  // name of the call; the array comparison checks that order too.
  expect(Object.keys(failure!.data!)).toEqual(['address.last_name', 'setInvoiceStatus']);
  expect(heldCart().addresses?.shipping?.street).toBe('Polna');
});

test('the document that the cart has is offered again, and the one that is chosen is sent with the addresses', async () => {
  const { container, api, heldCart } = await startCheckout({ products: [9016], customer: 'anna@example.test' });
  await api('POST /api/carts/payment-groups/statuses', { payment_group: 1 });
  // Set on the cart before the service loads, so the form can only have learnt the type from
  // there.
  await api('POST /api/carts/invoice/type', { invoice_type: InvoiceDocumentType.PHYSICAL });
  container.expand(olderCheckoutLoader);
  const service = container.get(OlderCheckout.OlderCartAddressService);
  await service.loadView();
  expect(service.form.invoiceType).toBe(InvoiceDocumentType.PHYSICAL);

  service.form.invoiceType = InvoiceDocumentType.ELECTRONIC;
  service.changeStateFormAddress({ street: 'Polna' });
  // The cart still says `PHYSICAL` here. Loading with `true` must keep the unsent choice and the
  // typed street instead of overwriting them.
  await service.loadView(true);
  expect(service.form).toMatchObject({ invoiceType: InvoiceDocumentType.ELECTRONIC, address: { street: 'Polna' } });
  expect(await service.submitView()).toEqual({ status: true });
  expect(heldCart().invoice?.type).toBe(InvoiceDocumentType.ELECTRONIC);
});

test('only a change of country decides on the other delivery address', async () => {
  const { container } = await startCheckout({ products: [9016] });
  container.expand(olderCheckoutLoader);
  const service = container.get(OlderCheckout.OlderCartAddressService);
  const { address, invoice } = service.edited;
  service.setOtherDeliveryAddressState(true);
  // Setting the country that the address already has is no change, so the flag chosen by hand
  // survives.
  address.setCountry('pl');
  expect(service.form.otherDeliveryAddress).toBe(true);

  address.fillAddress({ company_name: 'Kot', postcode: '00-123', phone_prefix: null });
  // A real change empties the postcode, here `00-123`, but keeps the company. The form shows the
  // country in capitals although it was set in lower case.
  address.setCountry('de');
  expect(service.form).toMatchObject({
    otherDeliveryAddress: true,
    address: { company: 'Kot', postcode: '', country: 'DE' },
  });
  // Coming back to Poland is a change as well, and this one switches the other delivery address
  // off.
  address.setCountry('pl');
  expect(service.form.otherDeliveryAddress).toBe(false);

  // The form is written to directly, past `setCountry`, so the next call has to notice that `DE`
  // differs from `pl`.
  service.form.invoice.country_iso_name = 'DE';
  invoice.setCountry('pl');
  expect(invoice.state.address.country).toBe('pl');
});
