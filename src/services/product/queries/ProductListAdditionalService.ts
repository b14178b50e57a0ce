import type { ApiTransformer } from '@/api/ApiTransformer';
import { elementDestinationHeaders } from '@/api/elementDestination';
import { Ondrel } from '@/api/identifiers';
import type { OndrelGQLScope } from '@/api/responseScopes';
import type { AppService } from '@/framework/app/AppService';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject, injectOptional } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { Batch } from '@/framework/utils/requests/Batch';
import { sleep } from '@/framework/utils/time/sleep';
import type { ECatalogAdditionalService } from '../prices/ECatalogAdditionalService';
import { Product, ProductGQL } from '../identifiers';
import { mergeOffers, withoutPrices } from '../offer/OfferHelpers';
import { ProductIdentifierType } from '../offer/offerValues';
import type { NestedOfferBlocks, OfferBlocks } from './ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from './ProductGQLRepository';
import { ProductGQLScopeTable } from './productScopes';
import type { Offer } from '../records';

export interface OfferAdditionalsRequest {
  productId: number;
  /** For the log. */
  offerId?: number;
  /** What the loaded offer is trimmed to. */
  scope?: OndrelGQLScope;
  extraGQLBlocks?: OfferBlocks;
  /** In place of the usual ones. */
  extraNestedGQLBlocks?: Partial<NestedOfferBlocks>;
  /** Asks for the extra blocks alone. */
  skipBaseGQLBlocks?: boolean;
  destinationHeader?: boolean;
}

/** What is asked, of whichever product. */
type Question = Omit<OfferAdditionalsRequest, 'productId' | 'offerId'>;

/** In milliseconds. A platform that is slow with what completes the tiles holds up no listing. */
const LONGEST_COMPLETION = 1000;

const TAG = 'TKZ0026A00:ExtProductListAdditionalService';

// prettier-ignore
const OFFER_BLOCKS: OfferBlocks = [
  'ID', 'PRODUCT_ID', 'BASE_PRICE', 'IS_OUTLET', 'IS_RENEWED', 'BEST_PAYMENT_BANK_OFFER', 'INSTALLMENT_SIMULATION',
  'PICKUP_DATE', 'OZG', 'HAS_SCREEN_PROTECTION_SERVICES', 'HAS_ACCESSORY', 'HAS_ACCESSORY_GROUP', 'HAS_WARRANTIES',
  'EMBLEMS', 'VARIANTS', 'SWITCHES', 'UNIT_USE_CLUB_PRICE_WEB', 'UNIT_USE_PRICE_WEB', 'CLUB_PRICE', 'FLAGS',
  ['RELATION', {
    types: ['OUTLET', 'RENEWED_PRODUCT', 'COLLECTION_VARIANT'],
    zones: ['outlet_product_list', 'outlet_outlet_card'],
  }],
  ['ATTRIBUTES_UNASSIGNED_SIMPLE', { originalName: ['usp_1', 'usp_2'] }],
];

// prettier-ignore
const NESTED_BLOCKS: Partial<NestedOfferBlocks> = {
  ATTRIBUTES: ['RELATION_ATTRIBUTES'],
  OFFERS: [
    'BASE', 'PRICE', 'PROMOTION_PRICES_SALES_CHANNEL', 'NAME', 'AVAILABILITY', 'GALLERY',
    ['CATEGORIES', { code: ['show_energy_class_icon'] }], 'HAS_ACCESSORY', 'IS_OUTLET', 'IS_RENEWED', 'SWITCHES',
    'MARKETPLACE_SELLERS', ['SPECIFICATION', { originalName: ['stan produktu'] }],
    ['ATTRIBUTES_SYSTEM', {
      originalName: [
        'erp_id', 'producer', 'display_name', 'outlet_description', 'Klasa_energetyczna_global', 'energy_label_new',
        'energy_label_photo', 'karta towarowa',
      ],
    }],
  ],
  VARIANT: ProductGQLScopeTable.PRODUCT_LIST_VARIANT,
};

/**
 * What an offer shows beyond its first record: emblems, delivery days, instalments, related offers. It is loaded
 * once for all screens, and products that ask the same at the same time are one request. No load fails: it answers false.
 */
export class ProductListAdditionalService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Ondrel.ApiTransformer) readonly gApiTransformer!: ApiTransformer;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;
  @injectOptional(Product.ECatalogAdditionalService)
  readonly gECatalogAdditionalService!: ECatalogAdditionalService | null;

  /** By product, so that a new record renders only the tiles of its product again. The records are frozen. */
  @Serializable('ProductList:ProductListAdditionalService.state')
  private fState = { offerAdditionals: new Map<number, Offer>() };

  /** Loads under way and those that succeeded, by product and question. */
  private readonly fLoads = new Map<string, Promise<boolean>>();
  private readonly fBatches = new Map<string, Batch<number, Offer>>();
  /** Products whose record is from before a long absence. */
  private fOld = new Set<number>();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get offerBlocks(): OfferBlocks {
    return [...OFFER_BLOCKS, ...(this.gECatalogAdditionalService?.gqlEcatalogBlocks ?? [])];
  }

  get nestedOfferBlocks(): Partial<NestedOfferBlocks> {
    const added = this.gECatalogAdditionalService?.gqlEcatalogNestedBlocks ?? [];
    return { ...NESTED_BLOCKS, OFFERS: [...(NESTED_BLOCKS.OFFERS ?? []), ...added] };
  }

  getAdditionals(productId: number): Offer | null {
    return this.fState.offerAdditionals.get(productId) ?? null;
  }

  /** The offer as a tile reads it: with its additional data, once they are there. */
  withAdditionals(offer: Offer): Offer {
    return mergeOffers(offer, this.getAdditionals(offer.product_id));
  }

  /** Asks only what wasn't asked before. */
  loadOfferAdditionals(request: OfferAdditionalsRequest): Promise<boolean> {
    return this.fLoads.get(keyOf(request)) ?? this.loadOffers(request);
  }

  /** What tiles show beside the offers themselves, before they are drawn, so that none grows while the customer reads it. */
  async completeTiles(productIds: readonly number[]): Promise<void> {
    const loads = productIds.map((productId) =>
      this.loadOfferAdditionals({ productId, scope: 'OFFER_ADDITIONAL_SIMPLE' }),
    );
    await Promise.race([Promise.all(loads), sleep(LONGEST_COMPLETION)]);
  }

  loadOffers(request: OfferAdditionalsRequest): Promise<boolean> {
    if (!request.productId) return Promise.resolve(false);
    const key = keyOf(request);
    const load = this.load(request).then((isLoaded) => {
      if (!isLoaded) this.fLoads.delete(key);
      return isLoaded;
    });
    this.fLoads.set(key, load);
    return load;
  }

  /** What is held stays until it is asked for again. */
  @OnEvent(LongAbsenceEvent)
  onLongAbsence(): void {
    this.fLoads.clear();
    this.fOld = new Set(this.fState.offerAdditionals.keys());
  }

  /** In the platform's order unless every variant has a place. */
  variantsBySortValue<T extends Offer>(variants: Record<string, T>): { name: string; offer: T }[] {
    const list = Object.entries(variants).map(([name, offer]) => ({ name, offer }));
    if (list.some(({ offer }) => typeof offer.sort_value !== 'number')) return list;
    return list.sort((one, other) => one.offer.sort_value! - other.offer.sort_value!);
  }

  private async load(request: OfferAdditionalsRequest): Promise<boolean> {
    const { productId, offerId, scope } = request;
    const failure = `Cannot load additionals for offer ${offerId ?? ''} with ${productId}`;
    try {
      const offer = await this.batchFor(questionOf(request)).get(productId);
      if (!offer) {
        this.gLogger.warn(TAG, `${failure} - response is empty.`);
        return false;
      }
      if (scope) this.gApiTransformer.truncateOffer(offer, scope);
      this.gApiTransformer.truncateOffers(offer._embedded?.relations?.[0]?.offers ?? [], 'OFFER_RELATION');
      const held = this.getAdditionals(productId);
      const isOld = this.fOld.delete(productId);
      const [leading, other] = held && !isOld ? [held, offer] : [offer, held && withoutPrices(held)];
      this.fState.offerAdditionals.set(productId, Object.freeze(mergeOffers(leading, other)));
      return true;
    } catch (error) {
      this.gLogger.warn(TAG, failure, error);
      return false;
    }
  }

  private batchFor(question: Question): Batch<number, Offer> {
    const key = JSON.stringify(question);
    const batch = this.fBatches.get(key) ?? new Batch<number, Offer>((ids) => this.request(ids, question));
    this.fBatches.set(key, batch);
    return batch;
  }

  private async request(productIds: readonly number[], question: Question): Promise<Map<number, Offer>> {
    const { extraGQLBlocks = [], extraNestedGQLBlocks, skipBaseGQLBlocks, destinationHeader } = question;
    const offers = await this.gProductGQLRepository.getProductOffersByProduct(
      ProductIdentifierType.PRODUCT_ID,
      productIds,
      // Without its product an offer could not be told from the others.
      [...(skipBaseGQLBlocks ? (['PRODUCT_ID'] as const) : this.offerBlocks), ...extraGQLBlocks],
      extraNestedGQLBlocks ?? this.nestedOfferBlocks,
      {
        description: `Load additionals for products ${productIds.join(', ')} with OUTLET relations`,
        headers: destinationHeader ? elementDestinationHeaders(this.gAppService.getConfig()) : undefined,
      },
    );
    // Of several offers of a product the first counts.
    return new Map(offers.reverse().map((offer) => [offer.product_id, offer]));
  }
}

function questionOf(request: OfferAdditionalsRequest): Question {
  const {
    scope,
    extraGQLBlocks = [],
    extraNestedGQLBlocks,
    skipBaseGQLBlocks = false,
    destinationHeader = false,
  } = request;
  return { scope, extraGQLBlocks, extraNestedGQLBlocks, skipBaseGQLBlocks, destinationHeader };
}

function keyOf(request: OfferAdditionalsRequest): string {
  return JSON.stringify([request.productId, questionOf(request)]);
}
