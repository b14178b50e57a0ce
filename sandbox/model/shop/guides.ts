/*
 * Holds articles of advice in one table of categories and derives from it whole pages, a menu and
 * a list of teasers. All three take their links from `linkOf`, so a teaser leads to the path under
 * which its page is filed. Two more articles with paths of their own join the pages alone. Pages
 * and teasers are computed once, as the module loads, while the menu is built anew on each call.
 * An article's place in its category matters, because its date and picture follow from it.
 */
import type { MenuItem } from '../../world';

/** The platform files articles of advice as news. */
export const GUIDE_PAGES = 5;

interface GuideCategory {
  /**
   * Other values come from it in `GUIDES`: 7901 gives the tag id 7951 and, by its last digit, the
   * day 11 in the dates.
   */
  id: number;
  name: string;
  /**
   * The part of the path after `/poradniki/`, so two categories can't share one.
   */
  slug: string;
  /** Key of a campaign's photo. */
  photo: string;
  /**
   * Newest first, three at most: the month is `3 - index`, so the places 0, 1 and 2 give March,
   * February and January, and a fourth would give month 00. The first gets the big picture. Title
   * and text go into the page as HTML.
   */
  guides: [slug: string, title: string, text: string][];
}

/** Each with more articles than its slider shows, but the last one with none. */
export const GUIDE_CATEGORIES: GuideCategory[] = [
  {
    id: 7901,
    name: 'Telewizory',
    slug: 'telewizory',
    photo: 'kino',
    guides: [
      [
        'jaki-telewizor-wybrac',
        'Jaki telewizor wybrać?',
        `<p><strong>Zmierz odległość od kanapy.</strong> Przy 2 metrach najwygodniej ogląda się 55 cali, przy 3 metrach 65 albo 75 cali.</p>
        <p><strong>Pomyśl o świetle.</strong> Do jasnego salonu wybierz Mini LED. W zaciemnionym pokoju najgłębszą czerń pokaże OLED.</p>
        <p><strong>Grasz albo oglądasz sport?</strong> Szukaj odświeżania 120 Hz.</p>
        <p><a href="/rtv-i-audio/telewizory-i-projektory/telewizory">Zobacz telewizory</a></p>`,
      ],
      ['oled-czy-qled', 'OLED czy QLED', '<p>OLED ma czerń bez poświaty, QLED świeci jaśniej w dzień.</p>'],
      ['soundbar-do-telewizora', 'Soundbar do telewizora', '<p>Wybierz szerokość telewizora i złącze HDMI eARC.</p>'],
    ],
  },
  {
    id: 7902,
    name: 'Kawa',
    slug: 'kawa',
    photo: 'kawa',
    guides: [
      [
        'ekspres-na-lata',
        'Ekspres na lata',
        `<p>Filtruj wodę, a odkamienianie zrobisz dwa razy rzadziej. Blok zaparzający opłucz raz w tygodniu, przewody mleczne po każdym użyciu.</p>
        <p>Ziarna trzymaj w szczelnym pojemniku, nie w lodówce.</p>`,
      ],
      ['mleko-do-cappuccino', 'Mleko do cappuccino', '<p>Zimne, tłuste i spienione do 60 stopni.</p>'],
    ],
  },
  {
    id: 7903,
    name: 'Pranie',
    slug: 'pranie',
    photo: 'pranie',
    guides: [
      [
        'spokojne-pranie',
        'Spokojne pranie',
        '<p>Pralka skacze? Sprawdź, czy stoi równo i czy zdjęto blokady transportowe. Potem podziel duży wsad na dwa mniejsze.</p>',
      ],
      ['ile-proszku', 'Ile proszku wsypać', '<p>Mniej, niż myślisz: przy miękkiej wodzie wystarczy połowa miarki.</p>'],
    ],
  },
  { id: 7904, name: 'Ogród', slug: 'ogrod', photo: 'grill', guides: [] },
];

/**
 * Without a guide the second part falls away: 'kawa' alone gives `/poradniki/kawa`, and with
 * 'ekspres-na-lata' it gives `/poradniki/kawa/ekspres-na-lata`.
 */
const linkOf = (category: string, guide = '') => `/poradniki/${category}${guide && `/${guide}`}`;

/** The developers' toolbar opens these by their paths; no menu names them. */
const TEST_GUIDES: [link: string, title: string, text: string][] = [
  [
    '/poradniki/telewizory-i-rtv/telewizor-do-sypialni',
    'Telewizor do sypialni',
    '<p>Do łóżka wystarczą 43 cale. Sprawdź, czy ekran da się przyciemnić na noc.</p>',
  ],
  [
    '/poradniki/agd/lodowka-z-kostkarka-bez-podlaczania-wody-ranking',
    'Lodówka z kostkarką bez podłączania wody: ranking',
    '<ol><li>Największy pojemnik na wodę</li><li>Najcichsza</li><li>Najtańsza</li></ol>',
  ],
];

/** Whole pages: shop path, title, HTML. */
export const guidePages: [link: string, title: string, html: string][] = [
  ...GUIDE_CATEGORIES.flatMap(({ slug, guides }) =>
    guides.map(([guide, title, text]) => [linkOf(slug, guide), title, text] as const),
  ),
  ...TEST_GUIDES,
].map(([link, title, text]) => [link, title, `<h1>${title}</h1>${text}`]);

/**
 * A flat list: a category's articles are not its children, and one without articles, such as
 * 'Ogród', is listed all the same.
 */
export const guideMenu = (): MenuItem[] =>
  GUIDE_CATEGORIES.map(({ id, name, slug }) => ({
    id,
    name,
    link: linkOf(slug),
    icon: '',
    attributes: [],
    children: [],
  }));

/** The newest first, since the last ones in a category are its oldest. */
export const GUIDES = GUIDE_CATEGORIES.flatMap(({ id, name, slug, photo, guides }) =>
  guides.map(([guide, title], index) => ({
    link: linkOf(slug, guide),
    name: title,
    categories: [{ id, name }],
    tags: [{ id: id + 50, name: name.toLowerCase() }],
    published_date: `2026-0${3 - index}-1${id % 10}`,
    images: [
      {
        type: index ? 'page_image_miniature' : 'page_image_big_miniature',
        url: `/media/cache/filemanager_original/banners/${index ? 'porzadki' : photo}-photo.svg`,
      },
    ],
  })),
);
