import type { ComponentPublicInstance } from 'vue';
import type { Class } from '@/framework/ioc';

export interface ClassComponentHost extends ComponentPublicInstance {
  __instance?: BaseComponent;
  __uid: string;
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
    const near = ancestorsOf(this).slice(0, limit - 1);
    return near.find((parent): parent is T => parent instanceof type) ?? null;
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
    const found = ancestorsOf(this).flatMap((parent) => (parent as { contextData?: object }).contextData ?? []);
    return Object.assign({}, ...(deep ? found : found.slice(0, 1))) as Record<string, unknown>;
  }
}

/** The component objects around the given one, the nearest first. Components of libraries have none. */
function ancestorsOf({ $host }: BaseComponent): BaseComponent[] {
  const found: BaseComponent[] = [];
  for (let host = $host.$parent as ClassComponentHost | null; host; host = host.$parent as ClassComponentHost | null) {
    if (host.__instance) found.push(host.__instance);
  }
  return found;
}
