import type { Customer, Moment } from '../../world';

/** Who looks at the shop, from where, and when: what prices and links depend on. */
export interface Viewer {
  /** Null for a guest. */
  customer: Customer | null;
  channel: 'app' | 'web';
  now: Moment;
  /** The shop's own address, "http://localhost:5173", for links that must be absolute. */
  origin: string;
}
