/*
 * Creates the typed keys by which the container binds and injects the services of this module. The
 * service classes are imported as types alone, so these imports vanish at compile time and loading
 * the keys does not load the services. That also lets a service import SDK from here, as
 * EditorListsService does, without a circular import at run time.
 */
import { createServiceIdentifier } from '@/framework/ioc';
import type { EditorComplaintRequests } from './editor/EditorComplaintRequests';
import type { EditorApiService } from './editor/EditorApiService';
import type { EditorListsService } from './editor/EditorListsService';
import type { EditorPagesRepository } from './editor/EditorPagesRepository';
import type { EditorProductsService } from './editor/EditorProductsService';
import type { SDKAnalyticsService } from './operations/SDKAnalyticsService';
import type { SDKCartService } from './operations/SDKCartService';
import type { SDKMobileAddToCartService } from './operations/SDKMobileAddToCartService';
import type { SDKMobileViewService } from './operations/SDKMobileViewService';
import type { SDKClientService } from './SDKClientService';
import type { SDKEventService } from './SDKEventService';
import type { SDKInitService } from './SDKInitService';
import type { SDKStateService } from './SDKStateService';
import type { SDKDynamicZoneService } from './zones/SDKDynamicZoneService';
import type { SDKRuntimeService } from './zones/SDKRuntimeService';

/**
 * The type argument ties each key to the class it stands for. The entries above the inner comment
 * are the ones sdkLoader binds at the start; those below it must stay out of that loader to remain
 * in their own chunk. The text of a key does not follow from its property name, since the prefixes
 * differ, so look it up here instead of composing it.
 */
export const SDK = {
  EditorComplaintRequests: createServiceIdentifier<EditorComplaintRequests>('SDK:EditorComplaintRequests'),
  EditorApiService: createServiceIdentifier<EditorApiService>('Editor:EditorApiService'),
  SDKClientService: createServiceIdentifier<SDKClientService>('SDK:SDKClientService'),
  SDKDynamicZoneService: createServiceIdentifier<SDKDynamicZoneService>('SDK:SDKDynamicZoneService'),
  SDKEventService: createServiceIdentifier<SDKEventService>('SDK:SDKEventService'),
  SDKInitService: createServiceIdentifier<SDKInitService>('SDK:SDKInitService'),
  SDKRuntimeService: createServiceIdentifier<SDKRuntimeService>('SDK:SDKRuntimeService'),
  SDKStateService: createServiceIdentifier<SDKStateService>('SDL:SDKStateService'),

  // These arrive with the first call that needs one of them, as the chunk "SDKOperations".
  EditorListsService: createServiceIdentifier<EditorListsService>('Editor:EditorListsService'),
  EditorPagesRepository: createServiceIdentifier<EditorPagesRepository>('Editor:EditorPagesRepository'),
  EditorProductsService: createServiceIdentifier<EditorProductsService>('Editor:EditorProductsService'),
  SDKAnalyticsService: createServiceIdentifier<SDKAnalyticsService>('MobileSDK:SDKAnalyticsService'),
  SDKCartService: createServiceIdentifier<SDKCartService>('SDK:SDKCartService'),
  SDKMobileAddToCartService: createServiceIdentifier<SDKMobileAddToCartService>('MobileSDK:SDKMobileAddToCartService'),
  SDKMobileViewService: createServiceIdentifier<SDKMobileViewService>('MobileSDK:SDKMobileViewService'),
};
