import type { DOMPurify } from 'dompurify';

const RULES = {
  // Drawings may paint outside their frame.
  USE_PROFILES: { html: true },
  ADD_ATTR: ['target'],
  /** Whoever wrote the markup may ask the customer for nothing, and lay nothing over the application. */
  FORBID_TAGS: ['style', 'form', 'input', 'textarea', 'select', 'option', 'button', 'dialog', 'marquee'],
  /** The application knows its own elements by some of these, for its styles too. */
  FORBID_ATTR: ['popover', 'class', 'id', 'for', 'slot', 'face'],
  ALLOW_DATA_ATTR: false,
};

const LENGTH = String.raw`\d[\w.%]*`;
/**
 * How a text may look, as "name: value". Nothing here paints outside the room that the text takes, so there is no
 * padding above words, no height of lines, and no font, whose own height may be several lines.
 */
const PLAIN_STYLE = new RegExp(
  `^(?:${[
    '(?:background-)?color: .+',
    'font-(?:size|style|weight): .+',
    'text-(?:align|transform|decoration(?:-line)?): [a-z -]+',
    'list-style-type: [a-z-]+',
    `margin-(?:top|right|bottom|left): (?:auto|${LENGTH})`,
    `padding-(?:right|left): ${LENGTH}`,
    'display: none',
  ].join('|')})$`,
);
/** A picture's size is its room. */
const SIZE = new RegExp(`^(?:width|height): (?:auto|${LENGTH})$`);

let purifier: DOMPurify | undefined;

/**
 * Markup without anything that runs (scripts, handlers, `javascript:` addresses) or leaves its place. Bold words,
 * colours, lists and the like stay.
 */
export async function sanitizeHtml(html: string): Promise<string> {
  const { default: createPurifier } = await import('dompurify');
  purifier ??= withHooks(createPurifier(window));
  return purifier.sanitize(html, RULES);
}

/** The same at once. Undefined before an earlier markup has brought the sanitiser. */
export function sanitizeHtmlNow(html: string): string | undefined {
  return purifier?.sanitize(html, RULES);
}

function withHooks(created: DOMPurify): DOMPurify {
  created.addHook('afterSanitizeAttributes', (element) => {
    const isPicture = element.matches('img');
    // Pictures may come from any host, and links lead to any: neither is told who looks, nor gets hold of this window.
    if (isPicture) {
      element.setAttribute('referrerpolicy', 'no-referrer');
      // Sellers put in thirty at once.
      element.setAttribute('loading', 'lazy');
      // The page's scripts would find the picture in the place of whatever is called so.
      element.removeAttribute('name');
    }
    // They may be wider than the phone, and keys move only what takes the focus.
    if (element.matches('table, pre')) element.setAttribute('tabindex', '0');
    if (element.matches('audio, video')) {
      element.removeAttribute('autoplay');
      element.setAttribute('controls', '');
    }
    if (element.hasAttribute('target')) element.setAttribute('rel', 'noopener');
    if (element.hasAttribute('style')) keepPlainStyles(element as HTMLElement, isPicture);
  });
  return created;
}

function keepPlainStyles({ style }: HTMLElement, isPicture: boolean): void {
  for (const name of [...style]) {
    const declaration = `${name}: ${style.getPropertyValue(name)}`;
    if (!PLAIN_STYLE.test(declaration) && !(isPicture && SIZE.test(declaration))) style.removeProperty(name);
  }
}
