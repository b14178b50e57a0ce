import type { TranslationService } from '@/framework/translation/TranslationService';
import { shopDate } from '@/services/common/shopTime';
import { dateOf, daysUntil } from '@/services/delivery/calendar/calendarDays';
import { arrivalText } from '@/services/delivery/calendar/dayLabels';
import { pointKindOf } from '@/services/delivery/contract/transportCodes';

/** "we wtorek, 17 marca", as the checkout has said it; nothing for a day that is over, or that nobody has named. */
export function arrivalInWords(
  texts: Pick<TranslationService, 'translate'>,
  day?: string | null,
  transport?: string,
): string {
  const isOver = !day || daysUntil(dateOf(day), shopDate()) < 0;
  return isOver ? '' : arrivalText(texts, day, pointKindOf(transport) === 'inpost');
}
