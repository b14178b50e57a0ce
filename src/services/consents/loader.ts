/*
 * Ties the identifiers of the consents to their classes, and is where both are imported as values.
 */
import type { Container } from '@/framework/ioc';
import { ConsentsRepository } from './ConsentsRepository';
import { ConsentsService } from './ConsentsService';
import { CustomerConsentsRepository } from './CustomerConsentsRepository';
import { CustomerConsentsService } from './CustomerConsentsService';
import { DisplayedConsentsService } from './DisplayedConsentsService';
import { Consents } from './identifiers';

/**
 * Makes no instance itself. CustomerConsentsService also injects the logger and the AlertService,
 * which are not bound here, so the container must get them elsewhere before that service is used.
 */
export function consentsLoader(container: Container): void {
  container.bind(Consents.ConsentsRepository, ConsentsRepository);
  container.bind(Consents.ConsentsService, ConsentsService);
  container.bind(Consents.CustomerConsentsRepository, CustomerConsentsRepository);
  container.bind(Consents.CustomerConsentsService, CustomerConsentsService);
  container.bind(Consents.DisplayedConsentsService, DisplayedConsentsService);
}
