/**
 * Of two quick taps that lie close together, Chromium takes the second for one that picks a word. Where there is none
 * it moves the focus alone: the caret stays in the field before, and what is typed is lost. With no caret to be found
 * it places a new one, as for any tap.
 */
export function separateQuickTaps(): void {
  document.addEventListener('mousedown', dropFormerCaret, true);
}

function dropFormerCaret({ detail, target }: MouseEvent): void {
  if (detail < 2 || target === document.activeElement) return;
  if (target instanceof Element && target.matches('input, textarea')) getSelection()?.removeAllRanges();
}
