import { nextTick } from 'vue';

/**
 * Resolves when the element stands still after a change that is about to be drawn. Asked of the browser, since no time
 * is long enough for a busy phone, which begins late to move it.
 */
export async function transitionEnd(element: Element): Promise<void> {
  await nextTick();
  const transitions = element.getAnimations().filter((animation) => 'transitionProperty' in animation);
  await Promise.allSettled(transitions.map(({ finished }) => finished));
}
