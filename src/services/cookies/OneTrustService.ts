/*
 * Keeps the customer's consent groups in a cookie and passes them on to analytics, the harvester
 * and listeners of events. A run becomes initialized either when the banner reports itself ready
 * or, for a customer who closed it earlier, from the cookies once the front is ready. Both ways
 * publish `OneTrustInitializedEvent`, which releases those in `waitUntilReady`. A new decision
 * goes through `keepGroups` before `announceGroups`, because the announcement reads the groups
 * back from storage.
 */
import { Capacitor } from '@capacitor/core';
import { FrontBeforeRenderEvent, FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnDispose } from '@/framework/events/OnDispose';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { CookieStorage } from '@/framework/storage/CookieStorage';
import { sleep } from '@/framework/utils/time/sleep';
import { Analytics } from '@/services/analytics/identifiers';
import type { FirebaseAnalyticsService } from '@/services/analytics/firebase/FirebaseAnalyticsService';
import type { HarvesterService } from '@/services/analytics/harvester/HarvesterService';
import { FocusTrapActivateEvent, FocusTrapUnpauseEvent } from '@/services/ui/events';
import { UI } from '@/services/ui/identifiers';
import type { MissingClickHelper } from '@/services/ui/MissingClickHelper';
import { Banner, BANNER_READY, CONSENTS_COOKIE, ConsentGroup, getActiveGroups, getBannerGroups } from './banner';
import {
  AppTrackingTransparencyStatusEvent,
  OneTrustFailedEvent,
  OneTrustInitializedEvent,
  OneTrustReadyEvent,
} from './events';

const TAG = 'OneTrustService';
const CLOSED_COOKIE = 'OptanonAlertBoxClosed';
/** The phone's refusal has been taken over. */
const REFUSAL_COOKIE = 'trackingRefused';
const COOKIE_DAYS = 365;
const LOOK_AGAIN = 500;
const BANNER_EVENTS = ['OneTrustLoaded', 'OptanonLoaded', 'OneTrustGroupsUpdated'];

/** Knows what the customer has agreed to in the cookie banner, and tells those who depend on it. */
export class OneTrustService {
  @inject(Korvo.CookieStorage) readonly gCookieStorage!: CookieStorage;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Analytics.FirebaseAnalyticsService) readonly gFirebaseAnalyticsService!: FirebaseAnalyticsService;
  @inject(Analytics.HarvesterService) readonly gHarvesterService!: HarvesterService;
  @inject(UI.MissingClickHelper) readonly gMissingClickHelper!: MissingClickHelper;

  /**
   * Set before `OneTrustInitializedEvent` is published, so a listener that calls `waitUntilReady`
   * returns at once. The event can come twice in a run: from the cookies, then from the banner.
   */
  isInitialized = false;

  /**
   * Remembers the failure for later callers, who would otherwise wait for an event that has
   * already passed.
   */
  private fIsAbsent = false;
  private fWait?: Promise<unknown>;
  private readonly fListeners = new AbortController();

  get oneTrustUserConsentsCookie(): string {
    return this.gCookieStorage.get(CONSENTS_COOKIE) ?? '';
  }

  get isOneTrustUserConsentsCookie(): boolean {
    return this.oneTrustUserConsentsCookie !== '';
  }

  get oneTrustBannerClosedCookie(): string {
    return this.gCookieStorage.get(CLOSED_COOKIE) ?? '';
  }

  get isOneTrustBannerClosedCookie(): boolean {
    return this.oneTrustBannerClosedCookie !== '';
  }

  getActiveGroups(): string[] {
    return getActiveGroups(this.gCookieStorage);
  }

  /** Completes also when the banner doesn't come: at once after its failure, else after ten seconds, once in a run. */
  @OnEvent(FocusTrapActivateEvent)
  async waitUntilReady(): Promise<void> {
    if (this.isInitialized || this.fIsAbsent) return;
    const ends = [OneTrustInitializedEvent, OneTrustFailedEvent];
    // The first caller starts the race and all share its promise. It is kept after it settles, so
    // later callers don't wait anew even if neither event came. The catch turns a failed wait into
    // a completed one.
    await (this.fWait ??= Promise.race(ends.map((type) => this.gEvents.waitFor(type))).catch(() => undefined));
  }

  /** The banner lies above everything: whoever asks something too waits for its answer, or until it can't come. */
  async waitUntilAnswered(): Promise<void> {
    await this.waitUntilReady();
    while (isInFront()) await sleep(LOOK_AGAIN);
  }

  @OnEvent(FrontBeforeRenderEvent)
  onFrontBeforeRender(): void {
    // `onBannerReady` registers a consent handler and transition listeners, so running it for
    // every call of the wrapper would double them. The shared signal lets `onDispose` remove the
    // window's listeners together.
    const { signal } = this.fListeners;
    // The banner calls its wrapper again after each change.
    window.addEventListener(BANNER_READY, () => this.onBannerReady(), { signal, once: true });
    for (const type of BANNER_EVENTS) window.addEventListener(type, () => this.announceGroups(), { signal });
  }

  @OnEvent(FrontReadyEvent)
  onFrontReady(): void {
    this.gMissingClickHelper.addMissingClickDisabledQuery(Banner.CONTAINER);
    // Without the closed cookie the customer has yet to decide, so initializing is left to the
    // banner.
    if (this.isInitialized || !this.isOneTrustBannerClosedCookie) return;
    this.isInitialized = true;
    this.applyGroups(this.getActiveGroups());
    this.gEvents.publish(OneTrustInitializedEvent);
  }

  @OnEvent(OneTrustFailedEvent)
  onBannerFailed(): void {
    this.fIsAbsent = true;
  }

  /**
   * Who has refused the phone's own question isn't asked again, and still finds the banner's switches. The phone tells
   * of its answer at each start: it counts once, so that what the customer allows later stays.
   */
  @OnEvent(AppTrackingTransparencyStatusEvent)
  onAppTrackingTransparencyStatusEvent({ status }: AppTrackingTransparencyStatusEvent): void {
    const isRefused = status === 'denied';
    const isKnown = this.gCookieStorage.get(REFUSAL_COOKIE) !== null;
    // A first refusal stores the marker for 365 days and goes on. A repeated refusal changes
    // nothing. Any other status with a marker present expires it through -1 day, so that a later
    // refusal counts as new.
    if (isRefused !== isKnown) this.gCookieStorage.set(REFUSAL_COOKIE, 1, isRefused ? COOKIE_DAYS : -1);
    if (!isRefused || isKnown) return;
    document.querySelector(Banner.BOTTOM)?.remove();
    // The Swedish locale gives year-month-day and a 24-hour time; the dashes then become dots.
    // Being non-empty, the value makes `onFrontReady` take the cookie path at the next start.
    this.gCookieStorage.set(CLOSED_COOKIE, new Date().toLocaleString('sv').replaceAll('-', '.'), COOKIE_DAYS);
    this.keepGroups([ConsentGroup.BASIC]);
    this.announceGroups();
  }

  initializeOnConsentChanged(): void {
    window.OneTrust?.OnConsentChanged(() => {
      // The banner's, since the application's cookie still holds the decision before this one.
      this.keepGroups(getBannerGroups());
      this.announceGroups();
    });
  }

  /**
   * With the analytics group alone, `ANALYTICS_STORAGE` is granted, the three advertising flags
   * are denied and `allow_personalized_ads` becomes "false".
   */
  updateAnalyticsConsents(groups = this.getActiveGroups()): void {
    const statusOf = (group: string) => (groups.includes(group) ? 'GRANTED' : 'DENIED');
    const analytics = statusOf(ConsentGroup.ANALYTICS);
    const advertising = statusOf(ConsentGroup.ADVERTISING);
    const personalisation = Capacitor.getPlatform() === 'android' ? 'AD_PERSONALIZATION' : 'AD_PERSONALIZATION_SIGNALS';
    const flags = [
      { type: 'ANALYTICS_STORAGE', status: analytics },
      ...['AD_STORAGE', 'AD_USER_DATA', personalisation].map((type) => ({ type, status: advertising })),
    ];
    this.gFirebaseAnalyticsService.setConsent(flags);
    this.gFirebaseAnalyticsService.setUserProperty('allow_personalized_ads', String(advertising === 'GRANTED'));
    this.gFirebaseAnalyticsService.setUserIdIfEmpty();
    const told = flags.map(({ type, status }) => `Flag ${type}: ${status}`);
    this.gLogger.info(TAG, 'Analytics consents updated', `OneTrust groups: ${groups.join()}`, ...told);

    // Each known group gets true or false, so refusals are reported as well as consents.
    const data = Object.fromEntries(Object.values(ConsentGroup).map((group) => [group, groups.includes(group)]));
    this.gHarvesterService.sendEvent({ eventType: 'Customer:CookieConsents', location: '', data, forceSend: true });
  }

  @OnDispose()
  onDispose(): void {
    this.fListeners.abort();
  }

  private onBannerReady(): void {
    this.isInitialized = true;
    this.initializeOnConsentChanged();
    this.gEvents.publish(OneTrustInitializedEvent);
    replaceVendorsButton();
    this.watchHiding();
  }

  private announceGroups(): void {
    this.gEvents.publish(OneTrustReadyEvent, { agreements: this.getActiveGroups() });
  }

  private keepGroups(groups: string[]): void {
    this.gCookieStorage.set(CONSENTS_COOKIE, groups.join(), COOKIE_DAYS);
    this.applyGroups(groups);
  }

  /**
   * Consents are set before analytics is enabled, so it isn't switched on under the flags of an
   * earlier decision.
   */
  private applyGroups(groups: string[]): void {
    this.updateAnalyticsConsents(groups);
    this.gFirebaseAnalyticsService.enable();
  }

  /** Overlays that opened under the banner take the focus once it is gone. */
  private watchHiding(): void {
    const banner = document.querySelector<HTMLElement>(Banner.BOTTOM);
    if (!banner) return;
    const types = ['transitionend', 'transitioncancel'] as const;
    // Transition events come for each property and also bubble up from children, hence the check
    // of both the property and the banner's computed style. After the first real hiding the
    // listener leaves both event types, so the focus is released once.
    const check = ({ propertyName }: TransitionEvent) => {
      if (propertyName !== 'visibility' || getComputedStyle(banner).visibility !== 'hidden') return;
      for (const type of types) banner.removeEventListener(type, check);
      this.gEvents.publish(FocusTrapUnpauseEvent);
    };
    // A transition cut short fires `transitioncancel` instead of `transitionend`, so both are
    // watched.
    for (const type of types) banner.addEventListener(type, check, { signal: this.fListeners.signal });
  }
}

function isInFront(): boolean {
  // An element with `display: none` has no client rectangles, while one with hidden visibility
  // still has them, so each case needs its own test.
  return [Banner.BOTTOM, Banner.PREFERENCES].some((selector) => {
    const element = document.querySelector(selector);
    return element && element.getClientRects().length > 0 && getComputedStyle(element).visibility !== 'hidden';
  });
}

/** The button's text is the address of the vendors' list, which a web view can only open as a link. */
function replaceVendorsButton(): void {
  const button = document.querySelector<HTMLElement>(Banner.VENDORS_BUTTON);
  if (!button) return;
  const href = button.innerText.trim();
  const attributes = { href, textContent: href, target: '_blank', rel: 'noopener noreferrer' };
  const link = Object.assign(document.createElement('a'), attributes);
  // Inline and important, so that ordinary stylesheet rules can't hide the link.
  link.style.setProperty('display', 'block', 'important');
  button.replaceWith(link);
}
