/*
 * Measures how long and how often the application is used, and keeps that with the user's vote in
 * user storage. Starting up restores the stored values and, unless a vote exists, begins a
 * session, a save timer and the listeners for leaving and returning. Time is counted in stretches:
 * a start moment is held while the application is in front, and each stretch is added to the total
 * when it ends or is saved. A vote ends the counting for good. The service also holds the state of
 * the rating drawer and the id of the feedback form.
 */
import type { AppService } from '@/framework/app/AppService';
import { App } from '@/framework/device/plugins';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import { Reactive } from '@/framework/state/stateProperties';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { Requests } from '@/framework/utils/requests/Requests';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Common } from '@/services/common/identifiers';
import { ControlPanelKeys } from '@/services/common/settings/ControlPanelKeys';
import type { ControlPanelService } from '@/services/common/settings/ControlPanelService';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';

export type Rate = 'Negative' | 'Neutral' | 'Positive';

/**
 * The names must equal fields of the state, because saving looks each value up by its name. The
 * last rating has no key and is lost on restart.
 */
const KEYS = {
  voted: 'rate-app-service-voted',
  lastDrawerActive: 'rate-app-service-last',
  sessionsDuration: 'rate-app-service-duration',
  numberOfSessions: 'rate-app-service-sessions',
} as const;

/**
 * Milliseconds. If the application dies without notice, about a minute of use is lost at most.
 */
const SAVE_INTERVAL = 60_000;
/** Seconds. Whoever has used the application for a day has used it long enough. */
const MOST_COUNTED = 86_400;

declare global {
  interface Window {
    /** For test tools: forgets the vote and the use, stores them, and reads them anew. */
    resetRate?: () => void;
    saveRate?: () => void;
    loadRate?: () => void;
  }
}

/** How long and how often this application is used, and whether its user has said how they like it. */
export class RateAppService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Common.ControlPanelService) readonly gControlPanelService!: ControlPanelService;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  @Reactive() private fState = {
    isRateAppDrawerActive: false,
    /** Of the form that asks what to improve. */
    formId: null as number | null,
    formType: 'zglos_blad',
    /** Starts of the application. */
    numberOfSessions: 0,
    /** Seconds in the foreground. */
    sessionsDuration: 0,
    activeSessionStartTime: null as Date | null,
    lastDrawerActive: null as Date | null,
    isError: false,
    isLoading: false,
    /** Never asked again. */
    voted: false,
    lastRate: null as Rate | null,
  };
  /**
   * The request helper reports its progress as flags, which are copied into the state.
   */
  private readonly fRequests = new Requests(this, (flags) => Object.assign(this.fState, flags));
  private fTimer?: ReturnType<typeof setInterval>;

  get state(): Readonly<typeof this.fState> {
    return this.fState;
  }

  get apiUrl(): string {
    return this.gAppService.getConfig().api.url ?? '';
  }

  /** The application is in the foreground, and the time counts. */
  get isSession(): boolean {
    return this.fState.activeSessionStartTime !== null;
  }

  /** The kind of page goes by itself into records without a category. */
  get eventCategory(): string | undefined {
    const viewName = this.gMainTabsService.getViewStackForActiveTab()?.currentViewName;
    return viewName === ViewName.ACCOUNT ? 'MojeKonto' : undefined;
  }

  fetchFormId(): Promise<void> {
    return this.fRequests.load(
      'RateAppService:fetchFormId',
      () => this.gControlPanelService.getValue(ControlPanelKeys.APP_FORM_ID_RATE_APP),
      (id) => (this.fState.formId = Number(id) || null),
      { message: 'Cannot fetch form id' },
    );
  }

  setRateAppDrawerOpen(): void {
    this.gEvents.publish(UAInteractionEvent, {
      event: 'UAEventNonInteraction',
      eventaction: 'Oceń aplikację | wyświetlenie | drawer',
      eventcategory: this.eventCategory,
    });
    Object.assign(this.fState, { isRateAppDrawerActive: true, lastDrawerActive: new Date() });
    // Saved at once, so that the moment of the last showing survives even if the application is
    // closed right after.
    this.saveSessionData();
  }

  setRateAppDrawerClose(): void {
    this.fState.isRateAppDrawerActive = false;
  }

  toggleRateAppDrawer(): void {
    this.fState.isRateAppDrawerActive = !this.fState.isRateAppDrawerActive;
  }

  /**
   * Stores the vote together with the last stretch of time. The flag is set first, so the save
   * includes it and later returns to the foreground start no new stretch.
   */
  setAsVoted(rate: Rate): void {
    Object.assign(this.fState, { voted: true, lastRate: rate });
    this.endSession();
    clearInterval(this.fTimer);
  }

  @OnEvent(FrontReadyEvent)
  init(): void {
    this.restoreSessionData();
    // Installed before the exit below, so the test functions also exist for a user who has already
    // voted.
    this.installTestApi();
    // The timer doubles as a mark that this has run: a second ready event adds no further timer,
    // listeners or session.
    if (this.fState.voted || this.fTimer) return;
    this.fTimer = setInterval(() => this.onSaveWorker(), SAVE_INTERVAL);
    window.addEventListener('beforeunload', this.onBeforeUnload);
    void App.addListener('appStateChange', ({ isActive }) => this.onVisibilityChange(isActive));
    this.startNewSession();
  }

  /**
   * An arrow function in a field keeps its `this` and stays the same object, which removing the
   * listener requires.
   */
  onBeforeUnload = (): void => {
    window.removeEventListener('beforeunload', this.onBeforeUnload);
    this.endSession();
  };

  onSaveWorker(): void {
    // Counts up to now and goes on from here, so the next save adds only newer time. In the
    // background there is no start moment and nothing is added.
    this.activeSessionToDuration(true);
    this.saveSessionData();
  }

  /**
   * Coming back resumes the time but doesn't raise the number of sessions; only a start of the
   * application does that.
   */
  onVisibilityChange(isActive: boolean): void {
    if (this.fState.voted) return;
    if (isActive) this.fState.activeSessionStartTime = new Date();
    else this.endSession();
  }

  startNewSession(): void {
    this.activeSessionToDuration(false);
    this.fState.activeSessionStartTime = new Date();
    this.fState.numberOfSessions += 1;
    this.saveSessionData();
  }

  /** Counts the time since the last call, and goes on or stops there. */
  activeSessionToDuration(restart: boolean): void {
    const start = this.fState.activeSessionStartTime;
    if (!start) return;
    // Whole seconds only: a stretch of 4.9 seconds adds 4.
    const seconds = Math.floor((Date.now() - start.getTime()) / 1000);
    // The limit is tested before adding, so one long stretch may pass it: 0 plus 86,410 gives
    // 86,410, and after that the total stays. A clock set back gives a negative stretch, which
    // counts as 0.
    if (this.fState.sessionsDuration < MOST_COUNTED) this.fState.sessionsDuration += Math.max(seconds, 0);
    this.fState.activeSessionStartTime = restart ? new Date() : null;
  }

  restoreSessionData(): void {
    // Read back as text and turned into a date again; a drawer never shown stays null.
    const last = this.gUserStorage.get<string>(KEYS.lastDrawerActive);
    Object.assign(this.fState, {
      voted: this.gUserStorage.get(KEYS.voted) ?? false,
      lastDrawerActive: last ? new Date(last) : null,
      sessionsDuration: this.gUserStorage.get(KEYS.sessionsDuration) ?? 0,
      numberOfSessions: this.gUserStorage.get(KEYS.numberOfSessions) ?? 0,
    });
  }

  saveSessionData(): void {
    // Relies on each key name also being a state field, so a new key needs a field of the same
    // name.
    for (const [name, key] of Object.entries(KEYS)) this.gUserStorage.set(key, this.fState[name as keyof typeof KEYS]);
  }

  endSession(): void {
    this.activeSessionToDuration(false);
    this.saveSessionData();
  }

  private installTestApi(): void {
    window.resetRate = () => {
      const unused = { voted: false, sessionsDuration: 0, numberOfSessions: 0 };
      // Without a start moment the counting pauses until the application next comes to the
      // foreground or starts again.
      Object.assign(this.fState, unused, { activeSessionStartTime: null, lastDrawerActive: null });
      this.saveSessionData();
    };
    window.saveRate = () => this.onSaveWorker();
    window.loadRate = () => this.restoreSessionData();
  }
}
