/*
 * Rewrites the opinions of three fixed products after the world has its products and opinions. One
 * gets the hand-written RARE entries, one loses all it had, and one gets an extra opinion before
 * its whole list is marked as not from buyers. The local helper write does every addition, so the
 * added opinions share the same dates, votes and status rules.
 */
import { catalogueOf } from '../model/catalogue/catalogue';
import { addOpinion, featuresOf } from '../model/catalogue/opinions';
import { DAY } from '../model/time';
import type { Moment, Opinion, World } from '../world';

/** Has every rare kind of opinion; has none; has none of a buyer. */
const [ALL_KINDS, UNREVIEWED, UNCONFIRMED] = [9018, 9011, 9019];

/**
 * Only nick, title and content are required, as write supplies the rest. The order matters,
 * because an entry's index sets its age and votes.
 */
const RARE: (Partial<Opinion> & Pick<Opinion, 'nick' | 'title' | 'content'>)[] = [
  {
    nick: 'Marta z Torunia',
    title: 'Pół roku codziennego używania',
    content: `[b]Zalety:[/b] wykonanie, prosta obsługa i to, że po prostu działa.\n[b]Wady:[/b] w pudełku mogłoby być więcej dodatków.\n${'Używam codziennie, w domu i w podróży, i ani razu nie musiałam zaglądać do instrukcji. '.repeat(3)}[i]Kupiłabym ponownie.[/i]`,
    contest: {
      title: 'Opinia konkursowa',
      description: 'Autor brał udział w konkursie z nagrodami. Ocena nie wpływała na wynik.',
    },
  },
  {
    nick: 'Robert',
    title: 'Dobry sprzęt, gorsza dostawa',
    content: 'Paczka szła cztery dni zamiast jednego. Sam produkt bez zarzutu.',
    reply: `<p>Dzień dobry, <strong>przepraszamy za opóźnienie</strong>. ${'Sprawdziliśmy z przewoźnikiem, co się stało z przesyłką, i zmieniliśmy sposób nadawania paczek z tego magazynu. '.repeat(3)}Dziękujemy za cierpliwość.</p>`,
  },
  {
    nick: '<b>haker</b>',
    title: '<img src=x onerror="alert(1)">Polecam',
    content: '<script>alert(1)</script> 5 > 4 & [u]tyle[/u].',
  },
];

/** Gives three of the special products the opinions that the README promises. */
export function addShowcaseOpinions(world: World, now: Moment): void {
  const { opinionsOf } = catalogueOf(world);
  const write = (productId: number, fields: (typeof RARE)[number], index = 0) => {
    // Opinions hang on the product's erp_id, not on the product_id that the constants above hold.
    const { erp_id: object_id } = world.products[productId];
    const ratings = Object.fromEntries(featuresOf(world, object_id).map(({ id }) => [id, id === 3 ? 4 : 5]));
    // Entries 0, 1 and 2 are dated 3, 4 and 5 days back. The fields are spread first, so that an
    // entry can't replace the object, customer or ratings set here.
    const opinion = addOpinion(world, now - (index + 3) * DAY, { ...fields, object_id, customer: null, ratings });
    // Set after addOpinion, so these values win over whatever it put there. The yes votes fall
    // with the index: 60, 55, 50.
    Object.assign(opinion, { status: 'accepted', purchased: true, votes: { yes: 60 - index * 5, no: 1 } });
  };
  RARE.forEach((fields, index) => write(ALL_KINDS, fields, index));

  // splice(0) empties the list and hands its former contents to the loop, so nothing is skipped
  // while the same opinions are deleted from the world by id.
  for (const { id } of opinionsOf(world.products[UNREVIEWED].erp_id).splice(0)) delete world.opinions[id];

  write(UNCONFIRMED, { nick: 'Olek', title: 'Jak nowy', content: 'Dostałem w prezencie i nie widzę śladów używania.' });
  // Has to follow the write above, which sets purchased to true; the other way round, the new
  // opinion would still count as a buyer's.
  for (const opinion of opinionsOf(world.products[UNCONFIRMED].erp_id)) opinion.purchased = false;
}
