/*
 * Shows alerts at once or keeps one until its screen is reached. Without a route name, a call such
 * as success() goes to alert, which opens a snackbar and then announces the alert as an event.
 * With a route name the alert is written to the user storage instead, and routerMessage compares
 * it with the current route whenever the application gets ready or navigates. There is a single
 * slot, so a newly kept alert replaces the one before.
 */
import type { AppService } from '@/framework/app/AppService';
import { FrontReadyEvent } from '@/framework/events/appEvents';
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { ViewStackNavigatedEvent } from '@/framework/navigation/events';
import type { UserStorage } from '@/framework/storage/UserStorage';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { RootViewTabChangedEvent } from '@/services/navigation/events';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import { UIAlertType } from './enums';
import { CloseAlertEvent, ShowAlertEvent } from './events';
import { UI } from './identifiers';
import type { SnackbarService } from './SnackbarService';

const STORAGE_KEY = 'Layout:Alert.data';

/**
 * A record without a routeName means that nothing is waiting. clearStorage writes such a record
 * rather than removing the key.
 */
interface StoredAlert {
  message: string;
  type: UIAlertType | null;
  routeName: string | null;
}

/**
 * Returns nothing, so a caller can't wait for the alert or learn whether it was shown or kept.
 */
type Alert = (message: string, routeName?: string | null, headline?: string | null, extended?: string | null) => void;

/** Alerts at the bottom of the screen on top, or kept for a named screen and shown when that is current. */
export class AlertService {
  @inject(Korvo.AppService) readonly gAppService!: AppService;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;
  @inject(UI.SnackbarService) readonly gSnackbarService!: SnackbarService;

  /**
   * The kinds are built while the instance is being created. That works because kind only closes
   * over the type; the injected services are read when an alert is called.
   */
  readonly warning = this.kind(UIAlertType.WARNING);
  readonly success = this.kind(UIAlertType.SUCCESS);
  readonly error = this.kind(UIAlertType.ERROR);
  readonly info = this.kind(UIAlertType.INFO);
  readonly infoBlue = this.kind(UIAlertType.INFO_BLUE);
  readonly infoModal = this.kind(UIAlertType.INFO_MODAL);
  readonly special = this.kind(UIAlertType.SPECIAL);

  /** The message is a translation key or a text. */
  async alert(
    message: string,
    type: UIAlertType | null,
    headline: string | null = null,
    extendedMessage: string | null = null,
  ): Promise<void> {
    if (!message || !type) return;
    // The snackbar is given three kinds only, so a WARNING appears there as info. The event still
    // carries the type as it was passed.
    const kind = type === UIAlertType.ERROR || type === UIAlertType.SUCCESS ? type : 'info';
    this.gSnackbarService[kind]({ message: this.gTranslationService.translate(message) });
    await this.announce(message, type, headline, extendedMessage);
  }

  /** For an alert that its screen shows by itself. */
  async announce(
    message: string,
    type: UIAlertType | null,
    headline: string | null = null,
    extendedMessage: string | null = null,
  ): Promise<void> {
    // Checked again because announce is also called directly, not just by alert.
    if (!message || !type) return;
    await this.gEvents.trigger(ShowAlertEvent, {
      id: generateUniqueId(),
      message: this.gTranslationService.translate(message),
      type,
      headline,
      extended_message: extendedMessage,
    });
  }

  closeAlert(): void {
    void this.gEvents.trigger(CloseAlertEvent);
  }

  clearStorage(): void {
    this.store({ message: '', type: null, routeName: null });
  }

  /** Shows the alert that was kept for the screen which is now in front. */
  @OnEvent(FrontReadyEvent)
  @OnEvent(ViewStackNavigatedEvent)
  @OnEvent(RootViewTabChangedEvent)
  routerMessage(): void {
    // Navigation before this phase leaves the stored alert untouched, so it can still be shown by
    // a later event.
    if (this.gAppService.phase !== 'FRONT_READY') return;
    const stored = this.gUserStorage.get<StoredAlert>(STORAGE_KEY);
    // An alert for another screen stays stored until that screen is current.
    if (!stored?.routeName || stored.routeName !== this.gRouter.currentRoute.name) return;
    // Cleared before the timeout is set: several events can arrive for one navigation, and the
    // next one must not find the alert again and show it twice.
    this.clearStorage();
    // The screen subscribes to alerts while it is being mounted.
    setTimeout(() => void this.alert(stored.message, stored.type));
  }

  private store(alert: StoredAlert): void {
    this.gUserStorage.set(STORAGE_KEY, alert);
  }

  private kind(type: UIAlertType): Alert {
    return (message, routeName = null, headline = null, extended = null) => {
      // Only message and type go along with the route name, as these are what routerMessage passes
      // on to alert.
      if (routeName) this.store({ message, type, routeName });
      else void this.alert(message, type, headline, extended);
    };
  }
}
