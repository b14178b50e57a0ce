import { createAnimation, mdTransitionAnimation, type Animation, type TransitionOptions } from '@ionic/vue';

/** In milliseconds, together as long as the toolkit takes. On the way back, the page has begun to fade before. */
const FORWARD = { leaving: 70, entering: 210 };
const BACK = { leaving: 60, entering: 110 };

/** The toolkit's movement of pages, one after the other: it shows both at once, text upon text. */
export function mdPageTransition(nav: HTMLElement, options: TransitionOptions): Animation {
  const { enteringEl, leavingEl, direction } = options;
  if (direction === 'back') {
    // The page that leaves fades by the stack's own style, from the tap on.
    return createAnimation()
      .addElement(enteringEl)
      .beforeRemoveClass('ion-page-invisible')
      .fill('both')
      .delay(BACK.leaving)
      .duration(BACK.entering)
      .easing('ease-out')
      .fromTo('opacity', 0, 1);
  }
  const movement = mdTransitionAnimation(nav, { ...options, duration: FORWARD.entering }).delay(FORWARD.leaving);
  if (!leavingEl) return movement;
  const departure = createAnimation()
    .addElement(leavingEl)
    // The tabs may go with the next page, and what stands above them would go down.
    .beforeStyles({ height: `${leavingEl.offsetHeight}px` })
    .afterClearStyles(['height'])
    .fill('both')
    .delay(0)
    .duration(FORWARD.leaving)
    .easing('linear')
    // It has begun to fade by the stack's style.
    .fromTo('opacity', getComputedStyle(leavingEl).opacity, 0);
  return movement.addAnimation(departure);
}
