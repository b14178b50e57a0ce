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
