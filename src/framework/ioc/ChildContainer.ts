import { Container } from './Container';
import type { ServiceKey } from './types';

/** A screen's own services; whatever isn't bound here comes from the parent. */
export class ChildContainer extends Container {
  constructor(private readonly fParent: Container) {
    super();
  }

  override get<T>(key: ServiceKey<T>): T {
    return super.has(key) ? super.get(key) : this.fParent.get(key);
  }

  override has(key: ServiceKey<unknown>): boolean {
    return super.has(key) || this.fParent.has(key);
  }
}
