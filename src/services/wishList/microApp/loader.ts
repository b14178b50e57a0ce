/*
 * Pairs the repository whose writes resolve to the changed list with the standard update strategy,
 * which is bound as a transient here too.
 */
import type { Container } from '@/framework/ioc';
import { WishList } from '../identifiers';
import { WishListStandardUpdateStrategy } from '../WishListStandardUpdateStrategy';
import { WishListMicroAppRepository } from './WishListMicroAppRepository';

export function wishListMicroAppLoader(container: Container): void {
  container.bind(WishList.WishListRepository, WishListMicroAppRepository);
  container.bindTransient(WishList.WishListUpdateStrategy, WishListStandardUpdateStrategy);
}
