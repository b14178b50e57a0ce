import type { Container } from '@/framework/ioc';
import { WishList } from './identifiers';
import { WishListActionDrawerService } from './WishListActionDrawerService';
import { WishListManagerService } from './WishListManagerService';
import { WishListService } from './WishListService';

/** What all kinds share. The manager loads the chunk of the kind in force. */
export function wishListLoader(container: Container): void {
  container.bind(WishList.WishListActionDrawerService, WishListActionDrawerService);
  container.bind(WishList.WishListManagerService, WishListManagerService);
  container.bindTransient(WishList.WishListService, WishListService);
}
