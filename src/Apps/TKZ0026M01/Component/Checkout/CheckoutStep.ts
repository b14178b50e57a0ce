import { markRaw } from 'vue';
import { BaseComponent, inject } from '@/framework/components';
import { Deferred } from '@/framework/events/Deferred';
import type { CartStepperService } from '@/services/checkout/CartStepperService';
import { Checkout } from '@/services/checkout/identifiers';

/** The base of the checkout's steps. A new one asks for what it shows while its page is still on the way. */
export abstract class CheckoutStep extends BaseComponent {
  @inject(Checkout.CartStepperService) readonly gCartStepperService!: CartStepperService;

  private readonly fArrival = markRaw(new Deferred<void>());
  private fFirstLoad: Promise<void> | null = null;

  $created() {
    if (this.gCartStepperService.comingView) this.fFirstLoad = this.loadStep();
  }

  /** For `$show`. */
  protected async loadShown() {
    this.fArrival.resolve();
    const load = this.fFirstLoad ?? this.loadStep();
    this.fFirstLoad = null;
    await load;
  }

  /** Asks for everything, and then waits for `arrival`: only a page that the customer looks at may ask them something. */
  protected abstract loadStep(): Promise<void>;

  protected get arrival(): Promise<void> {
    return this.fArrival.promise;
  }
}
