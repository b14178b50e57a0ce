/*
 * Holds the typed container key of the rating service.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { RateAppService } from './RateAppService';

export const Rating = {
  RateAppService: createServiceIdentifier<RateAppService>('TKZ0026M01:RateAppService'),
};
