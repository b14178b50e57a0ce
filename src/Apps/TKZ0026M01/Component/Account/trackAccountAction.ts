import type { Events } from '@/framework/events/Events';
import { UAInteractionEvent } from '@/services/analytics/events';

/** The interaction record of a tap anywhere in the account. */
export function trackAccountAction(events: Events, eventaction: string, eventlabel?: string): void {
  events.publish(UAInteractionEvent, { eventaction, eventcategory: 'MojeKonto', ...(eventlabel && { eventlabel }) });
}
