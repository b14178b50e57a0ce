import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import type { TranslationService } from '@/framework/translation/TranslationService';

type NameStyle = 'narrow' | 'short' | 'long';

const MONTHS = Array.from({ length: 12 }, (_, month) => month);
/** A Sunday. */
const [YEAR, MONTH, SUNDAY] = [2023, 0, 1];

/** The calendar in the customer's language. Months count from 0. */
export class DateUtilsService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;

  get locale(): string {
    return this.gTranslationService.currentLang;
  }

  /** From Sunday on, or from so many days later. */
  getDayNames(style: NameStyle, offset = 0): string[] {
    const days = Array.from({ length: 7 }, (_, day) => new Date(YEAR, MONTH, SUNDAY + offset + day));
    return days.map((day) => day.toLocaleDateString(this.locale, { weekday: style }));
  }

  getMonthNames(style: NameStyle): string[] {
    return MONTHS.map((month) => {
      const name = new Date(YEAR, month).toLocaleDateString(this.locale, { month: style });
      return name.charAt(0).toUpperCase() + name.slice(1);
    });
  }

  getAmountDaysInMonth(month: number, year: number): number {
    return new Date(year, month + 1, 0).getDate();
  }

  /** All of them, the first so many, or with a negative limit the last. */
  getMonthDays(month: number, year: number, limit: number | null = null): number[] {
    const days = Array.from({ length: this.getAmountDaysInMonth(month, year) }, (_, index) => index + 1);
    if (limit === null) return days;
    return limit < 0 ? days.slice(limit) : days.slice(0, limit);
  }
}
