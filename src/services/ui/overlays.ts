import type { BaseComponent } from '@/framework/components';
import type { BackButtonHandler, BackButtonService, EPriority } from '@/framework/navigation/BackButtonService';

/** Where overlays stand: at the end of the application, so that the one opened last lies on top. */
export function overlayRoot(): Element {
  return document.querySelector('ion-app') ?? document.body;
}

/** Whether the page on which the component was declared is covered by another or in another tab. */
export function isPageHidden({ host }: BaseComponent): boolean {
  const node = host.$el as Node;
  const page = (node instanceof Element ? node : node.parentElement)?.closest('.ion-page');
  return page ? !page.getClientRects().length : false;
}

/** No animation of the kit lasts longer; an end that the browser doesn't report is taken as reached. */
const LONGEST_ANIMATION = 500;

/** Resolves when the element's own transition has ended or was cancelled. */
export function transitionEnd(element: Element): Promise<void> {
  return new Promise((resolve) => {
    const finish = (event?: Event) => {
      // The transitions of what lies inside bubble up to here.
      if (event && event.target !== element) return;
      clearTimeout(timer);
      element.removeEventListener('transitionend', finish);
      element.removeEventListener('transitioncancel', finish);
      resolve();
    };
    const timer = setTimeout(finish, LONGEST_ANIMATION);
    element.addEventListener('transitionend', finish);
    element.addEventListener('transitioncancel', finish);
  });
}

/** Registers an overlay that opens, so that the one opened last is asked first. Returns what ends it. */
export function takeBackButton(
  service: BackButtonService,
  priority: EPriority,
  handler: BackButtonHandler,
): () => void {
  service.on(priority, handler);
  return () => service.off(priority, handler);
}
