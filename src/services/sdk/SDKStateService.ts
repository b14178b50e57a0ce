import { injectLater, type Later } from '@/framework/app/injectLater';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CompareGroupsService } from '@/services/comparison/CompareGroupsService';
import { Comparison } from '@/services/comparison/identifiers';

interface StateHolder {
  readonly state: object;
}

/** The states that page scripts may read. Each is asked of its service at that moment, since services come and go. */
export class SDKStateService {
  @injectLater('Cart', Cart.CartService) readonly gCartService!: Later<CartService>;
  @injectLater('Comparison', Comparison.CompareGroupsService)
  readonly gCompareGroupsService!: Later<CompareGroupsService>;

  private readonly fHolders = new Map<string, () => StateHolder | null>();

  /** The service's own object, not a copy; nothing for an unknown key or a service that isn't there yet. */
  state(key: string): object | undefined {
    return this.fHolders.get(key)?.()?.state;
  }

  set servicesState(states: Record<string, object>) {
    for (const [key, state] of Object.entries(states)) this.setServiceState(key, state);
  }

  setServiceState(key: string, state: object): void {
    this.rehydrateKorvoState(key, { state });
  }

  /** For a service that belongs to a screen, when that screen comes to the front. */
  rehydrateKorvoState(key: string, service: StateHolder): void {
    this.fHolders.set(key, () => service);
  }

  initializeState(): void {
    this.fHolders.set('Cart:CartService', () => this.gCartService.current);
    this.fHolders.set('Product:CompareGroups', () => this.gCompareGroupsService.current);
  }
}
