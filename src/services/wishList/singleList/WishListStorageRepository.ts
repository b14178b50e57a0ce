import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';

/** Lists of products on the phone, each under a key of its own. */
export class WishListStorageRepository {
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  getWishListItems(key: string, offset = 0, limit = Infinity): number[] {
    return (this.gUserStorage.get<number[]>(key) ?? []).slice(offset, offset + limit);
  }

  /** Gives the list, in which each product stands once. */
  setWishListItems(items: number[], key: string): number[] {
    const distinct = [...new Set(items)];
    this.gUserStorage.set(key, distinct);
    return distinct;
  }

  add(productId: number, key: string): number[] {
    return this.setWishListItems([...this.getWishListItems(key), productId], key);
  }

  remove(productId: number, key: string): number[] {
    return this.setWishListItems(
      this.getWishListItems(key).filter((item) => item !== productId),
      key,
    );
  }

  clear(key: string): void {
    this.gUserStorage.remove(key);
  }
}
