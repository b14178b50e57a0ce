import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

/** Has the platform write to a customer when a product can be bought. */
export class ProductNotificationService extends Repository {
  protected override readonly errorType = ApiErrorType.NOTIFICATION;

  async saveProductNotificationForUser(
    email: string,
    productId: number,
    consents: readonly unknown[] = [],
  ): Promise<void> {
    await this.post(`/products/${productId}/availability-notifications`, { email, consents });
  }
}
