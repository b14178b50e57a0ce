import { vi } from 'vitest';

type Record = { [key: string]: unknown } & { items: { [key: string]: unknown }[] };

/** For tests: from now on hears what a browser without Firebase is told, by the event's name. */
export function tapDataLayer(): (name: string) => Record[] {
  const dataLayer: ['event', string, Record][] = [];
  vi.stubGlobal('dataLayer', dataLayer);
  return (name) => dataLayer.filter(([, event]) => event === name).map(([, , params]) => params);
}
