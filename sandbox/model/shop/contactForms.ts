/** A field of a form of the contact centre, as the platform sends it. */
export interface FormField {
  /**
   * `field` writes its number here as a string and `consent` writes `consent_` with an id. The
   * rules made by `when` hold the bare number instead, so the rule's 815 means the field named
   * "815", and a comparison has to convert one of them.
   */
  name: string;
  type: string;
  required?: boolean;
  value?: string;
  /**
   * Keyed by the label with the value on the right, as in `{ Firma: '0' }`, so two options can't
   * share a label. A rule of `when` names the value: 'zwrot', not 'Zwrot pieniędzy'. A label that
   * is a whole number would jump ahead of the others, as object keys do.
   */
  options?: Record<string, string>;
  /**
   * Filled for the group from `consents`, so code that looks for each checkbox has to go one level
   * down.
   */
  fields?: FormField[];
  /**
   * Its values are unknown to the compiler, so a misspelt key or a wrong value passes unnoticed.
   */
  html_options: Record<string, unknown>;
}

export interface ContactForm {
  /**
   * Not a key: forms 99 and 169 share 'zglos_blad'. The number in `CONTACT_FORMS` is what tells
   * forms apart.
   */
  type: string;
  /**
   * Some of these objects, such as `captcha` and `privacy`, stand in several forms at once.
   * Changing one in place would change it in the others too.
   */
  fields: FormField[];
  /** What is said to a form that has arrived. */
  thanks: string;
  /** Where the customer is led in place of that. */
  location?: string;
}

type Options = FormField['html_options'];

/**
 * The order of the spreads decides what can be overridden. `more` comes after `required: true`, so
 * `optional` wins, but before `html_options`, so options passed inside `more` are lost and belong
 * in `options`. The outer type and the one in `html_options` are separate: field 801 is a 'choice'
 * outside and a 'radio' inside, while 815 names no inner type and keeps 'text'.
 */
const field = (name: number, type: string, label: string, options: Options = {}, more: Partial<FormField> = {}) => ({
  name: String(name),
  type,
  required: true,
  ...more,
  html_options: { type: 'text', label, ...options },
});
/**
 * `kind` sets just the inner type: 807 is 'text' outside and 'email' in `html_options`. To reach
 * `more`, a caller passes `{}` for the options, as 811 does.
 */
const text = (name: number, label: string, kind = 'text', options: Options = {}, more: Partial<FormField> = {}) =>
  field(name, 'text', label, { type: kind, ...options }, more);
/**
 * Takes no `more`, so its result is required. Form 177 spreads the result and sets `required` to
 * false afterwards.
 */
const area = (name: number, label: string, options?: Options) => field(name, 'textarea', label, options);
const optional = { required: false };

/**
 * Differs from `field` in two ways: it isn't required unless the last argument says so, and `more`
 * goes into `html_options`, not onto the field. A required consent without further options
 * therefore needs `{}` before `true`, as 22 has. The text is HTML in `content`, while the label
 * stays empty.
 */
const consent = (id: number, kind: number, content: string, more: Options = {}, required = false): FormField => ({
  name: `consent_${id}`,
  type: 'checkbox',
  required,
  html_options: { consent_id: id, consent_display_type: kind, label: '', content, ...more },
});
/**
 * The name is fixed, so a form takes one group at most, with all its consents in it.
 */
const consents = (...fields: FormField[]) => ({ name: 'consentForm', type: 'consents', fields, html_options: {} });
/**
 * Not required, since the last argument is left out.
 */
const privacy = consent(
  21,
  3,
  '<p>Administratorem Twoich danych jest Quendrix S.A. Użyjemy ich, żeby Ci odpowiedzieć. Więcej w <a href="/polityka-prywatnosci">polityce prywatności</a>.</p>',
);
/**
 * Required by the default of `field`, under the same number, 901, in both forms that have it.
 */
const captcha = field(901, 'captcha', '');
/**
 * Has the number 999 in whichever form it stands, so no other field may take it. It is marked
 * optional because a check of required fields would otherwise ask the button for a value.
 */
const submit = (label: string, options?: Options) => field(999, 'submit', label, options, optional);
/** While the field has the value. */
const when = (action: string, other: number, value: string) => ({
  conditions: { action, conditions: { condition: 'AND', rules: [{ field: other, operator: 'equal', value }] } },
});

/**
 * Also the form's key in `CONTACT_FORMS`, so it must differ from the numbers written out there.
 */
export const EVERY_FIELD_FORM = 301;

/** Each with everything that a form can have would be tiresome, so one has it all. */
const everyField: FormField[] = [
  field(
    801,
    'choice',
    'Piszesz jako',
    { type: 'radio', class: 'force-update', field_code: 'are_you_consumer' },
    {
      options: { 'Osoba prywatna': '1', Firma: '0' },
      value: '1',
    },
  ),
  text(803, 'NIP', 'nip', { class: 'is-hidden' }, optional),
  text(805, 'Imię', 'name'),
  text(807, 'E-mail', 'email', { required_message: 'Bez adresu nie odpowiemy' }),
  text(809, 'Telefon', 'phone', { additional_information: '<p>Zadzwonimy między 8:00 a 18:00.</p>' }, optional),
  text(811, 'Kod pocztowy', 'postcode', {}, optional),
  text(813, 'Numer konta do zwrotu', 'account_number', when('require', 815, 'zwrot'), optional),
  field(
    815,
    'choice',
    'Temat',
    { placeholder: 'Wybierz temat' },
    {
      options: { 'Zwrot pieniędzy': 'zwrot', 'Pytanie o produkt': 'produkt', Inny: 'inny' },
    },
  ),
  text(817, 'Jaki to temat', 'text', when('show_and_require', 815, 'inny'), optional),
  text(819, 'Sprzedawca', 'marketplace_seller_id', when('hide', 815, 'zwrot'), optional),
  area(821, 'Wiadomość', { additional_information: '<p>Im dokładniej, tym szybciej pomożemy.</p>' }),
  field(
    823,
    'choice',
    'Odpowiedź',
    { type: 'radio', field_code: 'check' },
    {
      ...optional,
      options: { 'Wolę rozmowę telefoniczną': 'telefon' },
    },
  ),
  field(825, 'file', 'Zdjęcia', {}, optional),
  field(827, 'hidden', '', { type: 'hidden' }, { ...optional, value: 'aplikacja' }),
  field(829, 'hidden', '', { type: 'product' }, optional),
  field(831, 'hidden', '', { type: 'html' }, optional),
  captcha,
  consents(
    consent(22, 1, 'Akceptuję <a href="/regulamin">regulamin</a> kontaktu.', {}, true),
    consent(
      23,
      1,
      `Zgadzam się, aby Quendrix po odpowiedzi zapytał mnie o jej ocenę: e-mailem, SMS-em albo przez telefon. ${'Zgodę mogę cofnąć w każdej chwili w ustawieniach konta, w sklepie lub pisząc do nas. '.repeat(3)}`,
      { shortContent: 'Chcę ocenić odpowiedź.' },
    ),
    privacy,
    consent(24, 2, 'Tej zgody nikt nie widzi.', {}, true),
    consent(25, 4, 'Tej także nie.', {}, true),
  ),
  submit('Wyślij', { additional_information: '<p>Odpowiadamy w ciągu jednego dnia roboczego.</p>' }),
];

/**
 * Promises one working day, as the note under the button of the form with every field does, so the
 * two change together. Form 12 promises an answer the same day and has its own text.
 */
const ANSWER = '<p>Dziękujemy za wiadomość. Odpowiemy w ciągu jednego dnia roboczego.</p>';

/** By their number. */
export const CONTACT_FORMS: Record<number, ContactForm> = {
  12: {
    type: 'contact',
    fields: [text(121, 'E-mail', 'email'), area(123, 'Pytanie'), consents(privacy), submit('Zapytaj')],
    thanks: '<p>Dziękujemy. Doradca odpisze jeszcze dziś.</p>',
  },
  99: {
    type: 'zglos_blad',
    fields: [
      text(257, 'E-mail', 'email'),
      text(259, 'Imię', 'name'),
      area(279, 'Co nie działa'),
      field(281, 'file', 'Zrzuty ekranu', {}, optional),
      consents(privacy),
      submit('Zgłoś błąd'),
    ],
    thanks: '<p>Dziękujemy. Zajmiemy się tym błędem.</p>',
  },
  169: {
    type: 'zglos_blad',
    fields: [area(2791, 'Co możemy poprawić'), consents(privacy), submit('Wyślij opinię')],
    thanks: '<p>Dziękujemy. Twoja opinia pomoże nam ulepszyć aplikację.</p>',
  },
  171: {
    type: 'contact',
    fields: [
      text(1711, 'Imię', 'name'),
      text(1713, 'E-mail', 'email'),
      text(1715, 'Numer zamówienia', 'text', {}, optional),
      area(1717, 'Wiadomość'),
      captcha,
      consents(privacy),
      submit('Wyślij'),
    ],
    thanks: ANSWER,
  },
  173: {
    type: 'illegal_content',
    fields: [
      text(1731, 'Imię i nazwisko', 'name'),
      text(1733, 'E-mail', 'email'),
      text(1735, 'Adres strony'),
      area(1737, 'Dlaczego ta treść jest nielegalna'),
      field(1739, 'file', 'Zdjęcia', {}, optional),
      consents(consent(26, 1, 'Zgłaszam w dobrej wierze, a podane informacje są prawdziwe.', {}, true), privacy),
      submit('Zgłoś treść'),
    ],
    thanks: '<p>Przyjęliśmy zgłoszenie. O decyzji napiszemy e-mailem.</p>',
  },
  175: {
    type: 'returns_complaints_marketplace',
    fields: [
      text(1751, 'Numer zamówienia'),
      text(1753, 'E-mail', 'email'),
      area(1755, 'Wiadomość do sprzedawcy'),
      field(1757, 'file', 'Zdjęcia', {}, optional),
      consents(privacy),
      submit('Wyślij do sprzedawcy'),
    ],
    thanks: '<p>Przekazaliśmy wiadomość. Sprzedawca ma 2 dni na odpowiedź.</p>',
  },
  177: {
    type: 'order_cancel_poll',
    fields: [
      field(
        1771,
        'choice',
        'Dlaczego rezygnujesz?',
        { type: 'radio' },
        {
          ...optional,
          options: {
            'Za długo czekam': 'czas',
            'Znalazłem taniej': 'cena',
            'Pomyliłem się przy zamówieniu': 'pomylka',
            'Inny powód': 'inny',
          },
        },
      ),
      { ...area(1773, 'Co się stało', when('show', 1771, 'inny')), required: false },
    ],
    thanks: '',
  },
  [EVERY_FIELD_FORM]: { type: 'kontakt', fields: everyField, thanks: ANSWER },
  303: {
    type: 'zapisy',
    fields: [text(3031, 'E-mail', 'email'), submit('Zapisz mnie')],
    thanks: '',
    location: '/lp,tydzien-prania',
  },
};
