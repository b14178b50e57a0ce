import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingWishListManagerService } from './PendingWishListManagerService';

export const WishList = {
  WishListManagerService: createServiceIdentifier<PendingWishListManagerService>('WishList:WishListManagerService'),
};
