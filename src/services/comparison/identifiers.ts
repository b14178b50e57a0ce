/*
 * Gives each comparison service the key under which the container hands it out, typed with its
 * class. The classes come in as types alone, so using a key doesn't load the code behind it.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CompareGroupsService } from './CompareGroupsService';
import type { CompareProductsRepository } from './CompareProductsRepository';
import type { CompareProductsService } from './CompareProductsService';
import type { CustomerCompareRepository } from './CustomerCompareRepository';
import type { CustomerCompareService } from './CustomerCompareService';
import type { SharedCompareGroups } from './SharedCompareGroups';

/**
 * Code that calls `container.get` with one of these gets the matching type. A key says nothing
 * about being bound: `comparisonLoader` binds all but the last.
 */
export const Comparison = {
  CompareGroupsService: createServiceIdentifier<CompareGroupsService>('TKZ0026M01:CompareGroupsService'),
  CompareProductsRepository: createServiceIdentifier<CompareProductsRepository>('Product:CompareProductsRepository'),
  CompareProductsService: createServiceIdentifier<CompareProductsService>('Product:CompareProductsService'),
  CustomerCompareRepository: createServiceIdentifier<CustomerCompareRepository>('Customer:CustomerCompareRepository'),
  CustomerCompareService: createServiceIdentifier<CustomerCompareService>('Customer:CustomerCompareService'),
  /** Bound by the screen of a shared link, for itself. */
  SharedCompareGroups: createServiceIdentifier<SharedCompareGroups>('TKZ0026M01:SharedCompareGroups'),
};
