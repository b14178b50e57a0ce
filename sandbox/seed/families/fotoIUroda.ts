/*
 * Holds two separate lists, cameras and drones in `foto` and personal care in `uroda`, which
 * `index.ts` imports by name and joins with the rest. Both follow the `Family` shape, and their
 * attribute blocks are text until `parseSpecs` turns them into sections, values and flags. Story
 * paragraphs draw on those attributes in two ways: a name in braces puts a value into the
 * sentence, and a third element names an attribute that must not be "Nie" for the paragraph to
 * apply. Both are matched by spelling, so the name has to be the same as in `specs`, without star
 * or unit.
 */
import type { Family } from './family';

/**
 * Shares come to 23 of 600. Units decide how sentences read: "Wodoszczelność [m]" yields "5 m", so
 * the story says "zejdziesz do 5 m", and "Czas lotu [min]" gives "polecisz 18 min"; dropping the
 * bracket would leave a bare number there. The camera's title begins with "+", giving "+ 18-55
 * mm", which works because none of the lens values is "Nie". Its paragraph about shooting without
 * a tripod depends on "Stabilizacja matrycy", since two of the three values there are "Nie". In
 * the code "^#0", class 4 with the digit 7 makes "470". Black stands twice among the camera's
 * three colours, so it is the more frequent.
 */
export const foto: Family[] = [
  {
    key: 'aparaty',
    noun: 'Aparat',
    outline: 'camera',
    share: 11,
    producers: 'Optirra Lumiska',
    series: 'Vista Reflexa Mira',
    code: '^#0',
    price: [1999, 13999],
    colours: 'black black silver',
    size: [13, 9, 7],
    weight: 0.6,
    title: '+ {Obiektyw w zestawie}',
    specs: `
      # Zdjęcia
      * Matryca aparatu = APS-C | APS-C | Pełna klatka
      * Rozdzielczość zdjęć [Mpix] < 20 | 24 | 26 | 33 | 45
      Zdjęcia seryjne [kl./s] < 6 | 11 | 15 | 20
      * Stabilizacja matrycy < Nie | Nie | Tak
      # Wideo
      * Rozdzielczość wideo < 4K 30p | 4K 60p | 4K 120p | 8K 30p
      # W zestawie
      Obiektyw w zestawie = 16-50 mm | 18-55 mm | 24-70 mm
      Wi-Fi = Tak
    `,
    story: [
      ['Ostre oko, także w ruchu', 'Autofokus śledzi twarze, psy i rowerzystów. Ty tylko wybierasz chwilę.'],
      [
        'Nieporuszone bez statywu',
        'Stabilizowana matryca pozwala fotografować z ręki wieczorem i w muzeum.',
        'Stabilizacja matrycy',
      ],
    ],
    liked: [
      'Autofokus nie gubi biegającego dziecka.',
      'Kolory prosto z aparatu są piękne.',
      'Lekki, zabieram go na każdą wycieczkę.',
      'Zdjęcia przy świecach wychodzą bez szumu.',
    ],
    disliked: [
      'Bateria starcza na pół dnia zwiedzania.',
      'Menu wymaga cierpliwości.',
      'W zestawie nie ma karty pamięci.',
    ],
  },
  {
    key: 'kamery-sportowe',
    noun: 'Kamera sportowa',
    outline: 'actionCamera',
    share: 6,
    producers: 'Lumiska Aerolet',
    series: 'Splash Rush',
    code: '^#',
    price: [399, 2199],
    colours: 'black graphite',
    size: [7, 5, 3.4],
    weight: 0.15,
    title: '{Rozdzielczość wideo}',
    specs: `
      # Wideo
      * Rozdzielczość wideo < 4K 30p | 4K 60p | 5.3K 60p
      * Wodoszczelność [m] < 5 | 10 | 18
      Stabilizacja < Elektroniczna | Zaawansowana
      Przedni ekran < Nie | Tak
    `,
    story: [
      [
        'Zjazd bez trzęsienia',
        'Stabilizacja wygładza nagranie z kasku i kierownicy. Pod wodę zejdziesz do {Wodoszczelność} bez obudowy.',
      ],
    ],
    liked: [
      'Nagrania z roweru są gładkie.',
      'Prosta w obsłudze nawet w rękawiczkach.',
      'Wytrzymała całe wakacje w słonej wodzie.',
      'Uchwyt z zestawu pasuje do każdego kasku.',
    ],
    disliked: [
      'Po pół godzinie nagrywania jest gorąca.',
      'W wietrze słychać głównie wiatr.',
      'Drobny ekran, w słońcu prawie nic nie widać.',
    ],
  },
  {
    key: 'drony',
    noun: 'Dron',
    outline: 'drone',
    share: 6,
    producers: 'Aerolet',
    series: 'Mewa Jerzyk Kania',
    code: '^',
    price: [699, 6999],
    colours: 'white graphite',
    size: [25, 9, 36],
    weight: 0.249,
    title: '{Rozdzielczość wideo}',
    specs: `
      # Lot
      * Czas lotu [min] < 18 | 30 | 34 | 45
      Zasięg [km] < 2 | 6 | 10
      * Omijanie przeszkód < Nie | Przód i dół | Z każdej strony
      # Kamera
      * Rozdzielczość wideo < 2.7K 30p | 4K 30p | 4K 60p
      Gimbal < 2 osie | 3 osie | 3 osie
    `,
    story: [
      [
        'Wakacje z lotu ptaka',
        'Na jednym akumulatorze polecisz {Czas lotu}. Gdy bateria słabnie, dron sam wraca do miejsca startu.',
      ],
    ],
    liked: [
      'Stabilny nawet przy nadmorskim wietrze.',
      'Pierwszy lot bez żadnego stresu.',
      'Filmy z wesela zrobiły furorę.',
      'Po zaniku sygnału wrócił sam, co do metra.',
    ],
    disliked: [
      'Dodatkowy akumulator to właściwie konieczność.',
      'Aplikacja długo się łączy.',
      'Śmigła zapasowe kosztują krocie.',
    ],
  },
];

/**
 * Shares come to 24 of 600. "Ruchy na minutę" has no unit in brackets because the toothbrush title
 * writes "ruchów/min" itself: "40000 ruchów/min". Adding a unit to the attribute would print it
 * twice. The shaver does the reverse: "Czas pracy [min]" carries the unit, so title and story both
 * get "50 min". A paragraph without a third element must hold for the whole family. The hair
 * dryer's first one promises cool air, which is true because "Chłodny nawiew" has the single value
 * "Tak"; if "Nie" joined it, the sentence would need splitting off with a condition, as the
 * ionisation paragraph already is.
 */
export const uroda: Family[] = [
  {
    key: 'szczoteczki-elektryczne',
    noun: 'Szczoteczka soniczna',
    outline: 'toothbrush',
    share: 9,
    producers: 'Denteva Sylkea',
    series: 'Perla Sonic Fresh',
    code: 'S^#',
    price: [99, 899],
    colours: 'white pink black mint',
    size: [2.8, 25, 3],
    weight: 0.13,
    title: '{Ruchy na minutę} ruchów/min',
    specs: `
      # Mycie
      * Tryby pracy < 3 | 4 | 5 | 5
      Ruchy na minutę < 31000 | 40000 | 62000
      * Czujnik nacisku < Nie | Tak | Tak
      # W zestawie
      * Etui podróżne < Nie | Nie | Tak
      Końcówki w zestawie < 1 | 2 | 3
      Czas pracy na baterii [dni] = 14 | 21 | 30
    `,
    story: [
      [
        'Gładkie zęby jak po wizycie u dentysty',
        'Drgania rozbijają osad także tam, gdzie włosie nie sięga. Minutnik przypomni o zmianie strony.',
      ],
      ['Dziąsła bez podrażnień', 'Gdy dociskasz za mocno, szczoteczka zwalnia i zapala kontrolkę.', 'Czujnik nacisku'],
    ],
    liked: [
      'Dentystka zauważyła różnicę.',
      'Ładuję raz na trzy tygodnie.',
      'Cicha i lekka.',
      'Etui podróżne przydaje się częściej, niż można sądzić.',
    ],
    disliked: ['Końcówki są drogie.', 'Na początku bardzo łaskocze.', 'Ładowarka zajmuje całą półkę.'],
  },
  {
    key: 'suszarki-do-wlosow',
    noun: 'Suszarka do włosów',
    outline: 'hairDryer',
    share: 8,
    producers: 'Sylkea Parovia',
    series: 'Ionica Breeze Silky',
    code: 'D^##',
    price: [79, 1499],
    colours: 'black pink purple white',
    size: [22, 25, 9],
    weight: 0.5,
    title: '{Moc}',
    specs: `
      # Suszenie
      * Moc [W] < 1600 | 2000 | 2200 | 2400
      * Jonizacja < Nie | Tak | Tak
      Chłodny nawiew = Tak
      * Dyfuzor w zestawie = Nie | Tak
      Ustawienia < 4 | 6 | 12
    `,
    story: [
      [
        'Szybciej, ale łagodnie',
        'Mocny strumień suszy włosy, zanim zdążą się przegrzać. Chłodny nawiew utrwala fryzurę.',
      ],
      ['Bez puszenia', 'Jony wygładzają włosy, które nie elektryzują się pod czapką.', 'Jonizacja'],
    ],
    liked: [
      'Włosy suche w pięć minut.',
      'Lekka i nie męczy ręki.',
      'Po wysuszeniu włosy błyszczą.',
      'Kabel sięga od gniazdka aż do lustra.',
    ],
    disliked: ['Dysza czasem spada.', 'Głośna, ale skuteczna.', 'Przyciski są tam, gdzie trzyma się palce.'],
  },
  {
    key: 'golarki',
    noun: 'Golarka',
    outline: 'shaver',
    share: 7,
    producers: 'Ostrix Denteva',
    series: 'Gladius Contour',
    code: 'G^##',
    price: [129, 1299],
    colours: 'black blue silver',
    size: [6, 16, 6],
    weight: 0.17,
    title: '{Czas pracy}',
    specs: `
      # Golenie
      * System golenia = Rotacyjny | Rotacyjny | Foliowy
      Golenie na mokro < Na sucho | Na sucho i mokro
      * Trymer < Nie | Tak | Tak
      # Zasilanie
      * Czas pracy [min] < 40 | 50 | 60
      Stacja czyszcząca < Nie | Nie | Tak
    `,
    story: [
      [
        'Gładko bez zacięć',
        'Ruchome głowice dopasowują się do szczęki i szyi. Jedno ładowanie to {Czas pracy} golenia.',
      ],
    ],
    liked: [
      'Nie podrażnia skóry.',
      'Goli dokładnie nawet kilkudniowy zarost.',
      'Ładowanie przez kwadrans starcza na jedno golenie.',
      'Myje się pod kranem i od razu schnie.',
    ],
    disliked: [
      'Trymer mógłby być szerszy.',
      'Etui w zestawie jest tylko z materiału.',
      'Na szyi trzeba przejechać dwa razy.',
    ],
  },
];
