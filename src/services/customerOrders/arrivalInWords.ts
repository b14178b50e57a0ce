import { endOfDay, isFuture } from 'date-fns';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { arrivalText } from '@/services/delivery/calendar/dayLabels';
import { pointKindOf } from '@/services/delivery/contract/transportCodes';

/** "we wtorek, 17 marca", as the checkout has said it; nothing for a day that is over, or that nobody has named. */
export function arrivalInWords(
  texts: Pick<TranslationService, 'translate'>,
  day?: string | null,
  transport?: string,
): string {
  return day && isFuture(endOfDay(new Date(day))) ? arrivalText(texts, day, pointKindOf(transport) === 'inpost') : '';
}
