import { isDeepStrictEqual } from 'node:util';
import type { Stop } from './Stop';

export type StopOfArea = Stop & { area: string };

/** More would keep one worker busy when the others have finished. */
const MOST_STOPS = 8;

const isAlone = (stop: Stop) => Boolean(stop.isAlone ?? stop.isFirstStart ?? stop.controls ?? stop.expectedErrors);

const situationOf = ({ area, customer, cart, prepare, consent, isAsked }: StopOfArea) => [
  area,
  customer,
  cart,
  prepare,
  consent,
  isAsked,
];

/**
 * To start the application takes longer than to look at a stop. So stops of an area that begin alike are
 * visited in one go, as by a customer who returns to the home page in between.
 */
export function planWalks(wanted: StopOfArea[]): StopOfArea[][] {
  const walks: StopOfArea[][] = [];
  for (const stop of wanted) {
    const walk = walks.find(
      ([first, ...more]) =>
        more.length < MOST_STOPS - 1 &&
        !isAlone(stop) &&
        !isAlone(first!) &&
        isDeepStrictEqual(situationOf(stop), situationOf(first!)),
    );
    if (walk) walk.push(stop);
    else walks.push([stop]);
  }
  return walks;
}
