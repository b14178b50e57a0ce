/*
 * Turns an indented text into the flat list of categories, in which a child knows its parent by id
 * and its link is built from the parent's link. `seedCategories` goes through the lines once, from
 * top to bottom, and remembers the latest category at each depth, so a parent has to stand above
 * its children. `makeCategory` gives all but the root their link, icon and settings. A category
 * with children also gets an extra child that stands for all of its products.
 */
import type { Category } from '../world';

/**
 * The category tree, by indentation: name, slug, and the outline that stands for it. A category without
 * children is filled by the family of its slug. The platform wants a first child that stands for all
 * products of a category with children; the seed adds it.
 */
const categoryTree = `
AGD                                agd                          washer
  Pranie i suszenie                pranie-i-suszenie            washer
    Pralki                         pralki                       washer
    Suszarki do ubrań              suszarki-do-ubran            dryer
  Chłodzenie                       chlodzenie                   fridge
    Lodówki                        lodowki                      fridge
    Zamrażarki                     zamrazarki                   freezer
  Gotowanie i pieczenie            gotowanie-i-pieczenie        oven
    Piekarniki                     piekarniki                   oven
    Płyty grzewcze                 plyty-grzewcze               hob
    Kuchenki mikrofalowe           kuchenki-mikrofalowe         microwave
  Zmywarki                         zmywarki                     dishwasher
Małe AGD                           male-agd                     coffeeMachine
  Kawa i herbata                   kawa-i-herbata               coffeeMachine
    Ekspresy do kawy               ekspresy-do-kawy             coffeeMachine
    Czajniki                       czajniki                     kettle
  Przygotowanie posiłków           przygotowanie-posilkow       standMixer
    Blendery                       blendery                     blender
    Roboty kuchenne                roboty-kuchenne              standMixer
    Frytkownice beztłuszczowe      frytkownice-beztluszczowe    airFryer
  Sprzątanie i prasowanie          sprzatanie-i-prasowanie      stickVacuum
    Odkurzacze                     odkurzacze                   stickVacuum
    Roboty sprzątające             roboty-sprzatajace           robotVacuum
    Żelazka                        zelazka                      iron
RTV i audio                        rtv-i-audio                  television
  Telewizory i projektory          telewizory-i-projektory      television
    Telewizory                     telewizory                   television
    Projektory                     projektory                   projector
  Audio                            audio                        headphones
    Soundbary                      soundbary                    soundbar
    Głośniki bezprzewodowe         glosniki-bezprzewodowe       speaker
    Słuchawki                      sluchawki                    headphones
Komputery i tablety                komputery-i-tablety          laptop
  Laptopy                          laptopy                      laptop
  Tablety                          tablety                      tablet
  Monitory                         monitory                     monitor
  Drukarki                         drukarki                     printer
  Akcesoria komputerowe            akcesoria-komputerowe        keyboard
    Klawiatury                     klawiatury                   keyboard
    Myszy                          myszy                        mouse
    Dyski zewnętrzne               dyski-zewnetrzne             externalDrive
    Routery                        routery                      router
Telefony i smartwatche             telefony-i-smartwatche       phone
  Smartfony                        smartfony                    phone
  Smartwatche                      smartwatche                  watch
  Akcesoria do telefonów           akcesoria-do-telefonow       charger
    Etui                           etui                         phoneCase
    Ładowarki                      ladowarki                    charger
    Powerbanki                     powerbanki                   powerBank
Gry i konsole                      gry-i-konsole                gamepad
  Konsole                          konsole                      console
  Kontrolery                       kontrolery                   gamepad
  Gry                              gry                          gameBox
  Fotele gamingowe                 fotele-gamingowe             gamingChair
  Karty podarunkowe i kody         karty-podarunkowe-i-kody     giftCard
Foto i kamery                      foto-i-kamery                camera
  Aparaty                          aparaty                      camera
  Kamery sportowe                  kamery-sportowe              actionCamera
  Drony                            drony                        drone
Zdrowie i uroda                    zdrowie-i-uroda              hairDryer
  Szczoteczki elektryczne          szczoteczki-elektryczne      toothbrush
  Suszarki do włosów               suszarki-do-wlosow           hairDryer
  Golarki                          golarki                      shaver
Dom i ogród                        dom-i-ogrod                  fan
  Inteligentne oświetlenie         inteligentne-oswietlenie     bulb
  Wentylatory                      wentylatory                  fan
  Grille                           grille                       grill
  Roboty koszące                   roboty-koszace               mower
  Artykuły dla zwierząt            artykuly-dla-zwierzat        petFeeder
  Maszyny do szycia                maszyny-do-szycia            sewingMachine
`;

/** Ids go up in steps, so that a new category changes none of the others' children. */
export function seedCategories(): Category[] {
  // The only category without a parent. `makeCategory` knows the departments by that and leaves
  // this link out of theirs.
  const root: Category = {
    id: 1,
    parent: null,
    name: 'Sklep',
    link: '/kategorie',
    icon: '',
    settings: {},
    filters: [],
  };
  const categories = [root];
  // The latest category at each depth, moved by one: `open[0]` is the root and `open[1]` the
  // current department. Deeper entries left from an earlier branch do no harm, because a line one
  // step deeper overwrites them before its own children read them. An indentation that jumps two
  // steps at once would pick up a wrong parent or none.
  const open = [root];
  const lines = categoryTree.trim().split('\n');
  lines.forEach((line, index) => {
    // Two spaces make one level. Tabs or an odd number of spaces would give a depth that finds no
    // right parent.
    const depth = (line.length - line.trimStart().length) / 2;
    // Columns are parted by two or more spaces, so that a name such as "Pranie i suszenie" can
    // hold single ones. A long name still needs two spaces before its slug.
    const [name, address, outline] = line.trim().split(/ {2,}/) as [string, string, string];
    const parent = open[depth]!;
    // The index counts all lines of the tree: "AGD" gets 1000, "Pranie i suszenie" 1010, "Pralki"
    // 1020. The step of 10 leaves room for the child at id + 1. A line put in the middle moves the
    // ids of the lines below it.
    const category = makeCategory(1000 + index * 10, parent, name, address, outline);
    categories.push(category);
    open[depth + 1] = category;
    const below = ' '.repeat(depth * 2 + 2);
    // The branch ends at the first later line that isn't indented deeper than this one. At the end
    // of the tree there is no such line, and the -1 becomes undefined so that the slice runs to
    // the last line.
    const end = lines.findIndex((it, at) => at > index && !it.startsWith(below));
    // Holds all lines below the category, grandchildren included, and not just its direct
    // children.
    const children = lines.slice(index + 1, end < 0 ? undefined : end);
    if (children.length > 0) {
      // Beside its children it shows two of them.
      const other = children.map((it) => it.trim().split(/ {2,}/)[2]).find((it) => it !== outline);
      // Departments keep their single outline. "Pranie i suszenie" is a washer, and the first
      // different outline below it is the dryer, which gives "categories/washer-dryer.svg". The
      // icon in its settings stays the plain washer.
      if (depth > 0 && other) category.icon = `categories/${outline}-${other}.svg`;
      // For "AGD" this is id 1001 with the link "/agd/wszystkie". It is pushed before the next
      // line is read, which puts it ahead of its siblings in the list, as the platform wants.
      const all = makeCategory(category.id + 1, category, name, 'wszystkie', outline);
      // Among its siblings it needs another name than that of the list they stand in.
      const settings = { ...all.settings, name_displayed_in_tree: `Wszystkie w kategorii ${name}` };
      categories.push({ ...all, settings, stands_for_parent: true });
    }
  });
  return categories;
}

/**
 * Departments start their link at the root of the site, "/agd" and not "/kategorie/agd"; below
 * them the parent's link is continued, "/agd/pranie-i-suszenie/pralki". The parent must therefore
 * have its final link before its children are made.
 */
function makeCategory(id: number, parent: Category, name: string, address: string, outline: string): Category {
  const icon = `categories/${outline}.svg`;
  // The settings are strings, numbers and flags included. `addMenu` in `content.ts` turns them
  // into attributes of a menu entry, one for each key.
  return {
    id,
    parent: parent.id,
    name,
    link: `${parent.parent === null ? '' : parent.link}/${address}`,
    icon,
    settings: {
      icon_next_to_main_category: icon,
      show_energy_class_icon: '1',
      number_of_attributes_show_on_listing: '4',
      adwords_ad_group: name,
      // The product's page shows the beginning of the description.
      ...(address === 'smartfony' && { class: 'app-extend-description' }),
    },
    filters: [],
  };
}
