import type { Container } from '@/framework/ioc';
import { CartCampaignService } from './CartCampaignService';
import { CartForSyneriseService } from './CartForSyneriseService';
import { Recommendations } from './identifiers';
import { LastViewedRepository } from './LastViewedRepository';
import { LastViewedService } from './LastViewedService';
import { OfferForYouService } from './OfferForYouService';
import { SyneriseCartEventsService } from './SyneriseCartEventsService';
import { SyneriseLastViewedOffersService } from './SyneriseLastViewedOffersService';

export function recommendationsLoader(container: Container): void {
  container.bind(Recommendations.CartCampaignService, CartCampaignService);
  container.bind(Recommendations.CartForSyneriseService, CartForSyneriseService);
  container.bind(Recommendations.LastViewedRepository, LastViewedRepository);
  container.bind(Recommendations.LastViewedService, LastViewedService);
  container.bind(Recommendations.OfferForYouService, OfferForYouService);
  container.bind(Recommendations.SyneriseCartEventsService, SyneriseCartEventsService);
  container.bind(Recommendations.SyneriseLastViewedOffersService, SyneriseLastViewedOffersService);
}
