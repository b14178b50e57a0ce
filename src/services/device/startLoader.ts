import type { Container } from '@/framework/ioc';
import { EdgeToEdgeService } from './EdgeToEdgeService';
import { Device } from './identifiers';

export function deviceStartLoader(container: Container): void {
  container.bind(Device.EdgeToEdgeService, EdgeToEdgeService);
}
