/*
 * Keeps the topics of the help centre in one table and derives from it a tree of categories,
 * tiles, a flat list of questions and the HTML for the zones of the pages. Category ids are
 * computed from places in the table, which is how a question and its category in the tree agree
 * without a stored id. The questions are numbered once, as the module loads, and the texts of the
 * zones are built from those same objects. Moving a topic or a question therefore changes ids. The
 * HTML carries its own script, so it opens and closes without other code.
 */
import type { MenuItem } from '../../world';

/**
 * The answer is HTML that later gets a `<p>` around it. Inline tags such as `<strong>` fit, but a
 * block such as a list would end the paragraph early.
 */
type Questions = [question: string, answer: string][];

interface Topic {
  /**
   * Also a key: `FIRST_TILES` finds its tiles by this name, so renaming one of those topics means
   * changing it there too.
   */
  name: string;
  icon: string;
  /** Of its page; without one it has no tile. */
  link?: string;
  /** By the titles of its tabs, or of its parts: the text's zone with the questions in it. */
  parts: Record<string, { zone?: string; questions: Questions }>;
}

const HELP = '/centrum-pomocy';

/**
 * For a topic with a single part. 'platnosci' and 'payments' become the link
 * `/centrum-pomocy/platnosci` and the zone `help_center_payments`. Topics with two tabs, without a
 * zone or without questions are written out in full.
 */
const topic = (name: string, icon: string, link: string, zone: string, questions: Questions): Topic => ({
  name,
  icon,
  link: `${HELP}/${link}`,
  parts: { 'Najczęstsze pytania': { zone: `help_center_${zone}`, questions } },
});

/** The tiles of the help centre with the questions on their pages. */
export const HELP_TOPICS: Topic[] = [
  topic('Śledzenie zamówienia', 'delivery', 'sledzenie-zamowienia', 'track_order', [
    [
      'Gdzie jest moja paczka?',
      'Status zobaczysz w szczegółach zamówienia. Link do przewoźnika wysyłamy też e-mailem.',
    ],
    ['Kiedy przyjedzie kurier?', 'Rano w dniu dostawy dostaniesz SMS z dwugodzinnym przedziałem.'],
    ['Czy mogę zmienić adres dostawy?', 'Tak, dopóki nie spakujemy zamówienia. Potem adres zmieni kurier.'],
  ]),
  topic('Płatności', 'wallet', 'platnosci', 'payments', [
    ['Jak mogę zapłacić?', 'BLIK-iem, kartą, przelewem, na raty albo przy odbiorze. Pełną listę pokazuje koszyk.'],
    [
      'Płatność się nie udała. Co teraz?',
      'Zamówienie czeka na wpłatę 3 dni. Otwórz je w aplikacji i wybierz <strong>Zapłać ponownie</strong>.',
    ],
    [
      'Kiedy dostanę zwrot pieniędzy?',
      'W ciągu 14 dni, tą samą drogą, którą zapłacono. BLIK i karta trwają zwykle 2 dni.',
    ],
    ['Czy mogę podzielić płatność?', 'Tak. Kartą podarunkową zapłacisz część, a resztę dowolnym innym sposobem.'],
    ['Gdzie znajdę fakturę?', 'W szczegółach zamówienia i w e-mailu, który wysyłamy po wydaniu towaru.'],
    ['Co to są raty 0%?', 'Oddajesz dokładnie tyle, ile kosztuje produkt. Płatność rozkładamy na 10 miesięcy.'],
  ]),
  topic('Odbiór przesyłki', 'order', 'zasady-odbioru-przesylki', 'shipment_receive_rules', [
    [
      'Paczka jest uszkodzona. Co zrobić?',
      'Otwórz ją przy kurierze i spiszcie protokół. Bez niego też przyjmiemy zgłoszenie.',
    ],
    ['Jak długo paczka czeka w automacie?', 'Dwa dni. Potem możesz raz przedłużyć ten czas w aplikacji przewoźnika.'],
    ['Czy ktoś inny może odebrać zamówienie?', 'Tak, wystarczy, że poda kod odbioru.'],
  ]),
  topic('Montaż i instalacja', 'service', 'montaz-i-instalacja', 'assembly_and_installation', [
    ['Czy podłączycie pralkę?', 'Tak. Usługę wybierzesz przy produkcie, a technik przyjedzie razem z dostawą.'],
    ['Czy zabierzecie stary sprzęt?', 'Tak, bezpłatnie. Odłącz go i opróżnij przed naszym przyjazdem.'],
  ]),
  topic('Gwarancje', 'menu-safety', 'gwarancje', 'warranties', [
    ['Jak długo trwa gwarancja?', 'Zwykle 2 lata. Długość podaje producent w karcie gwarancyjnej.'],
    ['Zgubiłem kartę gwarancyjną', 'Wystarczy dowód zakupu, który znajdziesz w szczegółach zamówienia.'],
  ]),
  topic('Naprawa smartfona', 'device-phone', 'naprawa-smartfona', 'smartphone_repair', [
    ['Ile trwa naprawa?', 'Wymiana ekranu lub baterii jeden dzień, pozostałe naprawy do tygodnia.'],
    ['Czy stracę dane?', 'Zrób kopię przed oddaniem telefonu. Przy niektórych naprawach pamięć trzeba wyczyścić.'],
  ]),
  topic('Dla firm', 'company-sell', 'dla-firm', 'for_companies', [
    [
      'Jak kupić na fakturę?',
      'W kroku z adresem wybierz <strong>Firma</strong> i podaj NIP. Resztę danych uzupełnimy.',
    ],
    ['Czy dostanę termin płatności?', 'Stali klienci biznesowi tak. Napisz do opiekuna swojej firmy.'],
  ]),
  topic('Bon dla nauczyciela', 'discount-code', 'bon-dla-nauczyciela', 'teacher_voucher', [
    ['Jak użyć bonu?', 'Dodaj laptop do koszyka i wpisz kod bonu w kroku z płatnością.'],
    ['Czy mogę dopłacić do droższego laptopa?', 'Tak, różnicę zapłacisz dowolnym sposobem.'],
  ]),
  {
    name: 'Karta podarunkowa',
    icon: 'menu-gift-card',
    link: `${HELP}/karta-podarunkowa`,
    parts: {
      'Dla Ciebie': {
        zone: 'help_center_gift_card_individual_client',
        questions: [
          ['Jak długo ważna jest karta?', 'Rok od zakupu. Datę sprawdzisz w swoim koncie.'],
          ['Czy mogę wypłacić resztę?', 'Nie, ale zapłacisz nią za kolejne zakupy.'],
        ],
      },
      'Dla firm': {
        zone: 'help_center_gift_card_business_client',
        questions: [
          ['Jak zamówić karty dla pracowników?', 'Od 10 sztuk przygotujemy je z logo firmy w ciągu 5 dni roboczych.'],
          ['Czy karta jest kosztem firmy?', 'Tak, do zamówienia wystawiamy notę księgową.'],
        ],
      },
    },
  },
  topic('Pakowanie na prezent', 'gift', 'pakowanie-na-prezent', 'gift_wrapping', [
    ['Co mogę zapakować?', 'Wszystko, co mieści się w kartonie 60 na 40 cm.'],
    ['Czy dołączycie bilecik?', 'Tak, treść wpiszesz w koszyku. Ceny w paczce nie będzie.'],
  ]),
  topic('Quendrix Plus', 'star-outline', 'quendrix-plus', 'qx_plus', [
    ['Co daje członkostwo?', 'Darmową dostawę od 50 zł, Ceny Plus i 60 dni na zwrot.'],
    ['Jak zrezygnować?', 'Napisz do nas w ciągu 14 dni od zakupu, a oddamy opłatę.'],
  ]),
  topic('Kody rabatowe', 'menu-coupons', 'kody-rabatowe', 'discount_codes', [
    ['Gdzie wpisać kod?', 'W koszyku, pod listą produktów.'],
    ['Dlaczego kod nie działa?', 'Mógł wygasnąć albo nie obejmuje tych produktów. Powód pokazujemy pod polem.'],
  ]),
  { name: 'Kontakt', icon: 'customer-service', link: `${HELP}/kontakt`, parts: {} },
  {
    name: 'Zwroty',
    icon: 'menu-returns',
    link: `${HELP}/zwroty`,
    parts: {
      'Status zwrotu': {
        questions: [['Gdzie sprawdzę status zwrotu?', 'W swoim koncie, w zakładce <strong>Zgłoszone</strong>.']],
      },
    },
  },
  { name: 'Reklamacje', icon: 'menu-reclamation', link: `${HELP}/reklamacje`, parts: {} },
  // It has questions, but no page that could answer them.
  {
    name: 'Praca w Quendrix',
    icon: '',
    parts: { Rekrutacja: { questions: [['Jak wysłać CV?', 'Przez stronę kariery, przy wybranym ogłoszeniu.']] } },
  },
];

export interface HelpQuestion {
  id: number;
  name: string;
  content: string;
  /**
   * Names the innermost category, 'Pytania', not the topic or its part: questions of the first
   * topic carry 7202, while the topic is 7200 and its part 7201.
   */
  categories: { id: number; name: string }[];
}

/**
 * Fills what a category in the tree has no use for with empty values. `helpTiles` spreads the
 * result and sets link, icon and attributes over them.
 */
const node = (id: number, name: string, children: MenuItem[] = []): MenuItem => ({
  id,
  name,
  children,
  link: '',
  icon: '',
  attributes: [],
});

/** A topic's categories: itself, its parts, and in each a category with the questions. */
const topicId = (topicIndex: number) => 7200 + topicIndex * 10;
/**
 * Each part takes two ids, its own and the next one for its questions. The gift card is topic 8,
 * so it has 7280, its parts 7281 and 7283, and their questions 7282 and 7284. There is room for
 * four parts: a fifth would put its questions on the id of the next topic.
 */
const partId = (topicIndex: number, partIndex: number) => topicId(topicIndex) + 1 + partIndex * 2;

/**
 * Includes the topic without a page, which gets no tile, and gives a topic without parts no
 * children. `Object.keys` here and `Object.values` in `filed` go through the parts in the same
 * order, so both compute the same ids.
 */
export const helpTree = (): MenuItem[] =>
  HELP_TOPICS.map(({ name, parts }, index) =>
    node(
      topicId(index),
      name,
      Object.keys(parts).map((part, at) => node(partId(index, at), part, [node(partId(index, at) + 1, 'Pytania')])),
    ),
  );

/** What customers in need come for. */
const FIRST_TILES = ['Śledzenie zamówienia', 'Reklamacje', 'Zwroty', 'Płatności'];

export const helpTiles = (): MenuItem[] => {
  // The index is that of the whole table, taken before topics without a link drop out, so a tile
  // has the same id as its topic in the tree.
  const tiles = HELP_TOPICS.flatMap(({ name, icon, link }, index) =>
    link ? { ...node(topicId(index), name), icon, link, attributes: tracked(name) } : [],
  );
  // The `!` silences the compiler only: a name that matches no tile would put undefined into the
  // list.
  const first = FIRST_TILES.map((wanted) => tiles.find(({ name }) => name === wanted)!);
  // `includes` compares by identity, which works because `first` holds the very objects of
  // `tiles`. The rest keep the table's order.
  return [...first, ...tiles.filter((tile) => !first.includes(tile))];
};

/**
 * May stand below `helpTiles` because that function reads it when called. A call while the module
 * is still loading, before this line has run, would throw.
 */
const tracked = (name: string) => [{ code: 'analitycs_eventaction', value: `${name} | klik` }];

/**
 * Raised before use, so the first question is 7501. The categories end at 7352, below that.
 */
let lastQuestion = 7500;
/**
 * Evaluated once, so that each question keeps one id wherever it appears. The zone is kept beside
 * the question, as `HelpQuestion` has no place for it.
 */
const filed = HELP_TOPICS.flatMap(({ parts }, index) =>
  Object.values(parts).flatMap(({ zone, questions }, at) =>
    questions.map(([name, answer]) => ({
      zone,
      question: {
        id: (lastQuestion += 1),
        name,
        content: `<p>${answer}</p>`,
        categories: [{ id: partId(index, at) + 1, name: 'Pytania' }],
      },
    })),
  ),
);

/**
 * Has the questions without a zone too, such as the one about a CV, which `helpTexts` leaves out.
 */
export const HELP_QUESTIONS: HelpQuestion[] = filed.map(({ question }) => question);

/** The texts of the pages: the questions open when they are tapped. */
export function helpTexts(): [zone: string, html: string][] {
  // An undefined zone becomes an empty array, which `flatMap` drops. The set leaves each zone
  // once, in the table's order.
  const zones = [...new Set(filed.flatMap(({ zone }) => zone ?? []))];
  return zones.map((zone) => [
    zone,
    accordions(filed.filter((each) => each.zone === zone).map(({ question }) => question)),
  ]);
}

const ROW =
  'display:flex;justify-content:space-between;gap:12px;width:100%;min-height:56px;padding:0;align-items:center;border:0;background:none;color:inherit;font:inherit;font-weight:600;text-align:left';

const CARD =
  'padding:0 16px;border-radius:var(--radius-md);background:var(--color-surface);box-shadow:var(--shadow-card)';
/**
 * Ends in an open `transform:`, so `DOWN` or `UP` has to follow it directly.
 */
const ARROW =
  'flex:none;width:9px;height:9px;margin:0 6px;border:solid;border-width:0 2px 2px 0;transition:transform .12s;transform:';
/**
 * The arrow is a square with just its right and bottom borders. Turned by 45 degrees their corner
 * points down, by 225 degrees up. The shift stands first, so it moves the arrow along the page's
 * vertical and not along the turned axis.
 */
const [DOWN, UP] = ['translateY(-3px) rotate(45deg)', 'translateY(3px) rotate(225deg)'];

/** They open when they are tapped. */
export function accordions(questions: Pick<HelpQuestion, 'id' | 'name' | 'content'>[]): string {
  // `index && 1` is 0 for the first entry and 1 for the others, so lines appear between entries
  // and not above the first. Name and content are inserted as HTML. The script expects exactly two
  // children here, the row and then the answer.
  const entries = questions.map(
    (
      { id, name, content },
      index,
    ) => `<div class="e-accordion e-widget" style="border-top:${index && 1}px solid var(--color-line)">
      <div class="e-row" data-question-id="${id}"><button type="button" aria-expanded="false" style="${ROW}">${name}<span class="faq-arrow" aria-hidden="true" style="${ARROW}${DOWN}"></span></button></div>
      <div data-classname="accordion-onstate" style="display:none;padding-bottom:16px">${content}</div>
    </div>`,
  );
  // The script finds the list as the element right before it, so nothing may come between them.
  // One listener serves all entries. A tap inside an open answer is ignored, so its links can be
  // used without closing it. Whether an entry is open is read from its inline `display`, which is
  // why the markup has to start with `none` there.
  return `<div class="help-questions" style="${CARD}">${entries.join('')}</div><script>
document.currentScript.previousElementSibling.addEventListener('click', ({ target }) => {
  const entry = target.closest('.e-accordion');
  const [row, answer] = entry?.children ?? [];
  if (!entry || answer.contains(target)) return;
  const isOpen = answer.style.display !== 'none';
  answer.style.display = isOpen ? 'none' : 'flex';
  row.firstElementChild.setAttribute('aria-expanded', String(!isOpen));
  row.querySelector('.faq-arrow').style.transform = isOpen ? '${DOWN}' : '${UP}';
});
</script>`;
}
