import type { ObjectDirective } from 'vue';
import { typesetHtml } from '@/framework/translation/typeset';
import { sanitizeHtml, sanitizeHtmlNow } from '@/framework/utils/text/sanitizeHtml';

/** What each element shows, or will show when the sanitiser has been loaded. */
const shown = new WeakMap<Element, string>();

async function show(element: Element, value: unknown): Promise<void> {
  const html = value === null || value === undefined ? '' : typesetHtml(String(value));
  shown.set(element, html);
  if (!/[<&]/.test(html)) {
    element.textContent = html;
    return;
  }
  const known = sanitizeHtmlNow(html);
  if (known !== undefined) {
    element.innerHTML = known;
    return;
  }
  // The text alone for a moment. A parsed document runs nothing.
  element.textContent = new DOMParser().parseFromString(html, 'text/html').body.textContent;
  const safe = await sanitizeHtml(html);
  if (shown.get(element) === html) element.innerHTML = safe;
}

/** `v-safe-html="message"`: shows a message that may hold markup. What a user typed is shown as text instead. */
export const safeHtml: ObjectDirective<Element, unknown> = {
  created: (element, { value }) => void show(element, value),
  updated: (element, { value, oldValue }) => {
    if (value !== oldValue) void show(element, value);
  },
};
