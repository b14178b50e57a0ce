import type { DeliveryCalendarDay } from '@/services/delivery/contract/records';

const SOFT_GREEN = '#20860733';
const NEAR_DAYS = ['is-weekend', 'is-saturday', 'is-tomorrow', 'is-dayAfterTomorrow'];

/** The platform colours a day's postscript, by a colour or by one of its names for one. */
export function postscriptColours(day: DeliveryCalendarDay, isDark: boolean) {
  const { day_color: name, day_text_color: text } = day;
  const isToday = name === 'is-today';
  const [backgroundColor, color] = !name
    ? [day.is_combined_day ? SOFT_GREEN : undefined, isDark ? '#F6F6F6' : '#333']
    : isDark
      ? [isToday ? '#22C55A' : '#B7CCB2', '#222']
      : isToday
        ? ['#208607', '#fff']
        : [NEAR_DAYS.includes(name) ? SOFT_GREEN : name, '#333'];
  return { backgroundColor, color: text || color };
}
