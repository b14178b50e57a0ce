/*
 * Turns what happens in the login and registration forms into `UAInteractionEvent`s. The place
 * comes from `context`, which the callers set first, by name or from the view that is shown; the
 * getters derive category and label from it at the moment of sending. Every sender ends in `send`,
 * which publishes the event.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { ViewStackController } from '@/framework/navigation/ViewStackController';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { ViewName } from '@/services/navigation/viewNames';
import { AnalyticsConstants } from './constants';
import { UAInteractionEvent } from './events';

/** The interaction records of logging in and registering, which say where that happened. */
export class AccountAnalyticsService {
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.ViewStackController) readonly gViewStackController!: ViewStackController;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;

  /** The name of the view that shows the form. */
  context: string | null = null;

  get isOnboarding(): boolean {
    return this.context === ViewName.WELCOME_SCREEN;
  }

  /**
   * The active tab's own stack wins, and the root stack stands in only when the tab has none. A
   * tab stack without a current view gives null and does not fall back to root.
   */
  get viewStackName(): string | null {
    const root = this.gViewStackController.hasViewStack('root') ? this.gViewStackController.get('root') : null;
    return (this.gMainTabsService.getViewStackForActiveTab() ?? root)?.currentViewName ?? null;
  }

  get modalLabel(): string {
    return this.isOnboarding ? 'welcomescreen' : '';
  }

  get modalEventCategory(): string {
    return this.isOnboarding ? 'Ekran powitalny' : '';
  }

  /**
   * The cart and its login step share one prefix, and anything else that is not the welcome
   * screen, a null context included, gets the general one. From the cart, a click on login is thus
   * filed under "Formularz | logowanie-koszyk | klik".
   */
  get categoryPrefix(): string {
    if (this.context === ViewName.CHECKOUT_LOGIN || this.context === ViewName.CART)
      return 'Formularz | logowanie-koszyk';
    return this.isOnboarding ? 'Ekran powitalny | logowanie' : 'Formularz | logowanie';
  }

  setContext(viewName: string | null): void {
    this.context = viewName;
  }

  /**
   * Copies the name as it is now; later navigation does not change `context`, so call it again
   * when the form opens elsewhere.
   */
  setContextByViewStackName(): void {
    this.setContext(this.viewStackName);
  }

  sendLoginUAEvent(label?: string): void {
    this.send('Zaloguj', this.categoryPrefix, label);
  }

  sendLoginClickUAEvent(label?: string): void {
    this.send('Zaloguj', `${this.categoryPrefix} | klik`, label);
  }

  sendLoginInvalidUAEvent(label?: string): void {
    this.send('Zaloguj', `${this.categoryPrefix} | invalid`, label);
  }

  sendRegisterUAEvent(): void {
    this.send('Załóż konto | register', this.categoryPrefix);
  }

  sendRegisterClickUAEvent(): void {
    this.send('Załóż konto | click', this.categoryPrefix);
  }

  /**
   * Sent as a non-interaction, because opening the modal is kept apart from what the customer does
   * in it. On the welcome screen the label is "welcomescreen | login".
   */
  sendOpenLoginModalUAEvent(): void {
    this.send('Logowanie', this.modalEventCategory, `${this.modalLabel} | login`, AnalyticsConstants.NON_INTERACTION);
  }

  sendOpenRegisterModalUAEvent(): void {
    this.send(
      'Rejestracja',
      this.modalEventCategory,
      `${this.modalLabel} | register`,
      AnalyticsConstants.NON_INTERACTION,
    );
  }

  sendCloseLoginModalUAEvent(): void {
    this.send('Zaloguj', `${this.modalEventCategory} | logowanie | klik`, 'X');
  }

  sendCloseRegisterModalUAEvent(): void {
    this.send('Zarejestruj', `${this.modalEventCategory} | rejestracja | klik`, 'X');
  }

  private send(
    eventaction: string,
    eventcategory: string,
    eventlabel?: string,
    event: string = AnalyticsConstants.INTERACTION,
  ): void {
    // Spreading an undefined or empty label adds nothing, so the key is absent rather than blank.
    this.gEvents.publish(UAInteractionEvent, { event, eventaction, eventcategory, ...(eventlabel && { eventlabel }) });
  }
}
