/*
 * Holds the identifiers under which the common services and repositories are bound and asked for.
 * The classes are imported as types alone, which vanish at run time. That matters because
 * `FileService` reads `Common` in its decorators while its class is being defined; a real import
 * back from here would close a cycle, and `Common` might not exist yet at that moment.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { CityService } from './lookups/CityService';
import type { ControlPanelRepository } from './settings/ControlPanelRepository';
import type { ControlPanelService } from './settings/ControlPanelService';
import type { CountriesRepository } from './lookups/CountriesRepository';
import type { CountriesService } from './lookups/CountriesService';
import type { FileDownloadService } from './files/FileDownloadService';
import type { FileRepository } from './files/FileRepository';
import type { FileService } from './files/FileService';
import type { GusRepository } from './lookups/GusRepository';
import type { GusService } from './lookups/GusService';
import type { PhoneRepository } from './lookups/PhoneRepository';
import type { PhoneService } from './lookups/PhoneService';
import type { PostCodeRepository } from './lookups/PostCodeRepository';
import type { PostcodeService } from './lookups/PostcodeService';
import type { PriceService } from './settings/PriceService';
import type { WebsiteRepository } from './settings/WebsiteRepository';
import type { WebsiteService } from './settings/WebsiteService';

/**
 * The type argument ties an identifier to its class, so a lookup such as
 * `container.get(Common.PriceService)` is typed without a cast. An identifier creates nothing by
 * itself: a loader has to bind it before it can be resolved, as the tests do by starting with the
 * common loaders. A new service therefore needs its type import, an entry here and a binding.
 */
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
