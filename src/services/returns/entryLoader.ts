/*
 * Binds only the service that leads to the returns screens; it gets the others on demand.
 */
import type { Container } from '@/framework/ioc';
import { Returns } from './identifiers';
import { ReturnsService } from './ReturnsService';

export function returnsEntryLoader(container: Container): void {
  container.bind(Returns.ReturnsService, ReturnsService);
}
