/*
 * Builds the HTML texts about returns, each filed under a place and a zone. All of it is put
 * together once, as the module loads: questions get ids and go through `accordions`, instructions
 * become numbered lists, and one text gets a button that opens a drawer. The ids come from a
 * running counter, so they depend on the order of the entries, and a question added in the middle
 * shifts the ones after it.
 */
import { editorButton } from './editorButton';
import { accordions } from './help';

/**
 * Both lists of steps and the answer for customers with an account link here, so a changed path
 * reaches all three.
 */
const REPORT = '/centrum-pomocy/zwroty/zglos-zwrot';

/**
 * A counter apart from the one in `help.ts`. The first question here is 7901, while those there
 * run from 7501 to 7534, so the two ranges don't meet.
 */
let lastQuestion = 7900;
/**
 * Each call continues the numbering of the last: the first takes 7901 to 7903, the second starts
 * at 7904. These questions exist only in the HTML and don't join `HELP_QUESTIONS`. Answers are
 * wrapped in `<p>`, so they can hold links but no blocks.
 */
const questions = (...rows: [question: string, answer: string][]): string =>
  accordions(rows.map(([name, answer]) => ({ id: (lastQuestion += 1), name, content: `<p>${answer}</p>` })));

/**
 * The texts are HTML, so a step can contain a link. The numbers come from the list itself and
 * follow the order of the arguments.
 */
const steps = (...texts: string[]): string =>
  `<ol style="display:grid;gap:12px;padding-left:20px;list-style:decimal">${texts.map((text) => `<li>${text}</li>`).join('')}</ol>`;

/** What the editors tell of returns: place, zone, HTML. */
export const RETURN_TEXTS: [place: string, zone: string, html: string][] = [
  [
    'return',
    'report_returns_top_section',
    `<h2>Na zwrot masz 30 dni</h2><p>Liczymy je od dnia, w którym dostaniesz paczkę. Zasady zależą od tego, kto sprzedał produkt.</p>
    ${editorButton('Jak rozpoznać sprzedawcę?', 'recognize_seller')}`,
  ],
  [
    'return',
    'report_returns_landing_page_quendrix_app',
    `<h3>Jak zgłosić zwrot do Quendrix</h3>${steps(
      `<a href="${REPORT}">Wybierz zamówienie</a>, także kupione bez konta.`,
      'Zaznacz produkty i podaj powód.',
      'Wybierz kuriera, automat albo sklep. Odesłanie nic nie kosztuje.',
    )}`,
  ],
  [
    'return',
    'report_returns_landing_page_marketplace_app',
    `<h3>Jak zgłosić zwrot do innego sprzedawcy</h3>${steps(
      `<a href="${REPORT}">Wybierz zamówienie</a> i podaj powód.`,
      'Sprzedawca w ciągu 2 dni napisze, dokąd odesłać produkt.',
      'Pieniądze odda najpóźniej 14 dni od zgłoszenia.',
    )}`,
  ],
  [
    'return',
    'report_returns_landing_page_quendrix_faq_app',
    questions(
      ['Kiedy dostanę pieniądze?', 'Zwykle 3 dni po tym, jak paczka do nas dotrze.'],
      [
        'Czy muszę mieć oryginalne pudełko?',
        'Nie, ale produkt musi dotrzeć do nas cały i ze wszystkim, co było w środku.',
      ],
      ['Czego nie mogę zwrócić?', '<a href="/centrum-pomocy/zwroty/czego-nie-mozesz-zwrocic">Zobacz listę</a>.'],
    ),
  ],
  [
    'return',
    'report_returns_landing_page_marketplace_faq_app',
    questions(
      ['Kto płaci za odesłanie?', 'To zależy od sprzedawcy. Sprawdź jego zasady w szczegółach zwrotu.'],
      ['Sprzedawca nie odpowiada. Co robić?', 'Po 2 dniach napisz do nas, a zajmiemy się tym za Ciebie.'],
    ),
  ],
  [
    'return',
    'report_returns_recognize_seller_drawer',
    '<p>Nazwę sprzedawcy znajdziesz w szczegółach zamówienia, nad listą produktów. Jeśli jest tam <strong>Quendrix</strong>, produkt odsyłasz do nas.</p>',
  ],
  [
    'shop',
    'help_center_returns_status',
    questions(
      [
        'Gdzie sprawdzę status zwrotu?',
        '<a href="/centrum-pomocy/zwroty/sprawdz-status-kk">W swoim koncie</a>, w zakładce „Zgłoszone”.',
      ],
      ['Co znaczy „Przyjęty”?', 'Paczka do nas dotarła i sprawdzamy jej zawartość.'],
    ),
  ],
  [
    'shop',
    'help_center_returns_how_to_register',
    questions(
      ['Mam konto', `<a href="${REPORT}">Zaloguj się</a> i wybierz zamówienie z listy.`],
      ['Kupiłem bez konta', 'Wystarczy numer zamówienia i adres e-mail, na który przyszło potwierdzenie.'],
    ),
  ],
  [
    'shop',
    'help_center_returns_what_cant_be_returned',
    questions(
      ['Kody i karty podarunkowe', 'Kodu, który już wysłaliśmy, nie da się oddać.'],
      ['Produkty higieniczne po otwarciu', 'Na przykład golarki i szczoteczki, jeśli naruszono ich plombę.'],
      ['Produkty zrobione na zamówienie', 'Na przykład z grawerem.'],
    ),
  ],
];
