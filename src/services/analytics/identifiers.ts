import { createServiceIdentifier } from '@/framework/ioc';
import type { AccountAnalyticsService } from './AccountAnalyticsService';
import type { AnalyticsOfferAdditonalsService } from './listeners/tagManager/AnalyticsOfferAdditonalsService';
import type { ExcludeComponentService } from './ExcludeComponentService';
import type { GA4UAEventsController } from './listeners/tagManager/GA4UAEventsController';
import type { GtmCommonGlobalController } from './listeners/tagManager/GtmCommonGlobalController';
import type { GTMHelper } from './listeners/tagManager/GTMHelper';
import type { GTMProductCommonHelper } from './listeners/tagManager/GTMProductCommonHelper';
import type { PendingGoogleAnalyticsService } from './listeners/tagManager/PendingGoogleAnalyticsService';
import type { PendingFirebaseAnalyticsService } from './PendingFirebaseAnalyticsService';
import type { HarvesterAnalyticsService } from './listeners/HarvesterAnalyticsService';
import type { HarvesterConfigService } from './harvester/HarvesterConfigService';
import type { HarvesterEventsService } from './harvester/HarvesterEventsService';
import type { HarvesterIndexedDbService } from './harvester/HarvesterIndexedDbService';
import type { HarvesterRepository } from './harvester/HarvesterRepository';
import type { HarvesterService } from './harvester/HarvesterService';
import type { HarvesterStorage } from './harvester/HarvesterStorage';
import type { UAEventsGlobalHelper } from './listeners/tagManager/UAEventsGlobalHelper';
import type { WishListAnalyticsService } from './listeners/WishListAnalyticsService';
import type { UserTimingService } from './timing/UserTimingService';
import type { VisitorService } from './VisitorService';

export const Analytics = {
  AccountAnalyticsService: createServiceIdentifier<AccountAnalyticsService>('TKZ0026M01:AccountAnalyticsService'),
  AnalyticsOfferAdditonalsService: createServiceIdentifier<AnalyticsOfferAdditonalsService>(
    'TKZ0026A00:AnalyticsOfferAdditonalsService',
  ),
  ExcludeComponentService: createServiceIdentifier<ExcludeComponentService>('Korvo:ExcludeComponentService'),
  GA4UAEventsController: createServiceIdentifier<GA4UAEventsController>('TKZ0026A00:GA4UAEventsController'),
  GoogleAnalyticsService: createServiceIdentifier<PendingGoogleAnalyticsService>('TKZ0026A00:GoogleAnalyticsService'),
  GtmCommonGlobalController: createServiceIdentifier<GtmCommonGlobalController>('TKZ0026A00:GtmCommonGlobalController'),
  GTMHelper: createServiceIdentifier<GTMHelper>('TKZ0026A00:GTMHelper'),
  GTMProductCommonHelper: createServiceIdentifier<GTMProductCommonHelper>('TKZ0026A00:GTMProductCommonHelper'),
  FirebaseAnalyticsService: createServiceIdentifier<PendingFirebaseAnalyticsService>(
    'TKZ0026M01:FirebaseAnalyticsService',
  ),
  HarvesterAnalyticsService: createServiceIdentifier<HarvesterAnalyticsService>('Common:HarvesterAnalyticsService'),
  HarvesterConfigService: createServiceIdentifier<HarvesterConfigService>('Common:HarvesterConfigService'),
  HarvesterEventsService: createServiceIdentifier<HarvesterEventsService>('Common:HarvesterEventsService'),
  HarvesterIndexedDbService: createServiceIdentifier<HarvesterIndexedDbService>('Common:HarvesterIndexedDbService'),
  HarvesterRepository: createServiceIdentifier<HarvesterRepository>('Common:HarvesterRepository'),
  HarvesterService: createServiceIdentifier<HarvesterService>('Common:HarvesterService'),
  HarvesterStorage: createServiceIdentifier<HarvesterStorage>('Common:HarvesterStorage'),
  UAEventsGlobalHelper: createServiceIdentifier<UAEventsGlobalHelper>('TKZ0026A00:UAEventsGlobalHelper'),
  UserTimingService: createServiceIdentifier<UserTimingService>('TKZ0026A00:UserTimingService'),
  VisitorService: createServiceIdentifier<VisitorService>('TKZ0026M01:VisitorService'),
  WishListAnalyticsService: createServiceIdentifier<WishListAnalyticsService>('TKZ0026A00:WishListAnalyticsService'),
};
