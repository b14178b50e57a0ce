import type { Container } from '@/framework/ioc';
import { ControlPanelRepository } from './ControlPanelRepository';
import { ControlPanelService } from './ControlPanelService';
import { CountriesRepository } from './CountriesRepository';
import { CountriesService } from './CountriesService';
import { FileDownloadService } from './FileDownloadService';
import { FileRepository } from './FileRepository';
import { FileService } from './FileService';
import { GusRepository } from './GusRepository';
import { GusService } from './GusService';
import { Common } from './identifiers';
import { PhoneRepository } from './PhoneRepository';
import { PhoneService } from './PhoneService';
import { PostCodeRepository } from './PostCodeRepository';
import { PriceService } from './PriceService';
import { WebsiteRepository } from './WebsiteRepository';
import { WebsiteService } from './WebsiteService';

export function commonLoader(container: Container): void {
  container.bind(Common.WebsiteRepository, WebsiteRepository);
  container.bind(Common.WebsiteService, WebsiteService);
  container.bind(Common.ControlPanelService, ControlPanelService);
  container.bind(Common.ControlPanelRepository, ControlPanelRepository);
  container.bind(Common.PriceService, PriceService);
  container.bind(Common.CountriesService, CountriesService);
  container.bind(Common.CountriesRepository, CountriesRepository);
  container.bind(Common.PhoneService, PhoneService);
  container.bind(Common.PhoneRepository, PhoneRepository);
  container.bind(Common.GusService, GusService);
  container.bind(Common.GusRepository, GusRepository);
  container.bind(Common.PostCodeRepository, PostCodeRepository);
  container.bind(Common.FileService, FileService);
  container.bind(Common.FileRepository, FileRepository);
  container.bind(Common.FileDownloadService, FileDownloadService);
}
