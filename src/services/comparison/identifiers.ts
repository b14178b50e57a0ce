import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingCompareProductsService } from './PendingCompareProductsService';

export const Comparison = {
  CompareProductsService: createServiceIdentifier<PendingCompareProductsService>('Product:CompareProductsService'),
};
