import { BaseComponent, inject, InjectProvided } from '@/framework/components';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import type { ViewStackInstance } from '@/framework/navigation/ViewStackInstance';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Analytics } from '@/services/analytics/identifiers';
import type { UAEventsGlobalHelper } from '@/services/analytics/listeners/tagManager/UAEventsGlobalHelper';
import { ViewName } from '@/services/navigation/viewNames';
import type { Offer } from '@/services/product/records';
import { ProductPage } from '@/services/productPage/identifiers';
import type { ProductShowService } from '@/services/productPage/ProductShowService';

const TRACKING_CATEGORY = 'KartaProduktu';

/** What every section and view of a product's page has. They exist only while the page has an offer. */
export abstract class ProductPagePart extends BaseComponent {
  /** Sheets leave the page's elements, so they can't look the stack up themselves. */
  @InjectProvided('viewStack') readonly viewStack!: ViewStackInstance;

  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Analytics.UAEventsGlobalHelper) readonly gUAEventsGlobalHelper!: UAEventsGlobalHelper;
  @inject(ProductPage.ProductShowService) readonly gProductShowService!: ProductShowService;

  get offer(): Offer {
    return this.gProductShowService.state.offer!;
  }

  /** Tells what the customer did; the label names the page's product unless another is given. */
  protected track(eventaction: string, more: Partial<UAInteractionEvent> = {}): void {
    this.gEvents.publish(UAInteractionEvent, () => ({
      eventaction,
      eventcategory: TRACKING_CATEGORY,
      eventlabel: this.gUAEventsGlobalHelper.getEventLabel(this.offer),
      ...more,
    }));
  }

  /** Tells what the customer was shown. */
  protected trackSeen(eventaction: string, more: Partial<UAInteractionEvent> = {}): void {
    this.track(eventaction, { event: 'UAEventNonInteraction', ...more });
  }

  /** On top of this page, in whichever tab it is. */
  protected openProduct({
    product_id: productId,
    name: productName,
  }: Pick<Offer, 'product_id' | 'name'>): Promise<void> {
    return this.viewStack.push(ViewName.PRODUCT_SHOW, { productId, productName });
  }
}
