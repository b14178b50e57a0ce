import { OnEvent } from '@/framework/events/OnEvent';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { WishListAddEvent } from '@/services/wishList/events';
import { ProductViewTrackingEvent, UAInteractionEvent } from '../../events';
import { GA4Controller } from './GA4Controller';
import { formatPriceAsFloat } from './itemValues';

/** Reports the products that customers open, and those that they keep for later. */
export class GA4EventsProductController extends GA4Controller {
  @OnEvent(ProductViewTrackingEvent)
  view_item({ offer }: ProductViewTrackingEvent): void {
    const affiliation = new URL(this.gGA4ItemBuilder.gAppService.getConfig().baseUrl).host;
    this.reportItem('view_item', (place) => this.gGA4ItemBuilder.offer(offer, place, { list: 'KP', affiliation }));
  }

  @OnEvent(WishListAddEvent)
  addToWishlist({ offer, context }: WishListAddEvent): void {
    // Only a string can name the list; any other context is handed over as null.
    const list = this.gGTMHelper.getActionFieldList(typeof context === 'string' ? context : null);
    this.report('add_to_wishlist', async (place) => ({
      ecommerce: {
        currency: 'PLN',
        value: formatPriceAsFloat(offer.price_gross),
        items: [await this.gGA4ItemBuilder.offer(offer, place, { list })],
      },
    }));
  }

  productAttributeValueExpand({ offer }: { offer: Offer }): void {
    this.interact('Atrybut - więcej', offer);
  }

  productWholeAttributesExpand({ offer, btnText }: { offer: Offer; btnText: string }): void {
    this.interact(`Atrybuty - ${btnText}`, offer);
  }

  private interact(eventaction: string, offer: Offer): void {
    const eventlabel = `${this.gGTMHelper.getCategoryNameByOffer(offer)} | ${getOfferItemId(offer)}`;
    this.gEvents.publish(UAInteractionEvent, { eventaction, eventlabel });
  }
}
