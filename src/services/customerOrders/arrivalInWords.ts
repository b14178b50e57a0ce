import type { TranslationService } from '@/framework/translation/TranslationService';
import { SATURDAY } from '@/services/common/joinedDays';
import { shopDate } from '@/services/common/shopTime';
import { dateOf, daysUntil, shifted } from '@/services/delivery/calendar/calendarDays';
import { arrivalText } from '@/services/delivery/calendar/dayLabels';
import { pointKindOf } from '@/services/delivery/contract/transportCodes';

/** "we wtorek, 17 marca", as the checkout has said it; nothing for a day that is over, or that nobody has named. */
export function arrivalInWords(
  texts: Pick<TranslationService, 'translate'>,
  day?: string | null,
  transport?: string,
): string {
  if (!day) return '';
  const isForLocker = pointKindOf(transport) === 'inpost';
  const date = dateOf(day);
  // What is due on a Saturday may also get into its locker on the Sunday.
  const lastDay = isForLocker && date.getDay() === SATURDAY ? shifted(date, 1) : date;
  return daysUntil(lastDay, shopDate()) < 0 ? '' : arrivalText(texts, day, isForLocker);
}
