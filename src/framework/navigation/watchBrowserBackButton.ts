/** How often customers can go back without touching the page in between. */
const ENTRIES = 10;

/**
 * Lets the browser's back button do what a phone's does. The application keeps numbered history entries
 * in front of its own, and each press takes one away. A press that it doesn't want leads customers on to
 * where they came from.
 */
export function watchBrowserBackButton(handleBackButton: () => boolean): void {
  if (typeof history.state !== 'number') history.replaceState(0, '');
  let position = history.state as number;

  // Only now, and at once: browsers pass over entries that were made while nobody touched the page.
  const addEntries = () => {
    while (position < ENTRIES) history.pushState((position += 1), '');
  };
  document.addEventListener('click', addEntries, true);
  document.addEventListener('keydown', addEntries, true);

  window.addEventListener('popstate', ({ state }) => {
    if (typeof state !== 'number') return;
    const isBack = state < position;
    position = state;
    if (isBack && !handleBackButton()) history.go(-position - 1);
  });
}
