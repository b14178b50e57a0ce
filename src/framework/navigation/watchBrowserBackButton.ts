const IN_FRONT = 'in front';
const BEHIND = 'behind';

/**
 * Lets the browser's back button do what a phone's does. One history entry is kept in front of the
 * application's own: a press takes it away, and when the application took the press it comes back.
 * Otherwise the customer goes on to where they came from.
 */
export function watchBrowserBackButton(handleBackButton: () => boolean): void {
  const keepEntryInFront = () => {
    if (history.state === IN_FRONT) return;
    history.replaceState(BEHIND, '');
    history.pushState(IN_FRONT, '');
  };
  // Who has touched nothing yet has nothing to go back to; browsers skip entries made before that.
  document.addEventListener('click', keepEntryInFront, true);
  document.addEventListener('keydown', keepEntryInFront, true);

  window.addEventListener('popstate', ({ state }) => {
    if (state !== BEHIND) return;
    if (handleBackButton()) keepEntryInFront();
    else history.back();
  });
}
