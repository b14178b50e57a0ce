import { TkzPushNotifications, type StoredNotification } from '@/framework/device/plugins';
import { ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import { Latest } from '@/framework/utils/requests/Latest';
import { Requests } from '@/framework/utils/requests/Requests';
import { sleep } from '@/framework/utils/time/sleep';
import type { CustomerService } from '@/services/customer/CustomerService';
import { CustomerAfterLoadUserProfileEvent, LoginSuccessfulEvent } from '@/services/customer/events';
import { Customer } from '@/services/customer/identifiers';
import { OfCustomer } from '@/services/customer/OfCustomer';
import {
  PushNotificationActionPerformedEvent,
  PushNotificationReceivedEvent,
  PushNotificationTokenEvent,
} from './events';
import { Notifications } from './identifiers';
import { PAGE_SIZE, type PushNotificationHistoryRepository } from './PushNotificationHistoryRepository';
import type { PushNotificationsService } from './PushNotificationsService';
import { ESubjectType, type ExternalNotification, type HistoryEntry, type HistoryPage } from './records';

const TAG = 'PushNotificationHistoryService';
/** The platform needs a moment to count a notification that it has just sent. */
const COUNT_DELAY = 2000;
/** Older ones are marked as read with the next visit. */
const MOST_NEW = 100;

const atRest = () => ({
  isLoading: false,
  /** The list couldn't be had. */
  isError: false,
  /** Nor could its next page. */
  isMoreError: false,
  /** The new ones are being counted. */
  isBusy: false,
  notifications: [] as HistoryEntry[],
  /** Seen, which the platform doesn't know yet. */
  markAsReadQueue: new Set<number>(),
  newNotificationCount: 0,
  pagination: { page: 1, perPage: PAGE_SIZE, total: 0 },
});

/** The customer's inbox, and how much in it is new. */
export class PushNotificationHistoryService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Customer.CustomerService) readonly gCustomerService!: CustomerService;
  @inject(Notifications.PushNotificationHistoryRepository)
  readonly gOndrelPushNotificationsRepository!: PushNotificationHistoryRepository;
  @inject(Notifications.PushNotificationsService) readonly gPushNotificationsService!: PushNotificationsService;

  @OfCustomer() @Reactive() private fState = atRest();
  private readonly fLists = new Requests(this, (flags) => Object.assign(this.fState, flags));
  private readonly fCounts = new Requests(this, ({ isLoading }) => (this.fState.isBusy = isLoading));
  private readonly fOwner = new Latest();

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  /** The orders' own notifications are counted, but the list shows the orders themselves. */
  get notificationsWithoutOrders(): HistoryEntry[] {
    return this.fState.notifications.filter(({ subject_type: type }) => type !== ESubjectType.ORDER);
  }

  get isEmpty(): boolean {
    return this.notificationsWithoutOrders.length === 0;
  }

  get canLoadMore(): boolean {
    const { page, perPage, total } = this.fState.pagination;
    return page * perPage < total;
  }

  loadNotifications(page = 1): Promise<void> {
    return this.fLists.load(
      'list',
      () => this.gOndrelPushNotificationsRepository.getHistory({ page }),
      (answer) => this.take(page, answer.elements, answer),
      { tag: `${TAG}:loadNotifications`, message: 'Cannot load notifications', level: 'error' },
    );
  }

  /** All pages that are there once more; false when that fails. */
  renewNotifications(): Promise<boolean> {
    const { page: count } = this.fState.pagination;
    const pages = Array.from({ length: count }, (_, index) => index + 1);
    return this.fLists.renew(
      'list',
      () => this.fState.notifications,
      () => Promise.all(pages.map((page) => this.gOndrelPushNotificationsRepository.getHistory({ page }))),
      (answers) => {
        const entries = answers.flatMap(({ elements }) => elements);
        this.take(count, entries, answers[0]);
      },
    );
  }

  loadMore(): Promise<void> {
    const page = this.fState.pagination.page + 1;
    this.fState.isMoreError = false;
    return this.fLists.share(
      'list',
      () => this.gOndrelPushNotificationsRepository.getHistory({ page }),
      (answer) => {
        const known = new Set(this.fState.notifications.map(({ id }) => id));
        // One that came meanwhile has pushed others onto this page.
        const others = answer.elements.filter(({ id }) => !known.has(id));
        this.take(page, [...this.fState.notifications, ...others], answer);
      },
      {
        tag: `${TAG}:loadMore`,
        message: 'Cannot load more notifications',
        level: 'error',
        isQuiet: true,
        onError: () => (this.fState.isMoreError = true),
      },
    );
  }

  /** Those who ask while it is under way get the same answer. */
  checkNewNotification(): Promise<void> {
    return this.fCounts.share(
      `${TAG}:checkNewNotification`,
      () => this.countNew(),
      (count) => (this.fState.newNotificationCount = count),
      { message: 'Cannot check for new notifications', level: 'error' },
    );
  }

  getNotificationById(id: number): HistoryEntry | undefined {
    return this.fState.notifications.find((entry) => entry.id === id);
  }

  addToQueueMarkAsRead({ id, is_viewed: isViewed }: HistoryEntry): void {
    if (!isViewed) this.fState.markAsReadQueue.add(id);
  }

  async flushMarkAsReadNotifications(): Promise<void> {
    const ids = [...this.fState.markAsReadQueue];
    if (ids.length === 0) return;
    const isOwnerHere = this.fOwner.current();
    try {
      await this.gOndrelPushNotificationsRepository.markAsViewed(ids);
    } catch (error) {
      this.gLogger.warn(`${TAG}:flushMarkAsReadNotifications`, 'Cannot mark as read notifications', error);
      return;
    }
    if (!isOwnerHere()) return;
    this.showAsViewed(ids);
    for (const id of ids) this.fState.markAsReadQueue.delete(id);
    await this.checkNewNotification();
  }

  /** Those about orders have no line in the list that could be seen: the customer sees the orders above it. */
  async markOrdersAsRead(): Promise<void> {
    try {
      const { elements } = await this.gOndrelPushNotificationsRepository.getHistory({
        isViewed: false,
        limit: MOST_NEW,
      });
      for (const entry of elements) if (entry.subject_type === ESubjectType.ORDER) this.addToQueueMarkAsRead(entry);
    } catch (error) {
      this.gLogger.warn(`${TAG}:markOrdersAsRead`, 'Cannot find the notifications about orders', error);
    }
    await this.flushMarkAsReadNotifications();
  }

  async markMessageAsRead({ id }: HistoryEntry): Promise<void> {
    if (this.getNotificationById(id)?.is_viewed !== false) return;
    try {
      await this.gOndrelPushNotificationsRepository.markAsViewed([id]);
      this.showAsViewed([id]);
    } catch (error) {
      this.gLogger.error(`${TAG}:markMessageAsRead`, 'Cannot mark message as read', error);
    }
  }

  /** Fails when the platform doesn't do it. */
  async markAllMessagesAsRead(): Promise<void> {
    await this.gOndrelPushNotificationsRepository.markAsViewed(this.fState.notifications.map(({ id }) => id));
    await Promise.all([this.loadNotifications(), this.checkNewNotification()]);
  }

  /** The phone has received notifications that the platform knows nothing of. */
  async syncLocalNotificationWithOndrel(): Promise<void> {
    const tag = `${TAG}:syncLocalNotificationWithOndrel`;
    try {
      const { notifications } = await TkzPushNotifications.getNotifications();
      if (notifications.length === 0) return;
      const records = notifications.flatMap((stored) => this.externalRecordOf(stored) ?? []);
      if (records.length === 0) {
        this.gLogger.warn(tag, 'No external notifications found to sync with Ondrel');
        return;
      }
      await this.gOndrelPushNotificationsRepository.saveExternalNotifications(records);
      await TkzPushNotifications.clearNotifications();
    } catch (error) {
      this.gLogger.error(tag, 'Cannot sync local notifications with Ondrel', error);
    }
  }

  clearState(): void {
    this.fState = atRest();
  }

  @OnEvent(PushNotificationTokenEvent)
  @OnEvent(ResumeApplicationEvent)
  @OnEvent(PushNotificationReceivedEvent)
  async onPushNotificationReceived(): Promise<void> {
    // The history is a customer's; a guest's notifications wait on the phone.
    if (this.gCustomerService.isLoggedIn) await this.syncLocalNotificationWithOndrel();
    await sleep(COUNT_DELAY);
    await this.checkNewNotification();
  }

  @OnEvent(PushNotificationActionPerformedEvent)
  onPushNotificationsActionPerformed({ action }: PushNotificationActionPerformedEvent): void {
    const notificationId = action?.notification?.id;
    TkzPushNotifications.markAsRead({ notificationId }).catch((error: unknown) =>
      this.gLogger.warn(`${TAG}:onPushNotificationsActionPerformed`, 'Cannot mark the notification as read', error),
    );
  }

  @OnEvent(LoginSuccessfulEvent)
  async onLoginSuccessful(): Promise<void> {
    this.clearState();
    await this.checkNewNotification();
  }

  private take(page: number, notifications: HistoryEntry[], { total_count: total }: HistoryPage): void {
    Object.assign(this.fState, { notifications, isMoreError: false });
    Object.assign(this.fState.pagination, { page, total });
  }

  private async countNew(): Promise<number> {
    const { isReady, isLoading } = this.gCustomerService.state;
    // Right after a login, the profile is still on its way.
    if (!isReady || isLoading) await this.gEvents.waitFor(CustomerAfterLoadUserProfileEvent);
    if (!this.gCustomerService.isLoggedIn) return 0;
    return (await this.gOndrelPushNotificationsRepository.getHistory({ isViewed: false, limit: 0 })).total_count;
  }

  private showAsViewed(ids: number[]): void {
    for (const id of ids) {
      const entry = this.getNotificationById(id);
      if (entry) entry.is_viewed = true;
    }
  }

  private externalRecordOf(stored: StoredNotification): ExternalNotification | null {
    if (!stored.id || !stored.isExternal) return null;
    return {
      id: stored.id,
      title: stored.title ?? '',
      body: stored.body ?? '',
      is_viewed: stored.read ?? false,
      created_at: stored.createdAt ?? '',
      image: stored.data?.image ?? '',
      action_type: stored.actionType ?? '',
      action_payload: stored.actionPayload ?? '',
      token: this.gPushNotificationsService.state.token ?? '',
    };
  }
}
