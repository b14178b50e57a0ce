import { Api } from '@/api/identifiers';
import type { MercureSubscriberService } from '@/api/live/MercureSubscriberService';
import type { AppService } from '@/framework/app/AppService';
import { AppStateChangeEvent } from '@/framework/events/appEvents';
import { Deferred } from '@/framework/events/Deferred';
import { OnDispose } from '@/framework/events/OnDispose';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { CustomerLeftEvent } from '@/services/customer/events';
import { WishListDesyncEvent, WishListMercureAuthenticatedEvent } from '../events';
import { WishList } from '../identifiers';
import type { WishListRecord } from '../records';
import type { WishListManagerService } from '../WishListManagerService';

/** One list as it now is, or that there are none any more. */
type HubMessage = WishListRecord | [];

const TAG = 'WishListMercureService';
/** How long a write waits for the hub before the list is asked for instead. */
const SYNC_LIMIT = 3000;

/** Follows the hub on which the wish-list app tells of changes, made here or on another device. */
export class WishListMercureService {
  @inject(Api.MercureSubscriberService) readonly gMercureSubscriberService!: MercureSubscriberService;
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(WishList.WishListManagerService) readonly gWishListManagerService!: WishListManagerService;

  private fSubscription?: { token: string; topic: string; isOpening: boolean };
  private fSync?: Deferred;

  /** Completes once the list here is the server's. */
  async waitForSync(): Promise<void> {
    if (!this.fSync) return;
    const limit = setTimeout(() => void this.gWishListManagerService.loadList().then(() => this.endSync()), SYNC_LIMIT);
    await this.fSync.promise;
    clearTimeout(limit);
  }

  @OnEvent(WishListDesyncEvent)
  handleDesync(): void {
    this.fSync ??= new Deferred();
  }

  /** Comes with every answer, so a connection that failed is tried again with the next. */
  @OnEvent(WishListMercureAuthenticatedEvent)
  async onWishListMercureAuthenticatedEvent({ token, topic }: WishListMercureAuthenticatedEvent): Promise<void> {
    if (this.fSubscription?.topic !== topic) {
      this.closeConnection();
      this.fSubscription = { token, topic, isOpening: false };
    }
    // The one that the connection was opened with runs out.
    this.fSubscription.token = token;
    if (!this.fSubscription.isOpening && !this.gMercureSubscriberService.isConnected) await this.initConnection();
  }

  async initConnection(): Promise<void> {
    const subscription = this.fSubscription;
    const hub = this.gAppService.getConfig().mercure.wishList;
    if (!subscription || !hub) {
      const missing = subscription ? 'mercure app config' : 'token or topic';
      return this.gLogger.error(TAG, `Could not initialize mercure connection, missing ${missing}`);
    }
    subscription.isOpening = true;
    try {
      await this.gMercureSubscriberService.initConnection<HubMessage>({
        config: { ...hub, token: subscription.token },
        topic: subscription.topic,
        onMessage: (message) => message && this.handleMercureMessage(message),
      });
    } catch (error) {
      this.gLogger.error(TAG, 'Could not init mercure connection', error);
    }
    subscription.isOpening = false;
  }

  handleMercureMessage(message: HubMessage): void {
    const manager = this.gWishListManagerService;
    if (Array.isArray(message)) manager.resetAllWishListsToDefaultState();
    else {
      const { id, type } = message;
      // Another list of the same type must not take the default one's place.
      const list = manager.getWishListById(id) ?? (message.default ? manager.getDefaultWishListByType(type) : null);
      if (!list)
        return this.gLogger.error(TAG, `Could not find WishListService for wishlist with id ${id} and type ${type}`);
      list.setWishList(message);
    }
    this.endSync();
  }

  /** Also one that is still being opened. */
  @OnDispose()
  closeConnection(): void {
    if (this.fSubscription) this.gMercureSubscriberService.closeConnection();
    this.fSubscription = undefined;
  }

  @OnEvent(CustomerLeftEvent)
  onCustomerLeft(): void {
    this.closeConnection();
    this.endSync();
  }

  /** The load on the return to the foreground subscribes again. */
  @OnEvent(AppStateChangeEvent)
  onAppStateChange({ isActive }: AppStateChangeEvent): void {
    if (!isActive) this.closeConnection();
  }

  private endSync(): void {
    this.fSync?.resolve();
    this.fSync = undefined;
  }
}
