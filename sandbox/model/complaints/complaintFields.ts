/*
 * Decides which questions a complaint asks, by testing one table of fields against facts worked
 * out from the draft and the world. The facts are computed anew for each use, and the table,
 * filtered by them in its own order, serves to list the questions, to find required ones without
 * an answer and to delete answers whose question is gone. Some answers decide whether others are
 * asked, so stale ones have to be dropped before the open questions are counted.
 */
import type { ComplaintDraft, Moment, World } from '../../world';
import { RETAILER } from '../cart/basket';
import { markedButton } from '../shop/editorButton';
import { isLate, orderOf, productOfDraft } from './complaintItems';
import { transportsFor } from './complaintTransports';

/** The answers so far, by field code. */
type Answers = ComplaintDraft['fields'];
/**
 * Just the parts of a draft that the facts are drawn from, so whatever has these four can be
 * passed.
 */
type Asked = Pick<ComplaintDraft, 'order' | 'purchase' | 'offer' | 'fields'>;

interface Option {
  value: string;
  label?: string;
  /** HTML */
  description?: string;
}

interface Field {
  /**
   * Also the key of the answer in the draft. The codes of the two preferred dates and of
   * fault_date are matched by name in daysFor too, so a rename has to reach both places.
   */
  code: string;
  name: string;
  /** HTML */
  description?: string;
  /**
   * A function where the choices or their texts depend on the facts. It runs only when the fields
   * are listed, with the same facts that decided whether to ask.
   */
  options?: Option[] | ((facts: Facts) => Option[]);
  /** Left out of the summary. */
  isHidden?: boolean;
  /** When it is asked; without this, always. */
  isAsked?: (facts: Facts) => boolean;
  /** Nobody can file the complaint without an answer. */
  isRequired?: boolean;
}

/**
 * What decides which questions there are. The way that the application takes, its "selected_path", isn't among them:
 * it follows from the same facts.
 */
interface Facts {
  /**
   * An unanswered question reads as an empty string in these four, except that the area falls back
   * to 'product'.
   */
  area: string;
  reason: string;
  claim: string;
  solution: string;
  answers: Answers;
  isDigital: boolean;
  isLate: boolean;
  isSellers: boolean;
  transports: string[];
}

/**
 * Each text is at once what customers read and what is stored as the answer, and the conditions
 * below compare with it. After a change of wording, drafts that hold the old text no longer match.
 */
export const Reason = {
  NOT_WORKING: 'Produkt nie działa',
  DAMAGED: 'Produkt dotarł uszkodzony',
  PARTS_MISSING: 'Brakuje części',
  DIFFERENT: 'Produkt różni się od opisu',
  BEYOND_REPAIR: 'Serwis stwierdził, że produktu nie da się naprawić',
} as const;
const STATEMENT = 'Oświadczenie serwisowe';
const [REPAIR, REPLACEMENT, MONEY_BACK] = [
  'Naprawa produktu',
  'Wymiana produktu na nowy',
  'Zwrot produktu i pieniędzy',
];
/**
 * The stored 'Nie' is compared literally in the condition of agree_to_replacement.
 */
const YES_OR_NO: Option[] = [{ value: 'Tak' }, { value: 'Nie' }];

/**
 * Keyed by the option values of complaint_area. An area without an entry here gets an empty list
 * of reasons.
 */
const REASONS: Record<string, string[]> = {
  product: Object.values(Reason),
  delivery: ['Paczka nie dotarła', 'Paczka dotarła później', 'Kurier zostawił paczkę gdzie indziej'],
  service: ['Usługa nie została wykonana', 'Usługa została wykonana źle', 'Opłata jest za wysoka'],
  pickup_pos: ['Zamówienia nie było w sklepie', 'Odbiór trwał bardzo długo', 'Dostałem cudze zamówienie'],
};

const isProduct = ({ area }: Facts) => area === 'product';
const isGoods = (facts: Facts) => isProduct(facts) && !facts.isDigital;
/**
 * Goods without a reason yet count as broken, so a fresh draft is asked for its fault_date.
 * Choosing 'Brakuje części' then takes that question away again.
 */
const isBroken = (facts: Facts) => isGoods(facts) && (!facts.reason || facts.reason === Reason.NOT_WORKING);
const hasChoice = (facts: Facts) => isGoods(facts) && facts.reason !== Reason.BEYOND_REPAIR;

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
  { code: 'selected_path', name: 'Sposób zgłoszenia', options: (facts) => [{ value: pathFor(facts) }], isHidden: true },
  {
    code: 'complaint_reason',
    name: 'Co się stało?',
    // For a digital product these two reasons replace the list of its area.
    options: ({ area, isDigital }) =>
      (isDigital ? [Reason.NOT_WORKING, Reason.DIFFERENT] : (REASONS[area] ?? [])).map((value) => ({ value })),
    isRequired: true,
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
    // The facts hold the reason, so the choice here changes with it: after 'Serwis stwierdził, że
    // produktu nie da się naprawić' the service's statement is the one option left.
    options: ({ reason }) =>
      reason === Reason.BEYOND_REPAIR
        ? [{ value: STATEMENT, description: '<p>Dołącz dokument, który wystawił serwis.</p>' }]
        : [
            { value: 'Niezgodność towaru z umową', description: '<p>Odpowiada sprzedawca, przez 2 lata.</p>' },
            { value: 'Gwarancja', description: '<p>Odpowiada producent, na warunkach z karty gwarancyjnej.</p>' },
          ],
    isAsked: isGoods,
    isRequired: true,
  },
  {
    code: 'digital_product_issue',
    name: 'Na czym polega problem',
    options: [{ value: 'Kod nie działa' }, { value: 'Nie mam kodu' }, { value: 'Inny problem' }],
    isAsked: ({ isDigital }) => isDigital,
    isRequired: true,
  },
  { code: 'description', name: 'Opis' },
  {
    code: 'description_additional_info',
    name: 'Wskazówka',
    options: [{ value: 'hint', description: 'Im więcej napiszesz, tym szybciej odpowiemy.' }],
    isHidden: true,
  },
  {
    code: 'description_info',
    name: 'Co warto napisać?',
    options: [
      { value: 'since', label: 'od kiedy i jak często to się dzieje' },
      { value: 'tried', label: 'co już udało Ci się sprawdzić' },
      { value: 'words', label: 'co pokazuje ekran, słowo w słowo' },
    ],
    isAsked: isBroken,
    isHidden: true,
  },
  { code: 'fault_date', name: 'Data zauważenia usterki', isAsked: isBroken, isRequired: true },
  {
    code: 'expected_solution',
    name: 'Oczekiwane rozwiązanie',
    // Money back is left out only under 'Gwarancja'. While the claim is still unanswered, all
    // three solutions are offered.
    options: ({ claim }) =>
      [REPAIR, REPLACEMENT, ...(claim === 'Gwarancja' ? [] : [MONEY_BACK])].map((value) => ({ value })),
    isAsked: hasChoice,
    isRequired: true,
  },
  {
    code: 'agree_to_repair',
    name: 'Czy zgadzasz się na naprawę, jeśli to rozwiązanie nie będzie możliwe?',
    options: YES_OR_NO,
    // Needs a chosen solution: an empty one is in neither place of the list, so the question waits
    // until expected_solution is answered.
    isAsked: (facts) => hasChoice(facts) && [REPLACEMENT, MONEY_BACK].includes(facts.solution),
    isRequired: true,
  },
  {
    code: 'agree_to_replacement',
    name: 'Czy zgadzasz się na wymianę, jeśli naprawa nie będzie możliwa?',
    options: YES_OR_NO,
    // Whoever wants the money back and no repair may still take a new one.
    isAsked: (facts) =>
      hasChoice(facts) &&
      (facts.solution === REPAIR || (facts.solution === MONEY_BACK && facts.answers.agree_to_repair === 'Nie')),
    isRequired: true,
  },
  { code: 'serial_number', name: 'Numer seryjny', isAsked: isGoods },
  { code: 'serial_number_not_exists', name: 'Nie mogę znaleźć numeru seryjnego', isAsked: isGoods },
  {
    code: 'bank_account_number',
    name: 'Numer konta',
    description: '<p>Przyda się, jeśli zwrócimy pieniądze.</p>',
    isAsked: isProduct,
  },
  { code: 'bank_account_number_not_exists', name: 'Nie mam konta bankowego', isAsked: isProduct },
  {
    code: 'transport_code',
    name: 'Dostarczenie i odbiór produktu',
    options: [
      { value: 'complaint_courier', label: 'Kurier odbierze produkt' },
      { value: 'complaint_parcel_locker', label: 'Automat paczkowy' },
      { value: 'complaint_stationary_shop', label: 'Oddam produkt w sklepie' },
      { value: 'complaint_home_service', label: 'Serwis w domu' },
      { value: 'complaint_digital', label: 'Nic nie trzeba oddawać' },
    ],
    // The list comes from transportsFor and is empty without a draft, in which case neither this
    // question nor the requirement to answer it applies.
    isAsked: ({ transports }) => transports.length > 0,
    isRequired: true,
  },
  {
    code: 'preferred_pickup_date',
    name: 'Dzień odbioru',
    isAsked: ({ answers }) => answers.transport_code === 'complaint_courier',
    isRequired: true,
  },
  {
    code: 'preferred_onsite_repair_date',
    name: 'Dzień naprawy',
    // Unlike the courier's day this one isn't required, so missingAnswers doesn't report it when
    // it is empty.
    isAsked: ({ answers }) => answers.transport_code === 'complaint_home_service',
  },
  {
    code: 'whats_next_info',
    name: 'Co dalej?',
    options: (facts) => [{ value: 'next', description: nextStepsOf(facts) }],
    isHidden: true,
  },
];

/**
 * Tells only whether the table knows the code, not whether the question is asked in a given
 * complaint.
 */
export function isField(code: string): boolean {
  return FIELDS.some((field) => field.code === code);
}

/** What is asked of whoever has answered so. Without a complaint, all that it might. */
export function fieldsFor(world: World, draft: Asked | undefined, now: Moment) {
  const facts = factsOf(world, draft, now);
  // Hidden fields stay in the result with visible set to false, since they carry texts and the
  // path. An option without a label shows its value, so 'Tak' is both.
  return askedOf(facts).map(({ code, name, description = '', options = [], isHidden = false }) => ({
    code,
    name,
    description,
    options: (typeof options === 'function' ? options(facts) : options).map(
      ({ value, label = value, description: text = '' }) => ({ value, label, description: text }),
    ),
    visible: !isHidden,
  }));
}

/** An answer ends with its question. Each may end others. */
export function dropStaleAnswers(world: World, draft: Asked, now: Moment): void {
  // One pass isn't enough, because the facts still hold the answers that it is about to delete. If
  // no transport is left, the first pass drops transport_code, the second the
  // preferred_pickup_date that hung on 'complaint_courier', and the third finds nothing and ends
  // the loop. Each repeated pass has removed at least one answer, so it can't run forever. The
  // draft itself is changed.
  for (let isStale = true; isStale;) {
    const asked = new Set(askedOf(factsOf(world, draft, now)).map(({ code }) => code));
    const stale = Object.keys(draft.fields).filter((code) => !asked.has(code));
    for (const code of stale) delete draft.fields[code];
    isStale = stale.length > 0;
  }
}

/** The questions without which nobody can say what to do. */
export function missingAnswers(world: World, draft: Asked, now: Moment): string[] {
  // A missing answer, an empty text and an empty list all count as unanswered. Call
  // dropStaleAnswers first: a leftover transport_code would still make the pickup day required.
  return askedOf(factsOf(world, draft, now))
    .filter(({ code, isRequired }) => isRequired && !draft.fields[code]?.length)
    .map(({ code }) => code);
}

function askedOf(facts: Facts): Field[] {
  // A field without a condition gives undefined, which becomes true; a condition's own false is
  // kept.
  return FIELDS.filter(({ isAsked }) => isAsked?.(facts) ?? true);
}

function factsOf(world: World, draft: Asked | undefined, now: Moment): Facts {
  // This is the draft's own object, not a copy, so conditions that read answers directly see what
  // the draft holds.
  const answers = draft?.fields ?? {};
  const answer = (code: string) => String(answers[code] ?? '');
  // Without a draft these describe an unanswered complaint about a product that is not digital,
  // not late and not from another seller.
  return {
    area: answer('complaint_area') || 'product',
    reason: answer('complaint_reason'),
    claim: answer('claim_type'),
    solution: answer('expected_solution'),
    answers,
    isDigital: Boolean(draft && productOfDraft(world, draft)?.traits?.electronic),
    isLate: Boolean(draft && isLate(world, draft, now)),
    isSellers: Boolean(draft && (orderOf(world, draft)?.seller ?? RETAILER) !== RETAILER),
    transports: draft ? transportsFor(world, draft).map(({ code }) => code) : [],
  };
}

/** The application knows the two buttons, and fills in the seller's name. */
function nextStepsOf({ isSellers, answers }: Facts): string {
  // The seller comes before the transport: for another seller's order the shop hint isn't given
  // even if 'complaint_stationary_shop' was chosen.
  if (isSellers) {
    const rules = markedButton('Zasady sprzedawcy', 'class="seller-info-trigger"');
    return `<p>Reklamacją zajmie się <strong>{{sellerName}}</strong> i odpowie najpóźniej za 14 dni.</p>${rules}`;
  }
  if (answers.transport_code === 'complaint_stationary_shop') {
    const shops = markedButton('Znajdź sklep', 'id="button-pos-modal"');
    return `<p>Oddaj produkt w dowolnym sklepie i pokaż tam kod reklamacji.</p>${shops}`;
  }
  return '<p>Odpowiemy najpóźniej 14 dni od zgłoszenia.</p>';
}

/**
 * The first match wins, so lateness outranks the area. Digital products are named apart because
 * isBroken covers goods only; they take 'product_not_working' whatever the reason. Goods with
 * 'Brakuje części' end in 'fast_service', while goods with no reason yet start in
 * 'product_not_working'.
 */
function pathFor(facts: Facts): string {
  if (facts.isLate) return 'marketplace_incident_time_exceeded';
  if (!isProduct(facts)) return 'simplified_complaint';
  return facts.isDigital || isBroken(facts) ? 'product_not_working' : 'fast_service';
}
