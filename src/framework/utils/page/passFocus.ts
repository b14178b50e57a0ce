import { nextTick } from 'vue';

/** A control that its own press takes away leaves the focus to the element that stands for it. */
export async function passFocus(element: HTMLElement | null | undefined): Promise<void> {
  const pressed = document.activeElement;
  await nextTick();
  // A sheet has taken up to its heading by now what was lost.
  if (!element || (pressed?.isConnected && document.activeElement !== document.body)) return;
  if (element.tabIndex < 0) element.tabIndex = -1;
  element.focus({ preventScroll: true });
}
