/*
 * Binds the rating service's class to its key in the container.
 */
import type { Container } from '@/framework/ioc';
import { Rating } from './identifiers';
import { RateAppService } from './RateAppService';

export function ratingLoader(container: Container): void {
  container.bind(Rating.RateAppService, RateAppService);
}
