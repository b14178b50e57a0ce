/*
 * Handles two independent events. An interaction becomes one body that goes out twice, as a
 * Firebase event and as a data layer entry; a login source is only written to the user's storage,
 * for later reading.
 */
import type { Events } from '@/framework/events/Events';
import { OnEvent } from '@/framework/events/OnEvent';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { UserStorage } from '@/framework/storage/UserStorage';
import { AnalyticsConstants, AnalyticsStorageKeys } from '../../constants';
import { FirebaseEventTriggerEvent, LoginSourceTrackingEvent, UAInteractionEvent } from '../../events';
import { Analytics } from '../../identifiers';
import type { GoogleAnalyticsService } from './GoogleAnalyticsService';
import type { UAEventsGlobalHelper } from './UAEventsGlobalHelper';

/**
 * Shared by both writes below, so that view and type are stored under the same option.
 */
const OF_CUSTOMER = { ofCustomer: true };

/** Turns what screens report into entries of the data layer, and remembers where the customer logged in. */
export class GA4UAEventsController {
  @inject(Analytics.GoogleAnalyticsService) readonly gGoogleAnalyticsService!: GoogleAnalyticsService;
  @inject(Analytics.UAEventsGlobalHelper) readonly gUAEventsGlobalHelper!: UAEventsGlobalHelper;
  @inject(Korvo.Events) readonly gEvents!: Events;
  @inject(Korvo.UserStorage) readonly gUserStorage!: UserStorage;

  @OnEvent(UAInteractionEvent)
  sendUAEvent({ event, eventaction, eventcategory, eventlabel, eventPosition }: UAInteractionEvent): void {
    // The category falls back to the page's label only when null or undefined, while an empty
    // `event` also gets the default name. Label and position are left out entirely when undefined,
    // but an empty label or a position of 0 is kept.
    const body = {
      event: event || AnalyticsConstants.INTERACTION,
      data: {
        eventaction,
        eventcategory: eventcategory ?? this.gUAEventsGlobalHelper.getPageTypeLabel(),
        eventdevice: this.gUAEventsGlobalHelper.getEventDevice(),
        ...(eventlabel !== undefined && { eventlabel }),
        ...(eventPosition !== undefined && { eventPosition }),
      },
    };
    this.gEvents.publish(FirebaseEventTriggerEvent, { body });
    // Must come before the body: the data layer keeps earlier values, so without this reset the
    // products of the last shopping event could be attached to this interaction.
    this.gGoogleAnalyticsService.sendGAEvent({ ecommerce: null });
    this.gGoogleAnalyticsService.sendGAEvent(body);
  }

  @OnEvent(LoginSourceTrackingEvent)
  sendSaveLoginSource({ sourceView, sourceType }: LoginSourceTrackingEvent): void {
    this.gUserStorage.set(AnalyticsStorageKeys.LOGIN_SOURCE_VIEW, sourceView, OF_CUSTOMER);
    this.gUserStorage.set(AnalyticsStorageKeys.LOGIN_SOURCE_TYPE, sourceType, OF_CUSTOMER);
  }
}
