/*
 * Pairs the simple repository with the standard update strategy, under the same two identifiers
 * that the loaders of the other kinds bind. The strategy is bound as a transient.
 */
import type { Container } from '@/framework/ioc';
import { WishList } from '../identifiers';
import { WishListStandardUpdateStrategy } from '../WishListStandardUpdateStrategy';
import { WishListSimpleRepository } from './WishListSimpleRepository';

export function wishListLegacyLoader(container: Container): void {
  container.bind(WishList.WishListRepository, WishListSimpleRepository);
  container.bindTransient(WishList.WishListUpdateStrategy, WishListStandardUpdateStrategy);
}
