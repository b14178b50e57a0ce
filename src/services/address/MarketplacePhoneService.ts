/*
 * Works out from the transports in the carts whether the phone prefix has to be locked. No
 * transport is stored here: the getters read the cart service on each access and compare what they
 * find with one list of blocking types.
 */
import { FirstShowVisibility } from '@/framework/events/FirstShowVisibility';
import { inject } from '@/framework/ioc';
import { Cart } from '@/services/cart/identifiers';
import type { MarketPlaceCartService } from '@/services/cart/MarketPlaceCartService';
import { TransportTypeCode } from '@/services/delivery/contract/transportCodes';

/** These carriers send their pickup codes to Polish numbers only. */
const BLOCKING_TYPES = [TransportTypeCode.PARCEL_LOCKER, TransportTypeCode.ORLEN_POINT] as const;
/**
 * Derived from the array, so a type added there widens this union too.
 */
export type PrefixBlockingType = (typeof BLOCKING_TYPES)[number];

/** Whether the buyer's phone number has to be a Polish one. */
export class MarketplacePhoneService {
  @inject(Cart.MarketPlaceCartService) readonly gMarketPlaceCartService!: MarketPlaceCartService;

  readonly phonePrefixDisabledVisibilityState = FirstShowVisibility.immediate();

  /** The type of the first transport that demands it. */
  get state(): { transportCodeBlocked: PrefixBlockingType | null } {
    // The legacy cart comes first, so its type is the one reported when a seller's transport
    // blocks as well. Null and undefined match nothing.
    const types = [this.legacyTransportTypeCode, ...this.sellerTransportTypes];
    return { transportCodeBlocked: types.find((type) => this.isTransportTypeBlockingPhonePrefix(type)) ?? null };
  }

  get isPrefixDisabled(): boolean {
    return this.state.transportCodeBlocked !== null;
  }

  /**
   * Leaves the legacy cart out: if that alone blocks, this is false while isPrefixDisabled is
   * true.
   */
  get isMarketplacePrefixDisabled(): boolean {
    return this.sellerTransportTypes.some((type) => this.isTransportTypeBlockingPhonePrefix(type));
  }

  get legacyTransportTypeCode(): string | null {
    return this.gMarketPlaceCartService.legacyCart?._embedded?.transport?.type.code ?? null;
  }

  isTransportTypeBlockingPhonePrefix(type: string | null | undefined): type is PrefixBlockingType {
    return BLOCKING_TYPES.some((blocking) => blocking === type);
  }

  private get sellerTransportTypes(): (string | undefined)[] {
    return this.gMarketPlaceCartService.carts.map(({ transport }) => transport?.type);
  }
}
