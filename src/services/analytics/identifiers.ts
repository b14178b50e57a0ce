import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingHarvesterService } from './PendingHarvesterService';
import type { UserTimingService } from './UserTimingService';

export const Analytics = {
  HarvesterService: createServiceIdentifier<PendingHarvesterService>('Common:HarvesterService'),
  UserTimingService: createServiceIdentifier<UserTimingService>('TKZ0026A00:UserTimingService'),
};
