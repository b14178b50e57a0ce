import type { Routes } from '../../http';
import { list, text } from '../../shapes';
import type { HarvestedEvent } from '../../world';

/** Enough to look at, without growing for ever. */
const MOST_KEPT = 500;

/** The collector of technical events, which says which of them it has stored. */
export function harvester({ get, post }: Routes): void {
  post('/_app/korvo-harvester/api/events', (call) => {
    const { world } = call;
    const { events } = call.body({ events: list((event) => event as HarvestedEvent) });
    const stored = world.harvestsHalf ? events.slice(0, Math.ceil(events.length / 2)) : events;
    delete world.harvestsHalf;
    for (const event of stored) {
      text(event.localId, 'localId');
      world.harvested.push({ ...event, received_at: call.sandbox.clock.now() });
    }
    world.harvested.splice(0, world.harvested.length - MOST_KEPT);
    return { savedEventIds: stored.map(({ localId }) => localId) };
  });

  get('/_sandbox/harvester', ({ world }) => world.harvested);
}
