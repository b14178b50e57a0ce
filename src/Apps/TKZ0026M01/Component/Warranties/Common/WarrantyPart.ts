import { BaseComponent, inject, injectOptional, Prop } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { AnalyticsConstants } from '@/services/analytics/constants';
import { Common } from '@/services/common/identifiers';
import type { PriceService } from '@/services/common/settings/PriceService';
import { ProductPage } from '@/services/productPage/identifiers';
import type { ProductMenuService } from '@/services/productPage/screen/ProductMenuService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

/** What shows or chooses warranties, wherever that is: its container says where, by a `Context`. */
export abstract class WarrantyPart extends BaseComponent {
  /** The product's offer, or that of one item of its set. */
  @Prop({ type: Number }) readonly singleItemId!: number | undefined;
  @inject(Common.PriceService) readonly gPriceService!: PriceService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @injectOptional(ProductPage.ProductMenuService) readonly gProductMenuService!: ProductMenuService | null;

  get place(): string | undefined {
    return this.getContextData().context as string | undefined;
  }

  /** There a choice goes to the cart at once; elsewhere the pre-cart sends it later. */
  get isInCart(): boolean {
    return this.place === AnalyticsConstants.CART_WARRANTY;
  }

  get gtmListName(): string {
    return (
      this.gProductMenuService?.state.gtmTabList || (this.getContextData().list as string | undefined) || 'Gwarancje'
    );
  }

  /** An instalment says that it is one. */
  priceText(amount: number, isInstallment: boolean): string {
    const price = this.gPriceService.priceToString(amount);
    return isInstallment ? this.gTranslationService.translate('Product.Warranty.PerMonth', { price }) : price;
  }

  protected announce(key: string): void {
    this.gSnackbarService.success({ message: this.gTranslationService.translate(key) });
  }
}
