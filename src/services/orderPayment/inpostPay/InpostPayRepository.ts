import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

export class InpostPayRepository extends Repository {
  protected override readonly errorType = ApiErrorType.INPOST_PAY;

  bindBasket(data: object): Promise<{ binding_api_key: string }> {
    return this.post('/inpost/v1/binding', data);
  }

  /** Whether the current cart can be ordered there. */
  async checkAvailability(): Promise<boolean> {
    return (await this.get<{ enabled: boolean }>('/inpost/v1/summary')).enabled;
  }
}
