import type { Container } from '@/framework/ioc';
import { GatewayService } from '../gateway/GatewayService';
import { Api } from '../identifiers';
import { MercureSubscriberService } from './MercureSubscriberService';
import { WebSocketService } from './WebSocketService';

/** What hears from the platform without asking. */
export function liveLoader(container: Container): void {
  container.bindTransient(Api.GatewayService, GatewayService);
  container.bindTransient(Api.MercureSubscriberService, MercureSubscriberService);
  container.bind(Api.WebSocketService, WebSocketService);
}
