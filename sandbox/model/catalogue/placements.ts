import type { Placement } from '../../world';

/** Whether something in these places is asked for. */
export function standsAt(places: Placement[], wanted: { places?: string[]; zones?: string[] }): boolean {
  if (!wanted.places?.length && !wanted.zones?.length) return true;
  return places.some(({ code, zones }) => isWanted(wanted.places, [code]) && isWanted(wanted.zones, zones));
}

/** Whoever names nothing, or an empty list, wants all. */
export function isWanted(wanted: string | string[] | undefined, values: (string | undefined)[]): boolean {
  return !wanted?.length || values.some((value) => value !== undefined && [wanted].flat().includes(value));
}
