/*
 * Loads one billing document and holds it with its loading and error flags for a screen. A
 * subclass says how to fetch the document and how to add it up; `loadDocument` passes the fetch to
 * `Requests` and puts the result into the state.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Requests } from '@/framework/utils/requests/Requests';
import { OfCustomer } from '@/services/customer/OfCustomer';

/** One document; each screen of one has a service of its own. */
export abstract class BillingDocumentDetailsService<T extends object> {
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;

  @OfCustomer() @Reactive() private fState = { document: null as T | null, isLoading: false, isError: false };
  /**
   * Looks `fState` up at each call, so the flags land in the state that is current then.
   */
  protected readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));

  get state(): Readonly<{ document: T | null; isLoading: boolean; isError: boolean }> {
    // The same object, read-only by type alone; no copy is made.
    return this.fState as { document: T | null; isLoading: boolean; isError: boolean };
  }

  /** In grosze: what its lines come to. */
  abstract getTotalPrice(document: T): number;
  protected abstract getDocument(id: string): Promise<T>;

  loadDocument(id: string): Promise<void> {
    return this.fRequests.load(
      'loadDocument',
      () => this.getDocument(id),
      (document) => Object.assign(this.fState, { document }),
    );
  }
}
