/*
 * Measures the window, derives the layout from its width and switches the colour theme. Once the
 * front is ready, init listens for resizing and plans a first measurement for an idle moment; both
 * lead to handleResize, which updates the state and then triggers ClientResizeEvent. While the
 * device is null, none of the three layout getters is true. The theme takes its own path through
 * toggleDarkTheme, which keeps page, state and storage in step.
 */
import { OnEvent } from '@/framework/events/OnEvent';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnDispose } from '@/framework/events/OnDispose';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Serializable } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { whenIdle } from '@/framework/utils/time/whenIdle';
import { ClientResizeEvent } from './events';

const DARK_MODE = 'isDarkMode';
/**
 * The smallest width of each layout. setDevice compares with 768 and 1024 only, so a window of 300
 * is IS_MOBILE too.
 */
const BREAKPOINTS = { IS_MOBILE: 320, IS_TABLET: 768, IS_DESKTOP: 1024 } as const;

export interface ClientState {
  width: number;
  height: number;
  /** Null until the first measurement. */
  device: keyof typeof BREAKPOINTS | null;
  touchEventsAvailable: boolean;
  isDarkTheme: boolean;
  pixelRatio: number;
}

declare global {
  interface Window {
    /** For test tools. */
    _korvo_toggleDarkTheme?: (isDark: boolean) => void;
  }
}

/** The size of the window, the layout that follows from it, and the colour theme. */
export class ClientService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  readonly breakpoints = BREAKPOINTS;

  @Serializable('Layout:ClientService.state') state: ClientState = {
    width: 0,
    height: 0,
    device: null,
    touchEventsAvailable: false,
    isDarkTheme: false,
    pixelRatio: 0,
  };

  get isDeviceNotInitialized(): boolean {
    return this.state.device === null;
  }

  get isMobile(): boolean {
    return this.state.device === 'IS_MOBILE';
  }

  get isTablet(): boolean {
    return this.state.device === 'IS_TABLET';
  }

  get isDesktop(): boolean {
    return this.state.device === 'IS_DESKTOP';
  }

  get isDarkTheme(): boolean {
    return this.state.isDarkTheme;
  }

  /**
   * True for a ratio of exactly 1.25, so a screen with a ratio of 2 doesn't count, whatever its
   * zoom.
   */
  get isSystemZoom125Percent(): boolean {
    return this.state.pixelRatio === 1.25;
  }

  @OnEvent(FrontReadyEvent)
  init(): void {
    window.addEventListener('resize', this.handleResize);
    // Any earlier the browser would have to lay out the page twice.
    void whenIdle().then(this.handleResize);
    this.checkTouchEventsAvailability();
    // Page scripts read it as their dark-mode flag.
    if (!this.isDarkTheme) this.gUserStorage.setAsPlain(DARK_MODE, 'n');
  }

  /**
   * An arrow function in a field, so it keeps its this as a listener, and dispose can remove the
   * very function that init added.
   */
  readonly handleResize = (): void => {
    this.state.width = window.innerWidth;
    this.state.height = window.innerHeight;
    // Reads the width from the state, so it has to follow the assignment above.
    this.setDevice();
    this.state.pixelRatio = window.devicePixelRatio;
    // Listeners get a copy: the values of this moment, which they can't use to change the state.
    void this.gEvents.trigger(ClientResizeEvent, { ...this.state });
  };

  /**
   * The limits belong to the larger layout: 767 is mobile, 768 tablet, 1023 tablet and 1024
   * desktop.
   */
  setDevice(): void {
    const { width } = this.state;
    if (width < BREAKPOINTS.IS_TABLET) this.state.device = 'IS_MOBILE';
    else this.state.device = width < BREAKPOINTS.IS_DESKTOP ? 'IS_TABLET' : 'IS_DESKTOP';
  }

  checkTouchEventsAvailability(): void {
    // All four handlers must exist; a browser that lacks one counts as having no touch events.
    this.state.touchEventsAvailable = ['ontouchcancel', 'ontouchend', 'ontouchmove', 'ontouchstart'].every(
      (name) => name in document.documentElement,
    );
  }

  toggleDarkTheme(isDark: boolean): void {
    // The second argument sets the class instead of flipping it, so repeating a call changes
    // nothing.
    document.documentElement.classList.toggle('dark', isDark);
    this.state.isDarkTheme = isDark;
    this.gUserStorage.setAsPlain(DARK_MODE, isDark ? 'y' : 'n');
  }

  /**
   * Reacts to later changes only. The preference that holds now is applied by
   * checkPrefersColorSchemeAndSetTheme.
   */
  addPrefersColorSchemeListener(): void {
    this.darkPreference.addEventListener('change', ({ matches }) => this.toggleDarkTheme(matches));
  }

  checkPrefersColorSchemeAndSetTheme(): void {
    this.toggleDarkTheme(this.darkPreference.matches);
  }

  installDarkThemeTestApi(): void {
    window._korvo_toggleDarkTheme = (isDark) => this.toggleDarkTheme(isDark);
  }

  @OnDispose()
  dispose(): void {
    window.removeEventListener('resize', this.handleResize);
  }

  private get darkPreference(): MediaQueryList {
    return window.matchMedia('(prefers-color-scheme: dark)');
  }
}
