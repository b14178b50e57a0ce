/** Whatever was pushed: events, lists of arguments, anything. */
export type DataLayerEntry = unknown;

/** The data layer as it was when the customer left a page. */
export interface DataLayerSnapshot {
  /** "datalayer_000001" */
  id: string;
  events: DataLayerEntry[];
  /** The page that was left. */
  url: string;
  /** When it expires, in milliseconds since the epoch. */
  time: number;
  /** "10:00:00" */
  storedTime: string;
}
