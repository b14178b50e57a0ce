/*
 * Describes five kinds of home audio and video equipment, from televisions to headphones, as one
 * exported array of literal records. The specs text of a record feeds the rest of it by name:
 * titles, stories and, for televisions, even the model code contain braces around a specs row
 * name. Optional fields sit only on the records they concern, such as bulky on televisions and
 * isPlural on headphones, whose Polish noun has a plural form. Nothing is computed here, so
 * consistency between a record's strings depends on whoever edits them.
 */
import type { Family } from './family';

/**
 * The television row "Przekątna ekranu" is named in both code and title, so renaming it touches
 * two fields besides specs. A colon in a placeholder starts a suffix that isn't part of the row
 * name: {Typ słuchawek:a} pairs with "Typ słuchawek". Line markers matter as well, because
 * headphones use "Łączność" both as a "#" heading and as a "*" row, and only the marker tells them
 * apart. Where variants.colours is set, it stays within the different colours listed: 3 out of 7
 * for speakers, 3 out of 6 for headphones. The share values add up to 96, so they aren't
 * percentages totalling 100.
 */
export const rtv: Family[] = [
  {
    key: 'telewizory',
    noun: 'Telewizor',
    outline: 'television',
    share: 34,
    producers: 'Lumivra Vistrel Novexa Aurvox',
    series: 'Prisma Nova Cinea Vivid',
    code: '{Przekątna ekranu}V^##@',
    price: [999, 12999],
    colours: 'black black graphite silver',
    size: [123, 71, 8],
    weight: 17,
    title: '{Przekątna ekranu} {Technologia} {Odświeżanie}',
    specs: `
      # Obraz
      * Przekątna ekranu ["] < 32 | 43 | 50 | 55 | 55 | 65 | 65 | 75 | 85
      * Technologia < LED | LED | QLED | QLED | Mini LED | OLED
      * Rozdzielczość < Full HD | 4K UHD | 4K UHD | 4K UHD | 4K UHD
      * Odświeżanie [Hz] < 50 | 60 | 60 | 120 | 120 | 144
      HDR < HDR10 | HDR10+ | HDR10+
      # Smart TV
      * System operacyjny = VivoTV | OrbiOS | OrbiOS
      Sterowanie głosem < Nie | Tak | Tak
      # Dźwięk i złącza
      Moc głośników [W] < 16 | 20 | 20 | 40 | 60
      Złącza HDMI 2.1 < 0 | 1 | 2 | 4
      Wi-Fi = Tak
      # Zużycie
      * Klasa energetyczna < F | G | F | F | E
    `,
    story: [
      [
        'Kolory jak za oknem',
        'Ekran {Technologia} pokazuje głęboką czerń i żywą zieleń murawy. Tryb filmowy zachowuje barwy, które wybrał reżyser.',
      ],
      [
        'Wszystkie seriale pod jednym przyciskiem',
        'System {System operacyjny} zbiera aplikacje w jednym miejscu i pamięta, na którym odcinku skończyłeś. Szukaj głosem, bez wpisywania tytułu pilotem.',
        'Sterowanie głosem',
      ],
      [
        'Ruch bez smug',
        'Odświeżanie {Odświeżanie} wygładza szybkie akcje w meczach i grach. Konsola sama włączy tryb o najmniejszym opóźnieniu.',
      ],
    ],
    liked: [
      'Czerń jest naprawdę czarna, film ogląda się jak w kinie.',
      'Menu działa płynnie, aplikacje ruszają od razu.',
      'Mecze bez smużenia.',
      'Ramka jest tak cienka, że prawie jej nie widać.',
    ],
    disliked: [
      'Dźwięk jest płaski, dokupiliśmy soundbar.',
      'W słoneczny dzień ekran odbija okno.',
      'Nóżki są rozstawione szerzej niż moja szafka.',
    ],
    bulky: true,
  },
  {
    key: 'projektory',
    noun: 'Projektor',
    outline: 'projector',
    share: 7,
    producers: 'Lumivra Vistrel Optirra',
    series: 'Cinea Pocket Horizon',
    code: 'PJ^##@',
    price: [799, 8999],
    colours: 'white graphite white',
    size: [26, 11, 24],
    weight: 3.1,
    title: '{Rozdzielczość} {Jasność}',
    specs: `
      # Obraz
      * Rozdzielczość < HD | Full HD | Full HD | 4K UHD
      * Jasność [lm] < 250 | 500 | 1200 | 2400 | 3200
      * Źródło światła < Lampa | LED | Laser
      Największa przekątna ["] < 100 | 120 | 150 | 200
      # Wygoda
      * Automatyczna ostrość < Nie | Tak | Tak
      Wbudowany akumulator < Nie | Nie | Tak
      Głośniki [W] < 3 | 5 | 10 | 16
      Bluetooth = Tak
    `,
    story: [
      ['Kino na ścianie salonu', 'Obraz urośnie do {Największa przekątna}. Wystarczy biała ściana i zasłonięte okno.'],
      [
        'Sam ustawia ostrość',
        'Postaw go krzywo, a i tak zobaczysz równy prostokąt. Korekcja trwa kilka sekund.',
        'Automatyczna ostrość',
      ],
    ],
    liked: [
      'Wieczór filmowy w ogrodzie to teraz nasza tradycja.',
      'Obraz jasny nawet przy zapalonej lampce.',
      'Mały i lekki, jeździ z nami na działkę.',
      'Korekcja obrazu działa sama, stoi krzywo i jest prosto.',
    ],
    disliked: [
      'Wentylator słychać w cichych scenach.',
      'W dzień obraz jest blady.',
      'Wbudowany głośnik to tylko na wszelki wypadek.',
    ],
  },
  {
    key: 'soundbary',
    noun: 'Soundbar',
    outline: 'soundbar',
    share: 11,
    producers: 'Aurvox Lumivra Basalto',
    series: 'Scena Arcus Bassline',
    code: 'SB^##@',
    price: [399, 4999],
    colours: 'black black graphite white',
    size: [98, 6.2, 11],
    weight: 3.8,
    title: '{Kanały} {Moc}',
    specs: `
      # Dźwięk
      * Kanały < 2.0 | 2.1 | 3.1 | 3.1.2 | 5.1.2 | 7.1.4
      * Moc [W] < 80 | 200 | 300 | 420 | 600 | 900
      * Subwoofer < Wbudowany | Bezprzewodowy | Bezprzewodowy
      * Dźwięk przestrzenny < Nie | Nie | Tak | Tak
      # Łączność
      Wi-Fi < Nie | Tak
      Bluetooth = Tak
      HDMI eARC < Nie | Tak | Tak
    `,
    story: [
      [
        'Dialogi, które słychać',
        'Osobny kanał i tryb nocny podbijają głosy aktorów, a tłumią wybuchy. Nie musisz sięgać po pilota.',
      ],
      ['Deszcz spada z góry', 'Głośniki skierowane w sufit umieszczają dźwięk nad Twoją głową.', 'Dźwięk przestrzenny'],
    ],
    liked: [
      'Wreszcie rozumiem, co mówią w polskich filmach.',
      'Bas czuć w kanapie.',
      'Jeden kabel i gra.',
      'Bajki i koncerty brzmią, jakby ktoś dostawił ścianę głośników.',
    ],
    disliked: [
      'Subwoofer bywa za mocny dla sąsiadów.',
      'Pilot nie ma podświetlenia.',
      'Za każdym razem trzeba mu przypomnieć o telewizorze.',
    ],
  },
  {
    key: 'glosniki-bezprzewodowe',
    noun: 'Głośnik bezprzewodowy',
    outline: 'speaker',
    share: 16,
    producers: 'Basalto Aurvox Tonelka',
    series: 'Boomi Pebble Plenero',
    code: 'GS^##',
    price: [99, 1499],
    colours: 'black blue red mint orange pink graphite',
    size: [19, 9, 9],
    weight: 0.7,
    title: '{Moc}',
    specs: `
      # Dźwięk
      * Moc [W] < 5 | 10 | 20 | 30 | 60 | 100
      Pasmo przenoszenia = 60 Hz - 20 kHz
      Łączenie w parę stereo < Nie | Tak | Tak
      # Zasilanie
      * Czas pracy [h] < 8 | 12 | 15 | 20 | 24
      Powerbank < Nie | Nie | Tak
      # Na co dzień
      * Wodoodporność < Brak | IPX5 | IPX7 | IP67 | IP67
      Bluetooth < 5.0 | 5.1 | 5.3
      * Podświetlenie LED = Nie | Nie | Tak
    `,
    story: [
      [
        'Zabierz muzykę na kajaki',
        'Jedno ładowanie wystarcza na {Czas pracy} grania. Gumowane boki chronią głośnik, gdy wypadnie z plecaka.',
      ],
      ['Dwa grają jak scena', 'Połącz dwa takie same głośniki, a usłyszysz szerokie stereo.', 'Łączenie w parę stereo'],
    ],
    liked: [
      'Gra głośniej, niż wygląda.',
      'Przeżył upadek do jeziora.',
      'Akumulator trzyma cały weekend.',
      'Kolor jest dokładnie taki jak na zdjęciu.',
    ],
    disliked: [
      'Na pełnej głośności bas się gubi.',
      'Brakuje wejścia na kabel.',
      'Komunikaty głosowe są tylko po angielsku.',
    ],
    variants: { colours: 3 },
  },
  {
    key: 'sluchawki',
    noun: 'Słuchawki',
    outline: 'headphones',
    share: 28,
    producers: 'Aurvox Tonelka Lyvora Basalto',
    series: 'Silencio Studio Aria Pulse',
    code: 'H^##@',
    price: [129, 1799],
    colours: 'black white blue cream pink graphite',
    size: [17, 20, 8],
    weight: 0.25,
    title: '{Typ słuchawek:a}',
    specs: `
      # Dźwięk
      * Typ słuchawek = Nauszne | Dokanałowe | Nauszne
      * Aktywna redukcja hałasu < Nie | Nie | Tak | Tak
      Tryb otoczenia < Nie | Tak | Tak
      Przetwornik [mm] = 40 | 30 | 10
      # Zasilanie
      * Czas pracy [h] < 20 | 30 | 40 | 50 | 60
      Szybkie ładowanie < Nie | Tak | Tak
      # Łączność
      * Łączność < Bluetooth 5.0 | Bluetooth 5.2 | Bluetooth 5.3
      Połączenie z dwoma urządzeniami < Nie | Tak | Tak
      Mikrofon = Tak
    `,
    story: [
      [
        'Cisza w tramwaju',
        'Mikrofony nasłuchują otoczenia i wyciszają silnik, rozmowy i klimatyzację. Zostaje sama muzyka.',
        'Aktywna redukcja hałasu',
      ],
      [
        'Od poniedziałku do piątku',
        'Grają {Czas pracy} bez ładowania. Kwadrans przy gniazdku daje kilka kolejnych godzin.',
      ],
      [
        'Rozmowa bez przekładania',
        'Słuchaj muzyki z laptopa i odbierz telefon jednym dotknięciem.',
        'Połączenie z dwoma urządzeniami',
      ],
    ],
    liked: [
      'Wyciszają pociąg prawie do zera.',
      'Ładuję je raz na dwa tygodnie.',
      'Wygodne nawet po całym dniu pracy.',
      'Rozmówcy mówią, że słychać mnie wyraźnie.',
    ],
    disliked: ['Latem robi się w nich gorąco.', 'Przy wietrze mikrofon szumi.', 'Etui mogłoby być twardsze.'],
    variants: { colours: 3 },
    isPlural: true,
  },
];
