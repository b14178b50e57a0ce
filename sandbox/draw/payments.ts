/*
 * Makes small standalone SVG documents for ways to pay and for banks. An icon is looked up by name
 * and a bank by number, and an unknown one gives null, which callers must handle. Icons and bank
 * marks share one rounded square; the full logo is a wider picture with a circle.
 */
import { paymentBankOf } from '../model/payment/paymentMethods';
import { Sheet } from './studio';

const FONT = 'font-family="Helvetica Neue,Helvetica,Arial,sans-serif" font-weight="700"';

/** Lines on 24 by 24, and the colour of the square behind them. */
const ICONS: Record<string, [colour: string, path: string]> = {
  blik: [
    '#12151b',
    'M8 2.5h8a1.5 1.5 0 0 1 1.5 1.5v16a1.5 1.5 0 0 1-1.5 1.5H8A1.5 1.5 0 0 1 6.5 20V4A1.5 1.5 0 0 1 8 2.5zM9.5 10h0M12 10h0M14.5 10h0M9.5 13h0M12 13h0M14.5 13h0M11 18.5h2',
  ],
  bank: ['#12469b', 'M3 9.5 12 4l9 5.5zM5.5 12v5M10 12v5M14 12v5M18.5 12v5M3 20h18'],
  card: ['#5a2d91', 'M5 5.5h14a2 2 0 0 1 2 2v9a2 2 0 0 1-2 2H5a2 2 0 0 1-2-2v-9a2 2 0 0 1 2-2zM3 10h18M6.5 15h4'],
  wallet: [
    '#2b3a55',
    'M4 7.5h15a1 1 0 0 1 1 1V18a1 1 0 0 1-1 1H5a1 1 0 0 1-1-1V6.5A1.5 1.5 0 0 1 5.5 5H17M16 13.25h.5',
  ],
  later: ['#0d6b4f', 'M12 3.5a8.5 8.5 0 1 0 0 17 8.5 8.5 0 0 0 0-17zM12 7.5V12l3 2'],
  cash: ['#0d6b4f', 'M3 7h18v10H3zM12 9.5a2.5 2.5 0 1 0 0 5 2.5 2.5 0 0 0 0-5zM6 12h0M18 12h0'],
  terminal: [
    '#0b7285',
    'M7 3h10a1 1 0 0 1 1 1v16a1 1 0 0 1-1 1H7a1 1 0 0 1-1-1V4a1 1 0 0 1 1-1zM9 6h6v4H9zM9 14h0M12 14h0M15 14h0M9 17.5h0M12 17.5h0M15 17.5h0',
  ],
  store: ['#005a64', 'M3.5 10 5 4.5h14l1.5 5.5zM5 10v10h14V10M10 20v-5.5h4V20'],
  transfer: ['#4c6063', 'M4 8.5h15l-3.5-3.5M20 15.5H5l3.5 3.5'],
  instalments: [
    '#c4570d',
    'M18 6 6 18M7.5 5a2.5 2.5 0 1 0 0 5 2.5 2.5 0 0 0 0-5zM16.5 14a2.5 2.5 0 1 0 0 5 2.5 2.5 0 0 0 0-5z',
  ],
  leasing: ['#8a3b12', 'M4 8h16v11H4zM9 8V5h6v3M4 13h16M12 12v2.5'],
  gift: ['#b3202b', 'M4 8.5h16v4H4zM5.5 12.5V20h13v-7.5M12 8.5V20M12 8.5C10 3 6 5.5 8.5 8.5M12 8.5c2-5.5 6-3 3.5 0'],
};

export function paymentIcon(name: string): string | null {
  // A plain lookup would also find inherited names such as "constructor", whose value can't be
  // taken apart as a pair.
  if (!Object.hasOwn(ICONS, name)) return null;
  const [colour, path] = ICONS[name];
  // Moving by 8 centres the 24 wide drawing in the square of 40. Round caps are needed for more
  // than looks: pieces such as "h0" have no length and show as dots only because of them.
  const lines = `<path transform="translate(8 8)" d="${path}" fill="none" stroke="#fff" stroke-width="1.7" stroke-linecap="round" stroke-linejoin="round"/>`;
  return square(colour, lines);
}

/** A bank's logo with its name, or only its mark. */
export function bankLogo(id: number, isMark: boolean): string | null {
  const bank = paymentBankOf(id);
  if (!bank) return null;
  const words = bank.name.split(' ');
  // "Bank" says nothing about which bank it is, so "Bank Abc" gives A. The name needs some other
  // word.
  const initial = words.find((word) => word !== 'Bank')![0];
  const letter = `<text x="20" y="28" text-anchor="middle" font-size="22" fill="#fff" ${FONT}>${initial}</text>`;
  if (isMark) return square(bank.colour, letter);
  // One word to a line, with baselines at 17 and 34. A third would fall at 51, below the picture's
  // height of 40.
  const name = words.map(
    (word, index) => `<text x="48" y="${17 + index * 17}" font-size="15" fill="${bank.colour}" ${FONT}>${word}</text>`,
  );
  return new Sheet().svg(`<circle cx="20" cy="20" r="20" fill="${bank.colour}"/>${letter}${name.join('')}`, [132, 40]);
}

/**
 * Content is laid out on 40 by 40 and shown at twice that size.
 */
function square(colour: string, content: string): string {
  return new Sheet().svg(`<rect width="40" height="40" rx="9" fill="${colour}"/>${content}`, [80, 80], '0 0 40 40');
}
