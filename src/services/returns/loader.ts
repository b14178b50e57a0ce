import type { Container } from '@/framework/ioc';
import { CustomerReturnsRepository } from './CustomerReturnsRepository';
import { CustomerReturnsService } from './CustomerReturnsService';
import { Returns } from './identifiers';

export function returnsLoader(container: Container): void {
  container.bind(Returns.CustomerReturnsRepository, CustomerReturnsRepository);
  container.bind(Returns.CustomerReturnsService, CustomerReturnsService);
}
