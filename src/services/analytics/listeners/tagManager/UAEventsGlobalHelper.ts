/*
 * Texts for interaction records are derived here from the current route, the tracked view, the
 * device and small tables. Callers get a string in every case: where a table or route has no
 * answer, it is empty instead of missing. `sendReset` is the one method that sends something
 * itself.
 */
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { FrontLogger } from '@/framework/logging/FrontLogger';
import type { DeviceDetectorService } from '@/framework/utils/page/DeviceDetectorService';
import type { FakeRouter } from '@/services/navigation/FakeRouter';
import { Navigation } from '@/services/navigation/identifiers';
import type { MainTabsService } from '@/services/navigation/MainTabsService';
import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import { MediaType } from '@/services/product/offer/offerValues';
import type { Offer } from '@/services/product/records';
import type { GTMHelper } from './GTMHelper';
import { Analytics } from '../../identifiers';
import { pageTypeOf } from './pageTypes';
import type { GoogleAnalyticsService } from './GoogleAnalyticsService';
import { readTrackedView } from './trackedView';

/**
 * The keys also serve as the list of known media types. A picture adds nothing to the label but
 * must stay in the table, or it would be taken for an unknown type.
 */
const MEDIA_LABELS: Record<string, string> = {
  [MediaType.PICTURE]: '',
  [MediaType.PICTURE_360]: ' | widok3d',
  [MediaType.VIDEO]: ' | film',
};

const SECTION_ACTIONS: Record<string, string> = {
  description: 'Informacje o produkcie | sekcja',
  offers: 'Promocje | sekcja',
  accessories: 'Akcesoria | sekcja',
  sets: 'Zestawy | sekcja',
  services: 'Usługi | sekcja',
  reviews: 'Opinie | sekcja',
  warranties: 'Gwarancje | sekcja',
  instalment: 'Raty | sekcja',
  compare: 'Porównaj z podobnymi | sekcja | snrs',
  custom: 'Produkty rekomendowane | sekcja | snrs',
  instructions: 'Instrukcje | sekcja',
};

/**
 * Routes named here are looked up before their page type, so an entry overrides what `pageTypeOf`
 * would say.
 */
const LIST_NAMES: Record<string, string> = {
  'Complaint:LandingPage': 'siteview',
  Returns: 'siteview',
  'Customer:Registration': 'account',
};

/** The labels that interaction records are made of. Each has an answer on every view. */
export class UAEventsGlobalHelper {
  @inject(Analytics.GoogleAnalyticsService) readonly gGoogleAnalyticsService!: GoogleAnalyticsService;
  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Korvo.DeviceDetectorService) readonly gDeviceDetectorService!: DeviceDetectorService;
  @inject(Korvo.Logger) readonly gLogger!: FrontLogger;
  @inject(Navigation.MainTabsService) readonly gMainTabsService!: MainTabsService;
  @inject(Navigation.Router) readonly gRouter!: FakeRouter;

  getPageTypeLabel(short = false): string {
    // Only the product page has a short form; other types come back whole even when `short` is
    // set.
    const type = pageTypeOf(this.gRouter.currentRoute);
    return short && type === 'KartaProduktu' ? 'KP' : type;
  }

  /** Category and item id of the offer; without one, of the product page in front. */
  getEventLabel(offer?: Offer | null): string {
    // The tracked view is read only when the offer is null or undefined, so a given offer wins
    // over the page in front.
    const shown = offer ?? readTrackedView(this.gMainTabsService, 'offer');
    // The separator stays even when no offer is found, which leaves the category part before it
    // empty.
    return `${shown ? this.gGTMHelper.getCategoryNameByOffer(shown) : ''} | ${getOfferItemId(shown)}`;
  }

  /** A page that is no list of its own goes by its kind. */
  getListName(): string {
    const route = this.gRouter.currentRoute;
    const name = LIST_NAMES[route.name] ?? pageTypeOf(route);
    // An unknown page is logged and answered with '', so the word 'unknown' never gets into a
    // record as a list name.
    if (name !== 'unknown') return name;
    this.gLogger.warn('UAEventsGlobalHelper:getListName', `Cannot find list name for route ${route.name}`);
    return '';
  }

  getEventDevice(): string {
    const type = this.gDeviceDetectorService.getDeviceType();
    // A device that the detector can't place is counted as a desktop.
    return type === 'other' ? 'desktop' : type;
  }

  /** Keeps the fields of the last interaction out of the next. */
  sendReset(): void {
    // The fields are named with undefined on purpose: a field that is left out would overwrite
    // nothing.
    const data = { eventaction: undefined, eventcategory: undefined, eventlabel: undefined };
    this.gGoogleAnalyticsService.sendGAEvent({ event: 'resetUAEvent', data });
  }

  getImageTypeLabel({ type }: { type: string }): string {
    // A picture gives 'galeria', a video 'galeria | film', and a type outside the table ''.
    return type in MEDIA_LABELS ? `galeria${MEDIA_LABELS[type]}` : '';
  }

  getImageThumbTypeLabel({ type }: { type: string }): string {
    // Same table as for the gallery, so a new media type needs only one entry to be labelled in
    // both places.
    return type in MEDIA_LABELS ? `miniaturka${MEDIA_LABELS[type]}` : '';
  }

  getEventActionForMenu(section: string): string {
    // A section without an entry gives an empty action.
    return SECTION_ACTIONS[section] ?? '';
  }
}
