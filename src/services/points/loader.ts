/*
 * Tells the container which class to resolve for the store finder's identifier.
 */
import type { Container } from '@/framework/ioc';
import { Points } from './identifiers';
import { PendingFindShopModalService } from './PendingFindShopModalService';

export function pointsLoader(container: Container): void {
  container.bind(Points.FindShopModalService, PendingFindShopModalService);
}
