/*
 * Reports every kind of choice as `select_item`, with an item shaped by the builder's method for
 * offers, services or warranties. Offers and first-generation services also need custom
 * dimensions, which arrive asynchronously, so their items are made inside the callback that
 * receives the place. Warranties have no such step: their items are made before reporting, from
 * the event and the state that the cart helper holds at that moment.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { ServiceClickEvent, ServiceV2ClickEvent } from '@/services/productServices/contract/events';
import { WarrantyClickEvent, WarrantyV2ClickEvent } from '@/services/warranties/contract/events';
import { WarrantyPeriodCode, type WarrantyOptionV1 } from '@/services/warranties/contract/records';
import { OfferClickEvent, SearchSuggestionClickEvent } from '../../events';
import { Analytics } from '../../identifiers';
import { GA4Controller } from './GA4Controller';
import type { GTMCartHelper } from './GTMCartHelper';
import { formatPriceAsFloat, getItemCategory2, getProductVariant, nameWith } from './itemValues';

const SELECT = 'select_item';

/** Reports what customers choose in lists, one record for each choice. */
export class GA4EventsProductsClickController extends GA4Controller {
  @inject(Analytics.GTMCartHelper) readonly gGTMCartHelper!: GTMCartHelper;

  @OnEvent(OfferClickEvent)
  addClickedItems({ offer, index, list, creative_slot }: OfferClickEvent): void {
    // A missing index and an index of 0 are both told as 1.
    const details = { list, index: index || 1, creative_slot, isFromList: true };
    this.reportItem(SELECT, (place) => this.gGA4ItemBuilder.offer(offer, place, details));
  }

  /** Suggestions are whole offers, and are told as such. */
  @OnEvent(SearchSuggestionClickEvent)
  addClickedItemsV2({ offer, index, list, term }: SearchSuggestionClickEvent): void {
    // An empty list name also gives way to the search label; for the term `tv` that is `Search -
    // podpowiedzi | tv`. The index goes on as it came, with no fallback to 1.
    const details = { list: list || `Search - podpowiedzi | ${term ?? ''}`, index, isFromList: true };
    this.reportItem(SELECT, (place) => this.gGA4ItemBuilder.offer(offer, place, details));
  }

  @OnEvent(ServiceClickEvent)
  addServiceClickedItems({ service, index, list, offer }: ServiceClickEvent): void {
    // The order of the spreads decides: the fields written here replace the builder's, such as its
    // `item_variant` of `produkt`, and the custom dimensions come last, so they win over both.
    // Without categories `item_list_id` stays undefined.
    this.reportItem(SELECT, async (place) => ({
      ...this.gGA4ItemBuilder.service({
        id: getOfferItemId(service),
        name: nameWith(service.name, offer),
        list,
        price: service.price_gross,
      }),
      index: index || 1,
      item_list_id: service.categories?.[0] && String(service.categories[0].id),
      item_variant: getProductVariant(service),
      seller_name: this.gGA4ItemBuilder.getSellerName(offer),
      ...(await this.gGTMHelper.getCustomDimensions(service, place)),
    }));
  }

  @OnEvent(ServiceV2ClickEvent)
  addServiceV2ClickedItems({ service, index, list, offer }: ServiceV2ClickEvent): void {
    // The fields that `service` doesn't know by name are added to the item at its end, so no
    // second spread is needed here.
    this.reportItem(SELECT, () =>
      this.gGA4ItemBuilder.service({
        id: service.erp_index,
        name: nameWith(service.name, offer),
        list,
        price: service.price_gross,
        index: index || 1,
        seller_name: this.gGA4ItemBuilder.getSellerName(offer),
        dimension58: getItemCategory2(offer),
      }),
    );
  }

  /** No screen of the application offers sets in this way. */
  addClickedSetsItems({
    offer,
    index,
    list,
    productSet,
  }: {
    offer: Offer;
    index?: number;
    list: string;
    productSet: Offer;
  }): void {
    // The item keeps the id and categories of the chosen offer, but takes its name and price from
    // the set. The set's dimensions must stay last to replace those that the builder added for the
    // offer alone.
    this.reportItem(SELECT, async (place) => ({
      ...(await this.gGA4ItemBuilder.offer(offer, place, { list, index: index || 1 })),
      item_name: productSet.name,
      price: formatPriceAsFloat(productSet.price_gross),
      ...(await this.gGTMHelper.getCustomDimensionsSet(productSet, offer, place)),
    }));
  }

  @OnEvent(WarrantyClickEvent)
  addWarrantyClickedItems({ warranty, list, variant }: WarrantyClickEvent): void {
    const { periodCode, groupName } = warranty as WarrantyOptionV1;
    // An option without a period code has no id to be told by, so nothing is reported.
    if (periodCode === WarrantyPeriodCode.NO_CODE) return;
    // Made before `reportItem` is called, so that name, index and seller come from the helper's
    // state at the time of the click. The helper's index is 0 while no warranty groups are loaded,
    // which becomes 1 here.
    const item = this.gGA4ItemBuilder.warranty({
      id: periodCode,
      name: nameWith(groupName, this.gGTMCartHelper.getWarrantiesMainProdOffer),
      list,
      price: warranty.price.amount,
      index: this.gGTMCartHelper.getWarrantyIndex(warranty) || 1,
      item_variant: variant,
      seller_name: this.gGTMCartHelper.getSellerNameFromOffer(null, true),
    });
    this.reportItem(SELECT, () => item);
  }

  @OnEvent(WarrantyV2ClickEvent)
  addWarrantyV2ClickedItems({ warranty, productCode, list, variant, name }: WarrantyV2ClickEvent): void {
    // No index is set for this generation, and a warranty without an external code is reported
    // with a null id.
    const item = this.gGA4ItemBuilder.warranty({
      id: warranty.data.warranty.external_code ?? null,
      name: `${name} | ${productCode}`,
      list,
      price: warranty.price,
      item_variant: variant,
      seller_name: this.gGTMCartHelper.getSellerNameFromOffer(null, true),
    });
    this.reportItem(SELECT, () => item);
  }
}
