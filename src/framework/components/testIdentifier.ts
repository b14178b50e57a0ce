import type { Directive, DirectiveBinding, VNode } from 'vue';
import { Korvo } from '@/framework/identifiers';
import type { Container } from '@/framework/ioc';
import type { ClassComponentHost } from './BaseComponent';
import { CONTAINER } from './Factory';
import { ownerOf, providedToAll } from './vueInternals';

type Binding = DirectiveBinding<string, 'canBeHidden', 'core'>;

const TEST_RUNNER = 'TKZ-CYPRESS';
const MOUNTED_AGAIN = -99;

/** One marked element, as it is told to whoever collects them. */
export interface TestMark {
  /** The class whose template holds it. */
  component: string;
  cy: string;
  cy2: string;
}

/** How often the elements of one key were drawn. */
const counters = new Map<string, number>();

/**
 * Marks the element for automated tests, and only for them: `data-cy` names it, `data-cy2` changes
 * whenever it is drawn again. With the argument "core" a name that the element has stays.
 */
export const testIdentifier: Directive<HTMLElement, string, 'canBeHidden', 'core'> = {
  beforeMount(element, binding, vnode) {
    const owner = binding.instance?.$;
    const container = providedToAll(binding.instance, CONTAINER) as Container | undefined;
    const collector = container?.getOptional(Korvo.ToolbarCypressService);
    if (!collector && !isTested()) return;
    const marked = mark(element, binding, vnode, (count) => (count === undefined ? 0 : MOUNTED_AGAIN));
    if (marked) collector?.state.data.push({ component: owner?.type.__name ?? owner?.type.name ?? '', ...marked });
  },
  updated(element, binding, vnode) {
    if (isTested()) mark(element, binding, vnode, (count = 0) => count + 1);
  },
};

const isTested = () => navigator.userAgent.includes(TEST_RUNNER);

function mark(element: HTMLElement, binding: Binding, vnode: VNode, next: (count?: number) => number) {
  if (!binding.modifiers.canBeHidden && getComputedStyle(element).display === 'none') return undefined;
  const key = `${binding.value}${identityOf(binding, vnode)}`;
  const count = next(counters.get(key));
  counters.set(key, count);
  const cy = (binding.arg === 'core' && element.dataset.cy) || binding.value;
  const cy2 = String(count);
  Object.assign(element.dataset, { cy, cy2 });
  return { cy, cy2 };
}

/** The component around the element, the one that the directive stands on, if any, and the place in a list. */
function identityOf({ instance }: Binding, vnode: VNode): string {
  const owner = ownerOf(vnode);
  const child = owner === instance?.$ ? undefined : owner;
  const uidOf = (host?: unknown) => (host as ClassComponentHost | null | undefined)?.__uid ?? '';
  return `${uidOf(instance)}${uidOf(child?.proxy)}${String(vnode.key ?? child?.vnode.key ?? '')}`;
}
