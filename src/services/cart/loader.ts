import type { Container } from '@/framework/ioc';
import { Cart } from './identifiers';
import { PendingCartService } from './PendingCartService';
import { PendingShareCartRepository } from './PendingShareCartRepository';

export function cartLoader(container: Container): void {
  container.bind(Cart.CartService, PendingCartService);
  container.bind(Cart.ShareCartRepository, PendingShareCartRepository);
}
