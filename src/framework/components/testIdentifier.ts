import type { Directive, DirectiveBinding, VNode } from 'vue';
import type { ClassComponentHost } from './BaseComponent';

type Binding = DirectiveBinding<string, 'canBeHidden', 'core'>;

const TEST_RUNNER = 'TKZ-CYPRESS';
const MOUNTED_AGAIN = -99;

/** How often the elements of one key were drawn. */
const counters = new Map<string, number>();

/**
 * Marks the element for automated tests, and only for them: `data-cy` names it, `data-cy2` changes
 * whenever it is drawn again. With the argument "core" a name that the element has stays.
 */
export const testIdentifier: Directive<HTMLElement, string, 'canBeHidden', 'core'> = {
  beforeMount: (element, binding, vnode) =>
    mark(element, binding, vnode, (count) => (count === undefined ? 0 : MOUNTED_AGAIN)),
  updated: (element, binding, vnode) => mark(element, binding, vnode, (count = 0) => count + 1),
};

function mark(element: HTMLElement, binding: Binding, vnode: VNode, next: (count?: number) => number): void {
  if (!navigator.userAgent.includes(TEST_RUNNER)) return;
  if (!binding.modifiers.canBeHidden && getComputedStyle(element).display === 'none') return;
  const uid = (binding.instance as ClassComponentHost | null)?.__uid ?? '';
  const key = `${binding.value}${uid}${String(vnode.key ?? '')}`;
  const count = next(counters.get(key));
  counters.set(key, count);
  element.dataset.cy = (binding.arg === 'core' && element.dataset.cy) || binding.value;
  element.dataset.cy2 = String(count);
}
