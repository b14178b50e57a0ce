/*
 * Fetches a product page's data in two stages and leaves the results in the services it calls,
 * keeping none itself. `load` waits only for the product and, where the identifier allows it, the
 * additionals. `postLoadProductData` takes the offer that the first stage left in the page's state
 * and loads the remaining sections side by side. It must therefore run after `load` has completed,
 * and the caller has to start it, since `load` doesn't.
 */
import { inject } from '@/framework/components';
import { OndrelGQLScopes } from '@/api/responseScopes';
import { Korvo } from '@/framework/identifiers';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { Menu } from '@/services/menu/identifiers';
import type { MenuTreeService } from '@/services/menu/MenuTreeService';
import { Product } from '@/services/product/identifiers';
import { ProductIdentifierType } from '@/services/product/offer/offerValues';
import type { ProductListAdditionalService } from '@/services/product/queries/ProductListAdditionalService';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { Recommendations } from '@/services/recommendations/identifiers';
import type { LastViewedService } from '@/services/recommendations/LastViewedService';
import { Warranties } from '@/services/warranties/identifiers';
import type { WarrantiesGroupsService } from '@/services/warranties/WarrantiesGroupsService';
import type { WarrantiesService } from '@/services/warranties/WarrantiesService';
import type { ProductShowGiftCardService } from '../giftCard/ProductShowGiftCardService';
import { ProductPage } from '../identifiers';
import type { ProductShowService } from '../ProductShowService';
import type { ProductShowParams } from '../records';

/** Loads all that one product's page shows: first what is seen at once, then the rest behind it. */
export class ProductPageLoader {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Menu.MenuTreeService) readonly gMenuTreeService!: MenuTreeService;
  @inject(Product.ProductListAdditionalService) readonly gProductListAdditionalService!: ProductListAdditionalService;
  @inject(Recommendations.LastViewedService) readonly gLastViewedService!: LastViewedService;
  @inject(ProductPage.ProductShowGiftCardService) readonly gProductShowGiftCardService!: ProductShowGiftCardService;
  @inject(ProductPage.ProductShowService) readonly gProductShowService!: ProductShowService;
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;
  @inject(Warranties.WarrantiesGroupsService) readonly gWarrantiesGroupsService!: WarrantiesGroupsService;
  @inject(Warranties.WarrantiesService) readonly gWarrantiesService!: WarrantiesService;

  /** Completes when the top of the page can be drawn. Never fails: the page's state tells how it went. */
  async load(params: ProductShowParams): Promise<void> {
    // All pages share the first generation, and what it holds is another product's.
    this.gWarrantiesGroupsService.resetVariantsGroups();
    // Neither this call nor the next is awaited, so they don't hold back the top of the page. An
    // opening without `productId` adds nothing to the last viewed products here.
    if (params.productId) void this.gLastViewedService.addLastViewedRequest(params.productId);
    void this.gControlPanelService.precache(ControlPanelKeys.UPCOMING_PRICE_INFO);

    await this.loadOffer(params);
  }

  /** What stands further down, and what only the menu's views need. Never fails. */
  async postLoadProductData(): Promise<void> {
    const { offer } = this.gProductShowService.state;
    // When the first stage brought no offer, there is nothing to load the other sections for.
    if (!offer) return;
    // Comes before the loads because the two warranty calls below are given no product: the
    // service has to know the offer by then.
    this.gWarrantiesService.setCurrentOffer(offer);
    try {
      // The first failure ends the wait and leads to the single warning below; the other loads
      // still run on, and whatever they bring is kept. The additionals are asked for here too
      // because an opening by `erpId` or `preIndex` had no product id to ask with earlier. Where
      // `useServicesV2` is false, that false simply sits in the list, which `Promise.all` accepts
      // as already done.
      await Promise.all([
        this.loadAdditionals(offer.product_id),
        this.gProductShowService.loadProductVariants(),
        this.gServicesService.loadServices(offer.product_id),
        this.gServicesService.useServicesV2 && this.gServicesService.loadProductServicesV2(offer.product_id),
        this.gWarrantiesService.loadWarrantiesData(),
        this.gWarrantiesService.loadInitialCmsContent(),
        this.gMenuTreeService.loadData(offer),
      ]);
    } catch (error) {
      this.gLogger.warn('ProductPageLoader:postLoadProductData', 'Cannot load all sections', error);
    }
  }

  /**
   * The product with its price, and the additionals, which hold emblems and days of delivery: they would move the page
   * if they came later.
   */
  async loadOffer({ productId, erpId, preIndex }: ProductShowParams): Promise<void> {
    const page = this.gProductShowService;
    const { giftCard } = this.gProductShowGiftCardService.state;
    // A chosen gift card pattern goes first, even before `erpId`. Without one, `erpId` sets
    // `productId` aside: { productId: 5, erpId: "77" } gives no id and is looked up by "77", while
    // { productId: 5, preIndex: "A" } gives 5.
    const id = giftCard.selectedPattern?.offer.product_id ?? (erpId ? undefined : productId);
    if (id) {
      // With the id known beforehand both requests can run at once; the other branch would first
      // have to wait for the product.
      await Promise.all([page.loadProductByProductId(id, true), this.loadAdditionals(id)]);
      return;
    }
    // With no identifier at all the lookup still takes place, by `PRE_INDEX` and with an empty
    // list.
    const kind = erpId ? ProductIdentifierType.ERP_ID : ProductIdentifierType.PRE_INDEX;
    // `flat` makes one index and a list of them alike: "77" becomes ["77"], and ["77", "78"] stays
    // as it is.
    await page.loadProductByProductIdentifier(kind, [erpId || preIndex || []].flat());
  }

  /**
   * Both stages go through here, so they ask for the additionals in the same scope.
   */
  private loadAdditionals(productId: number): Promise<boolean> {
    const scope = OndrelGQLScopes.OFFER_ADDITIONAL_SIMPLE;
    return this.gProductListAdditionalService.loadOfferAdditionals({ productId, scope });
  }
}
