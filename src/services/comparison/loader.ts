import type { Container } from '@/framework/ioc';
import { Comparison } from './identifiers';
import { PendingCompareProductsService } from './PendingCompareProductsService';

export function comparisonLoader(container: Container): void {
  container.bind(Comparison.CompareProductsService, PendingCompareProductsService);
}
