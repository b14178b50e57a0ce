import { inject } from '@/framework/components';
import type { CustomerService } from '@/services/customer/CustomerService';
import { Customer } from '@/services/customer/identifiers';
import { getCartPrice, getShownPrice } from '@/services/product/prices/PriceDisplayHelpers';
import type { ProductShowGiftCardService } from '@/services/productPage/giftCard/ProductShowGiftCardService';
import type { ProductShowNewGiftCardService } from '@/services/productPage/giftCard/ProductShowNewGiftCardService';
import { ProductPage } from '@/services/productPage/identifiers';
import { isGiftCard, isNewGiftCard, isOldGiftCard } from '@/services/product/offer/productStates';
import { ProductPagePart } from '../ProductPagePart';

/** A part that needs to know what the page's product costs. */
export abstract class PricedPagePart extends ProductPagePart {
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(ProductPage.ProductShowGiftCardService) readonly gProductShowGiftCardService!: ProductShowGiftCardService;
  @inject(ProductPage.ProductShowNewGiftCardService)
  readonly gProductShowNewGiftCardService!: ProductShowNewGiftCardService;

  /** In grosze. A gift card costs what its buyer has chosen. */
  get mainPrice(): number {
    if (isNewGiftCard(this.offer)) return this.gProductShowNewGiftCardService.amount;
    return isOldGiftCard(this.offer) ? this.gProductShowGiftCardService.amount : getShownPrice(this.offer);
  }

  /** What the cart will ask for, without the code that the main price may take. */
  get cartPrice(): number {
    return isGiftCard(this.offer) ? this.mainPrice : getCartPrice(this.offer, this.gCustomerService.isPlusActive);
  }
}
