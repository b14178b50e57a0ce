// These run inside the page, each by itself: they can use nothing from around them.

interface LayoutShift extends PerformanceEntry {
  value: number;
  hadRecentInput: boolean;
  sources: { node: Node | null; previousRect: DOMRectReadOnly; currentRect: DOMRectReadOnly }[];
}

declare global {
  interface Window {
    _shifts?: { flaw: string; nodes: Node[] }[];
  }
}

/** Scrolls whatever is in front by nearly a screen; false when it is at its end. */
export function scrollOn(): boolean {
  const atMiddle = document.elementFromPoint(innerWidth / 2, innerHeight * 0.7);
  for (let element = atMiddle; element; element = element.parentElement) {
    const scroller = element.shadowRoot?.querySelector('.inner-scroll') ?? element;
    if (!/auto|scroll/.test(getComputedStyle(scroller).overflowY)) continue;
    const before = scroller.scrollTop;
    scroller.scrollBy({ top: scroller.clientHeight * 0.9, behavior: 'instant' });
    if (scroller.scrollTop > before + 8) return true;
  }
  return false;
}

/** What a customer would find wrong with the screen at a glance. */
export function findFlaws(): string[] {
  /** Longer ones are addresses and codes, which have to break somewhere. */
  const WORD = /(?<![\p{L}\d@./])\p{L}{2,22}(?![\p{L}\d@/]|\.\p{L})/gu;
  const TEXT_KEY = /(?<![\w@./-])(?:[A-Z][A-Za-z]{2,}(?:\.[A-Za-z][\w-]+)+|[a-z]{3,}(?:\.[a-zA-Z]\w+){2,})(?![\w@/])/g;
  const ADDRESS = /\.(pl|com|eu|test|example|pdf|png|jpe?g)$/;
  const LEFTOVER = /\b(?:undefined|NaN|null)\b|\[object \w+\]|Invalid Date|\{\w+\}/g;

  const flaws = new Set<string>();
  const isSeen = (element: Element) => element.checkVisibility({ visibilityProperty: true });
  const all = (selector: string) => [...document.querySelectorAll(selector)].filter(isSeen);
  const lineCount = (range: Range) =>
    new Set([...range.getClientRects()].filter(({ width }) => width > 0).map(({ top }) => Math.round(top))).size;

  function read(text: string) {
    for (const key of text.match(TEXT_KEY) ?? []) if (!ADDRESS.test(key)) flaws.add(`text key: ${key}`);
    for (const leftover of text.match(LEFTOVER) ?? []) flaws.add(`"${leftover}" in: ${text.trim().slice(0, 80)}`);
  }

  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    const parent = node.parentElement!;
    // Developers read code and data as they are.
    if (!node.data.trim() || !isSeen(parent) || parent.closest('[translate=no]')) continue;
    read(node.data);
    range.selectNodeContents(node);
    // What only screen readers get stands in a box of one pixel.
    if (lineCount(range) < 2 || parent.getBoundingClientRect().width <= 2) continue;
    for (const { 0: word, index } of node.data.matchAll(WORD)) {
      range.setStart(node, index);
      range.setEnd(node, index + word.length);
      if (lineCount(range) > 1) flaws.add(`word broken in the middle: ${word} in ${parent.outerHTML.slice(0, 60)}`);
    }
  }
  for (const name of ['aria-label', 'alt', 'placeholder', 'title']) {
    for (const element of all(`[${name}]`)) read(element.getAttribute(name)!);
  }

  const pages = all('ion-content').flatMap((content) => content.shadowRoot?.querySelector('.inner-scroll') ?? []);
  for (const page of [
    document.documentElement,
    ...pages,
    ...all('ion-header, .home-header, ion-footer, .drawer-content, .drawer-slot'),
  ]) {
    if (page.scrollWidth <= page.clientWidth + 1) continue;
    const owner = (page.getRootNode() as Partial<ShadowRoot>).host ?? page;
    const edge = page.getBoundingClientRect().left + page.scrollWidth - page.scrollLeft;
    const culprit = [...owner.querySelectorAll('*')].find(
      (inner) => Math.abs(inner.getBoundingClientRect().right - edge) < 2,
    );
    flaws.add(`wider than the screen: ${(culprit ?? owner).outerHTML.slice(0, 140)}`);
  }

  for (const picture of all('img[src]') as HTMLImageElement[]) {
    if (picture.complete && picture.naturalWidth === 0) flaws.add(`picture not loaded: ${picture.src}`);
  }
  return [...flaws];
}

/**
 * What makes a text hard to read: a number at the end of a line and its unit on the next, a postcode on two lines, or
 * letters below 12 pixels.
 */
export function findHardText(units: string): string[] {
  const SMALLEST = 12;
  const unit = new RegExp(`^\\s*(?:${units})(?![\\p{L}\\d])`, 'u');
  const flaws = new Set<string>();
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  const rowOf = (node: Text, index: number) => {
    range.setStart(node, index);
    range.setEnd(node, index + 1);
    return range.getBoundingClientRect();
  };
  const blockOf = (element: Element | null): Element | null =>
    element && /^(inline|contents)$/.test(getComputedStyle(element).display) ? blockOf(element.parentElement) : element;

  let before: { node: Text; block: Element | null } | null = null;
  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    const parent = node.parentElement!;
    // Decoration is hidden from screen readers; what only they get stands in a box of one pixel.
    if (!node.data.trim() || parent.closest('[aria-hidden=true], .leaflet-container, svg')) continue;
    if (!parent.checkVisibility({ visibilityProperty: true }) || parent.getBoundingClientRect().width <= 2) continue;

    const size = parseFloat(getComputedStyle(parent).fontSize);
    if (size < SMALLEST) flaws.add(`${size} px small: ${node.data.trim().slice(0, 60)}`);

    for (const { 0: postcode, index } of node.data.matchAll(/(?<![\w-])\d\d-\d{3}(?![\w-])/g)) {
      const end = rowOf(node, index + postcode.length - 1);
      if (end.top > rowOf(node, index).bottom - 2) flaws.add(`postcode broken: ${node.data.trim().slice(0, 60)}`);
    }

    const block = blockOf(parent);
    const ends = [...node.data.matchAll(/\d(?=\s)/g)].map(({ index }) => ({
      node,
      index,
      rest: node.data.slice(index + 1),
    }));
    const last = before?.block === block ? before!.node.data.trimEnd() : '';
    if (/\d$/.test(last)) ends.push({ node: before!.node, index: last.length - 1, rest: node.data });
    for (const { node: numberNode, index, rest } of ends) {
      if (!unit.test(rest)) continue;
      const start = node.data.length - rest.trimStart().length;
      if (rowOf(node, start).top > rowOf(numberNode, index).bottom - 2) {
        flaws.add(
          `number parted from its unit: ${numberNode.data.slice(0, index + 1).slice(-20)} / ${rest.trim().slice(0, 20)}`,
        );
      }
    }
    before = { node, block };
  }
  return [...flaws];
}

/** Notes from now on whatever moves by itself. What follows a tap within half a second was asked for. */
export function watchShifts(): void {
  const SMALLEST = 0.01;
  /** What makes way for the content that it stood for. */
  const OUTLINES = '.ui-skeleton, .ui-loader, .intersection-loader, .lazy-wish-offer.is-loading';
  const elementOf = (node: Node | null) => (node instanceof Element ? node : node?.parentElement);
  const isOutline = (node: Node | null) => elementOf(node)?.closest(OUTLINES);
  /** So is a page that was left, whose bar moves when the tabs come back. */
  const isGone = (node: Node | null) => !node;
  const nameOf = (node: Node | null) => {
    const element = elementOf(node);
    return element ? [element.tagName.toLowerCase(), ...element.classList].join('.') : 'what is gone by now';
  };
  const shifts: Window['_shifts'] & {} = (window._shifts = []);
  new PerformanceObserver((list) => {
    for (const { value, hadRecentInput, sources } of list.getEntries() as LayoutShift[]) {
      if (hadRecentInput || value <= SMALLEST || sources.every(({ node }) => isGone(node) || isOutline(node))) continue;
      const moved = sources.map(({ node, previousRect: { top: from }, currentRect: { top: to } }) => {
        return `${nameOf(node)} from ${Math.round(from)} to ${Math.round(to)}`;
      });
      shifts.push({
        flaw: `moves by itself (${value.toFixed(3)}): ${moved.slice(0, 2).join(', ')}`,
        nodes: sources.flatMap(({ node }) => node ?? []),
      });
    }
  }).observe({ type: 'layout-shift' });
}

/** What has moved since it was last asked for. A page that was left made way for the next one. */
export function takeShifts(): string[] {
  const isLeft = (node: Node) => node.parentElement?.closest('.ion-page-hidden') || !node.isConnected;
  const shifts = window._shifts?.splice(0) ?? [];
  return shifts.filter(({ nodes }) => !nodes.length || !nodes.every(isLeft)).map(({ flaw }) => flaw);
}

/** All colours of the page, to tell when a change of the theme is over. */
export const readColours = () =>
  Array.from(document.querySelectorAll('body *'), (element) => {
    const { color, backgroundColor, borderTopColor, fill } = getComputedStyle(element);
    return color + backgroundColor + borderTopColor + fill;
  }).join('');

/** Text that reaches out of a box that hides it, or out of the screen. What ends in "…" or fades is shortened on purpose. */
export function findCutText(): string[] {
  const cut = new Set<string>();
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();

  function isCut(text: DOMRect, parent: Element): boolean {
    // A line's box is higher than its letters.
    const slack = parseFloat(getComputedStyle(parent).fontSize) / 3;
    let [isFixedAcross, isFixedDown] = [true, true];
    for (let box: Element | null = parent; box; box = box.parentElement) {
      const { overflowX, overflowY, textOverflow, webkitLineClamp, opacity, maskImage } = getComputedStyle(box);
      const { left, right, top, bottom, width, height } = box.getBoundingClientRect();
      const isHiding = /hidden|clip/.test(overflowX + overflowY);
      if (textOverflow === 'ellipsis' || webkitLineClamp !== 'none' || opacity === '0') return false;
      if (maskImage !== 'none') return false;
      // For screen readers only, folded away, or a slide that waits for its turn.
      if ((isHiding && (width <= 2 || height <= 2)) || box.matches('.swiper-slide, .leaflet-pane')) return false;
      if (/auto|scroll/.test(overflowX) && overflowY !== overflowX) isFixedAcross = false;
      if (/auto|scroll/.test(overflowX) && box.scrollWidth > box.clientWidth) isFixedAcross = false;
      if (/auto|scroll/.test(overflowY) || box.matches('ion-content')) isFixedDown = false;
      if (!isHiding && !box.matches('ion-toolbar, body')) continue;
      if (isFixedAcross && (text.left < left - 1 || text.right > right + 1)) return true;
      if (isFixedDown && (text.top < top - slack || text.bottom > bottom + slack)) return true;
    }
    return false;
  }

  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    const parent = node.parentElement!;
    if (!node.data.trim() || !parent.checkVisibility({ visibilityProperty: true, contentVisibilityAuto: true }))
      continue;
    range.selectNodeContents(node);
    if (isCut(range.getBoundingClientRect(), parent)) cut.add(`cut off: ${node.data.trim().slice(0, 60)}`);
  }
  return [...cut];
}

/** As a phone does for those who have set their text larger, in percent. Runs before the application. */
export function enlargeText(percent: number): void {
  addEventListener('DOMContentLoaded', () => {
    document.documentElement.style.setProperty('font-size', `${percent}%`, 'important');
  });
}

/**
 * As Android does it for its web views, in percent: the letters alone grow, and no length that hangs on them. Only those
 * in `em` grow here too, so that a price may look like the next larger one. Runs before the application.
 */
export function enlargeLetters(percent: number): void {
  /** By itself it grows with the text around it. */
  const RELATIVE = /(?<!r)em\b|%|inherit/;
  function enlarge(rules: CSSRuleList) {
    for (const rule of rules as Iterable<CSSRule & Partial<Pick<CSSStyleRule, 'style' | 'cssRules'>>>) {
      const size = rule.style?.fontSize;
      if (size && !RELATIVE.test(size)) {
        const priority = rule.style!.getPropertyPriority('font-size');
        rule.style!.setProperty('font-size', `calc(${percent / 100} * (${size}))`, priority);
      }
      if (rule.cssRules) enlarge(rule.cssRules);
    }
  }
  const handleLoad = ({ target }: Event) => {
    if (target instanceof HTMLLinkElement && target.sheet) enlarge(target.sheet.cssRules);
  };
  document.addEventListener('load', handleLoad, { capture: true });
}

/** Text that lies on other text of the same layer; a bar may lie on what scrolls below it. */
export function findOverlaps(): string[] {
  /** Letters don't fill the box of their line. */
  const SLACK = 5;
  const overlaps = new Set<string>();
  const lines: { node: Text; layer: Element | null; rect: DOMRect }[] = [];
  const isLayer = (element: Element) =>
    element.matches(
      'ion-header, ion-footer, ion-content, ion-modal, [role=dialog], .swiper-slide, .leaflet-pane, .hint-list',
    ) || /fixed|sticky/.test(getComputedStyle(element).position);
  const layerOf = (element: Element | null): Element | null =>
    !element || isLayer(element) ? element : layerOf(element.parentElement);
  /** Where a box cuts the text off, nothing of it lies on anything. */
  const isShown = ({ left, top, width, height }: DOMRect, parent: Element) => {
    const [x, y] = [left + width / 2, top + height / 2];
    for (let box: Element | null = parent; box; box = box.parentElement) {
      const { clipPath, overflow } = getComputedStyle(box);
      if (clipPath !== 'none') return false;
      if (overflow === 'visible') continue;
      const hiding = box.getBoundingClientRect();
      if (x < hiding.left || x > hiding.right || y < hiding.top || y > hiding.bottom) return false;
    }
    return x > 0 && x < innerWidth && y > 0 && y < innerHeight;
  };

  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const range = document.createRange();
  while (texts.nextNode()) {
    const node = texts.currentNode as Text;
    const parent = node.parentElement!;
    if (!node.data.trim() || !parent.checkVisibility({ visibilityProperty: true, opacityProperty: true })) continue;
    if (parent.getBoundingClientRect().width <= 2) continue;
    range.selectNodeContents(node);
    const layer = layerOf(parent);
    for (const rect of range.getClientRects()) if (isShown(rect, parent)) lines.push({ node, layer, rect });
  }
  for (const [index, { node, layer, rect }] of lines.entries()) {
    for (const other of lines.slice(index + 1)) {
      if (other.node === node || other.layer !== layer) continue;
      const across = Math.min(rect.right, other.rect.right) - Math.max(rect.left, other.rect.left);
      const down = Math.min(rect.bottom, other.rect.bottom) - Math.max(rect.top, other.rect.top);
      if (across <= SLACK || down <= Math.min(rect.height, other.rect.height) / 3) continue;
      overlaps.add(`overlapping: ${node.data.trim().slice(0, 40)} / ${other.node.data.trim().slice(0, 40)}`);
    }
  }
  return [...overlaps];
}

/** What never scrolls away has to leave half of the screen to what does. */
export function findCrowding(): string[] {
  const bars = [...document.querySelectorAll('ion-header, .home-header, ion-footer, .page-bar, ion-tab-bar')]
    .filter(
      (bar) =>
        bar.checkVisibility({ visibilityProperty: true }) && !bar.parentElement?.closest('ion-header, ion-footer'),
    )
    .map((bar) => ({ bar, rect: bar.getBoundingClientRect() }))
    .filter(({ rect }) => rect.height > 0 && document.elementFromPoint(rect.left + rect.width / 2, rect.top + 4))
    .filter(({ bar, rect }) =>
      bar.contains(document.elementFromPoint(rect.left + rect.width / 2, rect.top + rect.height / 2)),
    );
  const taken = bars.reduce((sum, { rect }) => sum + rect.height, 0);
  return taken > innerHeight / 2 ? [`bars take ${Math.round(taken)} px: ${bars.map(({ bar }) => bar.className)}`] : [];
}
