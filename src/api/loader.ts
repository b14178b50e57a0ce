import type { Container } from '@/framework/ioc';
import { GatewayService } from './gateway/GatewayService';
import { OndrelApiGQLService } from './graphql/OndrelApiGQLService';
import { OndrelCacheService } from './graphql/OndrelCacheService';
import { MercureSubscriberService } from './live/MercureSubscriberService';
import { WebSocketService } from './live/WebSocketService';
import { Api, Ondrel } from './identifiers';

export function apiLoader(container: Container): void {
  container.bindTransient(Api.GatewayService, GatewayService);
  container.bindTransient(Api.MercureSubscriberService, MercureSubscriberService);
  container.bind(Api.WebSocketService, WebSocketService);
  container.bind(Ondrel.OndrelHashService, OndrelCacheService);
  container.bind(Ondrel.OndrelApiGQLService, OndrelApiGQLService);
}
