import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingFindShopModalService } from './PendingFindShopModalService';

export const Points = {
  FindShopModalService: createServiceIdentifier<PendingFindShopModalService>('TKZ0026M01:FindShopModalService'),
};
