/*
 * Writes made-up customer opinions for one product, putting each together from lists of ready
 * sentences. A hidden quality is drawn for the product, then stars around it for each reviewer,
 * and the stars choose the title, the praise or complaints and the closing. Texts are dealt from
 * shuffled decks that live as long as one call, so repeats within a product come as late as
 * possible. Opinions go straight into the world, with ids from its shared counter.
 */
import { FEATURES, featuresOfFamily } from '../model/catalogue/opinions';
import { DAY } from '../model/time';
import { between, chance, pick, random, type Rng, sample } from '../rng';
import type { Moment, Opinion, Product, World } from '../world';
import { families } from './families';

const NICKS =
  'Ania z Gdyni,marek82,KasiaW,tomek_g,Pani Halina,zuza.k,Jacek P.,ola_i_ola,BabciaIrena,piotrek77,Magda,wojtas,Ewelina R.,kuba.z,Monika T.,Grzegorz,Iza,rowerzysta,Karol_Wro,Basia,dziadek Zenon,natalia.m,Łukasz,Aga D.,michal_krk,Renata,Bartek,kociamama,Paweł S.,Dorota'.split(
    ',',
  );

// What follows fits any product, whatever the gender of its name.

const TITLES: Record<number, string[]> = {
  5: [
    'Strzał w dziesiątkę',
    'Polecam z czystym sumieniem',
    'Świetny zakup',
    'Lepiej, niż się spodziewaliśmy',
    'Warto było',
    'Nic dodać, nic ująć',
    'Dokładnie tego szukaliśmy',
    'Bez zastrzeżeń',
  ],
  4: [
    'Prawie ideał',
    'W tej cenie bardzo dobrze',
    'Dobry wybór z małym minusem',
    'Na plus',
    'Rozsądny zakup',
    'Więcej zalet niż wad',
  ],
  3: ['Ma plusy i minusy', 'Może być', 'Trochę za dużo obietnic', 'Bez szału'],
  2: ['Liczyliśmy na więcej', 'Rozczarowanie', 'Raczej nie polecam'],
};

const OPENINGS = [
  'Opinia po dłuższym używaniu.',
  'Kupione na prezent dla rodziców.',
  'Długo porównywaliśmy modele i wybór padł na ten.',
  'Przesyłka dotarła następnego dnia, dobrze zapakowana.',
  'Stary sprzęt odmówił posłuszeństwa, więc decyzja zapadła szybko.',
  'Zakup z polecenia znajomych.',
  'Wybrane w sklepie, po rozmowie ze sprzedawcą.',
  'Po lekturze wielu opinii dorzucam swoją.',
];

const PRAISE = [
  'Zgodne z opisem.',
  'Wygląda lepiej niż na zdjęciach.',
  'Instrukcja krótka i po polsku.',
  'Uczciwy stosunek ceny do jakości.',
  'Przez cały ten czas ani jednej awarii.',
  'Nawet sąsiad dopytuje, gdzie kupione.',
];

const COMPLAINTS = [
  'Tydzień po zakupie cena spadła.',
  'Opakowanie przyszło lekko wgniecione.',
  'Instrukcja mogłaby być dokładniejsza.',
];

const CLOSINGS: Record<number, string[]> = {
  5: [
    'Polecam!',
    'Za tę cenę trudno o coś lepszego.',
    'Oby tak przez lata.',
    'Cała rodzina zadowolona.',
    'Drugi raz wybór byłby ten sam.',
  ],
  4: ['Mimo to polecam.', 'Da się z tym żyć.', 'Jedna gwiazdka mniej właśnie za to.', 'Poza tym bez uwag.'],
  3: ['Warto zobaczyć na żywo przed zakupem.', 'W promocji można brać.', 'Ani zachwyt, ani dramat.'],
  2: ['Odsyłam.', 'Drugi raz wybór padłby na inny model.', 'Wracam do poprzedniej marki.'],
};

/** What customers wrote about a product. Good products get better opinions, and popular ones get more. */
export function addOpinions(world: World, product: Product, now: Moment, rng: Rng): void {
  const { liked, disliked } = families[product.family]!;
  const quality = 3.9 + random(rng) * 1.1;
  // Goods not yet on sale have no opinions. Otherwise popularity sets the ceiling: at 0.5 a draw
  // of 0.5 gives 4.25 + 0.4, so four.
  const count =
    product.traits?.preview || product.traits?.preorder ? 0 : Math.floor(random(rng) * product.popularity * 17 + 0.4);
  const deal = dealer(rng);
  // Sampling the nicks, instead of picking one each time, keeps a person from writing twice about
  // the same product.
  for (const nick of sample(rng, NICKS, count)) {
    // The shift runs from -1.44 to just under 0.96, so opinions lean below the quality. Quality
    // 4.5 with a draw of 0.1 gives 3.3 and three stars; with 0.9 it gives 5.22 and five. The cap
    // matters, as 5.9 would round to six, and the text tables cover only two to five.
    const stars = Math.min(Math.max(Math.round(quality + (random(rng) - 0.6) * 2.4), 2), 5);
    // One sentence comes from each list of the pair, in this order, so four stars praise first and
    // three stars complain first.
    const told = { 5: [liked, PRAISE], 4: [liked, disliked], 3: [disliked, liked], 2: [disliked, COMPLAINTS] }[stars]!;
    const sentences = [
      ...(chance(rng, 0.5) ? [deal(OPENINGS)] : []),
      ...told.map(deal),
      ...(chance(rng, 0.6) ? [deal(CLOSINGS[stars]!)] : []),
    ];
    // Up to one more day is taken off, so that opinions don't all carry the same time of day. The
    // date is later raised to the product's first showing, so none is older than the product.
    const created = now - between(rng, 2, 500) * DAY - between(rng, 0, DAY);
    // Features with an id up to `FEATURES.length` lose a star in one case of four, the others
    // repeat the overall stars. The powers keep votes mostly low: a draw of 0.5 gives 5 for yes
    // and 0 for no.
    const opinion: Opinion = {
      id: (world.lastId += 1),
      object_id: product.erp_id,
      customer: null,
      nick,
      title: deal(TITLES[stars]!),
      content: sentences.join(' '),
      created: Math.max(created, product.first_shown),
      ratings: Object.fromEntries(
        featuresOfFamily(product.family).map(({ id }) => [
          id,
          id > FEATURES.length ? stars : stars + pick(rng, [-1, 0, 0, 0]),
        ]),
      ),
      recommends: stars >= 4,
      purchased: chance(rng, 0.7),
      votes: { yes: Math.floor(random(rng) ** 3 * 40), no: Math.floor(random(rng) ** 4 * 9) },
      voters: {},
      status: 'accepted',
    };
    if (stars === 2 && chance(rng, 0.7)) {
      opinion.reply =
        'Dzień dobry, przykro nam, że zakup nie spełnił oczekiwań. Prosimy o wiadomość na pomoc@quendrix.example, a pomożemy z wymianą lub zwrotem.';
    }
    world.opinions[opinion.id] = opinion;
  }
}

/** Deals the texts of a list like cards: none comes again before all the others have had their turn. */
function dealer(rng: Rng) {
  // Decks are found by the array itself and not by its content, so four and five stars share the
  // deck of `liked`. Passing a copy of a list would start a new deck.
  const decks = new Map<string[], string[]>();
  return (list: string[]): string => {
    // Covers both a list not dealt yet and a deck that has run out. The first text of a new deck
    // may equal the last of the old one.
    if (!decks.get(list)?.length) decks.set(list, sample(rng, list, list.length));
    return decks.get(list)!.pop()!;
  };
}
