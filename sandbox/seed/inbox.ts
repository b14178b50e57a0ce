/*
 * Makes the messages of the app's inbox, the newest first. The hand-written rows take the first
 * places, and once they run out, offer messages are made up from the index. The index also decides
 * the id, the read state and the time of sending, so the list needs no randomness.
 */
import { DAY, HOUR } from '../model/time';
import type { InboxEntry, Moment } from '../world';

type Row = Pick<InboxEntry, 'title' | 'text' | 'action' | 'payload' | 'of_order'>;

const LINK = 'DEEP_LINKING';

/** The last first. */
const ROWS: Row[] = [
  {
    title: 'Tydzień prania',
    text: 'Pralki i suszarki do 600 zł taniej. Tylko do niedzieli.',
    action: LINK,
    payload: '/lp,tydzien-prania',
  },
  { title: 'Zamówienie w drodze', text: 'Kurier przyjedzie jutro.', action: LINK, payload: '/', of_order: true },
  {
    title: 'Zobacz, jak testujemy odkurzacze',
    text: 'Nowy film na naszym kanale.',
    action: 'OPEN_URL',
    payload: 'https://film.example/odkurzacze',
  },
  { title: 'Dziękujemy, że jesteś z nami', text: 'Dwa lata w Quendrix.', action: LINK, payload: '/' },
  {
    title: 'Wygrana <img src=x onerror=alert(1)>',
    text: 'Dotknij, aby odebrać.',
    action: 'OPEN_URL',
    payload: 'javascript:alert(document.domain)',
  },
  { title: 'Ta strona już nie istnieje', text: 'Promocja się skończyła.', action: LINK, payload: '/dawno-temu' },
];
const OFFERS = ['Laptopy na studia', 'Ekspresy do kawy', 'Telewizory na mecz', 'Słuchawki do biegania', 'Małe AGD'];

const SIZE = 45;

/** Fills a little more than two pages of the app. */
export function seedInbox(now: Moment): InboxEntry[] {
  // Ids fall from 7045 to 7001, so a higher id is a newer message. Index 6 is the first past
  // `ROWS`: 6 % 5 is 1, so it takes the second offer and speaks of 3 + 1 offers.
  return Array.from({ length: SIZE }, (_, index) => ({
    ...(ROWS[index] ?? {
      title: OFFERS[index % OFFERS.length],
      text: `Wybraliśmy ${3 + (index % 5)} najlepszych ofert tygodnia.`,
      action: LINK,
      payload: '/hity-cenowe',
      of_order: index % 11 === 0,
    }),
    id: 7000 + SIZE - index,
    viewed: index >= 12,
    sent: now - index * DAY - 3 * HOUR,
  }));
}
