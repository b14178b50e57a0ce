/*
 * Builds the page's state from two zones, keeping just the banner and the chosen category itself.
 * Because state is derived on each read, a category that was chosen earlier is checked against
 * what the carousel holds now. categories and chosenProducts build on that state, so they agree
 * with it on which entries count.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import { CustomerLeftEvent } from '@/services/customer/events';
import { SDK } from '@/services/sdk/identifiers';
import type { SDKProductItem, ZoneCategory } from '@/services/sdk/records';
import type { SDKDynamicZoneService } from '@/services/sdk/zones/SDKDynamicZoneService';
import { DynamicZoneId } from '@/services/sdk/zones/zoneIds';
import { itemsOf, listOf } from './zoneData';

/** The page of offers chosen for the customer: its banner, and what its two zones hold. */
export class OfferForYouService {
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;

  @Reactive() private fState = { bannerHtml: '', choosedCategory: '' };

  /** Read from the zones, so a page that opens after they were filled shows them too. */
  get state() {
    const carousel = this.gSDKDynamicZoneService.getZone<ZoneCategory[]>(DynamicZoneId.LANDING_PAGE_OFFER_FOR_YOU);
    const products = this.gSDKDynamicZoneService.getZone(DynamicZoneId.LANDING_PAGE_OFFER_FOR_YOU_PRODUCTS);
    // Entries without a category are dropped here, so they reach neither the tabs nor the fallback
    // below.
    const carouselData = listOf(carousel?.data).filter(({ category }) => category);
    // A choice that the zone no longer has gives way to the first entry: with 'B' chosen and
    // entries 'A' and 'C', the result is 'A'.
    const chosen = carouselData.find(({ category }) => category === this.fState.choosedCategory) ?? carouselData[0];
    return {
      bannerHtml: this.fState.bannerHtml,
      choosedCategory: chosen?.category ?? '',
      carouselTitle: carousel?.title ?? '',
      carouselData,
      carouselGmtData: carousel?.analytics.mobilelist ?? '',
      offersTitle: products?.title ?? '',
      offersData: itemsOf(products?.data),
      offersGmtData: products?.analytics.mobilelist ?? '',
      isCarouselLoading: !carousel?.data,
      isProductsLoading: !products?.data,
    };
  }

  get categories(): string[] {
    // The set removes repeats and keeps the order in which categories first appear.
    return [...new Set(this.state.carouselData.map(({ category }) => category))];
  }

  get chosenProducts(): SDKProductItem[] {
    const { carouselData, choosedCategory } = this.state;
    // Several entries may share a category, so the products of all of them are joined.
    return carouselData.filter(({ category }) => category === choosedCategory).flatMap(itemsOf);
  }

  chooseCategory(category: string): void {
    this.fState.choosedCategory = category;
  }

  /** Of the web shop's page only the banner is shown. */
  parseBannerHtml(html: string): void {
    const page = new DOMParser().parseFromString(html, 'text/html');
    // Takes the first matching element with its own tag. A page without one clears an earlier
    // banner.
    this.fState.bannerHtml = page.querySelector('.sg_top_div')?.outerHTML ?? '';
  }

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    // With the choice cleared, state falls back to the first category. The banner is left as it
    // is.
    this.chooseCategory('');
  }
}
