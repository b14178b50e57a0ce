/** Puts the selected text on the clipboard without the marks that an input mask shows. */
export function copySelectionWithout(event: ClipboardEvent, pattern = '_|-', replacement = ''): void {
  const text = document.getSelection()?.toString();
  if (!text) return;
  event.clipboardData?.setData('text/plain', text.replace(new RegExp(pattern, 'g'), replacement));
  event.preventDefault();
}
