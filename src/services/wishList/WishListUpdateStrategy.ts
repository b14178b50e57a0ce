import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Latest } from '@/framework/utils/requests/Latest';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';
import type { Offer } from '@/services/product/records';
import { WishListAddEvent, WishListClearEvent, WishListRemoveEvent } from './events';
import { WishList } from './identifiers';
import type { WishListAddress, WishListContext, WishListRecord, WishListRepository } from './records';
import type { WishListManagerService } from './WishListManagerService';
import type { WishListService } from './WishListService';

export type WishListWrite = 'add' | 'remove' | 'clear';

const FAILURES: Record<WishListWrite, string> = {
  add: 'Could not add the offer to the wishlist',
  remove: 'Could not remove the offer from the wishlist',
  clear: 'Could not clear the wishlist',
};

/**
 * How the changes of one list reach the server. They go one after the other, so that each knows the
 * list's identifier and no answer overtakes another. `Answer` is what the repository's writes give.
 */
export abstract class WishListUpdateStrategy<Answer = unknown> {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(WishList.WishListManagerService) readonly gWishListManagerService!: WishListManagerService;
  @inject(WishList.WishListRepository) readonly gWishListRepository!: WishListRepository;

  /** For the log. */
  protected abstract readonly name: string;
  protected service!: WishListService;

  private readonly fOwner = new Latest();
  private fLastWrite: Promise<unknown> = Promise.resolve();

  get wishList(): WishListRecord {
    return this.service.state.wishList;
  }

  setWishListService(service: WishListService): void {
    this.service = service;
  }

  add(offer: Offer, context?: WishListContext, silent = false): Promise<boolean> {
    const send = (list: WishListAddress) => this.repository.add({ ...list, productId: offer.product_id });
    return this.write('add', silent, send, (answer) => {
      this.applyAdded(answer, offer);
      this.gEvents.publish(WishListAddEvent, { offer, context, wishList: this.wishList });
    });
  }

  remove(offer: Offer, silent = false): Promise<boolean> {
    const send = (list: WishListAddress) => this.repository.remove({ ...list, productId: offer.product_id });
    return this.write('remove', silent, send, (answer) => {
      this.service.removeOffer(offer.id);
      this.applyRemoved(answer, offer);
      this.gEvents.publish(WishListRemoveEvent, { offer, wishList: this.wishList });
    });
  }

  clear(): Promise<boolean> {
    const send = (list: WishListAddress) => this.repository.clear(list);
    return this.write('clear', false, send, () => {
      this.service.resetState();
      this.gEvents.publish(WishListClearEvent, { wishList: this.wishList });
    });
  }

  /** The list's owner has left: writes that wait aren't sent, and answers on their way are dropped. */
  cancel(): void {
    this.fOwner.cancel();
  }

  protected abstract applyAdded(answer: Answer, offer: Offer): void;
  protected abstract applyRemoved(answer: Answer, offer: Offer): void;

  /** What a write waits for before it reads the list's identifier. */
  protected beforeWrite?(write: WishListWrite): Promise<void>;

  /** A chunk binds a strategy with the repository whose answers it expects. */
  private get repository() {
    return this.gWishListRepository as WishListRepository<Answer>;
  }

  private write<T>(
    write: WishListWrite,
    silent: boolean,
    send: (list: WishListAddress) => Promise<T>,
    apply: (answer: T) => void,
  ): Promise<boolean> {
    const isOwnerHere = this.fOwner.current();
    const run = async () => {
      this.service.setIsError(false);
      if (!silent) this.service.setIsBusy(true);
      try {
        await this.beforeWrite?.(write);
        if (!isOwnerHere()) return false;
        const list = { wishListId: String(this.wishList.id), type: this.wishList.type };
        const answer = await repeatIfLost(() => send(list));
        if (isOwnerHere()) apply(answer);
        return isOwnerHere();
      } catch (error) {
        this.service.setIsError(true);
        this.gLogger.error(`${this.name}:${write}`, FAILURES[write], error);
        // The list may be gone with its last product, which another phone has removed. The next tap finds the new one.
        // After a lost answer the platform may have acted, so the list says how things stand.
        if (isOwnerHere()) void this.gWishListManagerService.loadList();
        return false;
      } finally {
        this.service.setIsBusy(false);
      }
    };
    const written = this.fLastWrite.then(run);
    this.fLastWrite = written;
    return written;
  }
}
