import { createServiceIdentifier } from '@/framework/ioc';
import type { PendingCartService } from './PendingCartService';
import type { PendingShareCartRepository } from './PendingShareCartRepository';

export const Cart = {
  CartService: createServiceIdentifier<PendingCartService>('Cart:CartService'),
  ShareCartRepository: createServiceIdentifier<PendingShareCartRepository>('TKZ0026A00:ShareCartRepository'),
};
