/*
 * Collects banner impressions as they come and reports them together as one `view_promotion` when
 * the flush event arrives; a click is reported at once. Both paths shape their items with
 * `itemOf`.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { PromotionClickEvent, PromotionImpressionEvent, PromotionImpressionsFlushEvent } from '../../events';
import { GA4Controller } from './GA4Controller';
import type { GA4Item } from './GA4ItemBuilder';

type Promotion = PromotionImpressionEvent & { sellers?: { name: string }[] };

/** Reports the banners that customers see and press. */
export class GA4EventsPromotionController extends GA4Controller {
  private fImpressionItems: Promotion[] = [];

  @OnEvent(PromotionClickEvent)
  promotionClickGtmEvent(promotion: PromotionClickEvent): void {
    this.reportItem('select_promotion', () => itemOf(promotion));
  }

  @OnEvent(PromotionImpressionEvent)
  addImpressionItems(promotion: PromotionImpressionEvent): void {
    this.fImpressionItems.push(promotion);
  }

  @OnEvent(PromotionImpressionsFlushEvent)
  promotionImpressionGtmEvent(): void {
    const items = this.sortImpressionItems().map(itemOf);
    // A new array starts the next batch. The items were already mapped above, so the callback
    // below doesn't depend on this field.
    this.fImpressionItems = [];
    this.report('view_promotion', () => ({ ecommerce: { items } }));
  }

  /** By the number in their position. */
  sortImpressionItems(): Promotion[] {
    // Sorts the collected array in place; banners with equal numbers keep the order in which they
    // were seen.
    return this.fImpressionItems.sort((one, other) => placeOf(one) - placeOf(other));
  }
}

function placeOf({ position = '' }: Promotion): number {
  // All digits are joined: `slot-12` gives 12, and `2-10` gives 210. A position without digits
  // gives 0 and so comes first.
  return Number(position.replace(/\D/g, ''));
}

function itemOf({ id, name, position, creative, sellers }: Promotion): GA4Item {
  return {
    promotion_id: id ? String(id) : undefined,
    promotion_name: name,
    creative_name: position || undefined,
    creative_slot: creative || undefined,
    seller_name: sellers?.[0]?.name ?? null,
  };
}
