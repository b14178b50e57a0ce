import type { AppConfig } from '@/framework/config/AppConfig';
import { createServiceIdentifier } from '@/framework/ioc';
import type { ApiTransformer } from './ApiTransformer';
import type { DeviceIdService } from './DeviceIdService';
import type { FrontAuthenticator } from './FrontAuthenticator';
import type { GatewayService } from './gateway/GatewayService';
import type { OndrelApiGQLService } from './graphql/OndrelApiGQLService';
import type { OndrelCacheService } from './graphql/OndrelCacheService';
import type { HybridIntegrationService } from './HybridIntegrationService';
import type { KorvoRestClient } from './KorvoRestClient';
import type { MercureSubscriberService } from './live/MercureSubscriberService';
import type { WebSocketService } from './live/WebSocketService';
import type { MobileRequestHeadersService } from './MobileRequestHeadersService';
import type { OndrelApiAuthStrategy } from './OndrelApiAuthStrategy';
import type { OndrelApiService } from './OndrelApiService';
import type { OndrelRequestStorage } from './OndrelRequestStorage';

/** The platform: requests, tokens, sessions. */
export const Ondrel = {
  ApiTransformer: createServiceIdentifier<ApiTransformer>('Ondrel:ApiTransformer'),
  OndrelApiAuthStrategy: createServiceIdentifier<OndrelApiAuthStrategy>('Ondrel:OndrelApiAuthStrategy'),
  OndrelApiGQLService: createServiceIdentifier<OndrelApiGQLService>('ProductGQL:OndrelApiGQLService'),
  OndrelApiService: createServiceIdentifier<OndrelApiService>('Ondrel:OndrelApiService'),
  OndrelHashService: createServiceIdentifier<OndrelCacheService>('Ondrel:OndrelHashService'),
  OndrelRequestStorage: createServiceIdentifier<OndrelRequestStorage>('Ondrel:OndrelRequestStorage'),
};

/** The framework's side of the network: clients for other services than the platform, and the device. */
export const Api = {
  /** Bound by a host that can show the challenge of the network in front of the platform. */
  CloudflareChallengeService: createServiceIdentifier<{ state: { isEnabled: boolean } }>(
    'Core::CloudflareChallengeService',
  ),
  DeviceIdService: createServiceIdentifier<DeviceIdService>('Device:DeviceIdService'),
  FrontAuthenticator: createServiceIdentifier<FrontAuthenticator>('Korvo:FrontAuthenticator'),
  GatewayService: createServiceIdentifier<GatewayService>('Korvo:GatewayService'),
  HybridIntegrationService: createServiceIdentifier<HybridIntegrationService>('Korvo:HybridIntegrationService'),
  KorvoRestClient: createServiceIdentifier<KorvoRestClient>('Korvo:KorvoRestClient'),
  MercureSubscriberService: createServiceIdentifier<MercureSubscriberService>('Korvo:MercureSubscriberService'),
  MobileRequestHeadersService: createServiceIdentifier<MobileRequestHeadersService>(
    'Korvo:MobileRequestHeadersService',
  ),
  /** The configuration of the stage whose payment pages are used. */
  PaymentConfig: createServiceIdentifier<AppConfig>('Korvo:PaymentConfig'),
  WebSocketService: createServiceIdentifier<WebSocketService>('Korvo:WebSocketService'),
};
