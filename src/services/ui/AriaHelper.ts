/**
 * Finds focusable elements, moves the focus among them, and takes elements out of reach of screen
 * readers and the Tab key for a while. Hiding saves the former attributes in the element's own
 * dataset, and restoring reads them back, so each hiding call needs its counterpart. What was
 * hidden is remembered in ariaHideElements for a section and in a weak map for each scrolled
 * container. The index of the current banner is shared as well: callers set it, and so does
 * handleKeydown.
 */
const FOCUSABLE = [
  '.korvo-slide',
  'input:not([type="hidden"])',
  'select',
  'textarea',
  'button',
  'a[href]',
  '[tabindex]:not([tabindex="-1"])',
  '[role="button"]',
  '[contenteditable="true"]',
  '[draggable="true"]',
];

/** Where an element keeps the value that it had before it was hidden. */
const SAVED = { 'aria-hidden': 'originalAriaHidden', tabindex: 'originalTabindex' } as const;
type HiddenAttribute = keyof typeof SAVED;

/** What several components do for screen readers and the keyboard. */
export class AriaHelper {
  readonly focusableSelectors = FOCUSABLE;

  /** The banners of a row that a caller hands over, and the one that is shown. */
  slides: HTMLElement[] = [];
  currentIndex = 0;
  ariaHideElements: HTMLElement[] = [];

  /**
   * Weak, so a container that has left the page can be freed together with its list.
   */
  private readonly fOverflowHidden = new WeakMap<Element, HTMLElement[]>();

  get focusableDOMElements(): HTMLElement[] {
    return [...document.querySelectorAll<HTMLElement>(this.focusableSelector)];
  }

  getFocusableElements(container: Element): HTMLElement[] {
    // The selector also matches a button with tabindex="-1", because 'button' matches by itself.
    // The filter drops such elements, which the Tab key can't reach.
    return [...container.querySelectorAll<HTMLElement>(this.focusableSelector)].filter(
      (element) => element.tabIndex !== -1,
    );
  }

  getFirstFocusableElement(container: Element): HTMLElement | null {
    return this.getFocusableElements(container)[0] ?? null;
  }

  updateCurrentIndex(index: number): void {
    this.currentIndex = index;
  }

  firstFocusableElementInVisibleBanner(): HTMLElement | null {
    const banner = this.getBanner(this.currentIndex);
    // Null both when there is no banner at the index and when the banner holds nothing to focus.
    return banner && this.getFirstFocusableElement(banner);
  }

  getBanner(index: number): HTMLElement | null {
    return this.slides[index] ?? null;
  }

  /** The arrows, Home and End move the focus along the elements. */
  handleKeydown(event: KeyboardEvent, index: number, elements: HTMLElement[]): void {
    const last = elements.length - 1;
    // The arrows wrap around. With four elements, ArrowRight on index 3 leads to 0 and ArrowLeft
    // on 0 leads to 3.
    const targets: Record<string, number> = {
      ArrowLeft: index > 0 ? index - 1 : last,
      ArrowRight: index < last ? index + 1 : 0,
      Home: 0,
      End: last,
    };
    const target = targets[event.key];
    // Compared with undefined because 0 is a valid target. Other keys return here and keep their
    // default action.
    if (target === undefined) return;
    event.preventDefault();
    this.updateCurrentIndex(target);
    // In an empty list no element is found, and nothing gets the focus.
    elements[target]?.focus();
  }

  /** Hides all descendants of the event's target; with `withTabIndex` of the element that handles it. */
  addAriaHidden({ target, currentTarget }: Event, withTabIndex = false): void {
    // Events bubble up from children. Without withTabIndex only an event of the handling element
    // itself counts; with it, one from a child does too.
    if (!target || (target !== currentTarget && !withTabIndex)) return;
    const section = (withTabIndex ? currentTarget : target) as HTMLElement;
    this.ariaHideElements = [...section.querySelectorAll<HTMLElement>('*')];
    for (const element of this.ariaHideElements) {
      saveAndSet(element, 'aria-hidden', 'true');
      if (withTabIndex) saveAndSet(element, 'tabindex', '-1');
    }
  }

  /**
   * Needs the same withTabIndex as the hiding call: without it, a tabindex that was set to -1
   * stays so. Events that bubbled up from a child are ignored in either case.
   */
  restoreAriaHidden({ target, currentTarget }: Event, withTabIndex = false): void {
    if (target !== currentTarget) return;
    for (const element of this.ariaHideElements) {
      restore(element, 'aria-hidden');
      if (withTabIndex) restore(element, 'tabindex');
    }
    // Emptied because a second restore would find no saved values and remove the attributes
    // altogether.
    this.ariaHideElements = [];
  }

  /** Hides what a scrolled container has cut off. */
  addOverflowHiddenElements(container: Element | null, selector = this.focusableSelector): void {
    if (!container) return;
    const hidden = [...container.querySelectorAll<HTMLElement>(selector)].filter(
      (element) => !this.isElementVisibleInContainer(element, container),
    );
    for (const element of hidden) {
      saveAndSet(element, 'tabindex', '-1');
      saveAndSet(element, 'aria-hidden', 'true');
    }
    // When nothing is cut off, the list of an earlier call stays, so that its elements can still
    // be restored.
    if (hidden.length) this.fOverflowHidden.set(container, hidden);
  }

  restoreOverflowHiddenElements(container: Element | null): void {
    if (!container) return;
    for (const element of this.fOverflowHidden.get(container) ?? []) {
      restore(element, 'tabindex');
      restore(element, 'aria-hidden');
    }
    this.fOverflowHidden.delete(container);
  }

  isElementVisibleInContainer(element: Element, container: Element): boolean {
    const inner = element.getBoundingClientRect();
    const outer = container.getBoundingClientRect();
    // An element that is partly in view counts as visible, one that only touches the edge does
    // not: with a left of 300 in a container whose right is 300, 300 < 300 fails.
    return inner.top < outer.bottom && inner.bottom > outer.top && inner.left < outer.right && inner.right > outer.left;
  }

  moveFocusDirectlyToElement(id: string): void {
    const element = document.getElementById(id);
    if (!element) {
      console.warn(`Element with ID ${id} not found.`);
      return;
    }
    element.scrollIntoView({ behavior: 'smooth', block: 'center' });
    element.focus();
  }

  moveFocusToSection(target: Element | string, shouldScroll = true): void {
    // A string is a CSS selector here, so an id needs its "#", unlike in
    // moveFocusDirectlyToElement.
    const section = typeof target === 'string' ? document.querySelector(target) : target;
    if (!section) {
      console.warn(`Section with selector ${String(target)} not found.`);
      return;
    }
    if (shouldScroll) section.scrollIntoView({ behavior: 'smooth', block: 'start' });
    const element = this.getFirstFocusableElement(section);
    if (element) element.focus();
    else console.warn(`No focusable elements found in section with selector ${String(target)}.`);
  }

  /** What a screen reader says for a product's rating. */
  getAriaLabelTextForRating(average?: number | null, count?: number | null): string {
    // Zero counts like a missing value, but only if both are missing is the product called
    // unrated.
    if (!average && !count) return 'Brak ocen dla tego produktu';
    const rating = average ?? 0;
    if (Number.isInteger(rating)) return `Średnia ocena to ${rating} na podstawie ${count} opini. Sprawdź opinie`;
    // An average of 4.27 becomes "4.3" and is read out as 4 and 3 tenths.
    const [whole, tenths] = rating.toFixed(1).split('.');
    return [
      `Średnia ocena to ${whole}`,
      `i ${tenths} dziesiątych,`,
      `na podstawie ${count} opini, sprawdź opinie`,
    ].join('\n      ');
  }

  private get focusableSelector(): string {
    return this.focusableSelectors.join(', ');
  }
}

/**
 * Only the first call saves: hiding an element twice must not record "true" or "-1" as its
 * original value. A missing attribute is saved as an empty text, which still differs from
 * undefined.
 */
function saveAndSet(element: HTMLElement, attribute: HiddenAttribute, value: string): void {
  const key = SAVED[attribute];
  if (element.dataset[key] !== undefined) return;
  element.dataset[key] = element.getAttribute(attribute) ?? '';
  element.setAttribute(attribute, value);
}

/** An attribute that wasn't there before stays, but empty. */
function restore(element: HTMLElement, attribute: HiddenAttribute): void {
  const key = SAVED[attribute];
  const saved = element.dataset[key];
  if (saved === undefined) {
    element.removeAttribute(attribute);
    return;
  }
  element.setAttribute(attribute, saved);
  // Without this the next saveAndSet would take the element for hidden and leave it as it is.
  delete element.dataset[key];
}
