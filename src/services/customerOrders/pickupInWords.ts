import { addHours, format } from 'date-fns';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { shopDate } from '@/services/common/shopTime';
import { daysUntil } from '@/services/delivery/calendar/calendarDays';

const NEAR = ['Orders.PickupUntil.today', 'Orders.PickupUntil.tomorrow'];

/** Hours that an order waits, unless the shop says otherwise. */
const PICKUP_TIME = 48;

export function pickupDeadline(since?: string, hours?: number): Date | null {
  return since ? addHours(new Date(since), hours || PICKUP_TIME) : null;
}

/** "odbierz do jutra, 28 grudnia"; nothing once it is too late. */
export function pickupInWords(texts: Pick<TranslationService, 'translate'>, until: Date | null, now = new Date()) {
  if (!until || until <= now) return '';
  const end = shopDate(until);
  const day = end.toLocaleDateString('pl-PL', { day: 'numeric', month: 'long' });
  return texts.translate(NEAR[daysUntil(end, shopDate(now))] ?? 'Orders.PickupUntil.later', {
    day,
    time: format(end, 'HH:mm'),
  });
}
