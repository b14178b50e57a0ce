/*
 * Gives each step of a return the shared `run` and the view stack it stands in, and a way to leave
 * the whole form at once.
 */
import { BaseComponent, inject } from '@/framework/components';
import { Korvo } from '@/framework/identifiers';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { ViewName } from '@/services/navigation/viewNames';
import type { CustomerReturnsService } from '@/services/returns/CustomerReturnsService';
import { Returns } from '@/services/returns/identifiers';

/** What the steps of a return share. */
export abstract class ReturnStepPart extends BaseComponent {
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Returns.CustomerReturnsService) readonly gCustomerReturnsService!: CustomerReturnsService;

  get stack() {
    return this.gViewStackController.getFor(this);
  }

  get run() {
    return this.gCustomerReturnsService.state.run;
  }

  /** Leaves the form, wherever in it the customer is. */
  async close() {
    const first = this.stack.viewsParams.findIndex(({ viewName }) => viewName === ViewName.ACCOUNT_RETURNS_FIRST_STEP);
    // Goes to the view before the first step: found at index 3, it gives 2. At index 0, or at -1
    // when the step isn't on the stack, the result is held at 0.
    await this.stack.popTo(Math.max(first - 1, 0));
  }
}
