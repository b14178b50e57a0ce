import type { Container } from '@/framework/ioc';
import { ClientService } from './ClientService';
import { UI } from './identifiers';

/** What the first frame is drawn with. */
export function uiStartLoader(container: Container): void {
  container.bind(UI.ClientService, ClientService);
}
