/*
 * Holds the platform's debug records of a cart, with one service for each kind. A public load
 * method passes its request to the shared `load`, which runs it through `Requests`; flags are
 * merged into the state, and the answer becomes `data`. The services share this code but no state,
 * since each instance has its own `fState`.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';
import { Toolbar } from '../identifiers';
import type { CartDebugData, PromotionDebugData, ServicesDebugData } from './records';
import type { ToolbarDebugRepository } from './ToolbarDebugRepository';

/** One of the records that the platform keeps of a cart, as it was loaded last. */
abstract class DebugService<Data> {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Toolbar.ToolbarDebugRepository) readonly gToolbarDebugRepository!: ToolbarDebugRepository;

  @OfCustomer() @Reactive() private fState = { isLoading: false, isError: false, data: null as Data | null };
  /**
   * Flags are merged into the object that also holds `data`, so that an update of `isLoading` or
   * `isError` alone leaves the last record in place.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /**
   * `data` is assigned only in the last callback, so a request that never gets there changes no
   * record.
   */
  protected load(name: string, ask: () => Promise<Data>): Promise<void> {
    return this.fRequests.load(name, ask, (data) => (this.fState.data = data));
  }
}

export class CartDebugService extends DebugService<CartDebugData> {
  loadCartDebug(): Promise<void> {
    return this.load('loadCartDebug', () => this.gToolbarDebugRepository.getCartDebug());
  }
}

export class ServicesDebugService extends DebugService<ServicesDebugData> {
  loadServicesDebug(): Promise<void> {
    return this.load('loadServicesDebug', () => this.gToolbarDebugRepository.getServicesDebug());
  }
}

export class PromotionDebugService extends DebugService<PromotionDebugData> {
  loadPromotionDebug(): Promise<void> {
    return this.load('loadPromotionDebug', () => this.gToolbarDebugRepository.getPromotionDebug());
  }
}
