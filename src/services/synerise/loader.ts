/*
 * Binds each identifier of the `Synerise` group to the class that stands for it. The classes are
 * imported here as values, which also runs their decorators, while the services know each other
 * only as types.
 */
import type { Container } from '@/framework/ioc';
import { Synerise } from './identifiers';
import { SyneriseEventsService } from './SyneriseEventsService';
import { SyneriseNotificationsService } from './SyneriseNotificationsService';
import { SynerisePageViewService } from './SynerisePageViewService';
import { SyneriseRepository } from './SyneriseRepository';
import { SyneriseSendEventController } from './SyneriseSendEventController';
import { SyneriseService } from './SyneriseService';
import { SyneriseTimingService } from './SyneriseTimingService';
import { SyneriseUserService } from './SyneriseUserService';

export function syneriseLoader(container: Container): void {
  // The container is given the class and not an instance. A new service needs a line here besides
  // its entry in `Synerise`.
  container.bind(Synerise.SyneriseService, SyneriseService);
  container.bind(Synerise.SyneriseSendEventController, SyneriseSendEventController);
  container.bind(Synerise.SyneriseRepository, SyneriseRepository);
  container.bind(Synerise.SyneriseNotificationsService, SyneriseNotificationsService);
  container.bind(Synerise.SyneriseEventsService, SyneriseEventsService);
  container.bind(Synerise.SyneriseTimingService, SyneriseTimingService);
  container.bind(Synerise.SynerisePageViewService, SynerisePageViewService);
  container.bind(Synerise.SyneriseUserService, SyneriseUserService);
}
