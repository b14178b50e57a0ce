import { createAnimation, type Animation } from '@ionic/vue';

interface TransitionOptions {
  enteringEl: HTMLElement;
  leavingEl?: HTMLElement;
  direction?: string;
  progressAnimation?: boolean;
}

/** On iOS the upper page slides over the lower one, which follows a quarter of the way. */
export function iosPageTransition(
  _nav: HTMLElement,
  { enteringEl, leavingEl, direction, progressAnimation }: TransitionOptions,
): Animation {
  const isForward = direction === 'forward';
  const [upper, lower] = isForward ? [enteringEl, leavingEl] : [leavingEl, enteringEl];
  const [away, home, behind] = ['translateX(100%)', 'translateX(0)', 'translateX(-25%)'];

  const animation = createAnimation().duration(250).easing('ease-out');
  if (upper) {
    animation.addAnimation(
      createAnimation()
        .addElement(upper)
        .beforeStyles({ 'will-change': 'transform', filter: 'drop-shadow(0 0 8px black)' })
        .afterClearStyles(['will-change', 'filter'])
        .fromTo('transform', isForward ? away : home, isForward ? home : away),
    );
  }
  if (lower) {
    const following = createAnimation()
      .addElement(lower)
      .fromTo('transform', isForward ? home : behind, isForward ? behind : home);
    // It has begun to fade by the stack's style, and would light up again.
    if (isForward) following.fromTo('opacity', getComputedStyle(lower).opacity, 0.5);
    animation.addAnimation(following);
  }
  // The entering page starts invisible, so that it doesn't show before the transition.
  animation.addAnimation(createAnimation().addElement(enteringEl).beforeRemoveClass('ion-page-invisible'));
  if (progressAnimation) animation.progressStart(true);
  return animation;
}
