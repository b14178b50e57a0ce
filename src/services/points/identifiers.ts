import { createServiceIdentifier } from '@/framework/ioc';
import type { OnlyInShopEmblemService } from './availability/OnlyInShopEmblemService';
import type { PosAvailabilityDrawerService } from './availability/PosAvailabilityDrawerService';
import type { POSAvailabilityService } from './availability/POSAvailabilityService';
import type { PosInfoAboutAvailabilityDrawerService } from './availability/PosInfoAboutAvailabilityDrawerService';
import type { ProductPosRepository } from './availability/ProductPosRepository';
import type { DeliveryRepository } from './carriers/DeliveryRepository';
import type { DeliveryService } from './carriers/DeliveryService';
import type { DpdRepository } from './carriers/DpdRepository';
import type { DpdService } from './carriers/DpdService';
import type { PosInpostService } from './carriers/PosInpostService';
import type { MapService } from './map/MapService';
import type { FindShopModalService } from './modals/FindShopModalService';
import type { MarketplacePickupDeliveryModalService } from './modals/MarketplacePickupDeliveryModalService';
import type { MarketplacePosCommonMapModalService } from './modals/MarketplacePosCommonMapModalService';
import type { MarketplacePosDPDPickupModalService } from './modals/MarketplacePosDPDPickupModalService';
import type { MarketplacePosInpostModalService } from './modals/MarketplacePosInpostModalService';
import type { PosModalService } from './modals/PosModalService';
import type { PosRepository } from './PosRepository';
import type { PosService } from './stores/PosService';

export const Points = {
  DeliveryRepository: createServiceIdentifier<DeliveryRepository>('Checkout:DeliveryRepository'),
  DeliveryService: createServiceIdentifier<DeliveryService>('Checkout:DeliveryService'),
  DpdRepository: createServiceIdentifier<DpdRepository>('Checkout:DpdRepository'),
  DpdService: createServiceIdentifier<DpdService>('Checkout:DpdService'),
  FindShopModalService: createServiceIdentifier<FindShopModalService>('TKZ0026M01:FindShopModalService'),
  MapService: createServiceIdentifier<MapService>('TKZ0026A00:MapService'),
  MarketplacePickupDeliveryModalService: createServiceIdentifier<MarketplacePickupDeliveryModalService>(
    'TKZ0026M01:MarketplacePickupDeliveryModalService',
  ),
  MarketplacePosCommonMapModalService: createServiceIdentifier<MarketplacePosCommonMapModalService>(
    'TKZ0026M01:MarketplacePosCommonMapModalService',
  ),
  MarketplacePosDPDPickupModalService: createServiceIdentifier<MarketplacePosDPDPickupModalService>(
    'TKZ0026M01:MarketplacePosDPDPickupModalService',
  ),
  MarketplacePosInpostModalService: createServiceIdentifier<MarketplacePosInpostModalService>(
    'TKZ0026M01:MarketplacePosInpostModalService',
  ),
  OnlyInShopEmblemService: createServiceIdentifier<OnlyInShopEmblemService>('Product:OnlyInShopEmblemService'),
  POSAvailabilityService: createServiceIdentifier<POSAvailabilityService>('Product:POSAvailabilityService'),
  PosAvailabilityDrawerService: createServiceIdentifier<PosAvailabilityDrawerService>(
    'TKZ0026M01:PosAvailabilityDrawerService',
  ),
  PosInfoAboutAvailabilityDrawerService: createServiceIdentifier<PosInfoAboutAvailabilityDrawerService>(
    'TKZ0026M01:PosInfoAboutAvailabilityDrawerService',
  ),
  PosInpostService: createServiceIdentifier<PosInpostService>('Checkout:PosInpostService'),
  PosModalService: createServiceIdentifier<PosModalService>('TKZ0026M01:PosModalService'),
  PosRepository: createServiceIdentifier<PosRepository>('Checkout:PosRepository'),
  PosService: createServiceIdentifier<PosService>('Checkout:PosService'),
  ProductPosRepository: createServiceIdentifier<ProductPosRepository>('Product:ProductPosRepository'),
};
