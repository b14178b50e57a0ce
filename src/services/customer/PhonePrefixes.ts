/**
 * Holds the dialling prefixes that the forms of addresses offer, as plain data without any logic.
 * Poland stands first, and its '+48' is written a second time in DefaultPhonePrefix, so a change
 * to one has to be made in the other too. The remaining entries are sorted neither by code nor by
 * value; sorting them would change what the customer sees. Each code occurs once and can serve as
 * a key. The list can't be added to through its type, but the fields of an entry are not readonly,
 * and every reader shares the same objects.
 */
export interface PhonePrefix {
  /** Of the country, in small letters. */
  code: string;
  /** The key of the country's name. */
  label: string;
  /**
   * Text with its plus sign, and not unique: 'xi' and 'gb' both have '+44', so a search by value
   * stops at 'xi'.
   */
  value: string;
}

/** What the forms of addresses begin with. */
export const DefaultPhonePrefix = { prefix: '+48' } as const;

/** In the order in which the forms of addresses offer them. */
export const PhonePrefixes: readonly PhonePrefix[] = [
  { code: 'pl', label: 'PhonePrefix.Poland', value: '+48' },
  { code: 'at', label: 'PhonePrefix.Austria', value: '+43' },
  { code: 'be', label: 'PhonePrefix.Belgium', value: '+32' },
  { code: 'bg', label: 'PhonePrefix.Bulgaria', value: '+359' },
  { code: 'hr', label: 'PhonePrefix.Croatia', value: '+385' },
  { code: 'cy', label: 'PhonePrefix.Cyprus', value: '+357' },
  { code: 'cz', label: 'PhonePrefix.CzechRepublic', value: '+420' },
  { code: 'dk', label: 'PhonePrefix.Denmark', value: '+45' },
  { code: 'ee', label: 'PhonePrefix.Estonia', value: '+372' },
  { code: 'fi', label: 'PhonePrefix.Finland', value: '+358' },
  { code: 'fr', label: 'PhonePrefix.France', value: '+33' },
  { code: 'gr', label: 'PhonePrefix.Greece', value: '+30' },
  { code: 'es', label: 'PhonePrefix.Spain', value: '+34' },
  { code: 'nl', label: 'PhonePrefix.Netherlands', value: '+31' },
  { code: 'ie', label: 'PhonePrefix.Ireland', value: '+353' },
  { code: 'xi', label: 'PhonePrefix.NorthernIreland', value: '+44' },
  { code: 'is', label: 'PhonePrefix.Iceland', value: '+354' },
  { code: 'li', label: 'PhonePrefix.Lichtenstein', value: '+423' },
  { code: 'lt', label: 'PhonePrefix.Lithuania', value: '+370' },
  { code: 'lu', label: 'PhonePrefix.Luxembourg', value: '+352' },
  { code: 'lv', label: 'PhonePrefix.Latvia', value: '+371' },
  { code: 'mt', label: 'PhonePrefix.Malta', value: '+356' },
  { code: 'de', label: 'PhonePrefix.Germany', value: '+49' },
  { code: 'no', label: 'PhonePrefix.Norway', value: '+47' },
  { code: 'pt', label: 'PhonePrefix.Portugal', value: '+351' },
  { code: 'ro', label: 'PhonePrefix.Romania', value: '+40' },
  { code: 'sk', label: 'PhonePrefix.Slovakia', value: '+421' },
  { code: 'si', label: 'PhonePrefix.Slovenia', value: '+386' },
  { code: 'se', label: 'PhonePrefix.Sweden', value: '+46' },
  { code: 'hu', label: 'PhonePrefix.Hungary', value: '+36' },
  { code: 'gb', label: 'PhonePrefix.UnitedKingdom', value: '+44' },
  { code: 'it', label: 'PhonePrefix.Italy', value: '+39' },
  { code: 'ua', label: 'PhonePrefix.Ukraine', value: '+380' },
];
