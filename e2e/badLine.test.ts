import type { BadLine } from './tour/badLine';
import { stops } from './tour/stops';
import { visitTwice } from './tour/visitTwice';

/** A few telling stops for each. `npm run tour -- --under=one-failure` visits all that there are. */
const SHARE: Record<BadLine, string[]> = {
  'one-failure': ['customerOrders/list', 'wishList/list', 'cart/merge'],
  'lost-answers': ['payment/split', 'order/summary', 'complaintSteps/areas'],
};

for (const line of ['one-failure', 'lost-answers'] as const) {
  const share = SHARE[line].map((name) => stops.find((stop) => `${stop.area}/${stop.name}` === name)!);
  visitTwice(share, line);
}
