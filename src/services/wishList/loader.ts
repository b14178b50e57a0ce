import type { Container } from '@/framework/ioc';
import { WishList } from './identifiers';
import { PendingWishListManagerService } from './PendingWishListManagerService';

export function wishListLoader(container: Container): void {
  container.bind(WishList.WishListManagerService, PendingWishListManagerService);
}
