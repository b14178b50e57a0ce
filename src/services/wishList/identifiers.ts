/*
 * Gives the keys under which the wish list classes are bound and injected. The classes are
 * imported as types only, so each key carries the type it resolves to while nothing is imported
 * back at run time; the services import these keys themselves, and a real import would close a
 * circle.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { WishListMercureService } from './mercure/WishListMercureService';
import type { WishListRepository } from './records';
import type { WishListApiRepository } from './singleList/WishListApiRepository';
import type { WishListStorageRepository } from './singleList/WishListStorageRepository';
import type { WishListActionDrawerService } from './WishListActionDrawerService';
import type { WishListManagerService } from './WishListManagerService';
import type { WishListService } from './WishListService';
import type { WishListUpdateStrategy } from './WishListUpdateStrategy';

/**
 * A class that can be created before the kind's chunk is loaded must inject that chunk's keys
 * optionally, as the manager does with the repository and WishListService with the strategy.
 */
export const WishList = {
  WishListActionDrawerService: createServiceIdentifier<WishListActionDrawerService>(
    'TKZ0026M01:WishListActionDrawerService',
  ),
  WishListManagerService: createServiceIdentifier<WishListManagerService>('WishList:WishListManagerService'),
  /** One for each list; the manager hands them out. */
  WishListService: createServiceIdentifier<WishListService>('WishList:WishListService'),

  // Bound by the chunk of the kind in force.
  WishListMercureService: createServiceIdentifier<WishListMercureService>('WishList:WishListMercureService'),
  WishListRepository: createServiceIdentifier<WishListRepository>('WishList:WishListRepository'),
  WishListUpdateStrategy: createServiceIdentifier<WishListUpdateStrategy>('WishList:WishListUpdateStrategy'),

  // Bound by whoever uses `LegacyWishListService`; the application doesn't.
  WishListApiRepository: createServiceIdentifier<WishListApiRepository>('WishList:WishListApiRepository'),
  WishListStorageRepository: createServiceIdentifier<WishListStorageRepository>('WishList:WishListStorageRepository'),
};
