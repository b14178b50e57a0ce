/*
 * Checks how a named zone is framed and filled, and how the drawer of an older campaign puts its
 * service into the cart. The two drawer tests press the button and wait for `close`. That event
 * comes after a failure as well, so the outcome is read from the cart or the snackbar.
 */
import { expect, it, vi } from 'vitest';
import { h, nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Cart } from '@/services/cart/identifiers';
import { ProductServices } from '@/services/productServices/identifiers';
import { forOffer } from '@/services/productServices/serviceRules';
import { Recommendations } from '@/services/recommendations/identifiers';
import { SDK } from '@/services/sdk/identifiers';
import { startCart } from '../../start/testing/startCart';
import { startShop } from '../../start/testing/startShop';
import SynerisePromotedServiceDrawerLegacy from './Cart/SynerisePromotedServiceDrawerLegacy.vue';
import DynamicZoneByName from './DynamicZoneByName.vue';

// A bare button replaces the modal, and its click calls `onAdd` at once. Vitest hoists this call
// above the imports; `h` is used only on rendering, when its import is there.
vi.mock('./Cart/SynerisePromotedServiceModal.vue', () => ({
  default: { props: ['onAdd'], render: ({ onAdd }: { onAdd(): void }) => h('button', { onClick: onAdd }) },
}));

it('frames a zone by the kind of its content, and tells when the focus enters it', async () => {
  const { container } = await startShop({ chunks: ['SDK'] });
  const onFocusInEvent = vi.fn();
  const { element, find } = mountComponent(DynamicZoneByName, {
    container,
    props: { name: 'Zone', onFocusInEvent },
    slots: { defaultContent: () => 'nothing yet', rawHtml: ({ data = '' } = {}) => data },
  });
  // A title alone is no content: the default slot stays until `addHTML` fills the zone.
  const zone = container.get(SDK.SDKDynamicZoneService).zone('Zone').addTitle('Tytuł');
  await nextTick();
  expect(element.textContent).toBe('nothing yet');

  zone.addHTML('filled');
  await nextTick();
  // The selector is a check too: the zone's name must have become the `id` and its title the
  // `aria-label`.
  find('#Zone[aria-label="Tytuł"]').dispatchEvent(new Event('focusin'));
  expect(element.textContent).toBe('filled');
  expect(onFocusInEvent).toHaveBeenCalledOnce();
});

it("takes an older campaign's service as the shop sells it today", async () => {
  const { container, cart } = await startCart([1_000_010], { chunks: ['Recommendations', 'ProductServices'] });
  const services = container.get(ProductServices.ServicesService);
  await services.loadCartServices();
  // It must not be in the cart yet, or the check at the end would pass without the drawer adding
  // anything.
  const service = forOffer(services.cartServicesV2, 1_000_010).find((it) => !services.isInCartV2(it))!;
  // The campaign names the service by its `erp_index` alone, while the cart is later searched for
  // its `id`.
  const data = { productId: 100_001, productIndex: '10100001', serviceIndex: service.erp_index };
  container
    .get(SDK.SDKDynamicZoneService)
    .zone('Cart:Drawer')
    .addDrawer(() => data);
  expect(container.get(Recommendations.CartCampaignService).offer()).toBe(true);

  const onClose = vi.fn();
  const props = { data, isOpen: true, onClose };
  mountComponent(SynerisePromotedServiceDrawerLegacy, { container, props }).find('button').click();
  // Ten seconds replace the default of one, as adding goes through several requests to the
  // sandbox.
  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce(), 10_000);
  expect(cart.servicesV2InCart.map(({ serviceId }) => serviceId)).toContain(service.id);
  expect(localStorage.getItem('cartForSynerise')).toContain(service.erp_index);
});

it.each([
  [true, 'Product.ProductService.snackbar.success'],
  [false, 'Product.ProductService.snackbar.error'],
])("says of an older campaign's service what the cart shows (taken: %s)", async (isTaken, message) => {
  const { container, cart, snackbar } = await startCart([1_000_010], {
    chunks: ['Recommendations', 'ProductServices'],
  });
  // The sandbox has no services of the first generation. The platform's refusal of one is no error to the repository.
  const service = { id: 77, system_attributes: [{ original_name: 'erp_id', values: ['S77'] }] };
  vi.spyOn(container.get(ProductServices.ServicesService), 'getServicesForProduct').mockReturnValue([service as never]);
  const repository = container.get(Cart.CartRepository);
  // Resolves in both cases, so only the cart's content can tell whether the service was taken.
  const addService = vi.spyOn(repository, 'addService').mockResolvedValue();
  const [line] = cart.items;
  // When taken, the line holds the service among its `sub_items`; when refused, it comes back
  // without any.
  const lines = [{ ...line, sub_items: isTaken ? [{ _embedded: { offer: service } }] : [] }];
  // The cart shows the prepared line only after `addService` has been called, as a reload would;
  // until then it shows the original one.
  vi.spyOn(cart, 'items', 'get').mockImplementation(() =>
    addService.mock.calls.length > 0 ? (lines as never) : [line],
  );

  const onClose = vi.fn();
  const data = { productId: 100_001, productIndex: '10100001', serviceIndex: 'S77' };
  const props = { data, isOpen: true, onClose };
  mountComponent(SynerisePromotedServiceDrawerLegacy, { container, props }).find('button').click();

  await vi.waitFor(() => expect(onClose).toHaveBeenCalledOnce(), 10_000);
  // The same call is expected in both cases; only the message differs.
  expect(addService).toHaveBeenCalledWith(1_000_010, 77, 'v1');
  expect(snackbar()).toMatchObject({ props: { message } });
});
