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
    // The very first page is read out from its beginning.
    if (target !== element || !page || (!leaving && !navigator.userActivation?.hasBeenActive)) return;
    // The new page may have placed the focus itself, and an overlay keeps it.
    const focused = document.activeElement as HTMLElement;
    if (focused !== document.body && !leaving?.contains(focused)) return;
    // A drawer that led on has given it back in the meantime.
    if (leaving?.contains(focused)) lastFocus.set(leaving, focused);
    const last = lastFocus.get(page);
    last?.focus({ preventScroll: true });
    // Without one, and where it has gone meanwhile
    if (!last || document.activeElement !== last) focusHeading(page);
  });
}

/** Where what had the focus is gone or hidden, or goes with the overlay, the page in front takes it. */
export function focusPageInFront(overlay?: HTMLElement): void {
  const focused = document.activeElement;
  const isLost = focused === document.body || !focused?.getClientRects().length;
  if (!isLost && !overlay?.contains(focused)) return;
  const page = [...document.querySelectorAll<HTMLElement>('.ion-page')]
    .filter((shown) => !shown.closest('[hidden], .ion-page-hidden') && !overlay?.contains(shown))
    .at(-1);
  if (page) focusHeading(page);
}

/** The page itself stands in for a heading that is yet to come. */
function focusHeading(page: HTMLElement): void {
  const target = page.querySelector('h1') ?? page;
  target.tabIndex = -1;
  target.focus({ preventScroll: true });
  // That of an outline makes way for the page's own, and some come with the content only.
  const observer = new MutationObserver(() => {
    if (target === page ? !page.querySelector('h1') : target.isConnected) return;
    observer.disconnect();
    const focused = document.activeElement;
    if ((focused === document.body || focused === page) && page.isConnected) focusHeading(page);
  });
  observer.observe(page, { childList: true, subtree: true });
  document.addEventListener('focusin', () => observer.disconnect(), { once: true });
}
