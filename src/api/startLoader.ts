import type { Container } from '@/framework/ioc';
import { DeviceIdService } from './DeviceIdService';
import { ApiTransformer } from './ApiTransformer';
import { FrontAuthenticator } from './FrontAuthenticator';
import { HybridIntegrationService } from './HybridIntegrationService';
import { Api, Ondrel } from './identifiers';
import { MobileKorvoRestClient } from './MobileKorvoRestClient';
import { MobileRequestHeadersService } from './MobileRequestHeadersService';
import { OndrelApiAuthStrategy } from './OndrelApiAuthStrategy';
import { OndrelApiService } from './OndrelApiService';
import { OndrelRequestStorage } from './OndrelRequestStorage';

/** What the first frame is drawn with, and what the first request needs. */
export function apiStartLoader(container: Container): void {
  container.bind(Api.DeviceIdService, DeviceIdService);
  container.bindTransient(Api.KorvoRestClient, MobileKorvoRestClient);
  container.bind(Ondrel.OndrelRequestStorage, OndrelRequestStorage);
  container.bind(Ondrel.OndrelApiService, OndrelApiService);
  container.bind(Api.HybridIntegrationService, HybridIntegrationService);
  container.bind(Api.FrontAuthenticator, FrontAuthenticator);
  container.bind(Ondrel.OndrelApiAuthStrategy, OndrelApiAuthStrategy);
  container.bind(Api.MobileRequestHeadersService, MobileRequestHeadersService);
  container.bind(Ondrel.ApiTransformer, ApiTransformer);
}
