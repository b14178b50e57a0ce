/*
 * Holds the shop's editorial content as plain constant tables, with no functions: short texts by
 * place and zone, questions with answers, and whole pages by path. The first value or two of a row
 * act as its key and the last is ready HTML, so the markup has to be complete within each row. In
 * complaintQuestions a zone repeats, with one row for each of its questions, while in texts each
 * pair of place and zone occurs once. A few rows are made with map where only a suffix or a device
 * name differs, so an edit to such a template changes all its rows.
 */
import { PASTED_PRICES } from './pastedTexts';

/** Short texts that the shop's editors keep for places inside screens: place, zone, HTML. */
export const texts: [place: string, zone: string, html: string][] = [
  [
    'account',
    'qx_box_steps_app',
    '<ol><li>Dotknij ekranu automatu.</li><li>Zbliż kod QR do czytnika albo wpisz telefon i kod odbioru.</li><li>Wyjmij paczkę i zamknij skrytkę.</li></ol>',
  ],
  [
    'shop',
    'account_contact_mobile',
    `<p>Zadzwoń: <a href="tel:+48223001000">+48 223 001 000</a><br>codziennie 8:00-21:00</p>
    <p>Napisz: <a href="mailto:pomoc@quendrix.example">pomoc@quendrix.example</a><br>odpowiemy w ciągu jednego dnia</p>`,
  ],
  [
    'shop',
    'app_account_contact_business',
    `<h3>Doradca dla firm</h3>
    <p><a href="tel:+48223001020">+48 223 001 020</a><br>od poniedziałku do piątku 8:00-18:00</p>
    <h3>Wycena większego zamówienia</h3>
    <p><a href="mailto:firmy@quendrix.example">firmy@quendrix.example</a><br>odpowiemy w ciągu jednego dnia</p>`,
  ],
  [
    'shop',
    'contact_regarding_digital_services_act',
    `<h3>Punkt kontaktowy</h3>
    <p>Dla użytkowników, organów państw i Komisji Europejskiej.</p>
    <p><a href="mailto:dsa@quendrix.example">dsa@quendrix.example</a><br>odpowiadamy po polsku i po angielsku</p>`,
  ],
  [
    'account',
    'faq_drawer_discount_codes',
    `<h3>Jak użyć kodu?</h3><p>Skopiuj go i wklej w koszyku, w polu „Kod rabatowy”. Cena zmieni się od razu.</p>
    <h3>Czy kody się łączą?</h3><p>Zwykle działa jeden naraz. Koszyk podpowie, który bardziej się opłaca.</p>
    <h3>Kod nie działa</h3><p>Sprawdź datę i zasady promocji. <a href="/regulamin">Regulamin sklepu</a></p>`,
  ],
  [
    'cart',
    'marketplace_seller_details',
    '<p>Płacisz przez Quendrix, a pieniądze trafiają do sprzedawcy po dostawie.</p>',
  ],
  [
    'cart',
    'marketplace_seller_details_qx',
    '<p>Sprzedajemy i wysyłamy sami. Na zwrot masz 30 dni, także w każdym sklepie.</p>',
  ],
  [
    'cart',
    'split_payment_alert_transport',
    '<p>Wartość zamówienia wymaga podzielonej płatności. Nie zapłacisz za nie w sklepie.</p>',
  ],
  [
    'cart',
    'split_payment_alert_payment',
    '<p>Wartość zamówienia wymaga podzielonej płatności. Zapłacisz przelewem, a bank sam przekaże VAT.</p>',
  ],
  [
    'cart',
    'splitPaymentApp',
    '<p>Firma musi zapłacić za to zamówienie podzieloną płatnością. Wybierz przelew, a wcześniej dostawę, którą można nim opłacić.</p>',
  ],
  [
    'cart',
    'installmentInfo',
    '<p>Po złożeniu zamówienia przejdziesz do wniosku. Towar wyślemy, gdy bank przyzna raty.</p>',
  ],
  ['cart', 'leasing_info', '<p>Decyzję leasingodawcy poznasz zwykle tego samego dnia.</p>'],
  ['cart', 'leasing_note', '<p>Do zamówienia w leasingu nie dodasz ochrony.</p>'],
  ['cart', 'leasing_form', '<p>Wniosek wypełnisz na stronie leasingodawcy. Przygotuj NIP i dowód osobisty.</p>'],
  [
    'cart',
    'instalments_form_note',
    '<p>To wyliczenie nie jest ofertą. Ostateczne warunki poda bank przed podpisaniem umowy.</p>',
  ],
  ['cart', 'payment_change_default_error', '<p>Tej płatności nie możemy teraz zmienić. Spróbuj za chwilę.</p>'],
  [
    'shop',
    'cart_ksef_alert',
    '<p>Faktury dla firm przesyłamy do Krajowego Systemu e-Faktur. Sprawdź NIP, bo po zakupie go nie zmienisz.</p>',
  ],
  [
    'cart',
    'product_instalment_how_to_modal',
    '<ol><li>Złóż zamówienie.</li><li>Wypełnij wniosek na stronie banku.</li><li>Potwierdź umowę kodem z SMS-a.</li></ol>',
  ],
  [
    'cart',
    'company_installment_info',
    '<p>Raty są tylko dla osób prywatnych. Możesz kupić na firmę, zmienimy wtedy sposób płatności, a Ty sprawdzisz go w podsumowaniu.</p>',
  ],
  [
    'cart',
    'company_paypo_info',
    '<p>PayPo jest tylko dla osób prywatnych. Możesz kupić na firmę, zmienimy wtedy sposób płatności, a Ty sprawdzisz go w podsumowaniu.</p>',
  ],
  ['account', 'qx_plus_expire_alert', '<p>Przedłuż członkostwo, a zachowasz darmową dostawę i Ceny Plus.</p>'],
  [
    'account',
    'qx_plus_new_conditions_drawer',
    '<p>Od nowego okresu <strong>darmowa dostawa</strong> obejmuje także automaty paczkowe, a na zwrot masz <strong>60 dni</strong>.</p><p>Cena się nie zmienia.</p>',
  ],
  [
    'shop',
    'profile_app_qx_plus',
    `<h3>Darmowa dostawa</h3><p>Kurierem, do automatu i do punktu, już od 50&nbsp;zł.</p>
    <h3>Ceny Plus</h3><p>Ponad sto produktów taniej niż dla wszystkich.</p>
    <h3>60 dni na zwrot</h3><p>Dwa razy więcej czasu do namysłu.</p>`,
  ],
  [
    'shop',
    'help_center_contact_info',
    '<p><a href="/centrum-pomocy/formularz-kontaktowy">Zapytaj nas o to</a>, a odpowiemy w ciągu jednego dnia.</p>',
  ],
  [
    'complaints',
    'complaint_report_ways_drawer',
    `<h3>Produkt od Quendrix</h3><p>Wybierz go z listy zakupów i wypełnij formularz. Możesz też oddać go w sklepie.</p>
    <h3>Produkt od innego sprzedawcy</h3><p>Zgłoszenie z listy zakupów przekażemy sprzedawcy. Odpowie w ciągu 14 dni.</p>
    <h3>Gwarancja</h3><p>Adres serwisu znajdziesz w karcie gwarancyjnej.</p>`,
  ],
  ['shop', 'recaptcha_terms', '<p>Formularz jest chroniony przed automatami.</p>'],
  ['shop', 'warrantyModalHeader', '<p>Przedłuż ochronę sprzętu nawet do 5 lat.</p>'],
  ['shop', 'calendar_unavailable_today', '<p>Dziś nie dostarczymy już tego zamówienia.</p>'],
  ['shop', 'calendar_unavailable_tommorow', '<p>Na jutro nie ma już wolnych terminów.</p>'],
  [
    'product',
    'leasing_tab_content',
    '<p>Leasing dla firm od 1000 zł netto. Decyzja w 15 minut, także dla nowych działalności.</p>',
  ],
  ['product', 'product_description_footer', '<p>Zdjęcia mogą różnić się od produktu odcieniem.</p>'],
  ['product', 'reviews_confirmed_tooltip', '<p>Autor opinii kupił ten produkt w naszym sklepie.</p>'],
  [
    'product',
    'warrantyInstallmentInfo',
    `<p>Cenę ochrony dzielimy na 10 miesięcznych rat. Pierwszą płacisz razem z zamówieniem.</p>
    <p>Możesz zrezygnować w dowolnej chwili: kolejnych rat wtedy nie pobierzemy.</p>`,
  ],
  ...['', '_apple', '_laptop'].map((suffix): [string, string, string] => [
    'lp',
    `lp_repurchase_summary${suffix}`,
    `<p><strong>Co dalej?</strong> Wycena jest ważna 14 dni. Kup nowy sprzęt, a stary oddaj w sklepie lub odeślij za darmo.
    Po sprawdzeniu przelejemy pieniądze na Twoje konto.</p>`,
  ]),
  ['product', 'all_opinions_average_grade_tooltip', '<p>Średnia ze wszystkich opinii o produkcie.</p>'],
  [
    'product',
    'confirmed_by_purchase_opinions_average_grade_tooltip',
    '<p>Średnia z opinii osób, które kupiły produkt u nas.</p>',
  ],
];

/** What customers ask about complaints: zone, question, HTML. */
export const complaintQuestions: [zone: string, question: string, html: string][] = [
  [
    'faq_complaints_report_complaint_customer_account',
    'Czy potrzebuję paragonu?',
    '<p>Nie. Zakupy z listy znamy, a przy innych wystarczy potwierdzenie płatności.</p>',
  ],
  [
    'faq_complaints_report_complaint_customer_account',
    'Ile mam czasu na reklamację?',
    '<p>Dwa lata od odbioru produktu.</p>',
  ],
  [
    'faq_complaints_after_reporting_customer_account',
    'Kiedy dostanę odpowiedź?',
    '<p>Najpóźniej 14 dni od zgłoszenia. Napiszemy e-mailem.</p>',
  ],
  [
    'faq_complaints_after_reporting_customer_account',
    'Jak zapakować produkt?',
    '<p>Tak, aby się nie przesuwał. Oryginalne pudełko nie jest potrzebne.</p>',
  ],
  [
    'faq_complaints_completed_customer_account',
    'Kiedy dostanę pieniądze?',
    '<p>Do 14 dni od uznania reklamacji, na podane konto.</p>',
  ],
  [
    'faq_complaints_drawer_stationary_shop',
    'Czy muszę iść do sklepu, w którym był zakup?',
    '<p>Nie, przyjmie go każdy.</p>',
  ],
  [
    'faq_complaints_drawer_stationary_shop',
    'Kto może odebrać produkt?',
    '<p>Każdy, kto ma potwierdzenie zgłoszenia.</p>',
  ],
];

/** What customers ask who follow an order. */
export const orderQuestions: [question: string, answer: string][] = [
  [
    'Kiedy dotrze moje zamówienie?',
    '<p>Przewidywany dzień widzisz przy statusie. Rano kurier wyśle Ci SMS z godziną.</p>',
  ],
  ['Czy mogę zmienić adres dostawy?', '<p>Tak, dopóki paczka nie wyruszy. Zadzwoń na infolinię.</p>'],
  ['Co zrobić, gdy paczka jest uszkodzona?', '<p>Spisz z kurierem protokół szkody i zgłoś reklamację w aplikacji.</p>'],
];

/**
 * Inline style that makes a plain link look like a button, used by the sign language page below.
 * It is put inside a double-quoted style attribute, so it must not contain a double quote, which
 * would end the attribute early. Colours, corner radius and font weight come from CSS variables,
 * so the HTML has to be shown where those are defined; without them the link keeps its size and
 * layout but loses its brand background.
 */
const BUTTON =
  'display:flex;align-items:center;justify-content:center;min-height:48px;padding:0 16px;border-radius:var(--radius-md);background:var(--color-brand);color:var(--color-on-brand);font-weight:var(--weight-bold);text-decoration:none';

/** Whole pages: shop path, title, HTML. */
export const pages: [link: string, title: string, html: string][] = [
  [
    '/s,sortowanie-produktow',
    'Jak sortujemy produkty',
    `<h1>Jak sortujemy produkty</h1>
    <p>Domyślnie na początku listy stoją produkty najczęściej oglądane i kupowane. Sprzedawcy nie płacą za miejsce na liście.</p>`,
  ],
  [
    '/raty-0-procent',
    'Raty 0%',
    `<h1>Raty 0%</h1>
    <p>Kup od 300 zł i rozłóż płatność na 10 rat. Oddasz dokładnie tyle, ile kosztuje produkt.</p>
    <ol><li>Dodaj produkty do koszyka.</li><li>Wybierz płatność ratalną.</li><li>Podpisz umowę przez internet. Decyzję poznasz zwykle w kwadrans.</li></ol>`,
  ],
  [
    '/konto-plus/okazje',
    'Okazje dla Plusa',
    '<h1>Okazje dla Plusa</h1><p>Cenę Plus znajdziesz przy <a href="/agd">sprzęcie AGD</a> i w innych działach sklepu.</p>',
  ],
  [
    '/konto-plus/regulamin',
    'Regulamin programu Plus',
    '<h1>Regulamin programu Plus</h1><p>Członkostwo trwa przez opłacony okres i nie przedłuża się samo.</p>',
  ],
  [
    '/dostepnosc-cyfrowa',
    'Dostępność cyfrowa',
    '<h1>Dostępność cyfrowa</h1><p>Aplikacja działa z czytnikiem ekranu, klawiaturą i powiększonym tekstem. Napisz do nas, jeśli coś sprawia Ci trudność.</p>',
  ],
  [
    '/lp,darmowa-dostawa',
    'Darmowa dostawa',
    `<h1>Darmowa dostawa</h1>
    <p>Za kuriera, automat i punkt odbioru nie zapłacisz, gdy widzisz ten napis przy produkcie. Odbiór w sklepie jest bezpłatny zawsze.</p>
    ${PASTED_PRICES}`,
  ],
  [
    '/lp,aktualne-promocje',
    'Aktualne promocje',
    '<h1>Aktualne promocje</h1><p>Prezenty dodajemy do wybranych produktów. Znajdziesz je wśród <a href="/hity-cenowe">hitów cenowych</a>.</p>',
  ],
  [
    '/migam',
    'Tłumacz języka migowego',
    `<h1>Tłumacz języka migowego</h1>
    <p>Połącz się z tłumaczem przez kamerę telefonu. Przekaże Twoje pytania doradcy, a Tobie jego odpowiedzi.</p>
    <p><a href="https://tlumacz.quendrix.example/rozmowa" style="${BUTTON}">Połącz z tłumaczem</a></p>
    <p>Od poniedziałku do piątku 8:00-20:00, bezpłatnie.</p>
    <h2>Jak się połączyć?</h2>
    <ol><li>Pozwól przeglądarce użyć kamery.</li><li>Poczekaj na tłumacza, zwykle krócej niż minutę.</li><li>Przygotuj numer zamówienia, jeśli o nie pytasz.</li></ol>`,
  ],
  [
    '/lp,rezygnacjazkonta',
    'Rezygnacja z konta',
    `<h1>Rezygnacja z konta</h1>
    <p>Razem z kontem znikną zapisane adresy, karty i kupony. Historię zamówień zachowamy tak długo, jak wymaga tego prawo.</p>
    <p>Napisz na <a href="mailto:konto@quendrix.example">konto@quendrix.example</a> z adresu podanego przy rejestracji. Konto zamkniemy w ciągu 7 dni.</p>`,
  ],
  [
    '/dostawa',
    'Dostawa i wniesienie',
    `<h1>Dostawa i wniesienie</h1>
    <p>Zamówienia złożone do 18:00 wysyłamy tego samego dnia. Duży sprzęt wniesiemy do mieszkania, podłączymy, a stary zabierzemy bezpłatnie.</p>`,
  ],
  [
    '/poradniki',
    'Poradniki',
    `<h1>Poradniki</h1>
    <p>Pomożemy wybrać <a href="/poradniki/telewizory/jaki-telewizor-wybrac">telewizor</a>, zadbać o <a href="/poradniki/kawa/ekspres-na-lata">ekspres</a> i uspokoić <a href="/poradniki/pranie/spokojne-pranie">pralkę</a>.</p>`,
  ],
  [
    '/s,pomoc',
    'Centrum informacyjne',
    '<h1>Centrum informacyjne</h1><p>Opisujemy tu <a href="/dostawa">dostawę</a>, <a href="/reklamacje">reklamacje</a> i <a href="/regulamin">regulamin</a>.</p>',
  ],
  [
    '/leasing',
    'Leasing',
    `<h1>Leasing</h1>
    <p>Dla firm, od 1000 zł netto. Wniosek wypełnisz przez internet, a sprzęt wyślemy po podpisaniu umowy.</p>`,
  ],
  ...['smartfon', 'laptop'].map((device): [string, string, string] => [
    `/lp,wymien-${device}-zyskaj-srodki-na-nowy`,
    'Program odkupu',
    `<h1>Wymień ${device} na nowy</h1>
    <p>Wyceń stary sprzęt na stronie produktu. Po zakupie oddaj go w sklepie lub odeślij, a zapłacimy Ci w ciągu 5 dni.</p>`,
  ]),
  [
    '/ochrona-sprzetu',
    'Ochrona sprzętu',
    `<h1>Warunki ochrony</h1>
    <p>Ochrona zaczyna się, gdy kończy się gwarancja producenta. Awarię zgłosisz przez internet albo w sklepie, a sprzęt odbierzemy bezpłatnie.</p>
    <p>Z ochrony płatnej co miesiąc możesz zrezygnować w dowolnej chwili.</p>`,
  ],
  [
    '/regulamin',
    'Regulamin sklepu',
    `<h1>Regulamin sklepu</h1>
    <p>Umowa sprzedaży powstaje, gdy potwierdzimy zamówienie e-mailem. Od umowy zawartej na odległość możesz odstąpić w ciągu 30 dni.</p>`,
  ],
  [
    '/polityka-prywatnosci',
    'Polityka prywatności',
    `<h1>Polityka prywatności</h1>
    <p>Dane podane przy zamówieniu przetwarzamy po to, żeby je zrealizować. Zgodę na wiadomości marketingowe cofniesz w ustawieniach konta.</p>`,
  ],
  [
    '/reklamacje',
    'Reklamacje',
    `<h1>Reklamacje</h1>
    <p>Niezgodność towaru z umową zgłosisz w ciągu 2 lat od zakupu. Odpowiemy w ciągu 14 dni.</p>`,
  ],
  [
    '/s,regulamin',
    'Regulamin sklepu',
    `<h1>Regulamin sklepu</h1>
    <h2>Odstąpienie od umowy</h2><p>Produkt kupiony w Quendrix możesz zwrócić w ciągu 30 dni, u innego sprzedawcy w ciągu 14 dni. Nie musisz podawać przyczyny.</p>
    <p>Pieniądze oddajemy najpóźniej 14 dni od zgłoszenia zwrotu.</p>`,
  ],
  [
    '/s,najczesciej-zadawane-pytania',
    'Najczęściej zadawane pytania',
    `<h1>Najczęściej zadawane pytania</h1>
    <h2>Ile mam czasu na zwrot?</h2><p>30 dni od dnia, w którym dostaniesz paczkę.</p>
    <h2>Kiedy dostanę pieniądze?</h2><p>Zwykle 3 dni po tym, jak sprawdzimy produkt.</p>`,
  ],
  [
    '/zwroty/zglos-zwrot/pozostali-sprzedawcy',
    'Zwroty do innych sprzedawców',
    `<h1>Zwroty do innych sprzedawców</h1>
    <p>Zwrot zgłaszasz tak samo jak u nas. Produkt odsyłasz prosto do sprzedawcy, który poda Ci adres.</p>
    <h2 id="faq-section">Pytania o zwroty</h2>
    <h3>Kto płaci za odesłanie?</h3><p>To zależy od sprzedawcy. Jego zasady znajdziesz w szczegółach zwrotu.</p>
    <h3>Kiedy dostanę pieniądze?</h3><p>Najpóźniej 14 dni od zgłoszenia.</p>`,
  ],
];
