/*
 * Builds a table of HTML fragments about complaints, each paired with its zone name. The table is
 * put together once, when the module is first loaded: steps and questions, together with
 * editorButton and accordions, run inside the literal from top to bottom, and what stays are
 * finished strings. The wording is Polish and is written as raw HTML, so an addition has to be
 * valid markup and escape its own special characters. Zone names are typed as plain strings, so
 * the compiler does not catch a misspelt one.
 */
import { editorButton } from '../shop/editorButton';
import { accordions } from '../shop/help';

/**
 * Shared by all calls of questions, so that no two questions in this module get the same id. It is
 * raised before use, so the first id is 8401: the first list of three takes 8401 to 8403 and the
 * second list takes 8404 and 8405. The numbers follow the order of evaluation, so a question added
 * to the first list shifts those of the second.
 */
let lastQuestion = 8400;
/**
 * Turns pairs of question and answer into rows for accordions. The answer goes into a paragraph as
 * it stands, which lets one of them be a button from editorButton. An answer made with steps would
 * not fit, because in HTML a list closes the paragraph that it begins in.
 */
const questions = (...rows: [question: string, answer: string][]): string =>
  accordions(rows.map(([name, answer]) => ({ id: (lastQuestion += 1), name, content: `<p>${answer}</p>` })));

/**
 * Makes a numbered list with one row for each text, in the order given. The inline style asks for
 * decimal markers and leaves them room on the left. The join matters: an array put straight into
 * the template would have commas between its rows. The texts are not escaped, so they may hold
 * markup.
 */
const steps = (...texts: string[]): string =>
  `<ol style="display:grid;gap:12px;padding-left:20px;list-style:decimal">${texts.map((text) => `<li>${text}</li>`).join('')}</ol>`;

/** What the editors tell of complaints: zone, HTML. Their buttons ask for each of the drawers. */
export const COMPLAINT_TEXTS: [zone: string, html: string][] = [
  [
    'report_complaint_top_section_mobile',
    `<h2>Kto sprzedał produkt?</h2><p>Od tego zależy, kto odpowie na reklamację.</p>
    ${editorButton('Jak rozpoznać sprzedawcę?', 'recognize_seller')}`,
  ],
  [
    'complaint_recognize_seller_drawer_mobile',
    '<p>Nazwę sprzedawcy znajdziesz w szczegółach zamówienia, nad listą produktów, i na fakturze. Jeśli jest tam <strong>Quendrix</strong>, reklamację przyjmujemy my.</p>',
  ],
  ['complaint_in_qx_mobile', '<p>Odpowiemy w ciągu 14 dni. Naprawa i przesyłka nic nie kosztują.</p>'],
  [
    'complaint_in_qx_benefits',
    '<p>Przyjmujemy też reklamacje dostawy i usług. Gdy naprawa się nie uda, możesz żądać wymiany albo zwrotu pieniędzy.</p>',
  ],
  ['complaint_online_mobile', '<p>Zajmie 5 minut. Kuriera zamówimy za Ciebie.</p>'],
  ['complaint_stationary_mobile', '<p>Przynieś produkt do dowolnego sklepu.</p>'],
  ['complaint_hotline_mobile', '<p>Codziennie od 8 do 21.</p>'],
  [
    'complaint_landing_page_quendrix_mobile',
    `<h2>Zanim zgłosisz</h2>
    ${editorButton('Znajdź serwis producenta', 'complaint_report_to_producer')}
    ${editorButton('Kurier od drzwi do drzwi', 'complaint_door_to_door')}`,
  ],
  [
    'complaint_landing_page_marketplace_mobile',
    `<h2>U innego sprzedawcy</h2>${steps(
      'Wybierz zamówienie i opisz, co się stało.',
      'Sprzedawca odpowie w ciągu 14 dni.',
      'Jeśli nie odpowie, napisz do nas.',
    )}
    ${editorButton('Rodzaje roszczeń', 'complaint_type')}
    ${editorButton('Znajdź serwis producenta', 'complaint_report_to_producer')}`,
  ],
  [
    'report_complaint_quendrix_faq_mobile',
    `<h2 style="margin:8px 0 12px">Pytania i odpowiedzi</h2>${questions(
      ['Ile mam czasu?', 'Dwa lata od odbioru produktu.'],
      ['Czy potrzebuję paragonu?', 'Nie. Wystarczy inne potwierdzenie zakupu, na przykład wyciąg z konta.'],
      ['Czy mogę oddać produkt w sklepie?', editorButton('Zobacz, jak to zrobić', 'complaint_stationary_shop')],
    )}`,
  ],
  [
    'report_complaint_seller_faq_mobile',
    `<h2 style="margin:8px 0 12px">Pytania i odpowiedzi</h2>${questions(
      ['Kto płaci za przesyłkę?', 'Sprzedawca, jeśli uzna reklamację.'],
      ['Sprzedawca nie odpowiada. Co robić?', 'Po 14 dniach reklamacja jest uznana. Napisz do nas, a pomożemy.'],
    )}`,
  ],
  [
    'complaint_order_number_info_marketplace_mobile',
    `<h3>Zamówienie online</h3><p>11 cyfr, w e-mailu z potwierdzeniem zamówienia.</p>
    <h3>Paragon</h3><p>Na samym dole, zaczyna się od litery S.</p>
    <h3>Faktura</h3><p>W nagłówku, po słowie „Faktura”.</p>`,
  ],
  ['find_receipt_number', '<p>Na samym dole, zaczyna się od litery S.</p>'],
  ['find_invoice_number', '<p>W nagłówku, po słowie „Faktura”.</p>'],
  ['find_order_number', '<p>11 cyfr, w e-mailu z potwierdzeniem zamówienia.</p>'],
  ['complaint_without_document', '<p>Wystarczy wyciąg z konta. Napisz do nas i dołącz go.</p>'],
  ['complaint_invalid_document', '<p>Napisz do nas, kiedy i gdzie był zakup. Znajdziemy go.</p>'],
  ['search_guarantor_service', '<p>Wpisz nazwę z karty gwarancyjnej.</p>'],
  ['search_producer_service', '<p>Wpisz nazwę producenta, a pokażemy jego serwisy.</p>'],
  ['search_guarantor_no_service', '<p>Ten producent nie ma serwisu w Polsce. Reklamację zgłosisz u nas.</p>'],
  ['search_guarantor_google', '<p>Przed wysyłką wyloguj telefon z konta Google.</p>'],
  [
    'drawer_complaints_stationary_shop',
    '<p>Przynieś produkt i potwierdzenie zakupu. Spiszemy zgłoszenie na miejscu.</p>',
  ],
  ['stationary_shop_card_2_complaints', '<p>Po naprawie odbierzesz produkt w tym samym sklepie.</p>'],
  [
    'drawer_complaints_door_to_door',
    steps(
      'Wybierz dzień, w którym kurier ma przyjechać.',
      'Zapakuj produkt. Etykietę przywiezie kurier.',
      'Po naprawie kurier odda go pod tym samym adresem.',
    ),
  ],
  ['complaint_card_status', '<p>Wystarczy numer reklamacji.</p>'],
  ['complaint_card_details', '<p>Podaj numer i adres e-mail ze zgłoszenia.</p>'],
  ['complaint_by_guarantor', '<p>Gwarant naprawi produkt na warunkach z karty gwarancyjnej.</p>'],
  ['complaint_in_qx', '<p>Odpowiadamy za produkt przez dwa lata od odbioru.</p>'],
  [
    'complaint_info_time_mobile',
    '<p>Odpowiadamy w ciągu 14 dni. Sama naprawa trwa zwykle tydzień.</p><p>Terminy opisuje <a href="/s,regulamin">regulamin</a>.</p>',
  ],
  [
    'complaint_info_packing_mobile',
    '<p>Usuń swoje dane, wyjmij karty i zapakuj produkt tak, aby się nie przesuwał. Pudełko może być inne niż oryginalne.</p>',
  ],
  ['complaint_info_costs_mobile', '<p>Za przesyłkę w obie strony płacimy my.</p>'],
  [
    'complaint_info_refusal_mobile',
    '<p>Możesz się odwołać: napisz do nas i podaj numer reklamacji. Bezpłatnie pomoże też rzecznik konsumentów.</p>',
  ],
];
