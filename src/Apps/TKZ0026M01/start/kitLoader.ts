import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import { installLaterComponents } from '../Component/UI/laterComponents';

export function kitLoader(container: Container): void {
  container.get(Korvo.ComponentConfigService).extend(installLaterComponents);
}
