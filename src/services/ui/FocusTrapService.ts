import type { createFocusTrap, FocusTrap as LibraryTrap, Options } from 'focus-trap';
import type { isFocusable, tabbable } from 'tabbable';
import { FrontReadyEvent, ResumeApplicationEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { focusPageInFront } from '@/framework/navigation/followWithFocus';
import { CONTROL_PANEL_ON, ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Common } from '@/services/common/identifiers';
import { KeyboardKey } from './enums';
import { FocusTrapActivateEvent, FocusTrapUnpauseEvent } from './events';

type Target = HTMLElement | null | undefined;

export interface FocusCandidate {
  element: Target;
  /** Takes the first element inside that the keyboard reaches, or the first that the function accepts. */
  findTabbableChild?: boolean | ((element: HTMLElement) => boolean);
}

export type InitialFocus = Target | string | FocusCandidate[] | (() => InitialFocus);

type OwnOptions = 'initialFocus' | 'escapeDeactivates' | 'fallbackFocus' | 'setReturnFocus';

export interface FocusTrapConfig extends Omit<Options, OwnOptions> {
  /** Unless the customer has put the focus inside already. */
  initialFocus?: InitialFocus;
  /** Takes the focus at the end, in place of what had it at the opening. */
  setReturnFocus?: () => Target;
  onEscapeKey?: (event: KeyboardEvent) => void;
  /** A trap takes the focus only while this element can be seen. */
  visibilityCheckElement?: () => Target;
  /** The focus goes round within this element. */
  tabbableContainer?: () => Target;
  checkCanActivate?: () => Promise<unknown>;
  checkCanDeactivate?: () => Promise<unknown>;
}

/** Both calls return at once and finish their work later. */
export interface FocusTrap {
  activate(): FocusTrap;
  deactivate(): FocusTrap;
}

interface Libraries {
  createFocusTrap: typeof createFocusTrap;
  isFocusable: typeof isFocusable;
  tabbable: typeof tabbable;
}

interface OpenTrap {
  element: HTMLElement;
  trap: FocusTrap;
  libraryTrap: LibraryTrap;
  /** Waits until its element can be seen */
  isPaused: boolean;
}

/** Holds every page. Overlays, messages, the chat and all else stand beside it. */
const PAGES = '.navigation-root';
/** A message above everything: what lies under it counts as seen when its corners are. */
const SEEN_THROUGH = '[data-focus-trap-no-block]';
/** Lies over everything to catch taps, and hides nothing. */
const INVISIBLE = '[data-focus-trap-invisible]';
/** The toolkit's elements, such as tabs, keep their controls in shadow trees. */
const WITH_TOOLKIT = { getShadowRoot: true };
const CORNER_INSET = 20;
const TEST_AGENT = 'TKZ-CYPRESS';

/** From the inside out */
function ancestorsOf(element: HTMLElement | undefined | null): HTMLElement[] {
  const parent = element?.parentElement;
  return parent ? [parent, ...ancestorsOf(parent)] : [];
}

/**
 * Keeps the focus inside the overlay on top, and gives it back to those below. What lies behind that overlay is inert;
 * what lies beside or above it, such as a message or the chat, can be tapped and typed into.
 */
export class FocusTrapService {
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.Events) readonly gEvents!: Events;

  /** The traps of the open overlays, the oldest first. */
  private fOpen: OpenTrap[] = [];
  private fBehind: HTMLElement[] = [];
  private fLibraries?: Promise<Libraries>;
  private fIsDisabled = false;

  /** One for each overlay: activated when it has opened, deactivated when it closes. */
  async createFocusTrap(element: HTMLElement, config: FocusTrapConfig): Promise<FocusTrap> {
    let opener = focusedOutside(element);
    let place = ancestorsOf(opener);
    const libraries = await this.loadLibraries();
    // An overlay may close while its activation still waits for the opening animation.
    let isWanted = false;
    const libraryTrap = libraries.createFocusTrap(element, this.getFocusTrapConfig(element, config, libraries));

    const engage = () => {
      // A page that was left has taken its overlay along.
      if (!isWanted || !element.isConnected) return;
      let open = this.fOpen.find((known) => known.trap === trap);
      // It has had the focus, and may have left it to what stands beside it.
      if (open?.isPaused === false) return;
      if (!open) {
        open = { element, trap, libraryTrap, isPaused: true };
        this.fOpen.push(open);
      }
      const checked = config.visibilityCheckElement ? config.visibilityCheckElement() : element;
      open.isPaused = !checked || !this.isVisible(checked);
      if (open.isPaused) return;
      this.disableWhatLiesBehind();
      libraryTrap.activate();
      // One that was closing is open again.
      libraryTrap.unpause();
    };

    const activate = async () => {
      if (this.fIsDisabled || navigator.userAgent.includes(TEST_AGENT)) return;
      const isOpening = !isWanted;
      isWanted = true;
      if (isOpening) {
        opener = focusedOutside(element) ?? opener;
        place = ancestorsOf(opener);
      }
      await this.onBeforeFocusTrapActivate();
      await config.checkCanActivate?.();
      engage();
    };

    const deactivate = async () => {
      if (!isWanted) return;
      isWanted = false;
      // The customer needn't wait until the overlay has slid out.
      this.fOpen = this.fOpen.filter((known) => known.trap !== trap);
      this.disableWhatLiesBehind();
      libraryTrap.pause();
      await config.checkCanDeactivate?.();
      if (isWanted) return;
      // Whoever has taken the focus in the meantime keeps it.
      const isFocusFree = !focusedOutside(element);
      libraryTrap.deactivate({ returnFocus: false });
      if (isFocusFree) {
        // What the overlay has saved may have taken the place of the button that opened it.
        const isOpenerThere = !opener || opener.isConnected;
        const neighbour = isOpenerThere ? undefined : place.find(({ isConnected }) => isConnected);
        const next = neighbour && (libraries.tabbable(neighbour, WITH_TOOLKIT)[0] as HTMLElement | undefined);
        (config.setReturnFocus?.() ?? next ?? opener)?.focus({ preventScroll: true });
      }
      if (!this.top) focusPageInFront(element);
      else if (!focusedOutside(element)) this.top.libraryTrap.unpause();
      for (const open of this.fOpen) if (open.isPaused) open.trap.activate();
    };

    const trap: FocusTrap = {
      activate: () => (void activate(), trap),
      deactivate: () => (void deactivate(), trap),
    };
    return trap;
  }

  /** Every activation waits for what is about to cover the overlay, such as a cookie banner on its way. */
  async onBeforeFocusTrapActivate(): Promise<void> {
    await this.gEvents.trigger(FocusTrapActivateEvent).catch(() => undefined);
  }

  @OnEvent(FocusTrapUnpauseEvent)
  onFocusTrapUnpauseEvent(): void {
    for (const { trap } of [...this.fOpen]) trap.activate();
  }

  /** The shop's staff can switch all traps off, until the application starts again. */
  @OnEvent(FrontReadyEvent)
  @OnEvent(ResumeApplicationEvent)
  async checkFocusTrapDisabled(): Promise<void> {
    const value = await this.gControlPanelService.getValue(ControlPanelKeys.FOCUS_TRAP_DEACTIVATE);
    const isDisabled = value === CONTROL_PANEL_ON;
    this.gLogger.info('MobileFocusTrapService:checkFocusTrapDisabled', 'Focus trap disabled:', isDisabled);
    if (!isDisabled) return;
    this.fIsDisabled = true;
    for (const { trap } of [...this.fOpen]) trap.deactivate();
  }

  /** Whether the user sees the element: nothing else lies over its middle. */
  isVisible(element: HTMLElement): boolean {
    const { left, right, top, bottom } = element.getBoundingClientRect();
    const seenAt = (x: number, y: number) =>
      document.elementsFromPoint(x, y).find((found) => !found.matches(INVISIBLE)) ?? null;
    const isOnTop = (x: number, y: number) => element.contains(seenAt(x, y));
    const middle: [number, number] = [(left + right) / 2, (top + bottom) / 2];
    if (!seenAt(...middle)?.closest(SEEN_THROUGH)) return isOnTop(...middle);
    return [left + CORNER_INSET, right - CORNER_INSET].every((x) =>
      [top + CORNER_INSET, bottom - CORNER_INSET].every((y) => isOnTop(x, y)),
    );
  }

  private get top(): OpenTrap | undefined {
    return this.fOpen.filter(({ isPaused }) => !isPaused).at(-1);
  }

  private disableWhatLiesBehind(): void {
    const { top } = this;
    for (const element of this.fBehind) element.inert = false;
    this.fBehind = [];
    if (!top) return;
    const below = this.fOpen.slice(0, this.fOpen.indexOf(top)).map(({ element }) => element);
    this.fBehind = [...document.querySelectorAll<HTMLElement>(PAGES), ...below].filter(
      (element) => !element.contains(top.element),
    );
    for (const element of this.fBehind) element.inert = true;
  }

  private getFocusTrapConfig(element: HTMLElement, config: FocusTrapConfig, libraries: Libraries): Options {
    const madeFocusable = new Map<HTMLElement, number>();
    const focusable = (target: HTMLElement): HTMLElement => {
      if (!libraries.isFocusable(target)) {
        madeFocusable.set(target, target.tabIndex);
        target.tabIndex = 0;
      }
      return target;
    };
    const container = () => config.tabbableContainer?.() ?? element;
    const { onEscapeKey, initialFocus, setReturnFocus: _, ...options } = config;
    const handleKey = (event: KeyboardEvent) => this.handleKey(event, container(), libraries);
    const handleEscape = (event: KeyboardEvent) => {
      if (event.key !== KeyboardKey.ESCAPE || !onEscapeKey) return;
      // The toolkit would close the sheet below as well.
      event.stopPropagation();
      onEscapeKey(event);
    };
    let keyListeners: AbortController | undefined;

    return {
      tabbableOptions: WITH_TOOLKIT,
      allowOutsideClick: true,
      ...options,
      // What is moved between press and release gets no click.
      preventScroll: true,
      // `handleKey` moves the focus.
      isKeyForward: () => false,
      isKeyBackward: () => false,
      // For a focus that has got lost. Within the overlay `handleEscape` comes first.
      escapeDeactivates: (event) => {
        onEscapeKey?.(event);
        return false;
      },
      initialFocus: () => {
        const focused = document.activeElement as HTMLElement;
        if (focused !== container() && container().contains(focused)) return focused;
        const target = this.resolveFocus(initialFocus, libraries) ?? libraries.tabbable(container(), WITH_TOOLKIT)[0];
        return target ? focusable(target as HTMLElement) : undefined;
      },
      fallbackFocus: () => focusable(element),
      onActivate: (parameters) => {
        keyListeners = new AbortController();
        const { signal } = keyListeners;
        container().addEventListener('keydown', handleKey, { capture: true, signal });
        container().addEventListener('keydown', handleEscape, { signal });
        // The library would pull the focus back from what lives beside or above the overlay.
        const follow = ({ target }: FocusEvent) =>
          element.contains(target as Node) ? parameters.trap.unpause() : parameters.trap.pause();
        window.addEventListener('focusin', follow, { capture: true, signal });
        config.onActivate?.(parameters);
      },
      onDeactivate: (parameters) => {
        keyListeners?.abort();
        for (const [target, tabIndex] of madeFocusable) {
          if (tabIndex > 0) target.tabIndex = tabIndex;
          else target.removeAttribute('tabindex');
        }
        madeFocusable.clear();
        config.onDeactivate?.(parameters);
      },
    };
  }

  private resolveFocus(target: InitialFocus, libraries: Libraries): Target {
    if (typeof target === 'function') return this.resolveFocus(target(), libraries);
    if (typeof target === 'string') return document.querySelector<HTMLElement>(target);
    if (!Array.isArray(target)) return target;
    for (const { element, findTabbableChild } of target) {
      if (!element) continue;
      if (!findTabbableChild) return element;
      const children = libraries.tabbable(element) as HTMLElement[];
      const child = typeof findTabbableChild === 'function' ? children.find(findTabbableChild) : children[0];
      if (child) return child;
    }
    return null;
  }

  private handleKey(event: KeyboardEvent, container: HTMLElement, libraries: Libraries): void {
    const focused = (document.activeElement?.shadowRoot?.activeElement ?? document.activeElement) as HTMLElement | null;
    const isTap = event.key === KeyboardKey.ENTER || event.key === KeyboardKey.SPACE;
    if (isTap && focused && !isField(focused)) {
      stop(event);
      // Begins as a finger's tap does, for whoever listens for that. No finger is on the screen.
      focused.dispatchEvent(Object.assign(new Event('touchstart', { bubbles: true, composed: true }), { touches: [] }));
      focused.click();
    } else if (event.key === KeyboardKey.TAB && !event.altKey) {
      stop(event);
      const elements = libraries.tabbable(container, WITH_TOOLKIT) as HTMLElement[];
      const index = focused ? elements.indexOf(focused) : -1;
      const next = event.shiftKey ? (index <= 0 ? elements.length : index) - 1 : (index + 1) % elements.length;
      elements[next]?.focus();
    }
  }

  /** A failed load is tried again with the next trap. */
  private async loadLibraries(): Promise<Libraries> {
    this.fLibraries ??= import('./focusLibraries');
    try {
      return await this.fLibraries;
    } catch (error) {
      this.fLibraries = undefined;
      throw error;
    }
  }
}

function focusedOutside(element: HTMLElement): HTMLElement | null {
  const focused = document.activeElement as HTMLElement | null;
  return focused === document.body || element.contains(focused) ? null : focused;
}

function isField(element: HTMLElement): boolean {
  return element.matches('input, textarea, select') || element.isContentEditable;
}

function stop(event: Event): void {
  event.preventDefault();
  event.stopImmediatePropagation();
}
