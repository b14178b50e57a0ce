/*
 * Adds what a campaign offers to the cart and tells the customer in a snackbar how it went.
 * Subclasses call `addItems`, or `add` with work of their own. `add` keeps `isLoading` raised
 * while the work runs, turns a failure into a message and closes the drawer either way.
 */
import { BaseComponent, inject, Prop } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import { Recommendations } from '@/services/recommendations/identifiers';
import type { CartDrawerData } from '@/services/recommendations/records';
import type {
  CampaignItem,
  CampaignService,
  SyneriseCartEventsService,
} from '@/services/recommendations/SyneriseCartEventsService';
import { UI } from '@/services/ui/identifiers';
import type { SnackbarService } from '@/services/ui/SnackbarService';

/** What both forms of a campaign's drawer do. */
export abstract class PromotedDrawer extends BaseComponent {
  @Prop({ type: Boolean }) readonly isOpen!: boolean;
  @Prop({ type: Object, required: true }) readonly data!: CartDrawerData;

  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.CartService) readonly gCartService!: CartService;
  @inject(Recommendations.SyneriseCartEventsService) readonly gCartEvents!: SyneriseCartEventsService;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  showDetails = false;
  isLoading = false;

  /**
   * Whether the drawer is open is the parent's to decide, so closing is only a request. The
   * details are folded away here for the next opening.
   */
  close() {
    this.$emit('close');
    this.showDetails = false;
  }

  protected addItems(items: CampaignItem[], services: CampaignService[], success: string) {
    return this.add({ success, failure: 'Product.snackbar.error' }, async () => {
      const isAdded = await this.gCartEvents.SNEventHandleAddItems(items, services, false);
      this.gCartEvents.clearErrors();
      // Throwing is what leads an incomplete result to the `catch` in `add`, and so to the failure
      // text.
      if (!isAdded) throw new Error('Not all was added');
      // Awaited as part of the work, so success is announced only after the cart has been
      // reloaded; a reload that rejects counts as a failure.
      await this.reloadCart();
    });
  }

  /** The drawer closes when the cart behind it shows the outcome; true when it was added. */
  protected async add(texts: { success: string; failure: string }, work: () => Promise<unknown>): Promise<boolean> {
    let isAdded = false;
    this.isLoading = true;
    try {
      await work();
      isAdded = true;
      this.gSnackbarService.success({ message: this.$host.$t(texts.success) });
    } catch (error) {
      this.gLogger.warn('SynerisePromotedServiceDrawer', 'Adding synerise product to cart failed', error);
      this.gSnackbarService.error({ message: this.$host.$t(texts.failure) });
    }
    // Reached after a failure too, because the `catch` doesn't throw again: the caller gets false,
    // not a rejection.
    this.isLoading = false;
    this.close();
    return isAdded;
  }

  protected reloadCart() {
    return this.gCartService.refresh();
  }
}
