/** What an order goes through; histories hold these. */
export const OrderStatus = {
  UNPAID: 'frontend_payment_handling',
  IN_PROGRESS: 'frontend_in_progress',
  ON_THE_WAY: 'frontend_on_the_way',
  READY: 'frontend_ready',
  REALIZED: 'frontend_realized',
  CANCELLED: 'frontend_canceled_or_not_relized',
} as const;

export interface StatusLook {
  /** What the app tells a status by. One that waits to be picked up counts as on the way. */
  code: string;
  name: string;
  colour: string;
  /** 1 at the beginning, 2 on the way, 3 at the end. */
  type: 1 | 2 | 3;
}

const ORANGE = '#e67e22';
const BLUE = '#1f6fb2';
const GREEN = '#1a7f37';
const GREY = '#888888';

const LOOKS: Record<string, StatusLook> = {
  [OrderStatus.UNPAID]: { code: OrderStatus.UNPAID, name: 'Oczekuje na płatność', colour: ORANGE, type: 1 },
  [OrderStatus.IN_PROGRESS]: { code: OrderStatus.IN_PROGRESS, name: 'W realizacji', colour: BLUE, type: 2 },
  [OrderStatus.ON_THE_WAY]: { code: OrderStatus.ON_THE_WAY, name: 'W drodze', colour: BLUE, type: 2 },
  [OrderStatus.READY]: { code: OrderStatus.ON_THE_WAY, name: 'Gotowe do odbioru', colour: GREEN, type: 2 },
  [OrderStatus.REALIZED]: { code: OrderStatus.REALIZED, name: 'Zrealizowane', colour: GREEN, type: 3 },
  [OrderStatus.CANCELLED]: { code: OrderStatus.CANCELLED, name: 'Anulowane', colour: GREY, type: 3 },
};

/** How customers see a status. */
export function lookOf(status: string): StatusLook {
  return LOOKS[status];
}
