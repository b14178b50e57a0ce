import { createGesture } from '@ionic/core/components';

/** In pixels: where the toolkit's own swipe begins, and how far a finger goes before it is one. */
const EDGE = 50;
const THRESHOLD = 10;
/** The toolkit's own has 101. */
const BEFORE_TOOLKIT = 102;

/**
 * The swipe that goes back on an iPhone knows only the page below. On a page that has the attribute `data-answers-swipe`
 * it is a press of the back button instead, which the page answers.
 */
export function answerSwipes(stack: HTMLElement, press: () => unknown): void {
  const gesture = createGesture({
    el: stack,
    gestureName: 'answered-swipe',
    gesturePriority: BEFORE_TOOLKIT,
    threshold: THRESHOLD,
    canStart: ({ startX }) => startX <= EDGE && Boolean(stack.lastElementChild?.querySelector('[data-answers-swipe]')),
    onEnd: ({ deltaX }) => {
      if (deltaX > EDGE) press();
    },
  });
  gesture.enable();
}
