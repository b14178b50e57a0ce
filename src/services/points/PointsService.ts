import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Busy } from '@/framework/utils/requests/Busy';
import { Latest } from '@/framework/utils/requests/Latest';
import type { CartService } from '@/services/cart/CartService';
import { Cart } from '@/services/cart/identifiers';
import type { CartResources } from '@/services/cart/contract/records';

/** Kilometres around the device within which a carrier's points are listed. */
export const AROUND_DEVICE = 15;

/** What the services of all kinds of points share: their flags, and which answers are still wanted. */
export abstract class PointsService {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Cart.CartService) readonly gCartService!: CartService;

  abstract state: { isLoading: boolean; isBusy: boolean };

  protected readonly fLoading = new Busy((isUp) => (this.state.isLoading = isUp));
  protected readonly fBusy = new Busy((isUp) => (this.state.isBusy = isUp));
  /** The points of a map. */
  protected readonly fAllLoads = new Latest();
  /** The points of a list, which follows the map. */
  protected readonly fNearLoads = new Latest();
  protected readonly fSaves = new Latest();

  protected get cart(): CartResources {
    return this.gCartService.state.summary?._embedded ?? {};
  }

  /** Hands the answer to `keep` unless a later question was asked meanwhile. */
  protected async latest<T>(questions: Latest, request: () => Promise<T>, keep: (answer: T) => unknown): Promise<T> {
    const isLatest = questions.begin();
    const answer = await request();
    if (isLatest()) keep(answer);
    return answer;
  }

  protected cancelLoads(): void {
    this.fAllLoads.cancel();
    this.fNearLoads.cancel();
  }
}
