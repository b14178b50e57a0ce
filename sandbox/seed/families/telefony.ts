/*
 * Describes phones, smartwatches and three kinds of phone accessory as one exported array of
 * literal records. As in a template, the title and story strings name specs rows in braces, and
 * the phone record also names a row in its variants setting. Records are mostly self-contained,
 * but the case record depends on the phone record: the models it lists as compatible repeat the
 * phone producers' names. Edits to the phone lines therefore have to be carried over to the cases
 * by hand, as no shared constant joins them.
 */
import type { Family } from './family';

/**
 * Phone producers are written as pairs with a slash, and the case row "Pasuje do" repeats the same
 * four pairs with a space instead, in another order; a pair changed in one place leaves cases
 * fitting a phone that isn't listed. The "by" entry, ['Pamięć wbudowana', 300], must match its
 * specs row name exactly, like the placeholders do. In specs, "|" separates values and a comma
 * doesn't: the charger row "1 x USB-C | 2 x USB-C | 2 x USB-C, USB-A" has three values, not four.
 * Rows needn't rise numerically either, as watch battery life runs "14 | 10 | 7 | 2".
 */
export const telefony: Family[] = [
  {
    key: 'smartfony',
    noun: 'Smartfon',
    outline: 'phone',
    share: 48,
    producers: 'Halcra/Neo Onvira/Aura Ovelle/Pixa Myrixa/Edge',
    series: '',
    code: '^#',
    price: [699, 6499],
    colours: 'black blue green purple cream pink silver',
    size: [7.4, 15.8, 0.8],
    weight: 0.19,
    title: '5G {Pamięć RAM:0}/{Pamięć wbudowana}',
    specs: `
      # Ekran
      * Przekątna ekranu ["] = 6,1 | 6,4 | 6,5 | 6,7 | 6,8
      Matryca < IPS | AMOLED | AMOLED | LTPO AMOLED
      * Odświeżanie [Hz] < 90 | 120 | 120 | 144
      # Wydajność
      * Pamięć RAM [GB] < 4 | 6 | 8 | 8 | 12 | 16
      * Pamięć wbudowana [GB] < 128 | 128 | 256 | 256 | 512
      Procesor < Volta 5 | Volta 6 | Volta 7 | Volta 8
      # Aparat
      * Aparat główny [Mpix] < 50 | 50 | 64 | 108 | 200
      Zoom optyczny < Nie | Nie | 3x | 5x
      Aparat przedni [Mpix] < 8 | 13 | 16 | 32
      # Bateria
      * Pojemność baterii [mAh] = 4500 | 5000 | 5000 | 5500
      * Moc ładowania [W] < 18 | 33 | 45 | 67 | 120
      Ładowanie bezprzewodowe < Nie | Nie | Tak | Tak
      # Na co dzień
      NFC = Tak
      Wodoodporność < IP54 | IP54 | IP67 | IP68
    `,
    story: [
      [
        'Zdjęcia, które chcesz wydrukować',
        'Aparat {Aparat główny} łapie szczegóły także po zachodzie słońca. Tryb nocny robi kilka ujęć i składa z nich jedno ostre.',
      ],
      [
        'Kwadrans i znów na cały dzień',
        'Ładowanie {Moc ładowania} uzupełnia baterię podczas porannej kawy. Jej pojemność to {Pojemność baterii}.',
      ],
      [
        'Bliżej sceny',
        'Teleobiektyw przybliża bez utraty ostrości, więc zobaczysz twarz wokalisty z końca sali.',
        'Zoom optyczny',
      ],
      [
        'Płynny i jasny ekran',
        'Odświeżanie {Odświeżanie} sprawia, że strony przewijają się gładko, a mapę odczytasz w pełnym słońcu.',
      ],
    ],
    liked: [
      'Bateria wytrzymuje półtora dnia normalnego używania.',
      'Zdjęcia nocne robią wrażenie.',
      'Ładuje się szybciej, niż zdążę zjeść śniadanie.',
      'Mieści się w dłoni i kieszeni.',
      'Działa płynnie, nic się nie zacina.',
    ],
    disliked: [
      'Bez etui ślizga się w dłoni.',
      'Aparat wystaje i telefon buja się na stole.',
      'Dużo zbędnych aplikacji na start.',
      'Przy nagrywaniu wideo robi się ciepły.',
    ],
    variants: { colours: 3, by: ['Pamięć wbudowana', 300] },
  },
  {
    key: 'smartwatche',
    noun: 'Smartwatch',
    outline: 'watch',
    share: 16,
    producers: 'Halcra/Pulse Onvira/Active Ovelle/Chrono',
    series: '',
    code: 'W^',
    price: [249, 2499],
    colours: 'black silver pink green cream',
    size: [4.2, 4.4, 1.1],
    weight: 0.04,
    title: '{Rozmiar koperty} {Łączność zegarka}',
    specs: `
      # Tarcza
      * Rozmiar koperty [mm] = 41 | 44 | 45
      Matryca < LCD | AMOLED | AMOLED
      # Zdrowie i sport
      * GPS < Nie | Tak | Tak
      * EKG < Nie | Nie | Tak
      Pomiar tętna = Tak
      Monitorowanie snu = Tak
      Tryby sportowe < 60 | 100 | 110
      # Na co dzień
      * Łączność zegarka = Bluetooth | Bluetooth | LTE
      * Płatności zbliżeniowe < Nie | Tak | Tak
      Czas pracy na baterii [dni] < 14 | 10 | 7 | 2
    `,
    story: [
      [
        'Ruch, sen i tętno',
        'Zegarek przypomni o spacerze, a rano pokaże, jak spałeś. Wszystkie wykresy znajdziesz w telefonie.',
      ],
      ['Biegnij bez telefonu', 'Wbudowany GPS zapisze trasę, tempo i przewyższenia.', 'GPS'],
      ['Płać ruchem nadgarstka', 'Dodaj kartę i zostaw portfel w domu.', 'Płatności zbliżeniowe'],
    ],
    liked: [
      'Lekki, nie czuję go na ręce.',
      'Powiadomienia przychodzą od razu.',
      'Tętno zgadza się z pasem na klatkę.',
      'Płacenie zegarkiem w piekarni wciąż mnie cieszy.',
    ],
    disliked: [
      'Pasek szybko się brudzi.',
      'Z włączonym GPS bateria znika w oczach.',
      'Aplikacja po angielsku miesza się z polską.',
    ],
    variants: { colours: 2 },
  },
  {
    key: 'etui',
    noun: 'Etui',
    outline: 'phoneCase',
    share: 9,
    producers: 'Kabello Futerra',
    series: 'Slim Armor Felt',
    code: 'E^#',
    price: [29, 179],
    colours: 'black blue green pink red cream',
    size: [7.9, 16.3, 1.2],
    weight: 0.03,
    title: 'do {Pasuje do}',
    specs: `
      # Wykonanie
      * Materiał = Silikon | Skóra ekologiczna | Tworzywo
      * Pasuje do = Halcra Neo | Myrixa Edge | Ovelle Pixa | Onvira Aura
      Uchwyt na kartę = Nie | Nie | Tak
      * Ładowanie przez etui < Nie | Tak | Tak
    `,
    story: [
      ['Chroni, a nie pogrubia', 'Podniesione krawędzie osłaniają ekran i aparat, gdy telefon upadnie na chodnik.'],
    ],
    liked: [
      'Pasuje idealnie, przyciski działają lekko.',
      'Telefon przeżył upadek ze schodów.',
      'Po miesiącu wygląda jak nowe.',
      'Karta i bilet mieszczą się z tyłu.',
    ],
    disliked: [
      'Jasny kolor szybko się brudzi.',
      'Ładowanie bezprzewodowe działa przez nie gorzej.',
      'Telefon robi się wyraźnie grubszy.',
    ],
    variants: { colours: 3 },
    isPlural: true,
  },
  {
    key: 'ladowarki',
    noun: 'Ładowarka sieciowa',
    outline: 'charger',
    share: 7,
    producers: 'Ampero Kabello',
    series: 'Nano Duo Turbo',
    code: 'C^##',
    price: [39, 349],
    colours: 'white black white',
    size: [4, 4, 6],
    weight: 0.1,
    title: '{Moc ładowania} {Porty}',
    specs: `
      # Ładowanie
      * Moc ładowania [W] < 20 | 30 | 45 | 65 | 100
      * Porty < 1 x USB-C | 2 x USB-C | 2 x USB-C, USB-A
      Power Delivery = Tak
      Technologia GaN < Nie | Tak | Tak
    `,
    story: [
      [
        'Jedna do wszystkiego',
        'Moc {Moc ładowania} naładuje telefon, słuchawki i tablet. W plecaku zajmuje tyle miejsca co pudełko zapałek.',
      ],
    ],
    liked: [
      'Mała i prawie się nie grzeje.',
      'Ładuje telefon i laptopa jednocześnie.',
      'W podróży zastąpiła trzy inne.',
      'Telefon pełny, zanim wypiję kawę.',
    ],
    disliked: [
      'Kabel trzeba dokupić osobno.',
      'Luźno trzyma się w starych gniazdkach.',
      'Przy laptopie robi się ciepła.',
    ],
  },
  {
    key: 'powerbanki',
    noun: 'Powerbank',
    outline: 'powerBank',
    share: 8,
    producers: 'Ampero Kabello',
    series: 'Trek Slim Volt',
    code: 'P^##',
    price: [69, 449],
    colours: 'black white blue graphite',
    size: [7, 14, 2],
    weight: 0.3,
    title: '{Pojemność baterii} {Moc ładowania}',
    specs: `
      # Ładowanie
      * Pojemność baterii [mAh] < 5000 | 10000 | 10000 | 20000 | 27000
      * Moc ładowania [W] < 10 | 20 | 22,5 | 65
      * Ładowanie bezprzewodowe < Nie | Nie | Tak
      Wyświetlacz < Diody | Diody | Cyfrowy
    `,
    story: [
      [
        'Dwa dni bez gniazdka',
        'Pojemność {Pojemność baterii} kilka razy naładuje telefon. Wejdzie do kieszeni plecaka i na pokład samolotu.',
      ],
    ],
    liked: [
      'Uratował nas na festiwalu.',
      'Pokazuje dokładny procent naładowania.',
      'Ładuje dwa telefony naraz i nie zwalnia.',
      'W samolocie nikt nie robił problemów.',
    ],
    disliked: ['Ładuje się całą noc.', 'Cięższy, niż się wydaje na zdjęciu.', 'Kabel z zestawu ma długość dłoni.'],
  },
];
