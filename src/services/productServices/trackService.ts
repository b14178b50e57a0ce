/*
 * Publishes that a service was seen or chosen in a list, choosing the event by the service's
 * generation. Both functions pass the place on as it is and add the service to it.
 */
import type { Events } from '@/framework/events/Events';
import type { Offer } from '@/services/product/records';
import {
  ServiceClickEvent,
  ServiceImpressionEvent,
  ServiceV2ClickEvent,
  ServiceV2ImpressionEvent,
} from './contract/events';
import { type AnyService, isServiceV1 } from './serviceRules';

/** Where a service is shown; `index` counts from 1. */
interface InList {
  index: number;
  list: string;
  offer: Offer;
}

export function trackServiceSeen(events: Events, service: AnyService, place: InList): void {
  // The check also narrows the type, so each event gets a record of its own generation.
  if (isServiceV1(service)) events.publish(ServiceImpressionEvent, { ...place, service });
  else events.publish(ServiceV2ImpressionEvent, { ...place, service });
}

export function trackServiceChosen(events: Events, service: AnyService, place: InList): void {
  if (isServiceV1(service)) events.publish(ServiceClickEvent, { ...place, service });
  else events.publish(ServiceV2ClickEvent, { ...place, service });
}
