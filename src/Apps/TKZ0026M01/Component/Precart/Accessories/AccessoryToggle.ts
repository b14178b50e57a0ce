import { BaseComponent, inject, injectOptional, Prop } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { TranslationService } from '@/framework/translation/TranslationService';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import type { CartIndex } from '@/services/cart/contract/records';
import { AddAccessoryToCartTrackingEvent, RemoveAccessoryFromCartTrackingEvent } from '@/services/precart/events';
import type { Offer } from '@/services/product/records';
import { ProductPage } from '@/services/productPage/identifiers';
import type { ProductMenuService } from '@/services/productPage/screen/ProductMenuService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';
import { accessoryListOf } from './accessoryListOf';

export interface Line {
  hash: string;
  cartIndex?: CartIndex;
}

/** Puts an accessory into the cart, or takes it out; it is said and tracked only when it happened. */
export abstract class AccessoryToggle extends BaseComponent {
  @Prop({ type: Object, required: true }) readonly offer!: Offer;
  /** Its place in the list, from 0. */
  @Prop({ type: Number, default: null }) readonly index!: number | null;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @injectOptional(ProductPage.ProductMenuService) readonly gProductMenuService!: ProductMenuService | null;

  isLoading = false;

  /** Its line, the retailer's or a seller's. */
  get lineInCart(): Line | undefined {
    const { product_id: productId } = this.offer;
    const hash = this.gCartService.getItemHashByProductId(productId);
    if (hash) return { hash };
    return this.gMarketPlaceCartService.carts.flatMap(({ items, cart_index: cartIndex }) =>
      items
        .filter(({ item_id }) => Number(item_id) === productId)
        .map(({ item_key }) => ({ hash: item_key, cartIndex })),
    )[0];
  }

  get line(): Line | undefined {
    return this.lineInCart;
  }

  get label() {
    return this.gTranslationService.translate(this.line ? 'Offer.Accessory.Choosen' : 'Offer.Accessory.Choose');
  }

  get isBusy() {
    return this.gCartService.state.isBusy;
  }

  async toggleProduct() {
    if (this.isBusy || this.isLoading) return;
    const { line, offer, index } = this;
    const list = accessoryListOf(this, this.gProductMenuService);
    const say = (key: string) => ({ message: this.gTranslationService.translate(key) });
    this.isLoading = true;
    try {
      if (!line) {
        // The cart service has told why an offer was refused.
        if (!(await this.add().catch(() => false))) return;
        const position = index === null ? undefined : index + 1;
        this.gEvents.publish(AddAccessoryToCartTrackingEvent, { offer, index: position, contextList: list });
        this.gSnackbarService.success(say('Offer.Accessory.AddSuccess'));
      } else if (await this.remove(line)) {
        this.gEvents.publish(RemoveAccessoryFromCartTrackingEvent, { offer, context: list });
        this.gSnackbarService.success(say('Offer.Accessory.RemoveSuccess'));
      } else this.gSnackbarService.error(say('Offer.Accessory.RemoveError'));
    } finally {
      this.isLoading = false;
    }
  }

  protected add(): Promise<boolean> {
    return this.gCartService.addToCart({ offer: this.offer });
  }

  protected remove({ hash, cartIndex }: Line): Promise<boolean> {
    return this.gCartService.removeFromCart(hash, cartIndex);
  }
}
