import { describe, expect, it } from 'vitest';
import { isJoinedDay, isShownDay } from '@/services/common/joinedDays';
import texts from '@/texts/Common.json';
import type { DeliveryCalendarDay } from '../contract/records';
import { monthTitle } from './calendarDays';
import { arrivalText, shipmentDay, tileDate } from './dayLabels';

/** From Friday, 30 May 2025, on; "c" marks a combined day. */
function week(marks: string, calendar_id: number): DeliveryCalendarDay[] {
  const dates = ['2025-05-30', '2025-05-31', '2025-06-01T00:00:00+02:00', '2025-06-02'];
  return dates.map((day, id) => ({
    id,
    day,
    calendar_id,
    is_combined_day: marks[id] === 'c',
    disabled: false,
    active: false,
  }));
}

describe('calendar days', () => {
  it.each([
    ['----', 1, '30.05 31.05 1.06 2.06'],
    ['-cc-', 1, '30.05 31/1.06 2.06'],
    ['-c--', 0, '30.05 31.05/1.06 2.06'],
    ['--c-', 0, '30.05 31/1.06 2.06'],
  ])('%s of calendar %i have the tiles %s', (marks, calendar, tiles) => {
    const days = week(marks, calendar);
    const shown = days.flatMap(({ day }, index) =>
      isShownDay(days, index) ? tileDate(day, isJoinedDay(days, index)) : [],
    );
    expect(shown.join(' ')).toBe(tiles);
  });

  it('name each of their months once', () => {
    const days = week('', 1);
    expect([monthTitle(days), monthTitle(days.slice(0, 2))]).toEqual(['maj 2025/czerwiec 2025', 'maj 2025']);
  });

  it.each([
    ['2025-05-29', false, '29.05 - Czwartek', 'today', 'dziś, 29 maja'],
    ['2025-05-31', false, '31.05 - Sobota', 'dayAfterTomorrow', 'pojutrze, 31 maja'],
    ['2025-06-03', true, '03.06 - Wtorek', undefined, 'we wtorek, 3 czerwca'],
    ['2025-06-01', true, '31.05/01.06 - Sob./Niedz.', undefined, 'w weekend 31 maja – 1 czerwca'],
    ['2025-06-07', true, '07/08.06 - Sob./Niedz.', undefined, 'w weekend 7–8 czerwca'],
  ])('%s, chosen for a locker: %s, reads %s', (day, isLocker, text, near, inWords) => {
    const now = new Date(2025, 4, 29, 23, 50);
    const shown = shipmentDay(day, isLocker, now);
    expect([shown.text, shown.nearKey?.split('.').at(-1)]).toEqual([text, near]);
    const translate = (key: string, values?: Record<string, unknown>) =>
      (texts as Record<string, string>)[key].replace('{days}', String(values?.days));
    expect(arrivalText({ translate }, day, isLocker, now)).toBe(inWords);
  });
});
