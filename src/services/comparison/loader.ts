/*
 * Binds the comparison's services and repositories to their identifiers in the container it is
 * given, so that they can be asked for by key.
 */
import type { Container } from '@/framework/ioc';
import { CompareGroupsService } from './CompareGroupsService';
import { CompareProductsRepository } from './CompareProductsRepository';
import { CompareProductsService } from './CompareProductsService';
import { CustomerCompareRepository } from './CustomerCompareRepository';
import { CustomerCompareService } from './CustomerCompareService';
import { Comparison } from './identifiers';

/**
 * `SharedCompareGroups` is left out on purpose: the screen of a shared link binds its own, apart
 * from the customer's groups.
 */
export function comparisonLoader(container: Container): void {
  container.bind(Comparison.CompareGroupsService, CompareGroupsService);
  container.bind(Comparison.CompareProductsRepository, CompareProductsRepository);
  container.bind(Comparison.CompareProductsService, CompareProductsService);
  container.bind(Comparison.CustomerCompareRepository, CustomerCompareRepository);
  container.bind(Comparison.CustomerCompareService, CustomerCompareService);
}
