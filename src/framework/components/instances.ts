import type { BaseComponent } from './BaseComponent';

const byElement = new WeakMap<Element, BaseComponent>();

/** Called child first, so an element that several components share belongs to the outermost. */
export function rememberInstance(element: unknown, instance: BaseComponent): void {
  if (element instanceof Element) byElement.set(element, instance);
}

/** The outermost component object at the element or, when it has none, at its first child. */
export function instanceAt(element?: Element | null): BaseComponent | undefined {
  return element ? (byElement.get(element) ?? instanceAt(element.firstElementChild)) : undefined;
}
