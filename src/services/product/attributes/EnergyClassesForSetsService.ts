import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Serializable } from '@/framework/state/stateProperties';
import { ProductGQL } from '../identifiers';
import { findSystemAttribute } from '../offer/OfferHelpers';
import type { OfferBlocks } from '../queries/ProductGQLCollectionGenerator';
import type { ProductGQLRepository } from '../queries/ProductGQLRepository';
import type { Offer } from '../records';

const BLOCKS: OfferBlocks = [
  'PRODUCT_ID',
  ['CATEGORIES', { code: ['adwords_ad_group'] }],
  [
    'ATTRIBUTES_SYSTEM',
    { originalName: ['energy_label_new', 'energy_label_photo', 'Klasa_energetyczna_global', 'karta towarowa'] },
  ],
];

/** The energy classes of the products that sets consist of, each loaded once. No load fails. */
export class EnergyClassesForSetsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(ProductGQL.ProductGQLRepository) readonly gProductGQLRepository!: ProductGQLRepository;

  /** `queue` holds the products that are being loaded. */
  @Serializable('TKZ0026A00:EnergyClassesForSetsService.state')
  private fState = { isLoading: false, offers: [] as Offer[], queue: new Set<number>() };

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** The products of a set; none for any other offer. */
  itemIdsOf(offer: Offer): number[] {
    return [...new Set(findSystemAttribute(offer, 'in_product_set_item')?.values.map(Number))];
  }

  async loadEnergyClassesForSets(offers: readonly Offer[]): Promise<void> {
    await this.loadOffers([...new Set(offers.flatMap((offer) => this.itemIdsOf(offer)))]);
  }

  async loadOffers(productIds: readonly number[]): Promise<void> {
    const { queue, offers } = this.fState;
    const wanted = this.filterProductIdsBeforeLoadOffers(productIds);
    if (!wanted.length) return;
    for (const id of wanted) queue.add(id);
    this.fState.isLoading = true;
    try {
      const context = { description: 'Loads offers with energy classes for sets' };
      offers.push(
        ...(await this.gProductGQLRepository.getProductOffersByProduct('productId', wanted, BLOCKS, {}, context)),
      );
    } catch (error) {
      this.gLogger.warn('EnergyClassesForSetsService:loadOffers', 'Cannot load offers', error);
    } finally {
      for (const id of wanted) queue.delete(id);
      this.fState.isLoading = queue.size > 0;
    }
  }

  filterProductIdsBeforeLoadOffers(productIds: readonly number[]): number[] {
    const { queue, offers } = this.fState;
    return productIds.filter((id) => !queue.has(id) && !offers.some((offer) => offer.product_id === id));
  }
}
