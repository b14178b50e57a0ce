/*
 * Loads offers for page scripts from four kinds of source: product ids, a custom list, a
 * similar-products query and a dynamic zone. The GraphQL paths share getGQLScope, which settles
 * the fields to ask for, and both list methods share paramsOf for paging. The zone path is the
 * only one that may wait: it checks the zone, waits for the event that says it is filled, then
 * reads it again and looks up its products by erpId through getProducts.
 */
import type { ApiTransformer } from '@/api/ApiTransformer';
import { Ondrel } from '@/api/identifiers';
import { OndrelGQLScopes } from '@/api/responseScopes';
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Catalogue } from '@/services/catalogue/identifiers';
import type { ProductCustomListRepository } from '@/services/catalogue/ProductCustomListRepository';
import { Product, ProductGQL } from '@/services/product/identifiers';
import type { ListingQueryParams } from '@/services/product/queries/listingRecords';
import type { ProductAttributesService } from '@/services/product/attributes/ProductAttributesService';
import type { OfferBlocks } from '@/services/product/queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '@/services/product/queries/ProductGQLRepository';
import { ProductGQLScopeTable, type ProductGQLScope } from '@/services/product/queries/productScopes';
import type { Offer } from '@/services/product/records';
import { SDKAfterZoneReadyEvent } from '../events';
import { SDK } from '../identifiers';
import type { SDKProductItem } from '../records';
import type { SDKEventService } from '../SDKEventService';
import type { SDKDynamicZoneService } from '../zones/SDKDynamicZoneService';

type Id = number | string;
/**
 * Taken from the repository's own signature, so the identifiers accepted here follow it when it
 * changes.
 */
type Identifier = Parameters<ProductGQLRepository['getProductOffersByProduct']>[0];

/** The fields wanted: as blocks, or by the name of a scope. */
interface Scoped {
  scope?: ProductGQLScope;
  scopeDefBlocks?: OfferBlocks;
}

interface ListRequest extends Scoped {
  id: Id;
  itemsPerPage?: number;
  page?: number;
  sort?: ListingQueryParams['sort'];
}

/**
 * Used for custom lists and for similar products when the caller names no size.
 */
const PAGE_SIZE = 30;
const VARIANT: OfferBlocks = [
  'BASE',
  'GALLERY',
  'PRICE',
  'OMNIBUS_PRICE',
  'MENU_ITEM_ATTRIBUTES',
  'LINK',
  'PRODUCT_ID',
];
const ZONE_FAILURE = 'EditorApiService::fnGetSyneriseZoneProducts()';

/** The offers that the editors' scripts ask for. */
export class EditorProductsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(Catalogue.ProductCustomListRepository) readonly gCustomListRepository!: ProductCustomListRepository;
  @inject(Product.ProductAttributesService) readonly gProductAttributesService!: ProductAttributesService;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @inject(SDK.SDKDynamicZoneService) readonly gSDKDynamicZoneService!: SDKDynamicZoneService;
  @inject(SDK.SDKEventService) readonly gSDKEventService!: SDKEventService;

  async getProduct({ id, ...scope }: Scoped & { id: Id }): Promise<Offer | null> {
    // Ids are matched as productId here, whereas getProducts by itself takes them as parentId. An
    // empty result becomes null.
    return (await this.getProducts({ ids: [id], identifier: 'productId', ...scope }))[0] ?? null;
  }

  getProducts({ ids, identifier = 'parentId', ...scope }: Scoped & { ids: Id[]; identifier?: Identifier }) {
    return this.gProductGQLRepository.getProductOffersByProduct(identifier, ids, getGQLScope(scope), { VARIANT });
  }

  getProductList(request: ListRequest) {
    return this.gCustomListRepository.getProductsForCustomList({ ...paramsOf(request), simpleOfferGalleryLink: false });
  }

  async getGQLProductList(request: ListRequest) {
    const blocks = getGQLScope(request);
    const list = await this.gProductGQLRepository.getProductsForCustomList(paramsOf(request), blocks, { VARIANT });
    // The offers are copied into a new array first, so truncateOffers does not receive the array
    // that belongs to the repository's answer.
    return { ...list, offers: this.gApiTransformer.truncateOffers([...list.offers], OndrelGQLScopes.EDITOR_OFFER) };
  }

  getSimilarProducts(request: { productList?: Id; productIds?: number[]; perPage?: number; sort?: string }) {
    const { productList = null, productIds = [], perPage, sort } = request;
    // A perPage of 0 also falls back to 30, unlike itemsPerPage in paramsOf, where the default
    // replaces undefined alone.
    return this.gCustomListRepository.getSimilarProducts(productList, productIds, perPage || PAGE_SIZE, sort);
  }

  /** Waits for a zone that exists and is still empty. */
  async getSyneriseZoneProducts({ zone: name }: { zone?: string } = {}): Promise<Offer[]> {
    if (!name) throw new Error(`${ZONE_FAILURE} - zone not provided.`);
    // A function and not a value, because the zone has to be read afresh after the wait.
    const read = () => this.gSDKDynamicZoneService.getZone<SDKProductItem[]>(name);
    if (!read()) throw new Error(`${ZONE_FAILURE} - zone '${name}' not found.`);
    // whenFilled subscribes before it gives up control, so no event can slip in between this check
    // and the subscription.
    if (!read()?.data?.length) await this.whenFilled(name);
    // Sent before the offers are requested, so listeners learn of the zone without waiting for
    // that request.
    this.gSDKEventService.dispatchEvent('ProductBox:SyneriseZoneReady', name);
    // If the zone holds no items even now, the list of ids is empty.
    return this.getProducts({ ids: read()?.data?.map(({ erpId }) => erpId) ?? [], identifier: 'erp_id' });
  }

  handleAttributeNameClick({ attributeId }: { attributeId: Id }): Promise<void> {
    return this.gProductAttributesService.getAttributeById(Number(attributeId));
  }

  private whenFilled(name: string): Promise<void> {
    return new Promise((resolve) => {
      const subscription = this.gEvents.on(SDKAfterZoneReadyEvent, ({ zone }) => {
        // Events of other zones leave the subscription in place. The first one with the right name
        // removes it and ends the wait.
        if (zone.zoneName !== name) return;
        this.gEvents.off(subscription);
        resolve();
      });
    });
  }
}

function getGQLScope({ scope = 'EDITOR_API_OFFER', scopeDefBlocks }: Scoped): OfferBlocks {
  // Explicit blocks win over a scope name. With neither, the fields of EDITOR_API_OFFER are used.
  return scopeDefBlocks ?? ProductGQLScopeTable[scope];
}

/**
 * Fills in the paging and fixes the category and filters to neutral values: { id: '12', page: 2 }
 * becomes productListId 12, itemsPerPage 30, page 2, categoryId 0 and no sort.
 */
function paramsOf({ id, itemsPerPage = PAGE_SIZE, page = 1, sort }: ListRequest) {
  return { productListId: Number(id), categoryId: 0, itemsPerPage, page, sort, parsedFilters: '{}' };
}
