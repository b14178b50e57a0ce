import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';

const CLIENT_ID_KEY = '_snrs_cid';

/** By what the recommendation service, which tells it once it is there, knows the visitor. */
export class VisitorService {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  /** Empty while there is none. */
  uuid = '';

  /** Of this installation, whoever uses it; it outlives a restart. Empty until the service has given one. */
  get clientId(): string {
    return String(this.gUserStorage.get<string | number>(CLIENT_ID_KEY) ?? '');
  }

  set clientId(id: string) {
    this.gUserStorage.set(CLIENT_ID_KEY, id);
  }
}
