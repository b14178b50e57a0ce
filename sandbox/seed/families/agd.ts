/*
 * Describes eight families of large and small kitchen and laundry appliances as plain data, with
 * no logic of its own. Within a family, `specs` is what the other texts lean on: titles, stories
 * and one product code name its parameters in braces. Prices, colours, sizes and weights stand
 * beside it as separate fields, and the liked and disliked sentences are finished texts without
 * placeholders. The key `pralki` is also used by addAnnasThings, which looks for a product of that
 * family.
 */
import type { Family } from './family';

/**
 * A name in braces has to match a parameter of the same family letter for letter, without its
 * unit: `{Ładowność}` points to the line `Ładowność [kg]`. Renaming a parameter therefore means
 * going through the title, the code (fridges use `{Wysokość}` there) and the stories. A story's
 * third element, where there is one, is also such a name, as `Funkcja pary` is for washers and
 * ovens. In `specs` a bar separates values, so a comma can serve as the decimal sign, as in `9,5`.
 * The shares add up to 100; keep that in mind when adding a family.
 */
export const agd: Family[] = [
  {
    key: 'pralki',
    noun: 'Pralka',
    outline: 'washer',
    share: 22,
    producers: 'Kaltmar Brissen Orlena Valdherm Zimora',
    series: 'Serena ProWash EcoSpin Linea',
    code: 'W^##@',
    price: [949, 4799],
    colours: 'white white white white graphite',
    size: [59.7, 84.5, 55],
    weight: 66,
    title: '{Ładowność} {Prędkość wirowania}',
    specs: `
      # Pranie
      * Ładowność [kg] < 6 | 7 | 8 | 9 | 10 | 11
      * Prędkość wirowania [obr./min] < 1000 | 1200 | 1400 | 1400 | 1600
      * Typ pralki = Ładowana od przodu
      * Funkcja pary < Nie | Nie | Tak | Tak
      Liczba programów < 12 | 14 | 15 | 16 | 22
      Program szybki [min] < 30 | 28 | 20 | 15 | 14
      # Zużycie i głośność
      * Klasa energetyczna < D | C | B | A | A
      Zużycie wody na cykl [l] < 52 | 50 | 48 | 45 | 42
      * Poziom hałasu podczas wirowania [dB] < 78 | 76 | 74 | 72 | 69
      Silnik < Szczotkowy | Inwerterowy | Inwerterowy
      # Sterowanie
      * Sterowanie smartfonem < Nie | Nie | Tak
      Opóźniony start [h] < 12 | 24 | 24
      Blokada przed dziećmi = Tak
    `,
    story: [
      [
        'Pranie dla całej rodziny',
        'Bęben mieści {Ładowność} ubrań, więc kosz na bieliznę opróżnisz za jednym razem. Przy mniejszym wsadzie pralka sama skraca program i pobiera mniej wody.',
      ],
      [
        'Para zamiast żelazka',
        'Na koniec prania para rozluźnia włókna koszul i sukienek. Wychodzą z bębna prawie bez zagnieceń, a wełniany sweter odświeżysz bez prania.',
        'Funkcja pary',
      ],
      [
        'Cicha także nocą',
        'Przy pełnych obrotach słychać ją na {Poziom hałasu podczas wirowania}. Ustaw opóźniony start, a pranie będzie gotowe, gdy wstaniesz.',
      ],
    ],
    liked: [
      'Wiruje tak cicho, że zapominam o włączonym praniu.',
      'Ubrania po wirowaniu są prawie suche.',
      'Program 15 minut ratuje mnie przed każdym treningiem.',
      'Bęben jest naprawdę pojemny, wchodzi komplet pościeli.',
    ],
    disliked: [
      'Przy wirowaniu potrafi się przesunąć, trzeba ją dokładnie wypoziomować.',
      'Program bawełna trwa ponad trzy godziny.',
      'Szuflada na proszek ciężko się wysuwa.',
    ],
    bulky: true,
  },
  {
    key: 'suszarki-do-ubran',
    noun: 'Suszarka do ubrań',
    outline: 'dryer',
    share: 10,
    producers: 'Kaltmar Brissen Valdherm',
    series: 'Serena DryCare Linea',
    code: 'T^##@',
    price: [1899, 4999],
    colours: 'white white white graphite',
    size: [59.8, 84.5, 61],
    weight: 54,
    title: '{Ładowność} pompa ciepła {Klasa energetyczna}',
    specs: `
      # Suszenie
      * Ładowność [kg] < 7 | 8 | 8 | 9 | 10
      * Rodzaj suszarki = Pompa ciepła
      Liczba programów < 12 | 14 | 16 | 18
      Oświetlenie bębna < Nie | Tak | Tak
      # Zużycie i głośność
      * Klasa energetyczna < A++ | A++ | A+++ | A+++
      * Poziom hałasu [dB] < 67 | 65 | 64 | 62
      Samoczyszczący skraplacz < Nie | Tak | Tak
      # Sterowanie
      * Sterowanie smartfonem < Nie | Tak
      Czujnik wilgotności = Tak
    `,
    story: [
      [
        'Suszy delikatnie',
        'Pompa ciepła pracuje w niskiej temperaturze, dlatego swetry nie kurczą się, a ręczniki wychodzą puszyste. Czujnik wilgotności kończy program, gdy ubrania są suche.',
      ],
      [
        'Koniec z czyszczeniem skraplacza',
        'Strumień wody płucze skraplacz po każdym suszeniu. Tobie zostaje tylko wyjęcie filtra z włóknami.',
        'Samoczyszczący skraplacz',
      ],
      [
        'Mieści cały wsad pralki',
        'Do bębna włożysz {Ładowność} mokrego prania, czyli tyle, ile mieści większość pralek. Suszarkę możesz też ustawić na pralce.',
      ],
    ],
    liked: [
      'Ręczniki są miękkie jak w hotelu.',
      'Po roku nie wyobrażam sobie domu bez suszarki.',
      'Prawie nie ma czego prasować.',
      'Zużywa mniej prądu, niż się obawialiśmy.',
    ],
    disliked: [
      'Zbiornik na wodę trzeba opróżniać po każdym suszeniu.',
      'Grube dżinsy bywają wilgotne przy szwach.',
      'W małej łazience robi się ciepło.',
    ],
    bulky: true,
  },
  {
    key: 'lodowki',
    noun: 'Lodówka',
    outline: 'fridge',
    share: 22,
    producers: 'Kaltmar Orlena Zimora Valdherm Brissen',
    series: 'Fresko NordLine Aura',
    code: 'K{Wysokość}^#@',
    price: [1399, 6999],
    colours: 'inox inox white black graphite',
    size: [59.5, 186, 66],
    weight: 71,
    title: '{Bezszronowa} {Wysokość}',
    specs: `
      # Pojemność
      * Wysokość [cm] < 144 | 170 | 186 | 186 | 203
      * Pojemność chłodziarki [l] < 165 | 198 | 234 | 258 | 279
      Pojemność zamrażarki [l] < 54 | 75 | 89 | 103 | 107
      # Chłodzenie
      * Bezszronowa < Low Frost | No Frost | Full No Frost | Full No Frost
      * Szuflada świeżości < Nie | Tak | Tak
      Chłodzenie błyskawiczne < Nie | Tak
      # Zużycie i głośność
      * Klasa energetyczna < F | E | E | D | C | B
      * Poziom hałasu [dB] < 41 | 39 | 38 | 35 | 33
      Roczne zużycie energii [kWh] < 290 | 248 | 238 | 186 | 149
      # Wyposażenie
      * Dystrybutor wody < Nie | Nie | Nie | Tak
      Zmiana kierunku otwierania drzwi = Tak
      Sterowanie smartfonem < Nie | Nie | Tak
    `,
    story: [
      [
        'Miejsce na zakupy z całego tygodnia',
        '{Pojemność chłodziarki} w chłodziarce i {Pojemność zamrażarki} w zamrażarce pozwalają robić zakupy raz w tygodniu. Szklane półki przestawisz bez wyjmowania jedzenia.',
      ],
      [
        'Warzywa chrupkie dłużej',
        'W szufladzie świeżości panuje temperatura bliska zera i wyższa wilgotność. Sałata i zioła zachowują świeżość nawet dwa razy dłużej.',
        'Szuflada świeżości',
      ],
      [
        'Cicha sąsiadka kuchni',
        'Sprężarka inwerterowa dopasowuje obroty do potrzeb i pracuje z głośnością {Poziom hałasu}. W otwartej kuchni prawie jej nie usłyszysz.',
      ],
    ],
    liked: [
      'Warzywa trzymają się w szufladzie ponad tydzień.',
      'Cicha, stoi w salonie z aneksem i nie przeszkadza.',
      'Oświetlenie jest świetne, widać każdą półkę.',
      'Od dwóch lat nie wymagała rozmrażania.',
    ],
    disliked: [
      'Na froncie widać odciski palców.',
      'Półka na butelki jest zbyt płytka.',
      'Szuflady zamrażarki mogłyby wysuwać się lżej.',
    ],
    bulky: true,
  },
  {
    key: 'zamrazarki',
    noun: 'Zamrażarka',
    outline: 'freezer',
    share: 2,
    exactly: true,
    producers: 'Zimora Kaltmar',
    series: 'Arktis Polara',
    code: 'Z^##@',
    price: [1099, 2399],
    colours: 'white inox',
    size: [55, 143, 58],
    weight: 48,
    title: '{Pojemność} {Bezszronowa}',
    specs: `
      # Mrożenie
      * Pojemność [l] < 168 | 194 | 242
      * Bezszronowa < Low Frost | No Frost
      Zdolność zamrażania [kg/24 h] < 11 | 16 | 20
      # Zużycie i głośność
      * Klasa energetyczna < F | E | D
      * Poziom hałasu [dB] < 41 | 39 | 38
    `,
    story: [
      [
        'Zapas na całą zimę',
        '{Pojemność} wystarcza na owoce z działki i obiady na kilka tygodni. Przezroczyste szuflady pokazują, co w nich leży.',
      ],
      [
        'Bezpieczna przy braku prądu',
        'Gruba izolacja trzyma mróz przez kilkanaście godzin. O wzroście temperatury ostrzega sygnał dźwiękowy.',
      ],
    ],
    liked: [
      'Szuflady są głębokie i solidne.',
      'Mrozi szybko, owoce się nie sklejają.',
      'Pracuje ciszej niż lodówka obok.',
      'Grzybów z jednej jesieni wystarczyło do wiosny.',
    ],
    disliked: [
      'Brakuje światła w środku.',
      'Uchwyt mógłby być wygodniejszy.',
      'Drzwi otwierają się szerzej, niż pozwala nasza spiżarnia.',
    ],
    bulky: true,
  },
  {
    key: 'zmywarki',
    noun: 'Zmywarka',
    outline: 'dishwasher',
    share: 13,
    producers: 'Brissen Orlena Valdherm Kaltmar',
    series: 'AquaZen Linea ProClean',
    code: 'D^##@',
    price: [1299, 4399],
    colours: 'inox white inox black',
    size: [59.8, 81.5, 55],
    weight: 37,
    title: '{Szerokość} {Liczba kompletów} kpl.',
    specs: `
      # Zmywanie
      * Szerokość [cm] = 60 | 60 | 60 | 45
      * Liczba kompletów < 10 | 12 | 13 | 14 | 16
      * Trzecia szuflada na sztućce < Nie | Tak | Tak | Tak
      Liczba programów < 5 | 6 | 8 | 9
      Automatyczne otwieranie drzwi < Nie | Nie | Tak | Tak
      # Zużycie i głośność
      * Klasa energetyczna < E | D | D | C | B | A
      * Poziom hałasu [dB] < 49 | 46 | 44 | 42 | 39
      Zużycie wody na cykl [l] < 12 | 11 | 9,5 | 9
      # Sterowanie
      Sterowanie smartfonem < Nie | Nie | Tak
      Połowa załadunku = Tak
    `,
    story: [
      [
        'Talerze z całego dnia',
        'Jednorazowo umyjesz {Liczba kompletów} kompletów naczyń. Górny kosz obniżysz jedną ręką, żeby zmieścić wysokie garnki.',
      ],
      [
        'Suche szkło bez smug',
        'Po zakończeniu programu drzwi same się uchylają i para uchodzi na zewnątrz. Kieliszki wyjmujesz suche.',
        'Automatyczne otwieranie drzwi',
      ],
      [
        'Nie przerywa rozmów',
        'Głośność {Poziom hałasu} to tyle, co cicha rozmowa. Zmywarka może pracować, gdy siedzicie jeszcze przy stole.',
      ],
    ],
    liked: [
      'Szuflada na sztućce to najlepszy wynalazek.',
      'Domywa zaschniętą owsiankę bez płukania.',
      'Nie słychać jej z pokoju obok.',
      'Po otwarciu drzwi wszystko jest suche.',
    ],
    disliked: [
      'Plastikowe pudełka trzeba wycierać.',
      'Program eko trwa prawie cztery godziny.',
      'Dolny kosz mógłby mieć składane kolce.',
    ],
    bulky: true,
  },
  {
    key: 'piekarniki',
    noun: 'Piekarnik do zabudowy',
    outline: 'oven',
    share: 12,
    producers: 'Brissen Valdherm Orlena',
    series: 'Fornalia Linea Chefline',
    code: 'B^##@',
    price: [999, 5499],
    colours: 'black inox black graphite',
    size: [59.5, 59.5, 55],
    weight: 34,
    title: '{Pojemność} czyszczenie {Czyszczenie:a}',
    specs: `
      # Pieczenie
      * Pojemność [l] < 65 | 71 | 72 | 77
      Liczba funkcji < 6 | 8 | 10 | 13 | 16
      * Termoobieg = Tak
      * Funkcja pary < Nie | Nie | Tak | Tak
      Sonda do mięsa < Nie | Nie | Tak
      # Obsługa
      * Czyszczenie < Ręczne | Katalityczne | Parowe | Pirolityczne
      * Prowadnice teleskopowe < Nie | 1 poziom | 2 poziomy | 3 poziomy
      Sterowanie smartfonem < Nie | Nie | Tak
      # Zużycie
      * Klasa energetyczna < A | A | A+ | A+
      Moc [W] < 2900 | 3300 | 3600
    `,
    story: [
      [
        'Równe pieczenie na każdej półce',
        'Termoobieg rozprowadza ciepło po całym wnętrzu o pojemności {Pojemność}. Upieczesz dwie blachy ciastek naraz i obie będą tak samo rumiane.',
      ],
      [
        'Chrupiąca skórka, miękkie wnętrze',
        'Dodatek pary sprawia, że chleb rośnie wyżej, a pieczeń nie wysycha.',
        'Funkcja pary',
      ],
      [
        'Drzwi, które nie parzą',
        'Potrójna szyba zatrzymuje ciepło w środku. Drzwi domykają się miękko i bez trzaskania.',
      ],
    ],
    liked: [
      'Sernik wyszedł równy pierwszy raz w życiu.',
      'Prowadnice chodzą gładko nawet z ciężką gęsiarką.',
      'Nagrzewa się w kilka minut.',
      'Pirolityka robi za mnie całą robotę.',
    ],
    disliked: [
      'Panel dotykowy nie lubi mokrych palców.',
      'Wentylator pracuje jeszcze długo po wyłączeniu.',
      'Instrukcja jest bardzo ogólna.',
    ],
    bulky: true,
  },
  {
    key: 'plyty-grzewcze',
    noun: 'Płyta indukcyjna',
    outline: 'hob',
    share: 10,
    producers: 'Brissen Valdherm Orlena Kaltmar',
    series: 'Fornalia Linea Chefline',
    code: 'I^##@',
    price: [799, 4299],
    colours: 'black',
    size: [59, 5.2, 52],
    weight: 10,
    title: '{Szerokość} {Łączenie pól}',
    specs: `
      # Gotowanie
      * Szerokość [cm] < 60 | 60 | 60 | 80
      * Liczba pól grzejnych < 3 | 4 | 4 | 4 | 5
      * Łączenie pól < Nie | FlexZone | FlexZone | 2 x FlexZone
      Booster = Tak
      Timer = Tak
      # Obsługa
      * Współpraca z okapem < Nie | Tak | Tak
      Sterowanie < Wspólny suwak | Osobne suwaki
      # Zasilanie
      Moc przyłączeniowa [kW] < 3,5 | 7,2 | 7,4
    `,
    story: [
      [
        'Woda wrze, zanim pokroisz warzywa',
        'Booster kieruje całą moc na jedno pole. Litr wody zagotujesz w niecałe trzy minuty.',
      ],
      [
        'Brytfanna? Zmieści się',
        'Połączone pola grzeją równomiernie na całej długości. Ustawisz na nich brytfannę albo płytę do grillowania.',
        'Łączenie pól',
      ],
      [
        'Chłodna i łatwa do wytarcia',
        'Grzeje się garnek, a nie szkło, dlatego rozlany sos nie przywiera. Wystarczy wilgotna ściereczka.',
      ],
    ],
    liked: [
      'Reaguje od razu, jak gaz.',
      'Osobne suwaki są bardzo wygodne.',
      'Czyszczenie trwa dziesięć sekund.',
      'Garnek na boosterze gotuje się błyskawicznie.',
    ],
    disliked: [
      'Na największej mocy lekko buczy.',
      'Rysuje się, trzeba uważać z żeliwem.',
      'Wyłącza się, gdy coś wykipi na panel.',
    ],
  },
  {
    key: 'kuchenki-mikrofalowe',
    noun: 'Kuchenka mikrofalowa',
    outline: 'microwave',
    share: 9,
    producers: 'Orlena Kuchnar Brissen',
    series: 'Mikra Compact Linea',
    code: 'M^##@',
    price: [279, 1499],
    colours: 'black white inox red',
    size: [45, 26, 35],
    weight: 11,
    title: '{Pojemność} {Moc mikrofal}',
    specs: `
      # Podgrzewanie
      * Pojemność [l] < 17 | 20 | 20 | 23 | 25 | 32
      * Moc mikrofal [W] < 700 | 800 | 800 | 900
      * Grill < Nie | Tak | Tak
      Talerz obrotowy < 24,5 cm | 25,5 cm | 27 cm | 31,5 cm
      # Obsługa
      * Sterowanie < Pokrętła | Elektroniczne | Elektroniczne
      Programy automatyczne < 0 | 6 | 8 | 12
      Rozmrażanie według wagi < Nie | Tak
    `,
    story: [
      [
        'Ciepły obiad w dwie minuty',
        'Moc {Moc mikrofal} szybko podgrzeje zupę i rozmrozi mięso. Do środka wejdzie duży talerz obiadowy.',
      ],
      ['Z grillem na zapiekanki', 'Grzałka pod sufitem przyrumieni ser na tostach i skórkę na kurczaku.', 'Grill'],
      ['Prosta w czyszczeniu', 'Gładkie wnętrze przetrzesz po zagotowaniu w nim szklanki wody z cytryną.'],
    ],
    liked: [
      'Mała, a mieści duży talerz.',
      'Pokrętła są proste, dzieci same podgrzewają obiad.',
      'Grzeje równo, nie ma zimnego środka.',
      'Rozmrażanie wreszcie nie gotuje mięsa po brzegach.',
    ],
    disliked: ['Sygnał końca jest bardzo głośny.', 'Drzwi trzeba mocniej domknąć.', 'Na czarnym froncie widać kurz.'],
  },
];
