import { inject } from '@/framework/ioc';
import { Common } from '../identifiers';
import { tidyAmount } from './tidyAmount';
import type { WebsiteService } from './WebsiteService';

export interface PriceOptions {
  /** Digits after the decimal separator. */
  precision: number;
  decimal: string;
  thousand: string;
  /** "%v" is the number, "%s" the currency's sign. */
  format: string;
}

export interface FormattedPrice {
  /** The whole part, in groups of three digits. */
  units: string;
  /** Absent when the price is shown without them. */
  cents?: string;
  /** The currency's sign. */
  currency: string;
  formattedPrice: string;
  separator: string;
}

const NARROW_SPACE = '\u202F';
const DEFAULTS: PriceOptions = { precision: 2, decimal: ',', thousand: NARROW_SPACE, format: '%v %s' };
const CURRENCY_SIGNS: Record<string, string> = { PLN: 'zł', EUR: 'Eur', CZK: 'Kč' };

/** Shows amounts, which travel as whole grosze, the way the shop writes them. */
export class PriceService {
  @inject(Common.WebsiteService) readonly gWebsiteService!: WebsiteService;

  getDefaultCurrency(): string {
    return this.gWebsiteService.currency;
  }

  getDefaultPriceOptions(): PriceOptions {
    return { ...DEFAULTS };
  }

  getCurrencyMapping(code: string): string {
    return CURRENCY_SIGNS[code] ?? code;
  }

  /** Fractions of a grosz are dropped. With `hideZeroCents` a whole amount is shown without cents. */
  formatPrice(
    amount: number | string | null | undefined,
    currencyCode: string = this.getDefaultCurrency(),
    options: Partial<PriceOptions> = {},
    hideZeroCents = false,
  ): FormattedPrice {
    const { precision, decimal, thousand, format } = { ...this.getDefaultPriceOptions(), ...options };
    const grosze = Math.trunc(Number(amount ?? 0));
    const digits = hideZeroCents ? (grosze % 100 ? 2 : 0) : precision;

    const [whole, cents] = (grosze / 100).toFixed(digits).split('.');
    const units = whole.replace(/\B(?=(\d{3})+$)/g, () => thousand);
    const number = cents ? units + decimal + cents : units;
    const currency = this.getCurrencyMapping(currencyCode);
    const formattedPrice = format.replace('%v', () => number).replace('%s', () => currency);
    return { units, cents, currency, formattedPrice, separator: decimal };
  }

  priceToString(amount: number | string | null | undefined, currencyCode?: string): string {
    return this.formatPrice(amount, currencyCode).formattedPrice;
  }

  /** The grosze of a price that was formatted with its cents. */
  unformatPrice(text: string): number {
    return Number(text.replace(/[^\d.-]/g, ''));
  }

  /** A number with the form of its noun: "22 złote". */
  getLabel(number: string, [one, few, many]: [string, string, string]): string {
    if (number === '1') return `${number} ${one}`;
    return `${number} ${/(^|[^1])[2-4]$/.test(number) ? few : many}`;
  }

  /** What a screen reader says: "2 złote i 50 groszy". */
  getAriaPriceLabel({ units, cents }: Pick<FormattedPrice, 'units' | 'cents'>): string {
    const label = this.getLabel(units, ['złoty', 'złote', 'złotych']);
    return cents && cents !== '00' ? `${label} i ${this.getLabel(cents, ['grosz', 'grosze', 'groszy'])}` : label;
  }

  isSixDigitPrice({ units }: Pick<FormattedPrice, 'units'>): boolean {
    return units.replace(/\s/g, '').length === 6;
  }

  /** The grosze of a price that somebody typed: "1 234,56 zł" or "12". */
  convertPriceToInt(text: string): number {
    const [whole, fraction = ''] = tidyAmount(text).split(',');
    return Number(whole) * 100 + Number(fraction.padEnd(2, '0'));
  }
}
