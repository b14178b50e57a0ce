import type { NavigationElement } from './ViewStackInstance';

/**
 * Whoever moves by keyboard, or has the screen read out, goes on in the page that came to the front:
 * where they left it, else at its heading.
 */
export function followWithFocus(element: NavigationElement): void {
  const lastFocus = new WeakMap<HTMLElement, HTMLElement>();
  let leaving: HTMLElement | undefined;

  element.addEventListener('ionNavWillChange', ({ target }) => {
    if (target !== element) return;
    leaving = element.views.at(-1)?.element;
    const focused = document.activeElement as HTMLElement;
    if (leaving?.contains(focused)) lastFocus.set(leaving, focused);
  });
  element.addEventListener('ionNavDidChange', ({ target }) => {
    const page = element.views.at(-1)?.element;
    if (target !== element || !page || !leaving) return;
    // The new page may have placed the focus itself, and an overlay keeps it.
    const focused = document.activeElement;
    if (focused !== document.body && !leaving.contains(focused)) return;

    const heading = page.querySelector('h1');
    if (heading) heading.tabIndex = -1;
    (lastFocus.get(page) ?? heading)?.focus({ preventScroll: true });
  });
}
