/*
 * Answers key lookups, two dictionaries and the question of where a path leads, from constants and
 * the caller's world.
 */
import { fail } from '../../http';
import type { Routes } from '../../http';
import { COUNTRIES, WEBSITES } from '../../model/dictionaries';
import { list, optional, text } from '../../shapes';
import { routeRecord } from '../../views/route';

/** What the app asks for before it shows anything: the staff's settings, countries, what an address stands for. */
export function control({ get }: Routes): void {
  // Object.hasOwn keeps a key such as "constructor" from finding an inherited member. An unset key
  // answers null instead of failing.
  get('control-panel/:key', ({ world, params: { key = '' } }) => ({
    key,
    value: Object.hasOwn(world.controlValues, key) ? world.controlValues[key] : null,
  }));

  get('websites', () => WEBSITES);
  get('countries', (call) => {
    const { move_top: first = [] } = call.filter({ move_top: optional(list(text)) });
    // Wanted countries rank 0 and the others 1. The sort is stable, so within both groups the
    // dictionary's order stays, whatever the order in move_top. With "de" and "cz" wanted,
    // whichever COUNTRIES lists first leads.
    const rank = ({ iso_name }: { iso_name: string }) => Number(!first.includes(iso_name.toLowerCase()));
    return [...COUNTRIES].sort((a, b) => rank(a) - rank(b));
  });

  get('/_route', (call) => {
    const path = call.query('path') ?? '/';
    return routeRecord(call.world, URL.canParse(path, call.viewer.origin) ? path : fail(400, `"${path}" is no path`));
  });
}
