import type { DOMPurify } from 'dompurify';

/** Whoever wrote the markup may ask the customer for nothing, and lay nothing over the application. */
const FORBIDDEN = {
  FORBID_TAGS: ['style', 'form', 'input', 'textarea', 'select', 'option', 'button', 'dialog'],
  FORBID_ATTR: ['popover'],
};

let purifier: DOMPurify | undefined;

/** Markup without anything that runs: no scripts, no handlers, no `javascript:` addresses. */
export async function sanitizeHtml(html: string): Promise<string> {
  const { default: createPurifier } = await import('dompurify');
  purifier ??= withDiscretion(createPurifier(window));
  return purifier.sanitize(html, { ADD_ATTR: ['target'], ...FORBIDDEN });
}

/** Pictures may come from any host, and links lead to any: neither is told who looks, nor gets hold of this window. */
function withDiscretion(created: DOMPurify): DOMPurify {
  created.addHook('afterSanitizeAttributes', (element) => {
    if (element.matches('img')) element.setAttribute('referrerpolicy', 'no-referrer');
    if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener');
  });
  return created;
}
