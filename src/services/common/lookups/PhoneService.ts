import { Korvo } from '@/framework/identifiers';
import { inject } from '@/framework/ioc';
import { Reactive } from '@/framework/state/stateProperties';
import type { TranslationService } from '@/framework/translation/TranslationService';
import { Common } from '../identifiers';
import type { PhonePrefixData, PhoneRepository } from './PhoneRepository';

const POLAND = '+48';

/** Country by prefix, in the order in which forms offer them. */
const COUNTRIES: [prefix: string, nameKey: string][] = [
  [POLAND, 'PhonePrefix.Poland'],
  ['+43', 'PhonePrefix.Austria'],
  ['+32', 'PhonePrefix.Belgium'],
  ['+359', 'PhonePrefix.Bulgaria'],
  ['+385', 'PhonePrefix.Croatia'],
  ['+357', 'PhonePrefix.Cyprus'],
  ['+420', 'PhonePrefix.CzechRepublic'],
  ['+45', 'PhonePrefix.Denmark'],
  ['+372', 'PhonePrefix.Estonia'],
  ['+358', 'PhonePrefix.Finland'],
  ['+33', 'PhonePrefix.France'],
  ['+30', 'PhonePrefix.Greece'],
  ['+34', 'PhonePrefix.Spain'],
  ['+31', 'PhonePrefix.Netherlands'],
  ['+353', 'PhonePrefix.Ireland'],
  ['+354', 'PhonePrefix.Iceland'],
  ['+423', 'PhonePrefix.Lichtenstein'],
  ['+370', 'PhonePrefix.Lithuania'],
  ['+352', 'PhonePrefix.Luxembourg'],
  ['+371', 'PhonePrefix.Latvia'],
  ['+356', 'PhonePrefix.Malta'],
  ['+49', 'PhonePrefix.Germany'],
  ['+47', 'PhonePrefix.Norway'],
  ['+351', 'PhonePrefix.Portugal'],
  ['+40', 'PhonePrefix.Romania'],
  ['+421', 'PhonePrefix.Slovakia'],
  ['+386', 'PhonePrefix.Slovenia'],
  ['+46', 'PhonePrefix.Sweden'],
  ['+36', 'PhonePrefix.Hungary'],
  ['+44', 'PhonePrefix.UnitedKingdom'],
  ['+39', 'PhonePrefix.Italy'],
];

/** The countries from which customers call, and how numbers are written. */
export class PhoneService {
  @inject(Korvo.TranslationService) readonly gTranslationService!: TranslationService;
  @inject(Common.PhoneRepository) readonly gPhoneRepository!: PhoneRepository;

  readonly defaultPhonePrefix = POLAND;

  @Reactive() readonly state = { prefixData: [] as PhonePrefixData[] };

  /** The chosen prefixes; a form with several numbers gives each a place of its own. */
  @Reactive() private readonly fChosen: Record<string, string> = {};

  get phoneSelectOptions(): { label: string; value: string }[] {
    return COUNTRIES.map(([value, nameKey]) => ({
      label: `${this.gTranslationService.translate(nameKey)} (${value})`,
      value,
    }));
  }

  get phoneSelectOptionsWithShortLabel(): { label: string; value: string }[] {
    return COUNTRIES.map(([value]) => ({ label: value, value }));
  }

  /** Loads what numbers of each country look like. */
  async phonePrefixesValidators(): Promise<void> {
    if (this.state.prefixData.length === 0) this.state.prefixData = await this.gPhoneRepository.getPrefixes();
  }

  setPrefix(prefix: string, place = ''): void {
    this.fChosen[place] = prefix;
  }

  /** Of the chosen prefix; an empty record while nothing is known of it. */
  getPrefixData(place = ''): Partial<PhonePrefixData> {
    return this.state.prefixData.find(({ prefix }) => prefix === this.fChosen[place]) ?? {};
  }

  /** "+48 501 234 567"; a text that is no number stays as it is. */
  formatPhoneNumber(text = '', prefix = ''): string {
    const [, ownPrefix = '', number] = /^(\+48)?(\d+)$/.exec(text.replace(/[\s-]/g, '')) ?? [];
    if (!number) return text;
    return `${prefix || ownPrefix} ${number.replace(/\d{3}(?=\d)/g, '$& ')}`.trim();
  }
}
