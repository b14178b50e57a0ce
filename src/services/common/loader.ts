import type { Container } from '@/framework/ioc';
import { ControlPanelRepository } from './ControlPanelRepository';
import { ControlPanelService } from './ControlPanelService';
import { Common } from './identifiers';
import { PriceService } from './PriceService';
import { WebsiteRepository } from './WebsiteRepository';
import { WebsiteService } from './WebsiteService';

export function commonLoader(container: Container): void {
  container.bind(Common.WebsiteRepository, WebsiteRepository);
  container.bind(Common.WebsiteService, WebsiteService);
  container.bind(Common.ControlPanelService, ControlPanelService);
  container.bind(Common.ControlPanelRepository, ControlPanelRepository);
  container.bind(Common.PriceService, PriceService);
}
