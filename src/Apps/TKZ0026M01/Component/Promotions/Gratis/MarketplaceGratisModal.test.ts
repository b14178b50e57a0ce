/*
 * Checks that the gift modal stays away while two promo codes are in conflict, and appears once
 * the customer keeps the last one.
 */
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Promotions } from '@/services/promotions/identifiers';
import { startCart } from '../../../start/testing/startCart';
import { installGlobalComponents } from '../../UI/installGlobalComponents';
import MarketplaceGratisModal from './MarketplaceGratisModal.vue';

it('waits until a conflict of promotions is settled', async () => {
  document.cookie = 'OptanonAlertBoxClosed=1; Path=/';
  const { container } = await startCart([90_310, 90_170]);
  const codes = container.get(Promotions.CheckoutPromoCodesService);
  const gratis = container.get(Promotions.CartGratisV3Service);
  for (const code of ['WITAJ5', 'LIST7']) await codes.addCode(code);
  gratis.showAvaliableGratis();
  mountComponent(MarketplaceGratisModal, { container, install: installGlobalComponents });
  // Without this wait the next check could pass merely because the offers were still loading.
  await vi.waitFor(() => expect(gratis.state.isOffersLoading).toBe(false));
  expect(document.body.textContent).not.toContain('Wybierz gratis');

  await container.get(Promotions.AvailablePromoService).stayInLastPromo();
  // The gifts are asked for a second time, now that the conflict is gone, and the same mounted
  // modal has to show them.
  gratis.showAvaliableGratis();
  await vi.waitFor(() => expect(document.body.textContent).toContain('Wybierz gratis'));
});
