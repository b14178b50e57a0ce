/*
 * Asks the API for the token that belongs to a visitor's UUID and posts events to it, under the
 * Synerise error type.
 */
import { ApiErrorType } from '@/api/ApiError';
import { Repository } from '@/api/Repository';

export class SyneriseRepository extends Repository {
  protected override readonly errorType = ApiErrorType.SYNERISE;

  /** The platform vouches for who the visitor is. */
  generateJWT(uuid: string): Promise<{ token: string }> {
    return this.post('/synerise/jwt', { uuid });
  }

  async sendEvent(params: object): Promise<void> {
    await this.gOndrelApiService.post('/synerise/events', { params });
  }
}
