/*
 * Turns impressions of offers, suggestions, services, warranties and sets into view_item_list
 * records. Each handler makes one item with the item builder and passes it to show, which wraps it
 * and hands it to the base controller for later sending. Services may be limited to one report
 * each: a set of ids, shared by the service handlers and the one for foils, remembers what was
 * told. Names, prices and sellers come from the event, and positions from the event or the cart
 * helper.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { SetImpressionEvent } from '@/services/productPage/events';
import { getOfferAttribute, getOfferItemId, getOfferSeller } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { ServiceImpressionEvent, ServiceV2ImpressionEvent } from '@/services/productServices/contract/events';
import type { ServiceRecordV2 } from '@/services/productServices/contract/records';
import { WarrantyImpressionEvent, WarrantyV2ImpressionEvent } from '@/services/warranties/contract/events';
import { WarrantyPeriodCode, type WarrantyOptionV1 } from '@/services/warranties/contract/records';
import { OfferImpressionEvent, SearchSuggestionImpressionEvent } from '../../events';
import { Analytics } from '../../identifiers';
import { GA4Controller } from './GA4Controller';
import type { GA4Item } from './GA4ItemBuilder';
import type { GTMCartHelper } from './GTMCartHelper';
import type { TrackedPlace } from './GTMHelper';
import { formatPriceAsFloat, getProductVariant, MONTHLY, nameWith, ONE_TIME } from './itemValues';

/** Reports what customers are shown in lists, one record for each tile. */
export class GA4EventsAllProductsController extends GA4Controller {
  @inject(Analytics.GTMCartHelper) readonly gGTMCartHelper!: GTMCartHelper;

  /** Services that are told of once in a run. */
  private readonly fToldServices = new Set<string>();

  @OnEvent(OfferImpressionEvent)
  addImpressionItems({ offer, index, list, creative_slot }: OfferImpressionEvent): void {
    const details = { list, index, creative_slot, isFromList: true };
    // The offer is built inside the callback because it needs the noted page, which is known only
    // there.
    this.show((place) => this.gGA4ItemBuilder.offer(offer, place, details));
  }

  /** Suggestions are whole offers, and are told as such. */
  @OnEvent(SearchSuggestionImpressionEvent)
  addImpressionSearchOffersV2({ offer, index, list }: SearchSuggestionImpressionEvent): void {
    this.show((place) => this.gGA4ItemBuilder.offer(offer, place, { list, index, isFromList: true }));
  }

  /** For a listing that offers foils; the phone's has none. */
  addImpressionScreenProtectionV2Offers({
    service,
    index,
    offer,
  }: {
    service: ServiceRecordV2;
    index: number;
    offer: Offer;
  }): void {
    // The prefix keeps foils apart from the plain service ids in the same set, so a foil with id 7
    // does not silence a service whose id is '7'.
    if (this.isToldBefore(`foil ${service.id}`)) return;
    const { id, name, price_gross: price } = service;
    const seller_name = getOfferSeller(offer)?.name ?? null;
    this.show(() => this.gGA4ItemBuilder.service({ id: String(id), name, list: '', price, index, seller_name }));
  }

  @OnEvent(ServiceImpressionEvent)
  addImpressionServiceForCart({ service, index, list, offer, addToBlockList }: ServiceImpressionEvent): void {
    // A service without an item id of its own is known by that of the offer embedded in it.
    const id = getOfferItemId(service) || getOfferItemId((service._embedded as { offer?: Offer } | undefined)?.offer);
    // The order of the two conditions matters: isToldBefore also marks the id, so an impression
    // without addToBlockList is reported each time and leaves no mark.
    if (addToBlockList && this.isToldBefore(id)) return;
    // The name falls back to the short_name attribute when it is empty, and then to an empty
    // string, before the offer is joined to it.
    this.show(() =>
      this.gGA4ItemBuilder.service({
        id,
        name: nameWith(service.name || (getOfferAttribute(service, 'short_name') ?? ''), offer),
        list,
        price: service.price_gross,
        index,
        item_variant: getProductVariant(service),
        seller_name: this.gGA4ItemBuilder.getSellerName(offer),
      }),
    );
  }

  @OnEvent(ServiceV2ImpressionEvent)
  addImpressionServiceV2ForCart({ service, index, list, offer, addToBlockList }: ServiceV2ImpressionEvent): void {
    const { erp_index: id, name, price_gross: price } = service;
    // Uses the same set and the bare erp_index, so a first-generation service reported under an
    // equal id silences this one too.
    if (addToBlockList && this.isToldBefore(id)) return;
    const seller_name = this.gGA4ItemBuilder.getSellerName(offer);
    this.show(() => this.gGA4ItemBuilder.service({ id, name: nameWith(name, offer), list, price, index, seller_name }));
  }

  @OnEvent(WarrantyImpressionEvent)
  addImpressionWarranties({ warranty, list, offer, isInstallment }: WarrantyImpressionEvent): void {
    const { periodCode, groupName } = warranty as WarrantyOptionV1;
    // This code stands for having no warranty chosen, so there is no product to show.
    if (periodCode === WarrantyPeriodCode.NO_CODE) return;
    // Built before show is called, so the index and seller are those of the moment of the
    // impression and not of the later sending.
    const item = this.gGA4ItemBuilder.warranty({
      id: periodCode,
      name: nameWith(groupName, offer),
      list: list ?? '',
      price: warranty.price.amount,
      item_variant: isInstallment ? MONTHLY : ONE_TIME,
      seller_name: this.gGTMCartHelper.getSellerNameFromOffer(offer, true),
      index: this.gGTMCartHelper.getWarrantyIndex(warranty),
    });
    this.show(() => item);
  }

  @OnEvent(WarrantyV2ImpressionEvent)
  addImpressionWarrantiesV2(shown: WarrantyV2ImpressionEvent): void {
    const { groupName, warranty, productCode, context, offer, isInstallment, listName } = shown;
    // The offer is needed for the seller and the list, and the warranty for the id and price, so
    // without either there is nothing to report.
    if (!offer || !warranty) return;
    // An empty listName counts as none, and the list is then derived from the context and from
    // whether the offer is a set. No index is given for these.
    const item = this.gGA4ItemBuilder.warranty({
      id: warranty.data.warranty.external_code,
      name: `${groupName} | ${productCode}`,
      list: listName || this.gGTMCartHelper.getActionListForWarrantyByContext(context, offer.is_product_set),
      price: warranty.price,
      item_variant: isInstallment ? MONTHLY : ONE_TIME,
      seller_name: this.gGTMCartHelper.getSellerNameFromOffer(offer, true),
    });
    this.show(() => item);
  }

  @OnEvent(SetImpressionEvent)
  addImpressionSets({ set, setOffer, mainOffer }: SetImpressionEvent): void {
    // The cast states what this handler relies on: the set must carry its main_offer, whose name
    // and price are read below without a check.
    const { main_offer: shown } = set as { main_offer: Offer };
    // The spread order decides the result. The set's offer gives the base item, then the name and
    // price of the set's main offer replace its own, and the custom dimensions come last and win
    // over both. The brand is read from mainOffer, not from the offer inside the set.
    this.show(async (place) => ({
      ...(await this.gGA4ItemBuilder.offer(setOffer, place, { list: '', index: 0 })),
      item_name: shown.name,
      item_brand: getOfferAttribute(mainOffer, 'producer') ?? '',
      item_variant: 'zestaw',
      price: formatPriceAsFloat(shown.price_gross),
      ...(await this.gGTMHelper.getCustomDimensionsSet(shown, setOffer, place)),
    }));
  }

  private show(build: (place: TrackedPlace) => GA4Item | Promise<GA4Item>): void {
    // The creative slot is repeated beside ecommerce, at the top of the record, and is undefined
    // for items that have none.
    this.report('view_item_list', async (place) => {
      const item = await build(place);
      return { ecommerce: { items: [item] }, creative_slot: item.creative_slot as string | undefined };
    });
  }

  private isToldBefore(id: string): boolean {
    // Asks and marks in one step: for a new id the first call gives false and each later one true.
    // Call it only when the impression will really be reported.
    const isTold = this.fToldServices.has(id);
    this.fToldServices.add(id);
    return isTold;
  }
}
