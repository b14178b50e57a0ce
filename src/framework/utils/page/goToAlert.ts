import { nextTick } from 'vue';

/**
 * Whoever tries once more hears once more what is missing, though the alert stands there already. The page may have
 * gone meanwhile.
 */
export async function goToAlert(page: Element | undefined, selector = '[role="alert"]'): Promise<void> {
  await nextTick();
  const alert = page?.querySelector<HTMLElement>(selector);
  if (!alert) return;
  alert.tabIndex = -1;
  alert.focus({ preventScroll: true });
  alert.scrollIntoView({ behavior: 'smooth', block: 'center' });
}
