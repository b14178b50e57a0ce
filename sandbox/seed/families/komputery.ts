/*
 * Covers computers and what is plugged into them, 115 of 600 products, with laptops the largest
 * share at 34. The entries are data only; `index.ts` merges them and has `parseSpecs` read their
 * attribute blocks. Here the attributes reach furthest into the other fields: the screen size goes
 * into the model code as well as the title of laptops and monitors, and into story sentences. An
 * attribute used that way can't be removed or renamed alone. Decimal numbers use a comma, as in
 * "13,3", which is harmless because values are split at " | " and not at commas; "Wi-Fi, USB"
 * likewise stays one value.
 */
import type { Family } from './family';

/**
 * Take a laptop of class 4 with a 14-inch screen: the attribute reads 14", ":0" reduces it to 14,
 * and "{Przekątna ekranu:0}-^##@" can give "14-427K". Ranked lists may differ in length, six
 * processors beside four resolutions, and repeats widen the middle: "Orin 5" fills two of six
 * places. The keyboard's backlight paragraph needs a value other than "Nie", so "Białe" and "RGB"
 * both qualify though neither is "Tak". The printer's unit is the word "kartek", which suits 60,
 * 100, 150 and 250 in "mieści 60 kartek". The router's "AX^#00" makes "AX5400" from class 5 and
 * the digit 4.
 */
export const komputery: Family[] = [
  {
    key: 'laptopy',
    noun: 'Laptop',
    outline: 'laptop',
    share: 34,
    producers: 'Arcten Lyvora Tecvion Raptorn',
    series: 'Feather Studio Officea Swift',
    code: '{Przekątna ekranu:0}-^##@',
    price: [1799, 11999],
    colours: 'silver graphite silver black blue',
    size: [35.7, 1.8, 23.5],
    weight: 1.6,
    title: '{Przekątna ekranu} {Procesor} {Pamięć RAM} {Dysk SSD}',
    specs: `
      # Wydajność
      * Procesor < Orin 3 | Orin 5 | Orin 5 | Orin 7 | Orin 7 | Orin 9
      * Pamięć RAM [GB] < 8 | 16 | 16 | 16 | 32 | 64
      * Dysk SSD < 256 GB | 512 GB | 512 GB | 1 TB | 1 TB | 2 TB
      * Karta graficzna < Zintegrowana | Zintegrowana | Zintegrowana | Vectra 40 | Vectra 60 | Vectra 80
      # Ekran
      * Przekątna ekranu ["] = 13,3 | 14 | 15,6 | 15,6 | 16 | 17,3
      Rozdzielczość < 1920 x 1080 | 1920 x 1200 | 2560 x 1600 | 2880 x 1800
      Odświeżanie [Hz] < 60 | 60 | 120 | 165
      Matryca < IPS | IPS | IPS | OLED
      # Na co dzień
      * System operacyjny = VivOS Home | VivOS Home | VivOS Pro | Brak systemu
      Podświetlana klawiatura < Nie | Tak | Tak
      Czas pracy na baterii [h] < 7 | 9 | 12 | 15
      Czytnik linii papilarnych < Nie | Tak
    `,
    story: [
      [
        'Praca i studia bez czekania',
        'Procesor {Procesor} i {Pamięć RAM} pamięci utrzymują kilkanaście kart, wideorozmowę i arkusz naraz. Na dysku {Dysk SSD} zmieszczą się projekty i zdjęcia z kilku lat.',
      ],
      ['Ładowarka zostaje w domu', 'Bateria wystarcza na {Czas pracy na baterii} pisania i przeglądania stron.'],
      [
        'Pisz także wieczorem',
        'Podświetlenie klawiszy samo dopasowuje się do światła w pokoju.',
        'Podświetlana klawiatura',
      ],
    ],
    liked: [
      'Uruchamia się w kilka sekund.',
      'Klawiatura jest cicha i ma dobry skok.',
      'Bateria naprawdę wystarcza na cały dzień na uczelni.',
      'Ekran matowy, można pracować przy oknie.',
    ],
    disliked: [
      'Pod obciążeniem wentylatory są głośne.',
      'Tylko dwa porty USB.',
      'Głośniki grają cicho i płasko.',
      'Kamera jest słaba przy sztucznym świetle.',
    ],
  },
  {
    key: 'tablety',
    noun: 'Tablet',
    outline: 'tablet',
    share: 13,
    producers: 'Halcra Lyvora Onvira',
    series: 'Canva Notea Slate',
    code: 'T{Przekątna ekranu:0}^@',
    price: [499, 4999],
    colours: 'graphite silver blue pink',
    size: [25, 0.7, 16.5],
    weight: 0.5,
    title: '{Przekątna ekranu} {Pamięć wbudowana} {Łączność}',
    specs: `
      # Ekran
      * Przekątna ekranu ["] < 8,7 | 10,4 | 11 | 11 | 12,4
      Rozdzielczość < 1340 x 800 | 2000 x 1200 | 2560 x 1600 | 2800 x 1752
      # Wydajność
      * Pamięć wbudowana [GB] < 64 | 128 | 128 | 256 | 512
      * Pamięć RAM [GB] < 4 | 4 | 6 | 8 | 12
      * Łączność = Wi-Fi | Wi-Fi | 5G
      # Wygoda
      * Rysik w zestawie < Nie | Nie | Tak
      Pojemność baterii [mAh] < 5100 | 7040 | 8000 | 10090
      Aparat [Mpix] < 8 | 8 | 13
    `,
    story: [
      [
        'Bajki, notatki i przepisy',
        'Ekran {Przekątna ekranu} jest większy od kartki z zeszytu, a cały tablet waży mniej niż książka.',
      ],
      [
        'Pisz jak na papierze',
        'Rysik reaguje na siłę nacisku i przyczepia się do obudowy, więc się nie zgubi.',
        'Rysik w zestawie',
      ],
    ],
    liked: [
      'Idealny do seriali w pociągu.',
      'Dzieci go uwielbiają, a etui wytrzymuje upadki.',
      'Bateria starcza na trzy dni.',
      'Notatki rysikiem zastąpiły mi zeszyty.',
    ],
    disliked: [
      'Ładuje się bardzo długo.',
      'Przy większych grach widać przycięcia.',
      'Głośniki grają tylko z jednej strony.',
    ],
    variants: { colours: 2 },
  },
  {
    key: 'monitory',
    noun: 'Monitor',
    outline: 'monitor',
    share: 18,
    producers: 'Vistrel Arcten Raptorn Tecvion',
    series: 'Clarity Ergo Edge',
    code: '{Przekątna ekranu:0}M^##',
    price: [449, 4999],
    colours: 'black black white silver',
    size: [61, 52, 20],
    weight: 5.8,
    title: '{Przekątna ekranu} {Rozdzielczość} {Odświeżanie}',
    specs: `
      # Obraz
      * Przekątna ekranu ["] < 21,5 | 23,8 | 27 | 27 | 32 | 34
      * Rozdzielczość < Full HD | Full HD | QHD | QHD | 4K UHD
      * Odświeżanie [Hz] < 75 | 100 | 144 | 165 | 240
      * Matryca = IPS | IPS | VA | OLED
      Czas reakcji [ms] < 5 | 4 | 1 | 0,5
      # Wygoda
      * Regulacja wysokości < Nie | Tak | Tak
      Zakrzywiony ekran = Nie | Nie | Tak
      Głośniki < Nie | Tak
      USB-C z ładowaniem < Nie | Nie | Tak
      # Zużycie
      * Klasa energetyczna < F | F | E | D
    `,
    story: [
      [
        'Dwa okna obok siebie',
        'Na ekranie {Przekątna ekranu} zmieścisz dokument i przeglądarkę bez ciągłego przełączania.',
      ],
      ['Szyja mówi dziękuję', 'Podnieś ekran na wysokość oczu, pochyl go albo obróć do pionu.', 'Regulacja wysokości'],
      ['Jeden kabel na biurku', 'USB-C przesyła obraz i jednocześnie ładuje laptopa.', 'USB-C z ładowaniem'],
    ],
    liked: [
      'Ostre litery, oczy mniej się męczą.',
      'Stojak jest stabilny i zajmuje mało miejsca.',
      'W grach różnica jest ogromna.',
      'Dwa dokumenty obok siebie i żadnego przewijania.',
    ],
    disliked: [
      'Menu obsługuje się niewygodnym przyciskiem z tyłu.',
      'W rogach widać lekkie podświetlenie.',
      'Kabel w zestawie jest krótki.',
    ],
  },
  {
    key: 'drukarki',
    noun: 'Urządzenie wielofunkcyjne',
    outline: 'printer',
    share: 10,
    producers: 'Drukta Pixmera',
    series: 'Domowa Inkwell Biuro',
    code: 'MF^##@',
    price: [249, 1899],
    colours: 'white black white',
    size: [40, 18, 34],
    weight: 6.2,
    title: '{Rodzaj urządzenia:a}',
    specs: `
      # Druk
      * Rodzaj urządzenia = Atramentowe | Atramentowe z butelkami | Laserowe
      * Druk w kolorze = Tak | Tak | Nie
      * Druk dwustronny < Ręczny | Automatyczny | Automatyczny
      Szybkość druku [str./min] < 8 | 15 | 22 | 30
      # Wygoda
      * Łączność drukarki = Wi-Fi | Wi-Fi, USB | Wi-Fi, LAN
      Podajnik papieru [kartek] < 60 | 100 | 150 | 250
      Skaner = Tak
      Podajnik skanera < Nie | Nie | Tak
    `,
    story: [
      [
        'Wypracowanie drukuje się z telefonu',
        'Połącz drukarkę z domowym Wi-Fi i drukuj z kanapy. Podajnik mieści {Podajnik papieru}.',
      ],
      ['Skanuj cały plik kartek', 'Podajnik sam wciąga strony umowy, jedną po drugiej.', 'Podajnik skanera'],
    ],
    liked: [
      'Konfiguracja przez telefon zajęła pięć minut.',
      'Tusz starcza na bardzo długo.',
      'Skany są ostre i równe.',
      'Dzieci drukują same, prosto z telefonu.',
    ],
    disliked: [
      'Pierwsza strona wychodzi po dłuższej chwili.',
      'Trochę hałasuje przy starcie.',
      'Czasem gubi Wi-Fi i trzeba ją uruchomić ponownie.',
    ],
  },
  {
    key: 'klawiatury',
    noun: 'Klawiatura',
    outline: 'keyboard',
    share: 11,
    producers: 'Klikano Raptorn Lyvora',
    series: 'Typo Mecha Silent',
    code: 'K^##',
    price: [69, 799],
    colours: 'black white black graphite pink',
    size: [36, 4, 13],
    weight: 0.8,
    title: '{Rodzaj klawiatury:a}',
    specs: `
      # Pisanie
      * Rodzaj klawiatury < Membranowa | Nożycowa | Mechaniczna | Mechaniczna
      * Blok numeryczny = Tak | Tak | Nie
      * Podświetlenie klawiszy < Nie | Nie | Białe | RGB
      # Łączność
      * Połączenie = Przewodowe | Bezprzewodowe | Bezprzewodowe
      Układ klawiszy = Polski programisty
    `,
    story: [
      ['Każdy klawisz na swoim miejscu', 'Wyraźny skok pozwala pisać szybko i bez patrzenia na palce.'],
      [
        'Widać litery także w nocy',
        'Jasność podświetlenia zmienisz skrótem, bez instalowania programu.',
        'Podświetlenie klawiszy',
      ],
    ],
    liked: [
      'Przyjemny, głęboki dźwięk.',
      'Cicha, nikt w biurze się nie skarży.',
      'Solidna, nie ugina się przy pisaniu.',
      'Podświetlenie da się ściemnić, w nocy nie razi.',
    ],
    disliked: ['Dla mnie trochę za głośna.', 'Brakuje podpórki pod nadgarstki.', 'Okruchy wchodzą pod klawisze.'],
  },
  {
    key: 'myszy',
    noun: 'Mysz',
    outline: 'mouse',
    share: 12,
    producers: 'Klikano Raptorn Lyvora Vexar',
    series: 'Glider Ergo Strike',
    code: 'M^##',
    price: [39, 499],
    colours: 'black white pink graphite red',
    size: [6.5, 4, 12],
    weight: 0.09,
    title: '{Czułość}',
    specs: `
      # Precyzja
      * Czułość [DPI] < 1600 | 4000 | 12000 | 26000
      * Liczba przycisków < 3 | 5 | 6 | 8
      * Przeznaczenie = Do biura | Do biura | Dla graczy
      # Łączność
      * Połączenie = Przewodowe | Bezprzewodowe | Bezprzewodowe
      Cichy klik < Nie | Tak
      Profil = Praworęczny | Uniwersalny
    `,
    story: [
      ['Dłoń odpoczywa', 'Kształt podpiera dłoń, a śliskie stopki prowadzą mysz lekko po biurku i podkładce.'],
      ['Klikaj, gdy inni śpią', 'Przyciski działają prawie bezgłośnie.', 'Cichy klik'],
    ],
    liked: [
      'Leży w dłoni idealnie.',
      'Bateria trzyma od pół roku.',
      'Bardzo precyzyjna.',
      'Boczne przyciski oszczędzają mnóstwo klikania.',
    ],
    disliked: ['Dla dużej dłoni jest za mała.', 'Kółko lekko skrzypi.', 'Program do ustawień jest tylko po angielsku.'],
  },
  {
    key: 'dyski-zewnetrzne',
    noun: 'Dysk zewnętrzny SSD',
    outline: 'externalDrive',
    share: 9,
    producers: 'Arcten Pixmera Kabello',
    series: 'Pocket Rugged Vault',
    code: 'SD^##',
    price: [219, 1599],
    colours: 'black blue red silver',
    size: [5.8, 1.1, 9.6],
    weight: 0.06,
    title: '{Pojemność dysku}',
    specs: `
      # Dane
      * Pojemność dysku [TB] < 0,5 | 1 | 1 | 2 | 4
      * Prędkość odczytu [MB/s] < 540 | 1050 | 1050 | 2000
      Szyfrowanie sprzętowe < Nie | Tak
      # Wykonanie
      Złącze = USB-C
      * Odporność na upadki < Nie | Do 2 m | Do 3 m
    `,
    story: [
      [
        'Zdjęcia z wakacji w kieszeni',
        'Pojemność {Pojemność dysku} wystarcza na dziesiątki tysięcy zdjęć, a cały folder skopiujesz w chwilę.',
      ],
      [
        'Twoje pliki są tylko Twoje',
        'Bez hasła nikt nie odczyta danych, nawet gdy zgubisz dysk.',
        'Szyfrowanie sprzętowe',
      ],
    ],
    liked: [
      'Mniejszy od karty kredytowej i bardzo szybki.',
      'Działa z telefonem i konsolą.',
      'Kopia całego laptopa w niecałą godzinę.',
      'Upadł z biurka i dalej działa.',
    ],
    disliked: [
      'Przy dużych plikach robi się gorący.',
      'Kabel mógłby być dłuższy.',
      'Dioda świeci tak, że trzeba ją zakleić.',
    ],
  },
  {
    key: 'routery',
    noun: 'Router',
    outline: 'router',
    share: 8,
    producers: 'Tecvion Kabello',
    series: 'Meshka Orbit Link',
    code: 'AX^#00',
    price: [129, 1499],
    colours: 'black white',
    size: [24, 6, 16],
    weight: 0.5,
    title: '{Standard Wi-Fi}',
    specs: `
      # Sieć
      * Standard Wi-Fi < Wi-Fi 5 | Wi-Fi 6 | Wi-Fi 6 | Wi-Fi 6E | Wi-Fi 7
      * Prędkość Wi-Fi [Mb/s] < 1200 | 1800 | 3000 | 5400 | 9300
      Porty LAN < 3 | 4 | 4
      * Obsługa sieci mesh < Nie | Tak | Tak
      # Bezpieczeństwo
      Kontrola rodzicielska = Tak
      Sieć dla gości = Tak
    `,
    story: [
      ['Internet także w sypialni', 'Cztery anteny kierują sygnał tam, gdzie są Twoje urządzenia.'],
      ['Rośnie razem z domem', 'Dołóż drugi router, a oba utworzą jedną sieć pod jedną nazwą.', 'Obsługa sieci mesh'],
    ],
    liked: [
      'Zasięg sięga aż do ogrodu.',
      'Aplikacja prowadzi za rękę.',
      'Wideorozmowy przestały się rwać.',
      'Sieć dla gości ustawia się jednym przyciskiem.',
    ],
    disliked: [
      'Diody świecą w nocy jak choinka.',
      'Po aktualizacji trzeba było go uruchomić ponownie.',
      'Anteny wystają ponad półkę.',
    ],
  },
];
