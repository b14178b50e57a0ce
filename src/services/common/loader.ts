/*
 * Binds the control panel, price and website services to their identifiers in the given container,
 * along with the repositories of control panel and website. `startApi` takes it in the tests,
 * which then get the services by the same identifiers.
 */
import type { Container } from '@/framework/ioc';
import { ControlPanelRepository } from './settings/ControlPanelRepository';
import { ControlPanelService } from './settings/ControlPanelService';
import { Common } from './identifiers';
import { PriceService } from './settings/PriceService';
import { WebsiteRepository } from './settings/WebsiteRepository';
import { WebsiteService } from './settings/WebsiteService';

export function commonLoader(container: Container): void {
  container.bind(Common.WebsiteRepository, WebsiteRepository);
  container.bind(Common.WebsiteService, WebsiteService);
  container.bind(Common.ControlPanelService, ControlPanelService);
  container.bind(Common.ControlPanelRepository, ControlPanelRepository);
  container.bind(Common.PriceService, PriceService);
}
