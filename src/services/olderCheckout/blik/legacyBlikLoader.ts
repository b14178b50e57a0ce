import type { Container } from '@/framework/ioc';
import type { BlikWSService } from '@/services/orderPayment/blik/BlikWSService';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { OlderCheckout } from '../identifiers';
import { LegacyBlikWSService } from './LegacyBlikWSService';

/** After today's chunks, whose service it takes the place of. What today's components read of it, it has. */
export function legacyBlikLoader(container: Container): void {
  const service = container.resolve(LegacyBlikWSService);
  container.bindInstance(OlderCheckout.LegacyBlikWSService, service);
  container.bindInstance(OrderPayment.BlikWSService, service as unknown as BlikWSService);
  // A class bound after today's service was made would be asked for in vain.
  container.processClassDecorators(service);
}
