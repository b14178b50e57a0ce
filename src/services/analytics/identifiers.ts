import { createServiceIdentifier } from '@/framework/ioc';
import type { AccountAnalyticsService } from './AccountAnalyticsService';
import type { AnalyticsOfferAdditonalsService } from './listeners/tagManager/AnalyticsOfferAdditonalsService';
import type { AppsFlyerService } from './listeners/AppsFlyerService';
import type { ClarityService } from './ClarityService';
import type { ExcludeComponentService } from './ExcludeComponentService';
import type { GA4UAEventsController } from './listeners/tagManager/GA4UAEventsController';
import type { GtmCommonGlobalController } from './listeners/tagManager/GtmCommonGlobalController';
import type { GTMHelper } from './listeners/tagManager/GTMHelper';
import type { GTMProductCommonHelper } from './listeners/tagManager/GTMProductCommonHelper';
import type { GoogleAnalyticsService } from './listeners/tagManager/GoogleAnalyticsService';
import type { FirebaseAnalyticsService } from './firebase/FirebaseAnalyticsService';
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
import type { AppsFlyerCheckoutController } from './listeners/AppsFlyerCheckoutController';
import type { AppsFlyerGlobalController } from './listeners/AppsFlyerGlobalController';
import type { DeepLinkEventsController } from './listeners/DeepLinkEventsController';
import type { GA4PageViewController } from './listeners/GA4PageViewController';
import type { MobileAppService } from './listeners/MobileAppService';
import type { GA4EventsAllProductsController } from './listeners/tagManager/GA4EventsAllProductsController';
import type { GA4EventsProductController } from './listeners/tagManager/GA4EventsProductController';
import type { GA4EventsProductsClickController } from './listeners/tagManager/GA4EventsProductsClickController';
import type { GA4EventsPromotionController } from './listeners/tagManager/GA4EventsPromotionController';
import type { GA4ItemBuilder } from './listeners/tagManager/GA4ItemBuilder';
import type { GTMCartHelper } from './listeners/tagManager/GTMCartHelper';
import type { HostWindowService } from './HostWindowService';
import type { UserInactivityService } from './UserInactivityService';
import type { GA4EventsCartController } from './listeners/tagManager/GA4EventsCartController';
import type { GA4EventsCheckoutController } from './listeners/tagManager/GA4EventsCheckoutController';
import type { GoogleTagParamsCartController } from './listeners/tagManager/GoogleTagParamsCartController';
import type { GoogleTagParamsGlobalController } from './listeners/tagManager/GoogleTagParamsGlobalController';
import type { GoogleTagParamsProductController } from './listeners/tagManager/GoogleTagParamsProductController';
import type { GTMOrderHelper } from './listeners/tagManager/GTMOrderHelper';
import type { OrderGtmService } from './listeners/tagManager/OrderGtmService';

/**
 * Each entry joins two things that the compiler doesn't compare: the type argument, which decides
 * what the caller gets to see, and the string, which is all that is left at run time. A string
 * copied from a neighbour would therefore compile and still name the wrong service. The part after
 * the colon repeats the key, but the prefix can't be derived from it: GTMHelper has 'TKZ0026A00:',
 * ClarityService 'TKZ0026M01:', MobileAppService 'Korvo:' and HarvesterStorage 'Common:'. A
 * renamed service has to be changed in its key, type and string together.
 */
export const Analytics = {
  AccountAnalyticsService: createServiceIdentifier<AccountAnalyticsService>('TKZ0026M01:AccountAnalyticsService'),
  AnalyticsOfferAdditonalsService: createServiceIdentifier<AnalyticsOfferAdditonalsService>(
    'TKZ0026A00:AnalyticsOfferAdditonalsService',
  ),
  AppsFlyerService: createServiceIdentifier<AppsFlyerService>('TKZ0026A00:AppsFlyerService'),
  ClarityService: createServiceIdentifier<ClarityService>('TKZ0026M01:ClarityService'),
  ExcludeComponentService: createServiceIdentifier<ExcludeComponentService>('Korvo:ExcludeComponentService'),
  GA4UAEventsController: createServiceIdentifier<GA4UAEventsController>('TKZ0026A00:GA4UAEventsController'),
  GoogleAnalyticsService: createServiceIdentifier<GoogleAnalyticsService>('TKZ0026A00:GoogleAnalyticsService'),
  GtmCommonGlobalController: createServiceIdentifier<GtmCommonGlobalController>('TKZ0026A00:GtmCommonGlobalController'),
  GTMHelper: createServiceIdentifier<GTMHelper>('TKZ0026A00:GTMHelper'),
  GTMProductCommonHelper: createServiceIdentifier<GTMProductCommonHelper>('TKZ0026A00:GTMProductCommonHelper'),
  FirebaseAnalyticsService: createServiceIdentifier<FirebaseAnalyticsService>('TKZ0026M01:FirebaseAnalyticsService'),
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
  AppsFlyerCheckoutController: createServiceIdentifier<AppsFlyerCheckoutController>(
    'TKZ0026A00:AppsFlyerCheckoutController',
  ),
  AppsFlyerGlobalController: createServiceIdentifier<AppsFlyerGlobalController>('TKZ0026A00:AppsFlyerGlobalController'),
  DeepLinkEventsController: createServiceIdentifier<DeepLinkEventsController>('TKZ0026M01:DeepLinkEventsController'),
  GA4PageViewController: createServiceIdentifier<GA4PageViewController>('TKZ0026M01:GA4PageViewController'),
  MobileAppService: createServiceIdentifier<MobileAppService>('Korvo:MobileAppService'),
  GA4EventsAllProductsController: createServiceIdentifier<GA4EventsAllProductsController>(
    'TKZ0026A00:GA4EventsAllProductsController',
  ),
  GA4EventsProductController: createServiceIdentifier<GA4EventsProductController>(
    'TKZ0026A00:GA4EventsProductController',
  ),
  GA4EventsProductsClickController: createServiceIdentifier<GA4EventsProductsClickController>(
    'TKZ0026A00:GA4EventsProductsClickController',
  ),
  GA4EventsPromotionController: createServiceIdentifier<GA4EventsPromotionController>(
    'TKZ0026A00:GA4EventsPromotionController',
  ),
  GA4ItemBuilder: createServiceIdentifier<GA4ItemBuilder>('TKZ0026A00:GA4ItemBuilder'),
  GTMCartHelper: createServiceIdentifier<GTMCartHelper>('TKZ0026A00:GTMCartHelper'),
  HostWindowService: createServiceIdentifier<HostWindowService>('TKZ0026M01:HostWindowService'),
  UserInactivityService: createServiceIdentifier<UserInactivityService>('TKZ0026M01:UserInactivityService'),
  GA4EventsCartController: createServiceIdentifier<GA4EventsCartController>('TKZ0026A00:GA4EventsCartController'),
  GA4EventsCheckoutController: createServiceIdentifier<GA4EventsCheckoutController>(
    'TKZ0026A00:GA4EventsCheckoutController',
  ),
  GoogleTagParamsCartController: createServiceIdentifier<GoogleTagParamsCartController>(
    'TKZ0026A00:GoogleTagParamsCartController',
  ),
  GoogleTagParamsGlobalController: createServiceIdentifier<GoogleTagParamsGlobalController>(
    'TKZ0026A00:GoogleTagParamsGlobalController',
  ),
  GoogleTagParamsProductController: createServiceIdentifier<GoogleTagParamsProductController>(
    'TKZ0026A00:GoogleTagParamsProductController',
  ),
  GTMOrderHelper: createServiceIdentifier<GTMOrderHelper>('TKZ0026A00:GTMOrderHelper'),
  OrderGtmService: createServiceIdentifier<OrderGtmService>('TKZ0026A00:OrderGtmService'),
};
