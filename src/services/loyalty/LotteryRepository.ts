import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

export class LotteryRepository extends Repository {
  protected override readonly errorType = ApiErrorType.CUSTOMER;

  /** Tells the game's site who the customer is, for a short while. */
  getLotteryJwt(): Promise<{ token: string }> {
    return this.post('/customers/lottery/token');
  }
}
