/*
 * Keeps the marketplace sellers seen so far in reactive state, keyed by seller id, and derives
 * display forms from them. A load goes through the repository only if the seller is unknown or
 * extra blocks are wanted, and its answer is merged into the stored entry. The getters read that
 * state synchronously, so they give null until a load has succeeded. Failures end up in the flags,
 * the log and a false result instead of an exception.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Latest } from '@/framework/utils/requests/Latest';
import { streetText } from '@/services/common/streetText';
import { getOfferSeller } from '@/services/product/offer/OfferHelpers';
import type { Offer, OfferSeller } from '@/services/product/records';
import { Sellers } from './identifiers';
import type { MarketplaceSellersRepository } from './MarketplaceSellersRepository';
import type { MarketplaceSeller, MarketplaceSellerBlock } from './records';

type TransformedSeller = Omit<MarketplaceSeller, 'address'> & {
  address: string;
  bdo?: string;
  krs?: string;
  tax?: string;
};

/**
 * Zero is a valid id here, so code that handles ids must compare with null and not test for
 * truthiness.
 */
const RETAILER_ID = 0;

/** What is known of the sellers that the customer has looked at. */
export class MarketplaceSellerService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Sellers.MarketplaceSellersRepository) readonly gMarketplaceSellersRepository!: MarketplaceSellersRepository;

  /** The flags are those of the last load that was asked for. */
  @Reactive() private readonly fState = {
    isLoading: false,
    isError: false,
    sellers: {} as Record<number, MarketplaceSeller | undefined>,
  };
  private readonly fLoads = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  getSeller(id: number): MarketplaceSeller | null {
    return this.fState.sellers[id] ?? null;
  }

  /** A known seller is asked for again only with blocks. Never fails: false when the seller can't be had. */
  async loadSeller(id: number, blocks?: MarketplaceSellerBlock[]): Promise<boolean> {
    // Even a load answered from state begins a new turn, so a slower earlier request can't
    // overwrite its flags. The data of that earlier request is still stored; only its flags are
    // dropped.
    const isLatest = this.fLoads.begin();
    // Blocks always force a request, since the state doesn't record which blocks an entry already
    // holds.
    const isKnown = !blocks && this.getSeller(id) !== null;
    Object.assign(this.fState, { isLoading: !isKnown, isError: false });
    const isLoaded = isKnown || (await this.fetchSeller(id, blocks));
    if (isLatest()) Object.assign(this.fState, { isLoading: false, isError: !isLoaded });
    return isLoaded;
  }

  /** Adds what is new to what was known. */
  saveSellerData(seller: MarketplaceSeller): void {
    // The merge is shallow: members missing from the new answer survive, so a policy loaded
    // earlier outlives a plain reload, but a nested object such as contact is replaced whole.
    this.fState.sellers[seller.sellerId] = { ...this.getSeller(seller.sellerId), ...seller };
  }

  /** With the address as a text, and the numbers in public registers. */
  getTransformedSellerData(id: number): TransformedSeller | null {
    const seller = this.getSeller(id);
    if (!seller) return null;
    // These stay undefined unless the seller was loaded with the ATTRIBUTES block. The order of
    // the names must match the destructuring.
    const [bdo, krs, tax] = ['bdo', 'krs', 'tax'].map((name) => this.getSellerAttribute(seller, name) ?? undefined);
    return { ...seller, address: this.getSellerAddress(seller), bdo, krs, tax };
  }

  getSellerAttribute({ attributes }: MarketplaceSeller, name: string): string | null {
    return attributes?.find((attribute) => attribute.name === name)?.value ?? null;
  }

  getSellerAddress({ address }: MarketplaceSeller): string {
    if (!address) return '';
    const { street1, street2, zipCode, city } = address;
    // Drops a null or empty second line, so no stray space is left behind the street.
    const street = [street1, street2].filter(Boolean).join(' ');
    return `${streetText(street)}, ${zipCode} ${city}`;
  }

  /** Null for what the retailer sells itself. */
  getOfferMarketPlaceSellerData(offer: Offer): OfferSeller | null {
    return getOfferSeller(offer);
  }

  mapMarketPlaceSeller(seller?: OfferSeller | null) {
    if (!seller) return null;
    const { identifier: id, name, link } = seller;
    // Both "shop/a" and "/shop/a" become "/shop/a"; a missing link gives an empty route.
    return { id, name, website_route: link ? `/${link.replace(/^\//, '')}` : '' };
  }

  private async fetchSeller(id: number, blocks?: MarketplaceSellerBlock[]): Promise<boolean> {
    try {
      const [answered] = await this.gMarketplaceSellersRepository.getSellersDataByIds([id], blocks);
      // The built-in seller steps in only when the request succeeded without a match. If the
      // request itself fails, id 0 ends in the catch like any other.
      const seller = answered ?? (id === RETAILER_ID ? this.getDefaultSeller() : null);
      if (!seller) throw new Error('The platform knows no such seller');
      this.saveSellerData(seller);
      return true;
    } catch (error) {
      this.gLogger.warn('MarketplaceSellerService.loadSeller', `Cannot load seller information for id: ${id}`, error);
      return false;
    }
  }

  /** The platform doesn't count the shop itself among the sellers. */
  getDefaultSeller(): MarketplaceSeller {
    const t = (key: string) => this.gTranslationService.translate(key);
    return {
      sellerId: RETAILER_ID,
      name: t('Marketplace.Seller.Default.Name'),
      companyName: t('Marketplace.Seller.Default.CompanyName'),
      address: {
        street1: t('Marketplace.Seller.Default.Street'),
        zipCode: t('Marketplace.Seller.Default.ZipCode'),
        city: t('Marketplace.Seller.Default.City'),
        countryIsoCode: t('Marketplace.Seller.Default.Country'),
      },
      contact: { email: t('Marketplace.Seller.Default.Email'), phone: t('Marketplace.Seller.Default.Phone') },
    };
  }
}
