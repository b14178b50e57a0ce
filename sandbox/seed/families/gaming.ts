/*
 * Lists what a player buys, from consoles and controllers to games, chairs and gift cards, and
 * shows how far an entry can depart from the usual shape. Some of these families have no series,
 * no code or no title, one replaces the whole product name, and one has a share of zero. They
 * still go through `index.ts` like the others: the key must be unique across all lists, and
 * `specs` must parse even where no products are drawn. Platform names recur in the consoles'
 * producers, the controllers' "Zgodność" and the games' "Platforma", so a renamed platform has to
 * change in all three.
 */
import type { Family } from './family';

/**
 * Shares come to 38 of 600, the gift card adding none. A console producer carries its series after
 * a slash, so `series` stays empty. Game titles contain spaces, hence the commas between them,
 * while other series lists use spaces. A game's `name` replaces the usual order: platform "PC"
 * with the series "Miasto Mgły" gives "Gra PC Miasto Mgły". Console storage mixes GB and TB, so
 * each value spells its own unit and the attribute has no bracket. The chair's ":a" turns
 * "Tkanina" into "tkanina" in the title, and its recline parses to "135°", without a space.
 * Controllers come in two colours per model.
 */
export const gaming: Family[] = [
  {
    key: 'konsole',
    noun: 'Konsola',
    outline: 'console',
    share: 7,
    producers: 'Joyvia/Cube Vexar/Orion',
    series: '',
    code: '^',
    price: [1099, 3199],
    colours: 'white black white',
    size: [10, 39, 22],
    weight: 3.9,
    title: '{Dysk SSD}',
    specs: `
      # Granie
      * Dysk SSD < 512 GB | 1 TB | 1 TB | 2 TB
      * Napęd płyt = Tak | Nie
      Rozdzielczość < 1440p | 4K UHD | 4K UHD
      Płynność [kl./s] < 60 | 120 | 120
      # W zestawie
      * Liczba kontrolerów = 1 | 1 | 2
      Gra w zestawie = Nie | Nie | Tak
    `,
    story: [
      [
        'Graj, zanim ostygnie herbata',
        'Szybki dysk {Dysk SSD} wczytuje poziom w kilka sekund i wraca do gry dokładnie tam, gdzie skończyłeś.',
      ],
      ['Płyty z półki też działają', 'Napęd odtwarza gry i filmy, które już masz.', 'Napęd płyt'],
    ],
    liked: [
      'Cicha, nawet przy wymagających grach.',
      'Synowie grają razem po lekcjach, wszyscy zadowoleni.',
      'Konfiguracja trwała chwilę.',
      'Wczytuje się, zanim zdążę usiąść.',
    ],
    disliked: [
      'Dysk szybko się zapełnia.',
      'Duża, nie mieści się na półce pod telewizorem.',
      'Drugi kontroler to spory dodatkowy wydatek.',
    ],
  },
  {
    key: 'kontrolery',
    noun: 'Kontroler',
    outline: 'gamepad',
    share: 10,
    producers: 'Joyvia Vexar Hexfang',
    series: 'Grip Pro Shadow',
    code: 'G^#',
    price: [99, 849],
    colours: 'black white red blue purple',
    size: [15.5, 6, 10.5],
    weight: 0.28,
    title: '',
    specs: `
      # Sterowanie
      * Połączenie = Bezprzewodowe | Bezprzewodowe | Przewodowe
      * Zgodność = Joyvia Cube | Vexar Orion | PC i telefon
      Wibracje = Tak
      Dodatkowe przyciski < 0 | 2 | 4
      Czas pracy [h] < 12 | 20 | 40
    `,
    story: [
      ['Czujesz każdy zakręt', 'Wibracje oddają nawierzchnię i uderzenia, a chropowaty uchwyt nie ślizga się w dłoni.'],
    ],
    liked: [
      'Leży w rękach lepiej od oryginalnego.',
      'Zero opóźnień.',
      'Gałki chodzą płynnie i precyzyjnie.',
      'Działa też z telefonem w pociągu.',
    ],
    disliked: [
      'Krzyżak jest dość twardy.',
      'Ładowanie mogłoby być szybsze.',
      'Błyszczący plastik zbiera odciski palców.',
    ],
    variants: { colours: 2 },
  },
  {
    key: 'gry',
    noun: 'Gra',
    outline: 'gameBox',
    share: 14,
    producers: 'Raptorn Hexfang Joyvia',
    series:
      'Kroniki Północy,Miasto Mgły,Szybki Zakręt,Farma pod Dębem,Ostatni Latarnik,Liga Mistrzyń,Kosmiczni Kurierzy,Zamek Trzech Wiedźm,Rajd Bieszczady,Podwodna Osada,Sekret Starej Huty,Smocza Kuchnia',
    code: '',
    price: [79, 329],
    colours: 'blue red green purple orange graphite',
    size: [13.5, 17, 1.4],
    weight: 0.1,
    name: 'Gra {Platforma} {series}',
    title: '',
    isPrinted: true,
    specs: `
      # Gra
      * Platforma = Joyvia Cube | Vexar Orion | PC
      * Gatunek = Przygodowa | Wyścigi | Strategiczna | RPG | Sportowa | Logiczna
      * Wiek < 3+ | 7+ | 12+ | 16+
      Wersja językowa = Polska | Polskie napisy
      Tryb wieloosobowy = Tak | Nie
    `,
    story: [
      [
        'Wciąga na długie wieczory',
        'Samouczek wprowadza w grę krok po kroku, a zadania poboczne odkrywają świat z innej strony.',
      ],
    ],
    liked: [
      'Historia trzyma w napięciu do końca.',
      'Świetna do grania we dwoje.',
      'Polskie głosy dobrane rewelacyjnie.',
      'Muzyka zostaje w głowie na cały dzień.',
    ],
    disliked: [
      'Za krótka, skończyła się w weekend.',
      'Na początku dużo drobnych błędów.',
      'Druga połowa jest wyraźnie słabsza.',
    ],
  },
  {
    key: 'fotele-gamingowe',
    noun: 'Fotel gamingowy',
    outline: 'gamingChair',
    share: 7,
    producers: 'Hexfang Raptorn',
    series: 'Throne Racer Relax',
    code: 'F^#',
    price: [499, 1899],
    colours: 'black red blue pink graphite',
    size: [70, 130, 70],
    weight: 21,
    title: '{Materiał obicia:a}',
    specs: `
      # Siedzisko
      * Materiał obicia = Ekoskóra | Tkanina | Ekoskóra
      * Maksymalne obciążenie [kg] < 110 | 130 | 150 | 180
      * Podłokietniki < Stałe | 2D | 3D | 4D
      Odchylanie oparcia [°] < 135 | 155 | 180
      Podnóżek = Nie | Nie | Tak
    `,
    story: [
      ['Plecy pamiętają', 'Poduszka lędźwiowa podpiera kręgosłup, a oparcie odchylisz do drzemki między rozgrywkami.'],
    ],
    liked: [
      'Wygodny także do pracy zdalnej.',
      'Złożenie zajęło pół godziny.',
      'Plecy przestały boleć po drugim dniu.',
      'Kółka nie rysują paneli.',
    ],
    disliked: [
      'Przez pierwszy tydzień pachnie nowością.',
      'Podłokietniki mają lekki luz.',
      'Zagłówek jest za wysoko dla niższych osób.',
    ],
    bulky: true,
  },
  {
    // Its two products are made by hand: see `specials.ts`.
    key: 'karty-podarunkowe-i-kody',
    noun: 'Karta podarunkowa',
    outline: 'giftCard',
    share: 0,
    producers: 'Quendrix Joyvia',
    series: 'Prezent',
    code: '',
    price: [50, 500],
    colours: 'red blue',
    size: [8.6, 5.4, 0.1],
    weight: 0.01,
    title: '{Wartość}',
    isPrinted: true,
    specs: `
      # Karta
      * Wartość [zł] = 100 | 200
      * Forma = Elektroniczna
      Ważność = 12 miesięcy
    `,
    story: [
      [
        'Prezent, który zawsze pasuje',
        'Kod przyjdzie e-mailem zaraz po opłaceniu. Możesz go przesłać dalej albo wydrukować.',
      ],
    ],
    liked: [
      'Kod przyszedł po minucie.',
      'Uratowała mnie dzień przed urodzinami.',
      'Zadziałała także w sklepie na miejscu.',
      'Trafiony prezent dla kogoś, kto ma wszystko.',
    ],
    disliked: [
      'Szkoda, że nie ma wersji z dedykacją.',
      'Kod jest długi, łatwo się pomylić.',
      'Wiadomość wpadła do spamu.',
    ],
  },
];
