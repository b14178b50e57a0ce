/**
 * Pairs the zones of the complaint steps with the HTML shown in them. `seedContent` makes one
 * snippet of each pair, under the place "complaints", and uses the zone as the snippet's name as
 * well. A zone has to be spelled just as the step that asks for it spells it, and it should stand
 * here once, because a second pair would become a second snippet in the same zone instead of
 * replacing the first. The HTML is stored as written, so a text needs its own paragraph or list
 * tags.
 */
const FIRST = '<p>Nie działa, ma wadę, przyszedł uszkodzony albo niekompletny.</p>';

/** What the editors say in the steps of a complaint: zone, HTML. */
export const COMPLAINT_STEP_TEXTS: [zone: string, html: string][] = [
  ['product_complaint_fixed_first', FIRST],
  ['product_online_complaint_fixed_rest', '<p>Kurier odbierze go za darmo.</p>'],
  ['product_online_pos_complaint_fixed_rest', '<p>Możesz go oddać w każdym sklepie.</p>'],
  ['product_offline_complaint_fixed_rest', '<p>Oddasz go w każdym sklepie.</p>'],
  [
    'product_complaint_collapsed',
    '<ul><li>Na reklamację masz dwa lata od odbioru.</li><li>Odpowiemy w ciągu 14 dni.</li></ul>',
  ],
  [
    'product_offline_complaint_collapsed',
    '<ul><li>Na reklamację masz dwa lata od zakupu.</li><li>Weź ze sobą numer zgłoszenia.</li></ul>',
  ],
  ['complaint_product_delivery_mp', '<p>Zgłoszenie przekażemy sprzedawcy, który odpowie w ciągu 14 dni.</p>'],
  ['delivery_complaint_fixed', '<p>Paczka nie dotarła, spóźniła się albo trafiła gdzie indziej.</p>'],
  ['delivery_complaint_collapsed', '<p>Uszkodzony produkt zgłoś jako „Produkt”.</p>'],
  ['service_complaint_fixed', '<p>Montaż, ochrona sprzętu, wniesienie i inne usługi.</p>'],
  ['service_complaint_collapsed', '<p>Nie musisz niczego odsyłać.</p>'],
  ['shop_pickup_complaint_fixed', '<p>Coś poszło nie tak w sklepie, w którym odbierasz zamówienie.</p>'],
  ['shop_pickup_complaint_collapsed', '<p>Uszkodzony produkt zgłoś jako „Produkt”.</p>'],
  ['other_issues_complaint_fixed', '<p>Pytanie o fakturę, zwrot albo konto.</p>'],
  ['other_issues_complaint_collapsed', '<p>Odpowiadamy w ciągu jednego dnia.</p>'],
  ['warranties_path', '<p>Producent naprawi produkt i odeśle go prosto do Ciebie.</p>'],
  ['shop_path', '<p>Produkt jedzie przez sklep do producenta i tą samą drogą wraca.</p>'],
  [
    'demand_from_seller',
    `<p>Najpierw możesz żądać <strong>naprawy</strong> lub <strong>wymiany</strong>.</p>
    <p>Jeśli to się nie uda, także <strong>obniżenia ceny</strong> albo <strong>zwrotu pieniędzy</strong>.</p>`,
  ],
];
