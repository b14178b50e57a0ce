import { createServiceIdentifier } from '@/framework/ioc';
import type { DeliveryCalendarRepository } from './calendar/DeliveryCalendarRepository';
import type { DeliveryCalendarService } from './calendar/DeliveryCalendarService';
import type { MarketplaceTransportService } from './MarketplaceTransportService';
import type { POSAdditionalService } from './POSAdditionalService';
import type { TransportConflictService } from './TransportConflictService';
import type { TransportRepository } from './TransportRepository';
import type { TransportService } from './TransportService';

export const Delivery = {
  DeliveryCalendarRepository: createServiceIdentifier<DeliveryCalendarRepository>(
    'DeliveryCalendar:DeliveryCalendarRepository',
  ),
  DeliveryCalendarService: createServiceIdentifier<DeliveryCalendarService>('TKZ0026A00:DeliveryCalendarService'),
  MarketplaceTransportService: createServiceIdentifier<MarketplaceTransportService>('MarketplaceTransportService'),
  POSAdditionalService: createServiceIdentifier<POSAdditionalService>('Checkout:POSAdditionalService'),
  TransportConflictService: createServiceIdentifier<TransportConflictService>('TKZ0026M01:TransportConflictService'),
  TransportRepository: createServiceIdentifier<TransportRepository>('Checkout:TransportRepository'),
  TransportService: createServiceIdentifier<TransportService>('Checkout:TransportService'),
};
