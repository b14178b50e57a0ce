import type { TranslationService } from '@/framework/translation/TranslationService';

/** The platform sends some names in capitals. */
export function groupNameOf(name: string): string {
  return name.charAt(0).toUpperCase() + name.slice(1).toLowerCase();
}

/** "2 lata", "1,5 roku". */
export function yearsText(translations: TranslationService, years: number, key = 'Product.Warranty.Year.V2'): string {
  if (Number.isInteger(years)) return translations.translateChoice(key, years, { year: years });
  return translations.translate('Product.Warranty.YearFraction', { year: String(years).replace('.', ',') });
}

/** "na 1, 2 lub 3 lata"; empty without any period. */
export function periodText(translations: TranslationService, years: number[]): string {
  const last = years.at(-1);
  if (last === undefined) return '';
  const before = years.slice(0, -1).join(', ');
  const or = before && `${before} ${translations.translate('PreCart.Or')} `;
  return `${translations.translate('PreCart.To')} ${or}${yearsText(translations, last)}`;
}

export function paymentVariantOf(isInstallment: boolean): string {
  return isInstallment ? 'Płatność miesięczna' : 'Płatność jednorazowa';
}
