/*
 * Gives the container typed keys for the buyback repository and service; the imports are types
 * alone, so using a key loads neither class.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { RepurchaseRepository } from './RepurchaseRepository';
import type { RepurchaseService } from './RepurchaseService';

export const Buyback = {
  RepurchaseRepository: createServiceIdentifier<RepurchaseRepository>('TKZ0026A00:RepurchaseRepository'),
  RepurchaseService: createServiceIdentifier<RepurchaseService>('TKZ0026A00:RepurchaseService'),
};
