import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import type { ExternalNotification, HistoryPage } from './records';

interface HistoryQuery {
  page?: number;
  isViewed?: boolean;
  /** With 0, only their number is asked for. */
  limit?: number;
}

export const PAGE_SIZE = 20;
const HISTORY = '/customers/push-notifications';

/** The notifications that the platform has sent to the customer. */
export class PushNotificationHistoryRepository extends Repository {
  protected override readonly errorType = ApiErrorType.NOTIFICATION;

  getHistory({ page = 1, isViewed, limit = PAGE_SIZE }: HistoryQuery): Promise<HistoryPage> {
    const query = { filter: { is_viewed: isViewed, limit, page } };
    return this.get({ url: HISTORY, query });
  }

  markAsViewed(ids: number[]): Promise<void> {
    return this.put(`${HISTORY}/viewed`, { ids });
  }

  saveExternalNotifications(notifications: ExternalNotification[]): Promise<void> {
    return this.post(`${HISTORY}/external`, { notifications });
  }
}
