import { createServiceIdentifier } from '@/framework/ioc';
import type { CityService } from './CityService';
import type { ControlPanelRepository } from './ControlPanelRepository';
import type { ControlPanelService } from './ControlPanelService';
import type { CountriesRepository } from './CountriesRepository';
import type { CountriesService } from './CountriesService';
import type { FileDownloadService } from './FileDownloadService';
import type { FileRepository } from './FileRepository';
import type { FileService } from './FileService';
import type { GusRepository } from './GusRepository';
import type { GusService } from './GusService';
import type { PhoneRepository } from './PhoneRepository';
import type { PhoneService } from './PhoneService';
import type { PostCodeRepository } from './PostCodeRepository';
import type { PostcodeService } from './PostcodeService';
import type { PriceService } from './PriceService';
import type { WebsiteRepository } from './WebsiteRepository';
import type { WebsiteService } from './WebsiteService';

export const Common = {
  CityService: createServiceIdentifier<CityService>('Common:CityService'),
  ControlPanelRepository: createServiceIdentifier<ControlPanelRepository>('Common:ControlPanelRepository'),
  ControlPanelService: createServiceIdentifier<ControlPanelService>('Common:ControlPanelService'),
  CountriesRepository: createServiceIdentifier<CountriesRepository>('Common:CountriesRepository'),
  CountriesService: createServiceIdentifier<CountriesService>('Common:CountriesService'),
  FileDownloadService: createServiceIdentifier<FileDownloadService>('Common:FileDownloadService'),
  FileRepository: createServiceIdentifier<FileRepository>('Common:FileRepository'),
  FileService: createServiceIdentifier<FileService>('Common:FileService'),
  GusRepository: createServiceIdentifier<GusRepository>('Common:GusRepository'),
  GusService: createServiceIdentifier<GusService>('Common:GusService'),
  PhoneRepository: createServiceIdentifier<PhoneRepository>('Common:PhoneRepository'),
  PhoneService: createServiceIdentifier<PhoneService>('Common:PhoneService'),
  PostCodeRepository: createServiceIdentifier<PostCodeRepository>('Common:PostCodeRepository'),
  PostcodeService: createServiceIdentifier<PostcodeService>('Common:PostcodeService'),
  PriceService: createServiceIdentifier<PriceService>('Common:PriceService'),
  WebsiteRepository: createServiceIdentifier<WebsiteRepository>('Ondrel:WebsiteRepository'),
  WebsiteService: createServiceIdentifier<WebsiteService>('Ondrel:WebisteService'),
};
