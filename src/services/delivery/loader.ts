import type { Container } from '@/framework/ioc';
import { DeliveryCalendarRepository } from './calendar/DeliveryCalendarRepository';
import { DeliveryCalendarService } from './calendar/DeliveryCalendarService';
import { Delivery } from './identifiers';
import { MarketplaceTransportService } from './MarketplaceTransportService';
import { POSAdditionalService } from './POSAdditionalService';
import { TransportConflictService } from './TransportConflictService';
import { TransportRepository } from './TransportRepository';
import { TransportService } from './TransportService';

export function deliveryLoader(container: Container): void {
  container.bind(Delivery.TransportRepository, TransportRepository);
  container.bind(Delivery.TransportService, TransportService);
  container.bind(Delivery.DeliveryCalendarRepository, DeliveryCalendarRepository);
  container.bind(Delivery.DeliveryCalendarService, DeliveryCalendarService);
  container.bind(Delivery.MarketplaceTransportService, MarketplaceTransportService);
  container.bind(Delivery.POSAdditionalService, POSAdditionalService);
  container.bind(Delivery.TransportConflictService, TransportConflictService);
}
