/*
 * Describes the home and garden part of the catalogue, from LED bulbs to pet feeders, as plain
 * data with no logic of its own. `index.ts` spreads the array into one list, files each entry
 * under its `key` and runs `parseSpecs` over its `specs`. That happens while `index.ts` loads, so
 * an attribute line that doesn't fit the pattern stops the import with an error instead of
 * surfacing later. An entry's texts lean on its own `specs`: a name in braces in `title` stands
 * for the attribute spelled the same way, so renaming an attribute means changing both places.
 */
import type { Family } from './family';

/**
 * The shares add up to 33 of 600 products. In `specs`, "* Strumień świetlny [lm] < 470 | 806 |
 * 1055 | 1521" parses to the values "470 lm" to "1521 lm", ranked and a filter, in the section
 * "Światło"; "Ściemnianie" has no star, so it is ranked but no filter. A percent sign sticks to
 * its number: the mower's slope reads "25%", its lawn "300 m²". The grill's title adds "palniki"
 * after the number, a plural that fits 2, 3 and 4 but not 5, so a larger grill needs another
 * wording. Repeats such as "E27 | E27" survive parsing and keep two of four places.
 */
export const dom: Family[] = [
  {
    key: 'inteligentne-oswietlenie',
    noun: 'Żarówka LED',
    outline: 'bulb',
    share: 8,
    producers: 'Lumenka Tecvion',
    series: 'Smart Color Ambient',
    code: 'L^##',
    price: [29, 249],
    colours: 'white',
    size: [6, 11.5, 6],
    weight: 0.06,
    title: '{Gwint} {Strumień świetlny}',
    specs: `
      # Światło
      * Gwint = E27 | E27 | E14 | GU10
      * Strumień świetlny [lm] < 470 | 806 | 1055 | 1521
      * Zmiana koloru < Nie | Tak | Tak
      Ściemnianie < Nie | Tak
      # Sterowanie
      * Łączność = Wi-Fi | Zigbee | Bluetooth
      # Zużycie
      * Klasa energetyczna < G | F | E
    `,
    story: [
      [
        'Wieczór w innym świetle',
        'Ustaw ciepłą barwę do kolacji, a chłodną do nauki. Światło zapalisz z telefonu albo głosem.',
      ],
    ],
    liked: [
      'Dzieci same wybierają kolor do bajki.',
      'Parowanie trwało minutę.',
      'Rano rozjaśnia się powoli, budzik przestał być potrzebny.',
      'Działa z głośnikiem, który już mieliśmy.',
    ],
    disliked: [
      'Po zaniku prądu włącza się na pełną jasność.',
      'Biały ma lekko zielony odcień.',
      'Bez internetu zostaje zwykły włącznik.',
    ],
  },
  {
    key: 'wentylatory',
    noun: 'Wentylator',
    outline: 'fan',
    share: 8,
    producers: 'Zefiria Orlena',
    series: 'Bryza Turbina Cichy',
    code: 'WT^##',
    price: [89, 899],
    colours: 'white black silver',
    size: [40, 122, 40],
    weight: 4.2,
    title: '{Średnica} {Moc}',
    specs: `
      # Nawiew
      * Średnica [cm] = 30 | 40 | 40 | 45
      * Moc [W] < 35 | 45 | 55 | 65
      Liczba prędkości < 3 | 3 | 8 | 12
      * Pilot < Nie | Tak | Tak
      * Poziom hałasu [dB] < 58 | 52 | 45 | 35
    `,
    story: [
      [
        'Upał zostaje za oknem',
        'Wentylator obraca się i chłodzi cały pokój. W trybie nocnym stopniowo zwalnia, żebyś spokojnie zasnął.',
      ],
    ],
    liked: [
      'Cichy, śpimy przy nim całe lato.',
      'Pilot na magnes nigdy się nie gubi.',
      'Na pierwszym biegu słychać tylko powiew.',
      'Złożenie bez narzędzi, pięć minut.',
    ],
    disliked: [
      'Podstawa zajmuje sporo miejsca.',
      'Kratkę trudno zdjąć do mycia.',
      'Na najwyższym biegu zagłusza telewizor.',
    ],
  },
  {
    key: 'grille',
    noun: 'Grill gazowy',
    outline: 'grill',
    share: 6,
    producers: 'Ogniska Kuchnar',
    series: 'Biesiada Terrassa',
    code: 'GG^#0',
    price: [699, 4499],
    colours: 'black graphite inox',
    size: [132, 115, 58],
    weight: 42,
    title: '{Liczba palników} palniki',
    specs: `
      # Grillowanie
      * Liczba palników < 2 | 3 | 4
      * Powierzchnia rusztu [cm] < 50 x 40 | 60 x 42 | 72 x 45
      Materiał rusztu < Stal emaliowana | Żeliwo
      * Palnik boczny < Nie | Tak
      Termometr = Tak
    `,
    story: [
      [
        'Karkówka bez dymu',
        'Gaz rozgrzewa ruszt w dziesięć minut. Każdy palnik regulujesz osobno, więc mięso i warzywa dojdą jednocześnie.',
      ],
    ],
    liked: [
      'Solidny, po zimie bez śladu rdzy.',
      'Rozgrzewa się w kilka minut.',
      'Karkówka dla dwunastu osób za jednym razem.',
      'Tacka na tłuszcz wysuwa się i myje w minutę.',
    ],
    disliked: [
      'Instrukcja montażu jest bardzo drobna.',
      'Boczne półki są dość chybotliwe.',
      'Pokrowiec trzeba dokupić osobno.',
    ],
    bulky: true,
  },
  {
    key: 'roboty-koszace',
    noun: 'Robot koszący',
    outline: 'mower',
    share: 6,
    producers: 'Trawello Dustero',
    series: 'Polana Kosik',
    code: 'K^00',
    price: [1999, 8999],
    colours: 'green graphite orange',
    size: [52, 26, 40],
    weight: 9.8,
    title: 'do {Powierzchnia trawnika}',
    specs: `
      # Koszenie
      * Powierzchnia trawnika [m²] < 300 | 500 | 800 | 1500
      * Przewód ograniczający < Potrzebny | Potrzebny | Niepotrzebny
      Maksymalne nachylenie [%] < 25 | 35 | 45
      Wysokość koszenia [mm] = 20-60
      # Sterowanie
      * Sterowanie smartfonem < Nie | Tak | Tak
      Czujnik deszczu = Tak
    `,
    story: [
      [
        'Trawnik kosi się sam',
        'Robot strzyże po kilka milimetrów dziennie, dlatego trawa jest gęsta, a Ty nie grabisz pokosu.',
      ],
    ],
    liked: [
      'Trawnik wygląda jak boisko.',
      'Sąsiedzi nawet nie wiedzą, że pracuje.',
      'Sam wraca do stacji, zanim zacznie padać.',
      'Soboty odzyskane, kosiarka poszła na sprzedaż.',
    ],
    disliked: [
      'Rozłożenie przewodu zajęło całą sobotę.',
      'Przy samym krawężniku zostaje pasek do podcięcia.',
      'Kreciska omija, ale z obrażoną miną.',
    ],
    bulky: true,
  },
  {
    key: 'artykuly-dla-zwierzat',
    noun: 'Automatyczny karmnik',
    outline: 'petFeeder',
    share: 5,
    producers: 'Mruczello',
    series: 'Miska Chrupek',
    code: 'Z^#',
    price: [149, 699],
    colours: 'white graphite',
    size: [19, 33, 30],
    weight: 1.6,
    title: '{Pojemność}',
    specs: `
      # Karmienie
      * Pojemność [l] < 3 | 4 | 5
      Posiłki dziennie < 4 | 6 | 10
      * Kamera < Nie | Nie | Tak
      * Sterowanie smartfonem < Nie | Tak
      Zasilanie awaryjne = Tak
    `,
    story: [
      [
        'Kot je o siódmej. Ty śpisz',
        'Karmnik odmierza porcje o stałych godzinach i przywołuje pupila nagranym przez Ciebie głosem.',
      ],
    ],
    liked: [
      'Koniec z pobudkami o świcie.',
      'Porcje są równe, kot schudł pół kilo.',
      'Wyjazd na weekend bez proszenia sąsiadki.',
      'Nagranie głosu działa, kot przybiega z ogrodu.',
    ],
    disliked: [
      'Duże granulki czasem się klinują.',
      'Pies nauczył się przewracać miskę.',
      'Pokrywę trzeba mocno docisnąć.',
    ],
  },
];
