import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';
import { repeatIfLost } from '@/framework/utils/requests/Outcome';

/** Has the platform write to a customer when a product can be bought. */
export class ProductNotificationService extends Repository {
  protected override readonly errorType = ApiErrorType.NOTIFICATION;

  async saveProductNotificationForUser(
    email: string,
    productId: number,
    consents: readonly unknown[] = [],
  ): Promise<void> {
    await repeatIfLost(() => this.post(`/products/${productId}/availability-notifications`, { email, consents }));
  }
}
