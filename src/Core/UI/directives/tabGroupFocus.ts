import { nextTick, type ObjectDirective } from 'vue';
import { KeyboardKey } from '@/services/ui/enums';

export interface TabGroupOptions {
  /** Finds the tabs inside the group; their value is the attribute of that name */
  tabSelector: string;
  activeTab?: string | number | null;
  onTabActivate: (value: string) => void;
  scrollBehavior?: ScrollBehavior;
  scrollBlock?: ScrollLogicalPosition;
  scrollInline?: ScrollLogicalPosition;
}

const groups = new WeakMap<Element, TabGroup>();

/** `v-tab-group-focus="options"`: one stop for the keyboard, from which the arrows go along the tabs. */
export const tabGroupFocus: ObjectDirective<HTMLElement, TabGroupOptions> = {
  mounted(element, { value }) {
    groups.set(element, new TabGroup(element, value));
  },
  updated(element, { value }) {
    groups.get(element)?.update(value);
  },
  beforeUnmount(element) {
    groups.get(element)?.end();
  },
};

class TabGroup {
  private fFocusedTab: string;

  constructor(
    private readonly fElement: HTMLElement,
    private fOptions: TabGroupOptions,
  ) {
    this.fFocusedTab = this.activeTab;
    fElement.setAttribute('role', 'tablist');
    fElement.addEventListener('focusin', this.handleFocus);
    fElement.addEventListener('keydown', this.handleKey);
    fElement.addEventListener('touchstart', this.handlePress, { passive: true });
    fElement.addEventListener('mousedown', this.handlePress);
    void nextTick(() => this.refresh());
  }

  update(options: TabGroupOptions): void {
    const isChanged = String(options.activeTab ?? '') !== this.activeTab;
    this.fOptions = options;
    if (isChanged) this.fFocusedTab = this.activeTab;
    this.refresh();
  }

  end(): void {
    this.fElement.removeEventListener('focusin', this.handleFocus);
    this.fElement.removeEventListener('keydown', this.handleKey);
    this.fElement.removeEventListener('touchstart', this.handlePress);
    this.fElement.removeEventListener('mousedown', this.handlePress);
  }

  private get activeTab(): string {
    return String(this.fOptions.activeTab ?? '');
  }

  private get tabs(): HTMLElement[] {
    return [...this.fElement.querySelectorAll<HTMLElement>(this.fOptions.tabSelector)];
  }

  private refresh(): void {
    const stop = this.fFocusedTab || this.activeTab;
    for (const tab of this.tabs) {
      const value = valueOf(tab);
      tab.setAttribute('role', 'tab');
      tab.setAttribute('aria-selected', String(value === this.activeTab));
      tab.tabIndex = value === stop ? 0 : -1;
      if (!tab.hasAttribute('aria-label')) tab.setAttribute('aria-label', value);
    }
  }

  private tabOf({ target }: Event): HTMLElement | null {
    return target instanceof Element ? target.closest<HTMLElement>(this.fOptions.tabSelector) : null;
  }

  private readonly handleFocus = (event: FocusEvent) => {
    const tab = this.tabOf(event);
    if (!tab || !valueOf(tab)) return;
    this.fFocusedTab = valueOf(tab);
    this.refresh();
    const { scrollBehavior = 'instant', scrollBlock = 'nearest', scrollInline = 'start' } = this.fOptions;
    tab.scrollIntoView({ behavior: scrollBehavior, block: scrollBlock, inline: scrollInline });
  };

  private readonly handleKey = (event: KeyboardEvent) => {
    const tab = this.tabOf(event);
    if (!tab) return;
    const { key } = event;
    if (key === KeyboardKey.ENTER || key === KeyboardKey.SPACE) {
      event.preventDefault();
      this.fOptions.onTabActivate(valueOf(tab));
    } else if (key === KeyboardKey.ARROW_RIGHT || key === KeyboardKey.ARROW_LEFT) {
      event.preventDefault();
      const { tabs } = this;
      const step = key === KeyboardKey.ARROW_RIGHT ? 1 : -1;
      const next = tabs[(tabs.indexOf(tab) + step + tabs.length) % tabs.length];
      this.fFocusedTab = valueOf(next);
      this.refresh();
      next.focus();
    }
  };

  private readonly handlePress = (event: Event) => {
    const value = valueOf(this.tabOf(event));
    if (value) this.fOptions.onTabActivate(value);
  };
}

const valueOf = (tab: Element | null): string => tab?.getAttribute('value') ?? '';
