/** Short texts that the shop's editors keep for places inside screens: place, zone, HTML. */
export const texts: [place: string, zone: string, html: string][] = [
  [
    'shop',
    'account_contact_mobile',
    '<p>Zadzwoń: <a href="tel:+48223001000">22 300 10 00</a><br>codziennie 8:00-21:00</p>',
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
  ['product', 'warrantyInstallmentInfo', '<p>Za ochronę możesz płacić co miesiąc i zrezygnować w dowolnej chwili.</p>'],
  ['product', 'all_opinions_average_grade_tooltip', '<p>Średnia ze wszystkich opinii o produkcie.</p>'],
  [
    'product',
    'confirmed_by_purchase_opinions_average_grade_tooltip',
    '<p>Średnia z opinii osób, które kupiły produkt u nas.</p>',
  ],
];

/** Whole pages: shop path, title, HTML. */
export const pages: [link: string, title: string, html: string][] = [
  [
    '/raty-0-procent',
    'Raty 0%',
    `<h1>Raty 0%</h1>
    <p>Kup od 300 zł i rozłóż płatność na 10 rat. Oddasz dokładnie tyle, ile kosztuje produkt.</p>
    <ol><li>Dodaj produkty do koszyka.</li><li>Wybierz płatność ratalną.</li><li>Podpisz umowę przez internet. Decyzję poznasz zwykle w kwadrans.</li></ol>`,
  ],
  [
    '/konto-plus',
    'Konto Plus',
    `<h1>Konto Plus</h1>
    <p>Niższe ceny na wybrane produkty, darmowa dostawa i 60 dni na zwrot.</p>
    <ul><li>Dostawa kurierem 0 zł od 50 zł</li><li>Cena Plus na ponad sto produktów</li><li>Przedłużony zwrot</li></ul>`,
  ],
  [
    '/dostawa',
    'Dostawa i wniesienie',
    `<h1>Dostawa i wniesienie</h1>
    <p>Zamówienia złożone do 18:00 wysyłamy tego samego dnia. Duży sprzęt wniesiemy do mieszkania, podłączymy, a stary zabierzemy bezpłatnie.</p>`,
  ],
  [
    '/poradniki/jaki-telewizor-wybrac',
    'Jaki telewizor wybrać?',
    `<h1>Jaki telewizor wybrać?</h1>
    <p><strong>Zmierz odległość od kanapy.</strong> Przy 2 metrach najwygodniej ogląda się 55 cali, przy 3 metrach 65 albo 75 cali.</p>
    <p><strong>Pomyśl o świetle.</strong> Do jasnego salonu wybierz Mini LED. W zaciemnionym pokoju najgłębszą czerń pokaże OLED.</p>
    <p><strong>Grasz albo oglądasz sport?</strong> Szukaj odświeżania 120 Hz.</p>`,
  ],
  [
    '/poradniki/ekspres-na-lata',
    'Ekspres na lata',
    `<h1>Ekspres na lata</h1>
    <p>Filtruj wodę, a odkamienianie zrobisz dwa razy rzadziej. Blok zaparzający opłucz raz w tygodniu, przewody mleczne po każdym użyciu.</p>
    <p>Ziarna trzymaj w szczelnym pojemniku, nie w lodówce.</p>`,
  ],
  [
    '/poradniki/spokojne-pranie',
    'Spokojne pranie',
    `<h1>Spokojne pranie</h1>
    <p>Pralka skacze? Sprawdź, czy stoi równo i czy zdjęto blokady transportowe. Potem podziel duży wsad na dwa mniejsze.</p>`,
  ],
  [
    '/leasing',
    'Leasing',
    `<h1>Leasing</h1>
    <p>Dla firm, od 1000 zł netto. Wniosek wypełnisz przez internet, a sprzęt wyślemy po podpisaniu umowy.</p>`,
  ],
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
];
