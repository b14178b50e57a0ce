/*
 * Builds SVG fragments as strings, back to front, so that a later shape covers an earlier one.
 * Gradient fills are references to definitions kept by the Sheet passed in, so a fragment only
 * shows rightly inside the document which that same Sheet writes.
 */
import { box, disc, line, type Look, print, type Sheet } from '../studio';

// What isn't sold: services that come by message or by telephone, and guides.

export function message(s: Sheet, { tone }: Look): string {
  return (
    `<path d="M80 76H320Q356 76 356 112V236Q356 272 320 272H190L116 340V272H80Q44 272 44 236V112Q44 76 80 76Z" fill="${s.flat(tone)}"/>` +
    [128, 200, 272].map((x) => disc(x, 174, 19, '#fff')).join('')
  );
}

export function headset(s: Sheet, { tone }: Look): string {
  // Takes the left edge: 52 and 286 centre the 62 wide cushions on 83 and 317, where they cover
  // the ends of the band drawn before them.
  const cushion = (x: number) => box(x, 186, 62, 112, 26, s.round(tone));
  return (
    line('M82 214V190A118 118 0 0 1 318 190V214', tone.dark, 24) +
    line('M318 284Q318 344 226 344', tone.dark, 14) +
    cushion(52) +
    cushion(286) +
    box(184, 326, 58, 36, 18, tone.deep)
  );
}

/** Open, with a picture and lines of text. */
export function book(s: Sheet, { tone }: Look): string {
  const page = (side: -1 | 1) =>
    `<path d="M200 116Q${200 + side * 70} 76 ${200 + side * 148} 100V300Q${200 + side * 70} 276 200 316Z" fill="#fff"/>`;
  // For the right page only, as the left one holds the picture. Lines climb with the paper: the
  // one that starts at 160 ends at 144.
  const text = [160, 192, 224].map((y) => line(`M232 ${y}Q272 ${y - 20} 316 ${y - 16}`, tone.light, 12)).join('');
  return (
    `<path d="M200 132Q120 92 32 116V324Q120 300 200 340Q280 300 368 324V116Q280 92 200 132Z" fill="${s.flat(tone)}"/>` +
    page(-1) +
    page(1) +
    `<path d="M84 146Q128 136 170 154V234Q128 216 84 226Z" fill="${s.flat(tone)}"/>` +
    text +
    line('M200 118V314', tone.dark, 6)
  );
}

/** The subscription's badge, with how long it lasts below. */
export function plus(s: Sheet, look: Look): string {
  const bold = 'style="font-weight:800"';
  return (
    s.shadow(200, 312, 300) +
    box(40, 104, 320, 192, 28, '#005a64') +
    print('QX', 118, 204, 64, '#ffffff', bold) +
    print('Plus', 254, 204, 64, '#d2f53c', bold) +
    print(look.text('Wartość'), 200, 262, 32, '#ffffff')
  );
}
