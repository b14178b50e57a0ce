/*
 * Pairs the repository whose writes bring no list with the strategy that shows the change itself.
 * The strategy injects the hub service, so that has to be bound along with them.
 */
import type { Container } from '@/framework/ioc';
import { WishList } from '../identifiers';
import { WishListMercureRepository } from './WishListMercureRepository';
import { WishListMercureService } from './WishListMercureService';
import { WishListMercureUpdateStrategy } from './WishListMercureUpdateStrategy';

export function wishListMercureLoader(container: Container): void {
  container.bind(WishList.WishListRepository, WishListMercureRepository);
  container.bind(WishList.WishListMercureService, WishListMercureService);
  container.bindTransient(WishList.WishListUpdateStrategy, WishListMercureUpdateStrategy);
}
