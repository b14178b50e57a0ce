/*
 * Reports products, accessories, sets and warranties put into the cart, and accessories taken out,
 * on top of the service handlers it inherits. Each handler first reads what may change, such as
 * list names, positions and the selected warranty, and then gives report or reportItem a callback.
 * Offers are built in that callback, since they need the noted page, while warranties are built
 * beforehand. Events with one item go through reportItem, and those that may have several through
 * report.
 */
import type { TriggerContext } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { AddMultipleItemsToCartTrackingEvent, AddToCartTrackingEvent } from '@/services/cart/contract/events';
import { AddAccessoryToCartTrackingEvent, RemoveAccessoryFromCartTrackingEvent } from '@/services/precart/events';
import { AddSetToCartTrackingEvent } from '@/services/productPage/events';
import { getOfferAttribute, getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import {
  AddWarrantyToCartTrackingEvent,
  AddWarrantyV2ToCartTrackingEvent,
} from '@/services/warranties/contract/events';
import { WarrantyPeriodCode, type WarrantyOptionV1 } from '@/services/warranties/contract/records';
import { AnalyticsConstants } from '../../constants';
import { getSubItemsDetails } from './cartSubItems';
import { ADD, GA4CartServicesController, REMOVE } from './GA4CartServicesController';
import { formatPriceAsFloat, MONTHLY, ONE_TIME, SERVICE, WARRANTY } from './itemValues';
import { readTrackedView } from './trackedView';

/** Reports what goes into the cart, and the accessories and services that leave it by themselves. */
export class GA4EventsCartController extends GA4CartServicesController {
  @OnEvent(AddToCartTrackingEvent)
  addToCart({ product, cartElement }: AddToCartTrackingEvent, { uid }: TriggerContext): void {
    const { offer, productIndex = -1, amount, context, list } = product;
    const isInModal = context === AnalyticsConstants.MODAL_BOX;
    // The event counts from zero and the report from one, so productIndex 3 becomes 4. A missing
    // index defaults to -1 and sends the search to the listing helper.
    const listed =
      productIndex >= 0 ? productIndex + 1 : this.gGTMHelper.gGTMProductCommonHelper.getListingOfferIndex(offer);
    // Inside a modal box the position is 1 whatever the listing says. Elsewhere a listing position
    // of 0 or none also becomes 1. The list is read now, before the customer can move on.
    const details = {
      uniqueid: uid,
      index: isInModal ? 1 : listed || 1,
      list: list || this.gGTMHelper.getActionFieldList(context),
      quantity: amount,
    };
    // Taken from the cart element at once, so later changes to the cart do not alter the record.
    // Without an element the product is reported alone.
    const others = cartElement ? getSubItemsDetails(cartElement, amount, offer) : [];
    this.report(ADD, async (place) => ({
      ecommerce: {
        items: [
          await this.gGA4ItemBuilder.offer(offer, place, {
            ...details,
            item_category: this.gGTMHelper.getItemCategory(offer, place),
          }),
          ...others,
        ],
      },
    }));
  }

  @OnEvent(AddMultipleItemsToCartTrackingEvent)
  addToCartMultipleItems(
    { selectedProducts, list }: AddMultipleItemsToCartTrackingEvent,
    { uid }: TriggerContext,
  ): void {
    // Returning here avoids a record with no items.
    if (selectedProducts.length === 0) return;
    this.report(ADD, async (place) => {
      // Positions follow the order of selection and start at one, so the second product gets index
      // 2.
      const build = (offer: Offer, position: number) =>
        this.gGA4ItemBuilder.offer(offer, place, {
          uniqueid: uid,
          list,
          index: position + 1,
          quantity: 1,
          item_category: this.gGTMHelper.getItemCategory(offer, place),
        });
      // Offers are built side by side, yet Promise.all returns them in the order of
      // selectedProducts. If one fails, the whole record is lost and only a warning remains.
      return { ecommerce: { items: await Promise.all(selectedProducts.map(build)) } };
    });
  }

  @OnEvent(AddAccessoryToCartTrackingEvent)
  addAccessoryToCart({ offer, index, contextList }: AddAccessoryToCartTrackingEvent, { uid }: TriggerContext): void {
    // The URL constructor accepts only an absolute baseUrl and throws on anything else. An index
    // of 0 or an empty contextList from the event is kept, as ?? replaces only null and undefined.
    const details = {
      uniqueid: uid,
      affiliation: new URL(this.gGA4ItemBuilder.gAppService.getConfig().baseUrl).host,
      index: index ?? this.gGTMCartHelper.getAccessoryIndex(offer),
      list: contextList ?? this.gGTMCartHelper.getActionFieldListForAccessory(),
      quantity: 1,
    };
    this.reportItem(ADD, (place) =>
      this.gGA4ItemBuilder.offer(offer, place, {
        ...details,
        item_category: this.gGTMHelper.getItemCategory(offer, place),
      }),
    );
  }

  @OnEvent(RemoveAccessoryFromCartTrackingEvent)
  sendRemoveFromCartAccessory({ offer, context }: RemoveAccessoryFromCartTrackingEvent): void {
    const list = context ?? this.gGTMCartHelper.getActionFieldListForAccessory();
    // Looked up before the report is queued, because the accessory's place may be gone once the
    // page has changed.
    const index = this.gGTMCartHelper.getAccessoryIndex(offer);
    this.reportItem(REMOVE, (place) => this.gGA4ItemBuilder.offer(offer, place, { index, list, quantity: 1 }));
  }

  @OnEvent(AddSetToCartTrackingEvent)
  addSetsToCart({ productSet, offer }: AddSetToCartTrackingEvent, { uid }: TriggerContext): void {
    // The brand comes from the offer in view, not from the set, so it is read before the customer
    // can open another page.
    const shown = readTrackedView(this.gGTMHelper.gMainTabsService, 'offer');
    const list = `${this.gGTMHelper.getActionFieldList()} - zestaw`;
    // The set's offer gives the base item, and the name, brand, variant and price below replace
    // its own. Spreading it last would undo them.
    this.reportItem(ADD, async (place) => ({
      ...(await this.gGA4ItemBuilder.offer(offer, place, { uniqueid: uid, list, quantity: 1 })),
      item_name: productSet.name,
      item_brand: getOfferAttribute(shown, 'producer') ?? '',
      item_variant: 'zestaw',
      price: formatPriceAsFloat(productSet.price_gross),
    }));
  }

  @OnEvent(AddWarrantyToCartTrackingEvent)
  addWarrantyToCart({ warranty, listValue, mainProdIdMobile }: AddWarrantyToCartTrackingEvent): void {
    const { periodCode, groupName } = warranty as WarrantyOptionV1;
    // Choosing no warranty is not an addition to the cart.
    if (periodCode === WarrantyPeriodCode.NO_CODE) return;
    // The event's own product id is preferred; otherwise the product is the offer that the
    // warranty is currently being chosen for, which may be absent.
    const product = mainProdIdMobile ?? getOfferItemId(this.gGTMCartHelper.getActiveOfferForWarranty() as Offer | null);
    // Built now, as the index and the list depend on what is on the screen.
    const item = this.gGA4ItemBuilder.warranty({
      id: periodCode,
      name: `${groupName} | ${product}`,
      list: listValue ?? this.gGTMCartHelper.getActionFieldListForWarranty(),
      price: warranty.price.amount,
      index: this.gGTMCartHelper.getWarrantyIndex(warranty),
      item_list_id: '',
      item_variant: warranty.installment ? MONTHLY : ONE_TIME,
      quantity: 1,
      seller_name: this.gGTMCartHelper.configSellerName,
    });
    this.reportItem(ADD, () => item);
  }

  @OnEvent(AddWarrantyV2ToCartTrackingEvent)
  addWarrantyV2ToCart(added: AddWarrantyV2ToCartTrackingEvent): void {
    const { groupName, warranty, listValue, mainProdIdMobile, isForSet } = added;
    const list = listValue ?? this.gGTMCartHelper.getActionFieldListForWarranty(isForSet);
    // The event carries one warranty or an array of them. Wrapping and flattening by one level
    // gives a plain array in both cases.
    const items = [warranty].flat().map((one) => {
      // An empty group name is looked up for each warranty separately, so two in one event can get
      // different names. The product code likewise depends on the warranty when the event has no
      // id.
      const group = groupName || this.gGTMCartHelper.getSelectedWarrantyGroupName(one);
      const product = mainProdIdMobile ?? this.gGTMCartHelper.getProductCodeForWarrantyV2(one);
      return this.gGA4ItemBuilder.warranty({
        id: one.data.warranty.external_code,
        name: `${group} | ${product}`,
        list,
        price: one.price,
        item_list_id: '',
        item_variant: one.data.warranty.payment_type === 'installment' ? MONTHLY : ONE_TIME,
        quantity: 1,
        seller_name: this.gGTMCartHelper.configSellerName,
      });
    });
    this.report(ADD, () => ({ ecommerce: { items } }));
  }

  /** An insurance package of a landing page; the application's pages sell none. */
  gtmAddToCartAxa({ offer, isModal }: { offer: Offer; isModal?: boolean }): void {
    // Goes through the warranty builder but passes service categories, and only the brand says
    // warranty.
    const item = this.gGA4ItemBuilder.warranty({
      id: getOfferItemId(offer),
      name: offer.name,
      list: isModal ? 'LP - Pakiety AXA | modal' : 'LP - Pakiety AXA',
      price: offer.price_gross,
      item_brand: WARRANTY,
      item_category: SERVICE,
      item_category2: SERVICE,
      item_list_id: '',
      quantity: 1,
      seller_name: this.gGTMCartHelper.configSellerName,
    });
    this.reportItem(ADD, () => item);
  }
}
