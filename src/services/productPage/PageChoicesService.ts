import { inject } from '@/framework/ioc';
import type { PageChoices } from '@/services/cart/AddToCartService';
import type { Offer } from '@/services/product/records';
import { ProductServices } from '@/services/productServices/identifiers';
import type { ServicesService } from '@/services/productServices/ServicesService';
import { Warranties } from '@/services/warranties/identifiers';
import type { WarrantiesService } from '@/services/warranties/WarrantiesService';
import type { ProductShowGiftCardService } from './giftCard/ProductShowGiftCardService';
import type { ProductShowNewGiftCardService } from './giftCard/ProductShowNewGiftCardService';
import { ProductPage } from './identifiers';
import type { ProductShowService } from './ProductShowService';

/** Where every button that sells a page's product finds what was chosen for it, also one in a drawer over the page. */
export class PageChoicesService {
  @inject(ProductPage.ProductShowGiftCardService) readonly gGiftCardService!: ProductShowGiftCardService;
  @inject(ProductPage.ProductShowNewGiftCardService) readonly gNewGiftCardService!: ProductShowNewGiftCardService;
  @inject(ProductPage.ProductShowService) readonly gProductShowService!: ProductShowService;
  @inject(ProductServices.ServicesService) readonly gServicesService!: ServicesService;
  @inject(Warranties.WarrantiesService) readonly gWarrantiesService!: WarrantiesService;

  /** Null for a charger, a set or any other product that the page shows. */
  choicesFor({ product_id: productId }: Pick<Offer, 'product_id'>, warrantyList = ''): PageChoices | null {
    if (this.gProductShowService.state.offer?.product_id !== productId) return null;
    return {
      services: this.gServicesService,
      warranties: this.gWarrantiesService,
      oldGiftCard: this.gGiftCardService,
      newGiftCard: this.gNewGiftCardService,
      warrantyList,
    };
  }
}
