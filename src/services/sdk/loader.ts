/*
 * Binds the services that must be present from the start to their keys in the container. Their
 * classes are imported as values, so their code is loaded together with this loader. The services
 * of the "SDKOperations" chunk are not bound here, and importing one of them as a value would pull
 * its code into the start as well.
 */
import type { Container } from '@/framework/ioc';
import { EditorApiService } from './editor/EditorApiService';
import { EditorComplaintRequests } from './editor/EditorComplaintRequests';
import { SDK } from './identifiers';
import { SDKClientService } from './SDKClientService';
import { SDKEventService } from './SDKEventService';
import { SDKInitService } from './SDKInitService';
import { SDKStateService } from './SDKStateService';
import { SDKDynamicZoneService } from './zones/SDKDynamicZoneService';
import { SDKRuntimeService } from './zones/SDKRuntimeService';

/** The page's two objects and the zones. It is there before any script of others runs. */
export function sdkLoader(container: Container): void {
  container.bind(SDK.SDKDynamicZoneService, SDKDynamicZoneService);
  container.bind(SDK.SDKEventService, SDKEventService);
  container.bind(SDK.SDKRuntimeService, SDKRuntimeService);
  container.bind(SDK.SDKStateService, SDKStateService);
  container.bind(SDK.SDKInitService, SDKInitService);
  container.bind(SDK.SDKClientService, SDKClientService);
  container.bind(SDK.EditorApiService, EditorApiService);
  container.bind(SDK.EditorComplaintRequests, EditorComplaintRequests);
}
