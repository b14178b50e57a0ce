/** Up to a comma outside brackets and quotes. */
const SELECTOR = /(?:\\.|"(?:\\.|[^"])*"|\((?:[^()]|\((?:[^()]|\([^()]*\))*\))*\)|[^,])+/g;
/** What a rule says of the whole page, it says of the scope. */
const PAGE = /^(?:(?:html|body|:root)(?![\w-])\S*\s*)*/;

/** Puts the elements into the page. Their styles reach nothing but the elements that the scope selects. */
export function addConfined(tags: HTMLElement, scope: string): void {
  for (const link of tags.querySelectorAll<HTMLLinkElement>('link[rel~="stylesheet"]')) {
    // One with an answer of its own to its arrival is for print until then, so that nothing waits for it.
    const media = link.hasAttribute('onload') ? '' : link.media;
    // Only rules that may be read can be changed, so until then, or without their host's consent, none applies.
    Object.assign(link, { crossOrigin: 'anonymous', media: 'not all' });
    link.onload = () => {
      confine(link.sheet!, scope);
      link.sheet!.media.mediaText = media;
    };
  }
  document.body.append(tags);
  for (const { sheet } of tags.querySelectorAll('style')) if (sheet) confine(sheet, scope);
}

function confine(sheet: CSSStyleSheet | CSSGroupingRule, scope: string): void {
  for (let index = sheet.cssRules.length - 1; index >= 0; index -= 1) {
    const rule = sheet.cssRules[index]!;
    if (rule instanceof CSSStyleRule) {
      const selectors = rule.selectorText.match(SELECTOR)!;
      rule.selectorText = selectors.map((selector) => selector.trim().replace(PAGE, `$& ${scope} `)).join();
      // The browser leaves a rule as it is when there is no such selector, as for "body::before".
      if (!rule.selectorText.includes(scope)) sheet.deleteRule(index);
    } else if (rule instanceof CSSImportRule) {
      sheet.deleteRule(index);
    } else if (rule instanceof CSSGroupingRule) {
      confine(rule, scope);
    }
  }
}
