/*
 * Handlers here take a press, ask `gGTMHelper` which button made it, and publish an event when the
 * press counts. The two tile handlers differ in where index and list come from, while the alert
 * handler sends its payload ready made instead of as a function. Published indexes of tiles count
 * from 1.
 */
import type { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { Offer } from '@/services/product/records';
import { OfferClickEvent, PromotionClickEvent } from '../../events';
import type { GTMHelper } from './GTMHelper';
import type { GTMProductCommonHelper } from './GTMProductCommonHelper';
import { Analytics } from '../../identifiers';

interface Press {
  mouseEvent?: { button?: number } | null;
}

/** Turns presses on tiles and alerts into click events. */
export class GtmCommonGlobalController {
  @inject(Analytics.GTMHelper) readonly gGTMHelper!: GTMHelper;
  @inject(Analytics.GTMProductCommonHelper) readonly gGTMProductCommonHelper!: GTMProductCommonHelper;
  @inject(Korvo.Events) readonly gEvents!: Events;

  /** On a tile of a listing. */
  handleMouseDown({
    mouseEvent,
    offer,
    context,
    listName,
  }: Press & { offer: Offer; context?: string | null; listName?: string | null }): void {
    // A missing `mouseEvent` is handed on as it is, so the helper decides whether such a press
    // counts.
    if (!this.gGTMHelper.getMouseAction(mouseEvent).isActionButton) return;
    // An empty `listName` gives way to the list of the context just as null does.
    this.gEvents.publish(OfferClickEvent, () => ({
      offer,
      index: this.listingIndexOf(offer),
      list: listName || this.gGTMHelper.getActionFieldList(context),
    }));
  }

  /** On a tile of a carousel, whose `position` counts from 0. */
  handleMouseDownSDK({
    mouseEvent,
    offer,
    sdkContext,
    position,
  }: Press & { offer: Offer; sdkContext: string; position?: number | null }): void {
    if (!this.gGTMHelper.getMouseAction(mouseEvent).isActionButton) return;
    // The type check lets a `position` of 0 through as index 1; a test for truth would send it to
    // the listing's index.
    this.gEvents.publish(OfferClickEvent, () => ({
      offer,
      index: typeof position === 'number' ? position + 1 : this.listingIndexOf(offer),
      list: sdkContext,
    }));
  }

  handleClickAlertSection({ mouseEvent, name, position }: Press & { name?: string | null; position?: string }): void {
    // Here a press without a mouse event is dropped at once, and every button but the right one
    // counts.
    if (!mouseEvent || this.gGTMHelper.getMouseAction(mouseEvent).isRightButton) return;
    this.gEvents.publish(PromotionClickEvent, { name: name ?? '', position });
  }

  /**
   * An index of 0 or none at all becomes 1.
   */
  private listingIndexOf(offer: Offer): number {
    return this.gGTMProductCommonHelper.getListingOfferIndex(offer) || 1;
  }
}
