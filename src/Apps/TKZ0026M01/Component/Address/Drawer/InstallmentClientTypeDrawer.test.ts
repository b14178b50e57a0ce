/*
 * Checks that a customer who entered an address as a company can switch to buying as a person from
 * the instalment drawer, and that the choice also closes the drawer.
 */
import { expect, test, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Address } from '@/services/address/identifiers';
import { startShop } from '../../../start/testing/startShop';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import InstallmentClientTypeDrawer from './InstallmentClientTypeDrawer.vue';

test('a company that chose instalments buys as a person when it says so', async () => {
  const { container } = await startShop({ chunks: ['Address'] });
  const clientType = container.get(Address.MarketplaceClientTypeService);
  // The type is set through the main address first, so the later "person" can only come from the
  // tap.
  clientType.mainAddress.fillAddress({ client_type: 'company' });
  clientType.installmentClientTypeVisibilityState.show();
  mountComponent(InstallmentClientTypeDrawer, { container, install: installGlobalComponents });

  // Gives undefined until the drawer has rendered its buttons, so waitUntil can poll it.
  const findButton = () => [...document.querySelectorAll('button')].find((it) => /AsPerson/.test(it.textContent));
  (await vi.waitUntil(findButton)).click();
  expect(clientType.clientType).toBe('person');
  expect(clientType.installmentClientTypeVisibilityState.isVisible).toBe(false);
});
