/** Opens the address outside the application: a mail, a document, a page for the phone's own browser. */
export function openWithSystem(url: string): void {
  window.open(url, '_system', 'noopener');
}
