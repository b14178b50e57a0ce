/*
 * Binds every key in Help to its class in the given container. Unlike the keys, this imports the
 * classes themselves, so loading it brings in all the help services. It has to run before any of
 * them is requested.
 */
import type { Container } from '@/framework/ioc';
import { GuideRepository } from './guides/GuideRepository';
import { GuideService } from './guides/GuideService';
import { HelpCenterService } from './HelpCenterService';
import { Help } from './identifiers';
import { MarketplaceHelpCenterService } from './MarketplaceHelpCenterService';
import { MarketplaceRadioTabButtonService } from './MarketplaceRadioTabButtonService';

export function helpLoader(container: Container): void {
  container.bind(Help.GuideRepository, GuideRepository);
  container.bind(Help.GuideService, GuideService);
  container.bind(Help.HelpCenterService, HelpCenterService);
  container.bind(Help.MarketplaceHelpCenterService, MarketplaceHelpCenterService);
  container.bind(Help.MarketplaceRadioTabButtonService, MarketplaceRadioTabButtonService);
}
