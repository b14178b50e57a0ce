/*
 * Gives each help service a key by which the container finds it, typed with the class it stands
 * for. The classes are imported as types only, so using a key doesn't load their code, and
 * GuideService can import Help without a circular import at run time.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { GuideRepository } from './guides/GuideRepository';
import type { GuideService } from './guides/GuideService';
import type { HelpCenterService } from './HelpCenterService';
import type { MarketplaceHelpCenterService } from './MarketplaceHelpCenterService';
import type { MarketplaceRadioTabButtonService } from './MarketplaceRadioTabButtonService';

export const Help = {
  GuideRepository: createServiceIdentifier<GuideRepository>('Guide:GuideRepository'),
  GuideService: createServiceIdentifier<GuideService>('Guide:GuideService'),
  HelpCenterService: createServiceIdentifier<HelpCenterService>('TKZ0026M01:HelpCenterService'),
  MarketplaceHelpCenterService: createServiceIdentifier<MarketplaceHelpCenterService>(
    'TKZ0026A01:MarketplaceHelpCenterService',
  ),
  MarketplaceRadioTabButtonService: createServiceIdentifier<MarketplaceRadioTabButtonService>(
    'TKZ0026A00:MarketplaceRadioTabButtonService',
  ),
};
