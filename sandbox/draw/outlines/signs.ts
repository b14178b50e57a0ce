import { box, disc, line, type Look, type Sheet } from '../studio';

// What can't be held in a hand: services that come by message or by telephone.

export function message(s: Sheet, { tone }: Look): string {
  return (
    `<path d="M80 76H320Q356 76 356 112V236Q356 272 320 272H190L116 340V272H80Q44 272 44 236V112Q44 76 80 76Z" fill="${s.flat(tone)}"/>` +
    [128, 200, 272].map((x) => disc(x, 174, 19, '#fff')).join('')
  );
}

export function headset(s: Sheet, { tone }: Look): string {
  const cushion = (x: number) => box(x, 186, 62, 112, 26, s.round(tone));
  return (
    line('M82 214V190A118 118 0 0 1 318 190V214', tone.dark, 24) +
    line('M318 284Q318 344 226 344', tone.dark, 14) +
    cushion(52) +
    cushion(286) +
    box(184, 326, 58, 36, 18, tone.deep)
  );
}
