import { createServiceIdentifier } from '@/framework/ioc';
import type { CartCampaignService } from './CartCampaignService';
import type { CartForSyneriseService } from './CartForSyneriseService';
import type { LastViewedRepository } from './LastViewedRepository';
import type { LastViewedService } from './LastViewedService';
import type { OfferForYouService } from './OfferForYouService';
import type { ShopListService } from './ShopListService';
import type { SyneriseCartEventsService } from './SyneriseCartEventsService';
import type { SyneriseLastViewedOffersService } from './SyneriseLastViewedOffersService';

export const Recommendations = {
  CartCampaignService: createServiceIdentifier<CartCampaignService>('TKZ0026M01:CartCampaignService'),
  CartForSyneriseService: createServiceIdentifier<CartForSyneriseService>('TKZ0026A00:CartForSyneriseService'),
  LastViewedRepository: createServiceIdentifier<LastViewedRepository>('LastViewed:LastViewedRepository'),
  LastViewedService: createServiceIdentifier<LastViewedService>('LastViewed:LastViewedService'),
  OfferForYouService: createServiceIdentifier<OfferForYouService>('TKZ0026M01:OfferForYouService'),
  ShopListService: createServiceIdentifier<ShopListService>('Recommendations:ShopListService'),
  SyneriseCartEventsService: createServiceIdentifier<SyneriseCartEventsService>('TKZ0026M01:SyneriseCartEventsService'),
  SyneriseLastViewedOffersService: createServiceIdentifier<SyneriseLastViewedOffersService>(
    'TKZ0026M01:SyneriseLastViewedOffersService',
  ),
};
