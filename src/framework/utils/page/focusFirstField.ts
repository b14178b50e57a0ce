/** Unless the customer was quicker than the page slid in, and has entered one already. */
export function focusFirstField(form: HTMLElement | null | undefined): void {
  if (!form?.contains(document.activeElement)) form?.querySelector('input')?.focus();
}
