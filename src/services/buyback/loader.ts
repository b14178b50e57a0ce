/*
 * Binds both buyback keys to their classes; the service injects the repository by its key, so it
 * needs both bindings.
 */
import type { Container } from '@/framework/ioc';
import { Buyback } from './identifiers';
import { RepurchaseRepository } from './RepurchaseRepository';
import { RepurchaseService } from './RepurchaseService';

export function buybackLoader(container: Container): void {
  container.bind(Buyback.RepurchaseRepository, RepurchaseRepository);
  container.bind(Buyback.RepurchaseService, RepurchaseService);
}
