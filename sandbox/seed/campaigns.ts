/** What the shop advertises. `draw/banners.ts` draws a campaign in every shape that a place of the shop needs. */
export interface Campaign {
  /**
   * `banner` in `content.ts` builds its name and alt text from the headline and the text and
   * leaves this line out. Words that a reader of the page must get as text therefore belong in one
   * of those two fields.
   */
  kicker: string;
  /** Lines of the headline. */
  headline: [string, string?];
  /**
   * It becomes the second sentence of a banner's alt text, after a full stop that `banner` puts
   * behind the headline: "Wielkie porządki. Odkurzacze i roboty sprzątające". It goes into a
   * double-quoted HTML attribute as it stands, so write it without double quotes.
   */
  text: string;
  /** The figure that stands out, "-30%". */
  figure?: string;
  /** Background, a lighter tone of it for shapes, and the text. */
  paint: [string, string, string];
  /** Outline and colour of the products shown, the biggest first. */
  products: [outline: string, colour: string][];
  /**
   * A path inside the shop, which has to match what the other seeds make. Most are category links:
   * the slugs of `categories.ts` joined from the department down, with "wszystkie" at the end for
   * the child that holds all products of a category. "/raty-0-procent" is no category. Changing a
   * slug in the tree means changing it here too.
   */
  link: string;
}

/** Width and height of the shapes in which campaigns are drawn. */
export const bannerSizes: Record<string, [number, number]> = {
  wide: [720, 400],
  tall: [644, 700],
  strip: [720, 280],
  slim: [1038, 280],
  photo: [520, 320],
};

/**
 * The keys are more than labels. `content.ts` looks campaigns up by key and builds picture
 * addresses from key and shape, so "kino" in the shape "wide" becomes "banners/kino-wide.svg" at
 * 720 by 400. Its guide cards and films use the same keys for their pictures. A renamed key has to
 * change in all those lists, since `banner` throws on one that it can't find. The order here
 * doesn't matter for the pages: the lists in `content.ts` set their own.
 */
export const campaigns: Record<string, Campaign> = {
  porzadki: {
    kicker: 'Tylko do niedzieli',
    headline: ['Wielkie', 'porządki'],
    text: 'Odkurzacze i roboty sprzątające',
    figure: '-30%',
    paint: ['#005a64', '#0d7682', '#ffffff'],
    products: [
      ['stickVacuum', 'purple'],
      ['robotVacuum', 'white'],
    ],
    link: '/male-agd/sprzatanie-i-prasowanie/wszystkie',
  },
  kino: {
    kicker: 'OLED i Mini LED',
    headline: ['Kino bez', 'wychodzenia'],
    text: 'Soundbar za pół ceny do dużych ekranów',
    paint: ['#1b1f4b', '#3a3f9a', '#ffffff'],
    products: [
      ['television', 'black'],
      ['soundbar', 'black'],
    ],
    link: '/rtv-i-audio/telewizory-i-projektory/telewizory',
  },
  kawa: {
    kicker: 'Tydzień kawy',
    headline: ['Dzień dobry,', 'cappuccino'],
    text: 'Ekspresy automatyczne z ratami 0%',
    figure: 'od 999 zł',
    paint: ['#f3d9c0', '#fae9d9', '#3b2015'],
    products: [
      ['coffeeMachine', 'black'],
      ['kettle', 'cream'],
    ],
    link: '/male-agd/kawa-i-herbata/ekspresy-do-kawy',
  },
  smartfony: {
    kicker: 'Premiera',
    headline: ['Halcra Neo', 'już w sklepach'],
    text: 'Oddaj stary telefon, a nowy kupisz taniej',
    paint: ['#ffd0d9', '#ffe6ea', '#4a1230'],
    products: [
      ['phone', 'purple'],
      ['phone', 'blue'],
      ['watch', 'pink'],
    ],
    link: '/telefony-i-smartwatche/smartfony',
  },
  studia: {
    kicker: 'Do nauki i pracy',
    headline: ['Lekki laptop,', 'mocny semestr'],
    text: 'Mysz w prezencie do wybranych modeli',
    paint: ['#bfe3ff', '#dff1ff', '#0d2c4d'],
    products: [
      ['laptop', 'silver'],
      ['mouse', 'white'],
      ['headphones', 'blue'],
    ],
    link: '/komputery-i-tablety/laptopy',
  },
  pranie: {
    kicker: 'Dostawa gratis',
    headline: ['Pranie robi', 'się samo'],
    text: 'Pralki i suszarki w zestawach',
    figure: '-15%',
    paint: ['#c9f0e6', '#e3faf4', '#0d3b38'],
    products: [
      ['washer', 'white'],
      ['dryer', 'white'],
    ],
    link: '/agd/pranie-i-suszenie/wszystkie',
  },
  muzyka: {
    kicker: 'Słuchawki',
    headline: ['Cisza', 'w tramwaju'],
    text: 'Z redukcją hałasu',
    figure: 'od 299 zł',
    paint: ['#ffd466', '#ffe7a6', '#3b2b00'],
    products: [
      ['headphones', 'black'],
      ['speaker', 'orange'],
    ],
    link: '/rtv-i-audio/audio/sluchawki',
  },
  granie: {
    kicker: 'Weekend gracza',
    headline: ['Jeszcze', 'jedna runda'],
    text: 'Konsole, gry i kontrolery',
    figure: '-25%',
    paint: ['#4b1d8f', '#7b45cf', '#ffffff'],
    products: [
      ['gamepad', 'white'],
      ['console', 'white'],
    ],
    link: '/gry-i-konsole/wszystkie',
  },
  grill: {
    kicker: 'Smak z ognia',
    headline: ['Kolacja', 'z rusztu'],
    text: 'Grille gazowe i głośniki',
    paint: ['#ff9e7a', '#ffc3aa', '#451505'],
    products: [
      ['grill', 'black'],
      ['speaker', 'red'],
    ],
    link: '/dom-i-ogrod/grille',
  },
  uroda: {
    kicker: 'Dla niej i dla niego',
    headline: ['Poranek', 'w 10 minut'],
    text: 'Suszarki, golarki, szczoteczki',
    figure: '-20%',
    paint: ['#e6d8ff', '#f2eaff', '#34195e'],
    products: [
      ['hairDryer', 'pink'],
      ['toothbrush', 'white'],
    ],
    link: '/zdrowie-i-uroda/wszystkie',
  },
  kuchnia: {
    kicker: 'Kuchnia na wymiar',
    headline: ['Trzy sprzęty,', 'jedna cena'],
    text: 'Piekarnik, płyta i zmywarka do zabudowy',
    figure: '-500 zł',
    paint: ['#dfe3e8', '#f1f3f5', '#1d252e'],
    products: [
      ['oven', 'black'],
      ['dishwasher', 'inox'],
      ['standMixer', 'red'],
    ],
    link: '/agd/gotowanie-i-pieczenie/wszystkie',
  },
  raty: {
    kicker: 'Raty 0%',
    headline: ['Kup teraz,', 'zapłać spokojnie'],
    text: '10 rat bez odsetek od 300 zł',
    figure: '0%',
    paint: ['#0b5d4b', '#1b8a71', '#ffffff'],
    products: [
      ['fridge', 'inox'],
      ['television', 'black'],
      ['laptop', 'silver'],
    ],
    link: '/raty-0-procent',
  },
};
