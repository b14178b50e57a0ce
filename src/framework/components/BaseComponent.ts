import type { ComponentPublicInstance } from 'vue';
import type { Class } from '@/framework/ioc';

export interface ClassComponentHost extends ComponentPublicInstance {
  __instance?: BaseComponent;
  __uid: string;
  __name: string;
  $children: ClassComponentHost[];
  /** What ancestors offer, by name. */
  __provided?: Record<string, (() => unknown) | undefined>;
}

/** What every screen and part derives from. */
export abstract class BaseComponent {
  /** The framework's component, for the rendered element, the slots and the like. */
  $host!: ClassComponentHost;

  get uid(): string {
    return this.$host.__uid;
  }

  get host(): ClassComponentHost {
    return this.$host;
  }

  getChildren(): BaseComponent[] {
    return this.$host.$children.flatMap((child) => child.__instance ?? []);
  }

  getParent(): BaseComponent | undefined {
    return (this.$host.$parent as ClassComponentHost | null)?.__instance;
  }

  /** The descendants of the class, depth first; a depth of 1 looks at the children only. */
  getChildrenWithType<T extends BaseComponent>(type: Class<T>, depth = 1): T[] {
    if (depth < 1) return [];
    return this.getChildren().flatMap((child) => [
      ...(child instanceof type ? [child] : []),
      ...child.getChildrenWithType(type, depth - 1),
    ]);
  }

  /** The nearest ancestor of the class among the `limit - 1` nearest ones. */
  getClosestParentWithType<T extends BaseComponent>(type: Class<T>, limit = 10): T | null {
    let parent = this.getParent();
    for (let step = 1; parent && step < limit; step += 1) {
      if (parent instanceof type) return parent;
      parent = parent.getParent();
    }
    return null;
  }

  /** An "input" changes the parent's v-model too. */
  $emit(name: string, ...args: unknown[]): void {
    this.$host.$emit(name, ...args);
  }

  /**
   * The `contextData` input of the nearest ancestor that has one; with `deep` those of all
   * ancestors in one record, where the farther ancestor wins.
   */
  getContextData({ deep = false } = {}): Record<string, unknown> {
    const found: Record<string, unknown> = {};
    for (let parent = this.getParent(); parent; parent = parent.getParent()) {
      const data = (parent as { contextData?: Record<string, unknown> }).contextData;
      if (!data) continue;
      if (!deep) return data;
      Object.assign(found, data);
    }
    return found;
  }
}
