/** The answers so far, by field code. */
export type Answers = Record<string, string | string[]>;

interface Option {
  value: string;
  label?: string;
  /** HTML */
  description?: string;
}

interface Field {
  code: string;
  name: string;
  /** HTML */
  description?: string;
  options?: Option[];
  /** Left out of the summary. */
  isHidden?: boolean;
  /** When it is asked; without this, always. */
  isAsked?: (answers: Answers) => boolean;
}

const isProduct = ({ complaint_area: area }: Answers) => !area || area === 'product';
const isDigital = ({ digital_product_issue: issue }: Answers) => issue !== undefined;
const isGoods = (answers: Answers) => isProduct(answers) && !isDigital(answers);
const YES_OR_NO: Option[] = [{ value: 'Tak' }, { value: 'Nie' }];

/** All that a complaint may ask. Drafts and filed complaints are both shown by this table. */
const FIELDS: Field[] = [
  {
    code: 'complaint_area',
    name: 'Czego dotyczy reklamacja?',
    options: [
      { value: 'product', label: 'Produktu' },
      { value: 'service', label: 'Usługi' },
      { value: 'delivery', label: 'Dostawy' },
      { value: 'pickup_pos', label: 'Odbioru w sklepie' },
    ],
  },
  {
    code: 'selected_path',
    name: 'Sposób zgłoszenia',
    options: [{ value: 'product_not_working' }, { value: 'simplified_complaint' }],
    isHidden: true,
  },
  {
    code: 'complaint_reason',
    name: 'Co się stało?',
    options: [
      { value: 'Produkt nie działa' },
      { value: 'Produkt dotarł uszkodzony' },
      { value: 'Brakuje części' },
      { value: 'Produkt różni się od opisu' },
    ],
    isAsked: isProduct,
  },
  {
    code: 'claim_type_info',
    name: 'Rodzaje roszczeń',
    description: '<p>Masz do wyboru dwie drogi. Możesz pójść każdą z nich, nawet jedną po drugiej.</p>',
    options: [
      {
        value: 'warranty',
        label: 'Niezgodność towaru z umową',
        description:
          '<p>Odpowiada <strong>sprzedawca</strong>, przez 2 lata od wydania produktu. Możesz żądać naprawy lub wymiany, a potem obniżenia ceny albo zwrotu pieniędzy.</p>',
      },
      {
        value: 'guarantee',
        label: 'Gwarancja',
        description:
          '<p>Odpowiada <strong>gwarant</strong>, zwykle producent, na warunkach z karty gwarancyjnej. Zgłoszenie możemy przekazać za Ciebie.</p>',
      },
    ],
    isHidden: true,
  },
  {
    code: 'claim_type',
    name: 'Rodzaj roszczenia',
    options: [
      { value: 'Niezgodność towaru z umową', description: '<p>Odpowiada sprzedawca, przez 2 lata.</p>' },
      { value: 'Gwarancja', description: '<p>Odpowiada producent, na warunkach z karty gwarancyjnej.</p>' },
    ],
    isAsked: isGoods,
  },
  {
    code: 'digital_product_issue',
    name: 'Na czym polega problem',
    options: [{ value: 'Kod nie działa' }, { value: 'Nie mam kodu' }, { value: 'Inny problem' }],
    isAsked: isDigital,
  },
  { code: 'description', name: 'Opis' },
  { code: 'fault_date', name: 'Data zauważenia usterki', isAsked: isGoods },
  {
    code: 'expected_solution',
    name: 'Oczekiwane rozwiązanie',
    options: [
      { value: 'Naprawa produktu' },
      { value: 'Wymiana produktu na nowy' },
      { value: 'Zwrot produktu i pieniędzy' },
    ],
    isAsked: isGoods,
  },
  {
    code: 'agree_to_repair',
    name: 'Czy zgadzasz się na naprawę, jeśli wymiana nie będzie możliwa?',
    options: YES_OR_NO,
    isAsked: ({ expected_solution: solution }) => solution === 'Wymiana produktu na nowy',
  },
  {
    code: 'agree_to_replacement',
    name: 'Czy zgadzasz się na wymianę, jeśli naprawa nie będzie możliwa?',
    options: YES_OR_NO,
    isAsked: ({ expected_solution: solution }) => solution === 'Naprawa produktu',
  },
  { code: 'serial_number', name: 'Numer seryjny', isAsked: isGoods },
  { code: 'serial_number_not_exists', name: 'Nie mogę znaleźć numeru seryjnego', isAsked: isGoods },
  { code: 'bank_account_number', name: 'Numer konta' },
  { code: 'bank_account_number_not_exists', name: 'Nie mam konta bankowego' },
  {
    code: 'transport_code',
    name: 'Dostarczenie i odbiór produktu',
    options: [
      { value: 'complaint_courier', label: 'Kurier odbierze produkt' },
      { value: 'complaint_parcel_locker', label: 'Automat paczkowy' },
      { value: 'complaint_stationary_shop', label: 'Oddam produkt w sklepie' },
      { value: 'complaint_home_service', label: 'Serwis w domu' },
    ],
    isAsked: isGoods,
  },
  { code: 'preferred_pickup_date', name: 'Dzień odbioru', isAsked: isGoods },
  { code: 'preferred_onsite_repair_date', name: 'Dzień naprawy', isAsked: isGoods },
  {
    code: 'whats_next_info',
    name: 'Co dalej?',
    options: [{ value: 'next', description: '<p>Odpowiemy najpóźniej 14 dni od zgłoszenia.</p>' }],
    isHidden: true,
  },
];

export function isField(code: string): boolean {
  return FIELDS.some((field) => field.code === code);
}

/** What is asked of whoever has answered so. */
export function fieldsFor(answers: Answers) {
  return FIELDS.filter(({ isAsked }) => isAsked?.(answers) ?? true).map(
    ({ code, name, description = '', options = [], isHidden = false }) => ({
      code,
      name,
      description,
      options: options.map(({ value, label = value, description: text = '' }) => ({ value, label, description: text })),
      visible: !isHidden,
    }),
  );
}
