/*
 * Checks what the company register's answer to a typed `nip` may change in an address form. Each
 * case mounts the fields over address services filled with the old value "Dawna", types into them
 * as a customer would, and slows the register to make typing and answer overlap.
 */
import { h, nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import Form from '@/Core/Forms/Component/Form.vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { PROVIDED } from '@/framework/components/Factory';
import { Address } from '@/services/address/identifiers';
import { EAddressType } from '@/services/payment/contract/checkoutEnums';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import CompanyPartial from './CompanyPartial.vue';
import NipPartial from './NipPartial.vue';
import StreetAddressFields from './StreetAddressFields.vue';

const [KNOWN, OTHER] = ['1234563218', '5250001009'];

/** The forms of a buyer and of whom the invoice names. */
async function start() {
  const { container, sandbox } = await startShop({ chunks: ['Address'] });
  const open = (type: EAddressType) => {
    // The cases expect the two addresses to end up different, which needs a separate service for
    // each form.
    const service = container.get(Address.MarketplaceAddressService);
    service.fillAddress({ address_type: type, company_name: 'Dawna', street: 'Dawna' });
    const { find } = mountComponent(Form, {
      container,
      slots: { default: () => [h(NipPartial), h(CompanyPartial), h(StreetAddressFields)] },
      install(app) {
        installGlobalComponents(app);
        // Takes the place of the form that would provide the address; AddressPartial injects it as
        // `addressService`, without the prefix.
        app.provide(`${PROVIDED}addressService`, () => service);
      },
    });
    const typeInto = async (name: string, value: string) => {
      const field = find<HTMLInputElement>(`[name="${name}"]`);
      field.value = value;
      field.dispatchEvent(new Event('input', { bubbles: true }));
      await nextTick();
    };
    return { address: service.state.address, type: typeInto };
  };
  return { sandbox, buyer: open(EAddressType.MAIN), recipient: open(EAddressType.BILLING_RECIPIENT) };
}

it('fills in the company of each form, also when both are looked up at once', async () => {
  const { buyer, recipient, sandbox } = await start();
  // Slows one answer only, so the first lookup is still under way when the second form asks for
  // its own.
  sandbox.fault({ kind: 'slow', seconds: 0.05, path: '/api/gus/*', times: 1 });
  await buyer.type('nip', KNOWN);
  await recipient.type('nip', OTHER);
  await vi.waitFor(() => expect(buyer.address).toMatchObject({ street: expect.not.stringMatching('Dawna') }));
  expect(buyer.address.company_name).toContain('Zieliński');
  expect(recipient.address.company_name).toBe('Dawna');
});

// A typed company name stays while the rest of the address still comes from the register. A typed
// street stays too, but then `house_number` must be null instead of the register's 12, which would
// belong to another street.
it.each([
  ['company', 'Moja', { company_name: 'Moja', house_number: '12', city: 'Warszawa' }],
  ['street', 'Polna', { company_name: expect.stringContaining('Zieliński'), street: 'Polna', house_number: null }],
])('keeps the %s that was typed before the register answered', async (field, text, kept) => {
  const { buyer, sandbox } = await start();
  sandbox.fault({ kind: 'slow', seconds: 0.05, path: '/api/gus/*', times: 1 });
  await buyer.type('nip', KNOWN);
  await buyer.type(field, text);
  // Waits 150 ms against a delay of 50 ms, so the answer has come by the time the address is
  // compared.
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(buyer.address).toMatchObject(kept);
});
