import { FEATURES } from '../model/opinions';
import { between, chance, pick, random, type Rng, sample } from '../rng';
import type { Moment, Opinion, Product, World } from '../world';
import { families } from './families';
import { DAY } from '../model/time';

const NICKS =
  'Ania z Gdyni,marek82,KasiaW,tomek_g,Pani Halina,zuza.k,Jacek P.,ola_i_ola,BabciaIrena,piotrek77,Magda,wojtas,Ewelina R.,kuba.z,Monika T.,Grzegorz,Iza,rowerzysta,Karol_Wro,Basia,dziadek Zenon,natalia.m,Łukasz,Aga D.,michal_krk,Renata,Bartek,kociamama,Paweł S.,Dorota'.split(
    ',',
  );

const TITLES: Record<number, string[]> = {
  5: [
    'Strzał w dziesiątkę',
    'Polecam z czystym sumieniem',
    'Świetny zakup',
    'Lepiej, niż się spodziewaliśmy',
    'Warto było',
    'Nic dodać, nic ująć',
  ],
  4: ['Prawie ideał', 'W tej cenie bardzo dobrze', 'Dobry wybór z małym minusem', 'Na plus'],
  3: ['Ma plusy i minusy', 'Może być', 'Trochę za dużo obietnic'],
  2: ['Liczyliśmy na więcej', 'Rozczarowanie', 'Raczej nie polecam'],
};

const OPENINGS = [
  'W użyciu od trzech miesięcy.',
  'Kupione na prezent dla rodziców.',
  'Długo porównywaliśmy modele i wybór padł na ten.',
  'Przesyłka dotarła następnego dnia, dobrze zapakowana.',
  'Zastąpił sprzęt, który miał dziesięć lat.',
  'Zakup z polecenia znajomych.',
];

const CLOSINGS: Record<number, string[]> = {
  5: ['Polecam!', 'Za tę cenę nie ma lepszego.', 'Oby służył długie lata.', 'Cała rodzina zadowolona.'],
  4: ['Mimo to polecam.', 'Da się z tym żyć.', 'Jedna gwiazdka mniej właśnie za to.'],
  3: ['Warto zobaczyć na żywo przed zakupem.', 'W promocji można brać.'],
  2: ['Odsyłam.', 'Drugi raz wybór padłby na inny model.', 'Wracam do poprzedniej marki.'],
};

/** What customers wrote about a product. Good products get better opinions, and popular ones get more. */
export function addOpinions(world: World, product: Product, now: Moment, rng: Rng): void {
  const { liked, disliked } = families[product.family]!;
  const quality = 3.9 + random(rng) * 1.1;
  const count =
    product.traits?.preview || product.traits?.preorder ? 0 : Math.floor(random(rng) * product.popularity * 15 + 0.4);
  for (const nick of sample(rng, NICKS, count)) {
    const stars = Math.min(Math.max(Math.round(quality + (random(rng) - 0.6) * 2.4), 2), 5);
    const good = sample(rng, liked, stars === 5 ? 2 : 1);
    const bad = sample(rng, disliked, stars === 2 ? 2 : 1);
    const sentences = [
      ...(chance(rng, 0.5) ? [pick(rng, OPENINGS)] : []),
      ...(stars === 5 ? good : stars === 4 ? [...good, ...bad] : stars === 3 ? [...bad, ...good] : bad),
      ...(chance(rng, 0.6) ? [pick(rng, CLOSINGS[stars]!)] : []),
    ];
    const created = now - between(rng, 2, 500) * DAY - between(rng, 0, DAY);
    const opinion: Opinion = {
      id: (world.lastId += 1),
      object_id: product.erp_id,
      customer: null,
      nick,
      title: pick(rng, TITLES[stars]!),
      content: sentences.join(' '),
      created: Math.max(created, product.first_shown),
      ratings: Object.fromEntries(
        FEATURES.map(({ id }) => [id, Math.min(Math.max(stars + pick(rng, [-1, 0, 0, 0]), 1), 5)]),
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
