import { nextTick } from 'vue';

/** Whoever tries once more hears once more what is missing, though the alert stands there already. */
export async function goToAlert(page: Element, selector = '[role="alert"]'): Promise<void> {
  await nextTick();
  const alert = page.querySelector<HTMLElement>(selector);
  if (!alert) return;
  alert.tabIndex = -1;
  alert.focus({ preventScroll: true });
  alert.scrollIntoView({ behavior: 'smooth', block: 'center' });
}
