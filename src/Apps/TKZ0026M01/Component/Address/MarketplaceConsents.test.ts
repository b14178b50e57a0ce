/*
 * Runs the consents from loading through display to sending, and reads the body of the request.
 */
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Address } from '@/services/address/identifiers';
import { startCheckout } from '../../start/testing/startCheckout';
import { installGlobalComponents } from '../UI/installGlobalComponents';
import MarketplaceConsents from './MarketplaceConsents.vue';

it('tells the platform which consents the customer was shown, ticked or not', async () => {
  const { container } = await startCheckout({ products: [9016] });
  const addresses = container.get(Address.CartAddressService);
  await addresses.loadConsents();
  mountComponent(MarketplaceConsents, { container, install: installGlobalComponents });

  // Spied on only after loading and mounting, so that call 0 is the push and not an earlier
  // request.
  const sent = vi.spyOn(window, 'fetch');
  await addresses.pushConsents();
  const { ids, displayed_consent_form: displayed } = JSON.parse(String(sent.mock.calls[0][1]?.body));
  // Just 7105 is among `ids`, yet all five must be reported as displayed.
  expect(ids).toEqual([7105]);
  expect(Object.values(displayed)).toEqual([7101, 7102, 7103, 7104, 7105]);
});
