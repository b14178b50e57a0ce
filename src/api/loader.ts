import type { Container } from '@/framework/ioc';
import { DeviceIdService } from './DeviceIdService';
import { ApiTransformer } from './ApiTransformer';
import { FrontAuthenticator } from './FrontAuthenticator';
import { GatewayService } from './gateway/GatewayService';
import { OndrelApiGQLService } from './graphql/OndrelApiGQLService';
import { OndrelCacheService } from './graphql/OndrelCacheService';
import { HybridIntegrationService } from './HybridIntegrationService';
import { Api, Ondrel } from './identifiers';
import { MercureSubscriberService } from './live/MercureSubscriberService';
import { WebSocketService } from './live/WebSocketService';
import { MobileKorvoRestClient } from './MobileKorvoRestClient';
import { MobileRequestHeadersService } from './MobileRequestHeadersService';
import { OndrelApiAuthStrategy } from './OndrelApiAuthStrategy';
import { OndrelApiService } from './OndrelApiService';
import { OndrelRequestStorage } from './OndrelRequestStorage';

export function apiLoader(container: Container): void {
  container.bind(Api.DeviceIdService, DeviceIdService);
  container.bindTransient(Api.KorvoRestClient, MobileKorvoRestClient);
  container.bindTransient(Api.GatewayService, GatewayService);
  container.bindTransient(Api.MercureSubscriberService, MercureSubscriberService);
  container.bind(Api.WebSocketService, WebSocketService);
  container.bind(Ondrel.OndrelRequestStorage, OndrelRequestStorage);
  container.bind(Ondrel.OndrelApiService, OndrelApiService);
  container.bind(Api.HybridIntegrationService, HybridIntegrationService);
  container.bind(Api.FrontAuthenticator, FrontAuthenticator);
  container.bind(Ondrel.OndrelApiAuthStrategy, OndrelApiAuthStrategy);
  container.bind(Api.MobileRequestHeadersService, MobileRequestHeadersService);
  container.bind(Ondrel.ApiTransformer, ApiTransformer);
  container.bind(Ondrel.OndrelHashService, OndrelCacheService);
  container.bind(Ondrel.OndrelApiGQLService, OndrelApiGQLService);
}
