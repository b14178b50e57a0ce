/*
 * Holds the descriptive data for eight kinds of small household appliance, from coffee machines to
 * irons, as one exported array of literals with no logic of its own. Within a record the specs
 * text is the hub: title and story carry names in braces that match its row names, and some story
 * entries end with such a name. Price, size and weight are plain numbers, while specs hold display
 * text with Polish decimal commas. The array is built once when the module loads, and importers
 * share that one instance. The type import vanishes at compile time, so loading this module pulls
 * in nothing else.
 */
import type { Family } from './family';

/**
 * Braces here are literal characters, not JavaScript interpolation, so a placeholder survives
 * until something replaces it. Its name equals a specs row name without the marker and bracketed
 * unit: {Ciśnienie} pairs with "Ciśnienie [bar] < 15 | 15 | 19". Rename a row and its mentions in
 * title and story must change too, since matching text is the only link. A third story item names
 * a row whose values include "Nie", such as "Kruszenie lodu < Nie | Tak | Tak". Repeats count as
 * entries: the kettle's "1 | 1,5 | 1,7 | 1,7 | 1,7" has five entries but three different values,
 * so dropping one shifts length and positions.
 */
export const maleAgd: Family[] = [
  {
    key: 'ekspresy-do-kawy',
    noun: 'Ekspres do kawy',
    outline: 'coffeeMachine',
    share: 31,
    exactly: true,
    producers: 'Caffara Bellavo Valdherm',
    series: 'Aroma Barista Perla Crema',
    code: 'EC^#0@',
    price: [899, 5299],
    colours: 'black silver black white graphite',
    size: [24, 35, 43],
    weight: 9,
    title: '{Ciśnienie}',
    specs: `
      # Kawa
      * Rodzaj ekspresu = Automatyczny ciśnieniowy
      * Liczba napojów < 3 | 5 | 7 | 10 | 12 | 18
      * Spienianie mleka < Dysza pary | Automatyczne | Automatyczne | Automatyczne
      Ciśnienie [bar] < 15 | 15 | 19
      * Młynek < Stalowy | Stalowy | Ceramiczny
      Regulacja mielenia [stopni] < 3 | 5 | 12 | 13
      # Wygoda
      * Wyświetlacz < Przyciski | Ekran dotykowy | Kolorowy ekran dotykowy
      Pojemność zbiornika na wodę [l] < 1,4 | 1,8 | 1,8 | 2,4
      Profile użytkowników < Nie | Nie | Tak
      Sterowanie smartfonem < Nie | Nie | Tak
      # Zasilanie
      Moc [W] < 1350 | 1450 | 1500
    `,
    story: [
      [
        'Świeżo zmielona, nie z wczoraj',
        'Młynek mieli ziarna tuż przed parzeniem, a Ty wybierasz moc i wielkość filiżanki. W menu wybierasz spośród {Liczba napojów} napojów.',
      ],
      [
        'Cappuccino jednym dotknięciem',
        'Pianka z zimnego mleka jest gęsta i drobna. Po kawie ekspres przepłukuje przewody mleczne, a pojemnik schowasz w lodówce.',
        'Profile użytkowników',
      ],
      [
        'Czyści się prawie sam',
        'Blok zaparzający wyjmiesz i opłuczesz pod kranem. O odkamienianiu ekspres przypomni i poprowadzi Cię krok po kroku.',
      ],
    ],
    liked: [
      'Kawa jak z kawiarni, a ekspres zwrócił się po pół roku.',
      'Pianka z mleka jest gęsta i ciepła.',
      'Łatwo wyjąć blok do mycia.',
      'Espresso ma piękną cremę od pierwszej filiżanki.',
    ],
    disliked: [
      'Młynek o szóstej rano budzi cały dom.',
      'Tacka na fusy szybko się zapełnia.',
      'Pierwsza kawa po włączeniu jest letnia.',
    ],
  },
  {
    key: 'czajniki',
    noun: 'Czajnik',
    outline: 'kettle',
    share: 12,
    producers: 'Bellavo Kuchnar Orlena',
    series: 'Vena Retro Klara',
    code: 'CZ^##',
    price: [79, 449],
    colours: 'white black silver red mint cream',
    size: [22, 25, 16],
    weight: 1.2,
    title: '{Pojemność} {Moc}',
    specs: `
      # Gotowanie
      * Pojemność [l] = 1 | 1,5 | 1,7 | 1,7 | 1,7
      * Moc [W] < 1850 | 2200 | 2400
      * Regulacja temperatury < Nie | Nie | Tak | Tak
      Podtrzymywanie ciepła < Nie | Tak
      # Wykonanie
      * Materiał < Tworzywo | Szkło | Stal nierdzewna | Stal nierdzewna
      Filtr antywapienny = Tak
    `,
    story: [
      ['Herbata bez czekania', 'Moc {Moc} zagotuje pełny czajnik w kilka minut, a jedną filiżankę w niecałą minutę.'],
      [
        'Zielona w 80 stopniach',
        'Wybierz temperaturę do ulubionej herbaty. Zielona nie będzie gorzka, a kawa z dripa odda pełny aromat.',
        'Regulacja temperatury',
      ],
    ],
    liked: [
      'Gotuje szybko i ładnie wygląda na blacie.',
      'Dobrze leży w dłoni i nie kapie z dzióbka.',
      'Regulacja temperatury zmieniła smak mojej herbaty.',
      'Po trzech miesiącach ani śladu kamienia na filtrze.',
    ],
    disliked: ['Kabel jest krótki.', 'Obudowa mocno się nagrzewa.', 'Podziałka jest mało czytelna.'],
  },
  {
    key: 'blendery',
    noun: 'Blender kielichowy',
    outline: 'blender',
    share: 9,
    producers: 'Mikserra Kuchnar Bellavo',
    series: 'Smoothia Turbo Vita',
    code: 'BL^##',
    price: [159, 1299],
    colours: 'black red silver cream',
    size: [18, 42, 19],
    weight: 3.4,
    title: '{Moc} {Pojemność kielicha}',
    specs: `
      # Miksowanie
      * Moc [W] < 600 | 1000 | 1200 | 1500 | 2000
      * Pojemność kielicha [l] < 1,5 | 1,5 | 1,75 | 2
      * Materiał kielicha < Tworzywo | Szkło | Tritan
      Liczba programów < 1 | 3 | 5 | 8
      * Kruszenie lodu < Nie | Tak | Tak
      # Wygoda
      Bidon w zestawie < Nie | Tak
      Mycie w zmywarce = Tak
    `,
    story: [
      [
        'Gładkie koktajle z mrożonych owoców',
        'Silnik o mocy {Moc} rozdrabnia truskawki, szpinak i orzechy na jednolity krem.',
      ],
      ['Lód na lemoniadę', 'Stalowe ostrza kruszą kostki lodu w kilka sekund, bez zatrzymywania.', 'Kruszenie lodu'],
    ],
    liked: [
      'Jarmuż znika bez śladu.',
      'Kielich jest ciężki i stabilny.',
      'Zupa krem wychodzi aksamitna.',
      'Kostki lodu zamienia w śnieg.',
    ],
    disliked: [
      'Hałasuje jak odkurzacz.',
      'Gęste masło orzechowe trzeba mieszać ręcznie.',
      'Uszczelkę trzeba myć osobno.',
    ],
  },
  {
    key: 'roboty-kuchenne',
    noun: 'Robot planetarny',
    outline: 'standMixer',
    share: 9,
    producers: 'Mikserra Bellavo Valdherm',
    series: 'Patisse Retro Maestra',
    code: 'RK^##',
    price: [599, 3499],
    colours: 'red cream black mint silver',
    size: [24, 35, 38],
    weight: 8.5,
    title: '{Moc} {Pojemność misy}',
    specs: `
      # Wyrabianie
      * Moc [W] < 1000 | 1200 | 1400 | 1500
      * Pojemność misy [l] < 4,3 | 4,8 | 5 | 6,7
      Liczba prędkości < 6 | 8 | 10
      * Waga < Nie | Nie | Tak
      # Wyposażenie
      * Maszynka do mięsa < Nie | Tak | Tak
      Materiał misy = Stal nierdzewna
      Końcówki < 3 | 3 | 4
    `,
    story: [
      [
        'Ciasto drożdżowe bez zmęczonych rąk',
        'Hak wyrabia do 2 kg ciasta i dociera do samego dna misy o pojemności {Pojemność misy}.',
      ],
      ['Nie tylko do ciast', 'Po założeniu maszynki zmielisz mięso na kotlety i ser na sernik.', 'Maszynka do mięsa'],
    ],
    liked: [
      'Chleb wyrabia się sam, gdy ja piję kawę.',
      'Beza sztywna w pięć minut.',
      'Stoi na blacie jak ozdoba.',
      'Ciasto na pierogi w kwadrans, ręce czyste.',
    ],
    disliked: [
      'Jest bardzo ciężki, lepiej mieć dla niego stałe miejsce.',
      'Osłona misy trochę przeszkadza przy dosypywaniu mąki.',
      'Na najwyższym biegu lekko wędruje po blacie.',
    ],
  },
  {
    key: 'frytkownice-beztluszczowe',
    noun: 'Frytkownica beztłuszczowa',
    outline: 'airFryer',
    share: 11,
    producers: 'Kuchnar Orlena Mikserra',
    series: 'Crispi Duo Aero',
    code: 'AF^##',
    price: [229, 1299],
    colours: 'black black white graphite cream',
    size: [30, 32, 36],
    weight: 5.3,
    title: '{Pojemność} {Moc}',
    specs: `
      # Pieczenie
      * Pojemność [l] < 3,5 | 4,2 | 5,5 | 6,2 | 8
      * Moc [W] < 1400 | 1500 | 1700 | 2400
      * Liczba komór < 1 | 1 | 1 | 2
      Programy automatyczne < 6 | 8 | 8 | 12
      Zakres temperatur = 80-200°C
      # Wygoda
      * Okienko podglądu < Nie | Tak
      Mycie kosza w zmywarce = Tak
    `,
    story: [
      [
        'Frytki z łyżeczką oleju',
        'Gorące powietrze opływa jedzenie z każdej strony. Ziemniaki są złote i chrupiące, a w kuchni nie pachnie smażeniem.',
      ],
      ['Obiad dla całego stołu', 'W koszu o pojemności {Pojemność} upieczesz kurczaka albo frytki dla kilku osób.'],
    ],
    liked: [
      'Używamy codziennie, piekarnik się kurzy.',
      'Skrzydełka lepsze niż z baru.',
      'Kosz myje się w zmywarce i nic nie przywiera.',
      'Pączki z przepisu babci udały się za pierwszym razem.',
    ],
    disliked: [
      'Zajmuje sporo miejsca na blacie.',
      'Pierwsze użycia pachną plastikiem.',
      'Dla pięciu osób kosz jest za mały.',
    ],
  },
  {
    key: 'odkurzacze',
    noun: 'Odkurzacz pionowy',
    outline: 'stickVacuum',
    share: 15,
    producers: 'Dustero Kaltmar Orlena',
    series: 'Cyklo AirFlex Mobilo',
    code: 'VS^##@',
    price: [399, 3199],
    colours: 'purple blue graphite red white',
    size: [25, 112, 23],
    weight: 2.7,
    title: '{Czas pracy}',
    specs: `
      # Sprzątanie
      * Czas pracy [min] < 30 | 45 | 60 | 60 | 80
      * Moc ssania [AW] < 80 | 120 | 160 | 200 | 240
      * Funkcja mopowania < Nie | Nie | Nie | Tak
      Pojemność pojemnika [l] < 0,4 | 0,5 | 0,75
      * Elektroszczotka do sierści < Nie | Tak | Tak
      # Akumulator
      Wymienny akumulator < Nie | Tak | Tak
      Czas ładowania [h] < 5 | 4,5 | 3,5
      # Wygoda
      Poziom hałasu [dB] < 82 | 80 | 76
      Wyświetlacz < Nie | Nie | Tak
    `,
    story: [
      [
        'Całe mieszkanie na jednym ładowaniu',
        'Akumulator wystarcza na {Czas pracy} pracy. Po sprzątaniu odwieszasz odkurzacz na uchwyt, który od razu go ładuje.',
      ],
      [
        'Sierść nie ma szans',
        'Mała elektroszczotka zbiera sierść z kanapy i legowiska, a włosy nie owijają się wokół wałka.',
        'Elektroszczotka do sierści',
      ],
      ['Lekki także pod sufitem', 'Odepnij rurę i sprzątaj półki, schody albo samochód.'],
    ],
    liked: [
      'Lekki, sprzątam nim codziennie w pięć minut.',
      'Wciąga sierść dwóch kotów.',
      'Dobrze oświetla podłogę, widać każdy pyłek.',
      'Uchwyt na ścianę oszczędza mnóstwo miejsca.',
    ],
    disliked: [
      'W trybie turbo akumulator starcza na dziesięć minut.',
      'Pojemnik jest mały i trzeba go często opróżniać.',
      'Na grubym dywanie ciężko się prowadzi.',
    ],
  },
  {
    key: 'roboty-sprzatajace',
    noun: 'Robot sprzątający',
    outline: 'robotVacuum',
    share: 12,
    producers: 'Dustero Tecvion Kaltmar',
    series: 'Orbit Mopi Navio',
    code: 'RV^##@',
    price: [699, 5499],
    colours: 'white black white graphite',
    size: [35, 9.7, 35],
    weight: 3.6,
    title: '{Moc ssania}',
    specs: `
      # Sprzątanie
      * Funkcja mopowania < Nie | Tak | Tak | Tak
      * Moc ssania [Pa] < 2500 | 4000 | 6000 | 8000 | 12000
      * Nawigacja < Żyroskop | Laserowa | Laserowa z kamerą
      Czas pracy [min] < 100 | 120 | 180
      # Stacja
      * Stacja dokująca < Ładująca | Opróżniająca | Opróżniająca | Myjąca i susząca mopy
      # Sterowanie
      Mapa mieszkania < Nie | Tak | Tak
      Strefy zakazane < Nie | Tak | Tak
      Asystent głosowy < Nie | Tak
    `,
    story: [
      [
        'Wracasz do czystego domu',
        'Ustaw w aplikacji godziny sprzątania, a robot zacznie pracę, gdy wszyscy wyjdą. Jedno ładowanie wystarcza na {Czas pracy}.',
      ],
      [
        'Wie, gdzie stoi stół',
        'Robot tworzy mapę mieszkania. Możesz wysłać go tylko pod stół albo zabronić wjazdu do pokoju dziecka.',
        'Mapa mieszkania',
      ],
      [
        'Odkurza i mopuje',
        'Na dywanie unosi mop albo go omija, więc posprząta całe mieszkanie za jednym przejazdem.',
        'Funkcja mopowania',
      ],
    ],
    liked: [
      'Mapa powstała w kwadrans i jest bardzo dokładna.',
      'Stacja opróżnia się sama, zaglądam tam raz na miesiąc.',
      'Omija kable i zabawki.',
      'Podłoga pod łóżkiem pierwszy raz jest czysta.',
    ],
    disliked: [
      'Gubi się, gdy przestawię krzesła.',
      'Opróżnianie do stacji jest głośne.',
      'Aplikacja czasem traci połączenie.',
    ],
  },
  {
    key: 'zelazka',
    noun: 'Żelazko',
    outline: 'iron',
    share: 8,
    producers: 'Parovia Orlena Bellavo',
    series: 'Glide Steamline Gracja',
    code: 'SI^##',
    price: [99, 549],
    colours: 'blue purple red mint',
    size: [13, 15, 31],
    weight: 1.5,
    title: '{Moc}',
    specs: `
      # Prasowanie
      * Moc [W] < 2200 | 2400 | 2800 | 3100
      * Stały wyrzut pary [g/min] < 30 | 40 | 50 | 60
      Uderzenie pary [g/min] < 110 | 160 | 200 | 250
      * Stopa < Stal nierdzewna | Ceramiczna | Ceramiczna
      # Wygoda
      * Automatyczne wyłączanie < Nie | Tak | Tak
      Pojemność zbiornika [ml] < 270 | 320 | 400
      Blokada kapania = Tak
    `,
    story: [
      ['Len poddaje się od razu', 'Uderzenie pary {Uderzenie pary} wygładza grube tkaniny za jednym pociągnięciem.'],
      ['Wyłączone? Na pewno', 'Odstawione żelazko wyłącza się samo po kilku minutach.', 'Automatyczne wyłączanie'],
    ],
    liked: [
      'Sunie po koszulach jak po lodzie.',
      'Dużo pary i ani kropli wody.',
      'Długi kabel to wielki plus.',
      'Po praniu koszule gotowe w dziesięć minut.',
    ],
    disliked: [
      'Trochę ciężkie na dłuższe prasowanie.',
      'Zbiornik trzeba często uzupełniać.',
      'Kabel lubi się skręcać.',
    ],
  },
];
