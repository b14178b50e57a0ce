import { find, type Turn } from './Move';
import type { Phone } from './Phone';
import type { Screen } from './screen';
import { offersNamed } from './trialRules';

interface Way {
  leadsTo(screen: Screen): boolean;
  /** Begins on the page of the product that was in front. */
  isOnProduct?: boolean;
  taps: RegExp[];
}

const hasField = (screen: Screen, name: string) => find(screen, ({ name: label }) => label.startsWith(name)).length > 0;

/** How a customer gets from the home page to where they have left something. */
const WAYS: Way[] = [
  { leadsTo: ({ isDialog, sights }) => !isDialog && sights.includes('cart'), taps: [/^Koszyk/] },
  { leadsTo: ({ title }) => title === 'Opisz problem', taps: [/^Moje konto/, /^Reklamacje$/, /^Dokończ$/] },
  {
    leadsTo: (screen) => screen.isDialog && hasField(screen, 'Treść opinii'),
    isOnProduct: true,
    taps: [/^Opinie/, /^Dodaj opinię/],
  },
  { leadsTo: ({ title, offers }) => Boolean(offers[0]?.name.startsWith(title)), isOnProduct: true, taps: [] },
];

/** Whoever has an order to pay is asked about it first. */
async function look(phone: Phone): Promise<Screen> {
  const screen = await phone.wait(10);
  const [later] = find(screen, /^Nie teraz$/);
  return later && (await phone.tap(later)) ? phone.wait(1) : screen;
}

/** After a restart. True when the whole way was there, so that the screen of before is in front. */
export async function goBackTo(place: Screen, turn: Turn): Promise<boolean> {
  const { phone, ledger } = turn;
  const way = WAYS.find(({ leadsTo }) => leadsTo(place));
  if (!way) return false;
  const { world } = ledger.sandbox;
  if (way.isOnProduct) {
    const [offer] = offersNamed(world, place.offers[0]?.name);
    if (!offer) return false;
    await phone.open(world.products[offer.product_id].link);
  }
  for (const name of way.taps) {
    const [control] = find(await look(phone), name);
    if (!control || !(await phone.tap(control))) return false;
  }
  await look(phone);
  return true;
}
