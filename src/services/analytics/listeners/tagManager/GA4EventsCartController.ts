import type { TriggerContext } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { AddMultipleItemsToCartTrackingEvent, AddToCartTrackingEvent } from '@/services/cart/events';
import { AddAccessoryToCartTrackingEvent, RemoveAccessoryFromCartTrackingEvent } from '@/services/precart/events';
import { AddSetToCartTrackingEvent } from '@/services/productPage/events';
import { getOfferAttribute, getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import {
  AddAccountPlusServiceToCartTrackingEvent,
  AddServicesToCartTrackingEvent,
  AddServiceToCartTrackingEvent,
  AddServiceV2ToCartTrackingEvent,
} from '@/services/productServices/events';
import type { ServiceRecordV1, ServiceRecordV2 } from '@/services/productServices/records';
import { AddWarrantyToCartTrackingEvent, AddWarrantyV2ToCartTrackingEvent } from '@/services/warranties/events';
import { WarrantyPeriodCode, type WarrantyOptionV1 } from '@/services/warranties/records';
import { AnalyticsConstants } from '../../constants';
import { Analytics } from '../../identifiers';
import { getSubItemsDetails } from './cartSubItems';
import { GA4Controller } from './GA4Controller';
import type { GA4Item } from './GA4ItemBuilder';
import type { GTMCartHelper } from './GTMCartHelper';
import { formatPriceAsFloat, getProductVariant, MONTHLY, nameWith, ONE_TIME, SERVICE } from './itemValues';
import { readTrackedView } from './trackedView';

const ADD = 'add_to_cart';
const REMOVE = 'remove_from_cart';
const UNDER_PRICE = 'KP - usługi pod cenówką';
const SERVICE_CATEGORIES = { item_category: SERVICE, item_category2: SERVICE };

interface StandaloneService {
  name: string;
  ref_number?: string;
  erp_id?: string;
  priceGross?: number;
}

/** Reports what goes into the cart, and the accessories and services that leave it by themselves. */
export class GA4EventsCartController extends GA4Controller {
  @inject(Analytics.GTMCartHelper) readonly gGTMCartHelper!: GTMCartHelper;

  @OnEvent(AddToCartTrackingEvent)
  addToCart({ product, cartElement }: AddToCartTrackingEvent, { uid }: TriggerContext): void {
    const { offer, productIndex = -1, amount, context, list } = product;
    const isInModal = context === AnalyticsConstants.MODAL_BOX;
    const listed =
      productIndex >= 0 ? productIndex + 1 : this.gGTMHelper.gGTMProductCommonHelper.getListingOfferIndex(offer);
    const details = {
      uniqueid: uid,
      index: isInModal ? 1 : listed || 1,
      list: list || this.gGTMHelper.getActionFieldList(context),
      quantity: amount,
    };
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
    if (selectedProducts.length === 0) return;
    this.report(ADD, async (place) => {
      const build = (offer: Offer, position: number) =>
        this.gGA4ItemBuilder.offer(offer, place, {
          uniqueid: uid,
          list,
          index: position + 1,
          quantity: 1,
          item_category: this.gGTMHelper.getItemCategory(offer, place),
        });
      return { ecommerce: { items: await Promise.all(selectedProducts.map(build)) } };
    });
  }

  @OnEvent(AddAccessoryToCartTrackingEvent)
  addAccessoryToCart({ offer, index, contextList }: AddAccessoryToCartTrackingEvent, { uid }: TriggerContext): void {
    const details = {
      uniqueid: uid,
      affiliation: new URL(this.gGA4ItemBuilder.gAppService.getConfig().baseUrl).host,
      index: index ?? 1,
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
    this.reportItem(REMOVE, (place) => this.gGA4ItemBuilder.offer(offer, place, { index: 1, list, quantity: 1 }));
  }

  @OnEvent(AddSetToCartTrackingEvent)
  addSetsToCart({ productSet, offer }: AddSetToCartTrackingEvent, { uid }: TriggerContext): void {
    const shown = readTrackedView(this.gGTMHelper.gMainTabsService, 'offer');
    const list = `${this.gGTMHelper.getActionFieldList()} - zestaw`;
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
    if (periodCode === WarrantyPeriodCode.NO_CODE) return;
    const product = mainProdIdMobile ?? getOfferItemId(this.gGTMCartHelper.getActiveOfferForWarranty() as Offer | null);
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
    const items = [warranty].flat().map((one) => {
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

  /** Second-generation services come first. */
  @OnEvent(AddServicesToCartTrackingEvent)
  addServiceFromProductCardToCartEvent(added: AddServicesToCartTrackingEvent, { uid }: TriggerContext): void {
    const { selectedServicesIds, selectedServicesV2, offer, allServices, servicesSource } = added;
    const chosen = allServices.filter(({ id }) => selectedServicesIds.map(String).includes(String(id)));
    const itemOf = (service: ServiceRecordV1 | ServiceRecordV2): GA4Item => {
      const id = 'erp_index' in service ? service.erp_index : getOfferItemId(service);
      return this.service({
        uniqueid: uid,
        id,
        name: nameWith(service.name, offer),
        list: servicesSource?.get(id) || UNDER_PRICE,
        price: service.price_gross,
        index: allServices.findIndex((other) => other.id === service.id) + 1 || undefined,
        item_list_id: String(offer.categories?.[0]?.id ?? ''),
        item_variant: 'erp_index' in service ? 'produkt' : getProductVariant(service),
      });
    };
    const firstGeneration = chosen.filter((service) => !('erp_index' in service));
    const items = [...selectedServicesV2, ...firstGeneration].map(itemOf);
    if (items.length > 0) this.report(ADD, () => ({ ecommerce: { items } }));
  }

  @OnEvent(AddServiceToCartTrackingEvent)
  gtmAddToCartServicesCart({ data }: AddServiceToCartTrackingEvent, { uid }: TriggerContext): void {
    const { service } = data;
    this.addService(data, uid, getOfferItemId(service), {
      index: data.index ?? 1,
      item_list_id: String(service.categories?.[0]?.id ?? ''),
      item_variant: getProductVariant(service),
    });
  }

  @OnEvent(AddServiceV2ToCartTrackingEvent)
  gtmAddToCartServicesV2Cart({ data }: AddServiceV2ToCartTrackingEvent, { uid }: TriggerContext): void {
    this.addService(data, uid, data.service.erp_index, { index: data.index ?? 0, item_list_id: '' });
  }

  @OnEvent(AddAccountPlusServiceToCartTrackingEvent)
  gtmAddCartAccountPlusServiceToCart(
    { offer, quantity, listName: list }: AddAccountPlusServiceToCartTrackingEvent,
    { uid }: TriggerContext,
  ): void {
    const { name, price_gross: price } = offer;
    const item = this.service({ uniqueid: uid, id: getOfferItemId(offer), name, list, price, index: 1, quantity });
    this.reportItem(ADD, () => item);
  }

  // No screen of the application reaches these.

  gtmAddToCartStandaloneServicesCart({ service }: { service: StandaloneService }, { uid }: TriggerContext): void {
    this.reportItem(ADD, () => this.standalone(service, { uniqueid: uid }));
  }

  sendRemoveFromCartStandaloneService({ service }: { service: StandaloneService }): void {
    this.reportItem(REMOVE, () => this.standalone(service, { index: '' }));
  }

  gtmAddToCartIndependentService({ service, quantity }: { service: StandaloneService; quantity: number }): void {
    this.reportItem(ADD, () => this.standalone(service, { item_id: service.erp_id, quantity }));
  }

  gtmRemoveFromCartIndependentService({ service, quantity }: { service: StandaloneService; quantity: number }): void {
    this.reportItem(REMOVE, () => this.standalone(service, { item_id: service.erp_id, quantity }));
  }

  private addService(
    {
      service,
      list,
      quantity,
      mainProductId,
    }: { service: { name: string; price_gross?: number } } & Pick<
      AddServiceToCartTrackingEvent['data'],
      'list' | 'quantity' | 'mainProductId'
    >,
    uniqueid: string,
    id: string,
    more: GA4Item,
  ): void {
    const name = `${service.name} | ${mainProductId ?? ''}`;
    const price = (service.price_gross ?? 0) * quantity;
    const item = this.service({ uniqueid, id, name, list: list ?? 'Koszyk', price, quantity, ...more });
    this.reportItem(ADD, () => item);
  }

  private service(details: Parameters<GA4Controller['gGA4ItemBuilder']['service']>[0]): GA4Item {
    const seller_name = this.gGTMCartHelper.configSellerName;
    return this.gGA4ItemBuilder.service({ ...SERVICE_CATEGORIES, quantity: 1, seller_name, ...details });
  }

  private standalone({ name, ref_number: id = 'SKU-default', priceGross }: StandaloneService, more: GA4Item): GA4Item {
    const item = this.gGA4ItemBuilder.service({ id, name, list: 'Koszyk', price: priceGross, item_list_id: '' });
    return { ...item, ...SERVICE_CATEGORIES, quantity: 1, ...more };
  }
}
