/*
 * Builds SVG markup for desk hardware on the 400 by 400 canvas. Each exported function reads
 * product attributes through look, asks the sheet for paints and returns one string of joined
 * shapes. SVG paints in document order, so the order of the fragments decides what covers what,
 * and an option that is off adds an empty string. Attribute values are compared as literal Polish
 * text, accents and capitals included. index.ts spreads the exports into its outlines table, so
 * each function name is a lookup key and helpers stay local.
 */
import { chance } from '../../rng';
import { box, disc, line, type Look, print, type Sheet } from '../studio';

export function printer(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  const isLaser = look.text('Rodzaj urządzenia') === 'Laserowe';
  // A substring test, so any device type containing this word gets ink tanks, while the laser test
  // needs the whole text to match.
  const hasTanks = look.text('Rodzaj urządzenia').includes('butelkami');
  const page = s.linear(90, [0, '#ffffff'], [1, '#e4e9ef']);
  // Each ink starts at 184 + index * 3 and is 27 - index * 3 tall, so the levels fall 27, 24, 21,
  // 18 while all end at 211, just inside tanks that end at 212. The tanks take x 268 to 336, which
  // is why the producer moves from 310 to 230. The printed sheet comes after the dark slot so that
  // it seems to slide out of it.
  return (
    s.shadow(200, 326, 330) +
    `<path d="M112 60H288L296 150H104Z" fill="${page}" stroke="#c6ced8"/>` +
    (isLaser ? '' : `<path d="M100 78H300L306 150H94Z" fill="${tone.deep}" opacity=".35"/>`) +
    `<path d="M46 150Q48 132 72 130H328Q352 132 354 150V300Q354 318 334 320H66Q46 318 46 300Z" fill="${s.flat(tone)}"/>` +
    `<path d="M52 146Q56 126 80 124H320Q344 126 348 146Q344 160 320 161H80Q56 160 52 146Z" fill="${s.linear(80, [0, tone.shine], [1, tone.base])}"/>` +
    s.glass(66, 172, 96, 38, 5) +
    print('Gotowa', 114, 195, 11, '#d9f3ff') +
    disc(184, 191, 10, s.linear(60, [0, tone.light], [1, tone.dark])) +
    disc(184, 191, 4, '#3fbf6f') +
    box(88, 226, 224, 56, 6, '#121519') +
    box(88, 226, 224, 22, 6, s.linear(90, [0, '#000'], [1, '#2c313a'])) +
    `<path d="M108 246H292L312 322Q313 330 304 330H96Q87 330 88 322Z" fill="${page}" stroke="#c6ced8"/>` +
    `<path d="M116 262H200V300H108Z" fill="${s.linear(60, [0, '#6bb8ff'], [0.5, '#ffb36b'], [1, '#ff6f91'])}"/>` +
    [266, 278, 290, 302].map((y) => line(`M212 ${y}H${286 + (y - 266) / 6}`, '#9aa5b4', 3, 'opacity=".7"')).join('') +
    (hasTanks
      ? ['#1d1f24', '#1fa5d8', '#d83a8a', '#f2c522']
          .map(
            (ink, index) =>
              box(268 + index * 18, 172, 14, 40, 3, '#dfe6ec') +
              box(269 + index * 18, 184 + index * 3, 12, 27 - index * 3, 2, ink),
          )
          .join('')
      : '') +
    print(producer, hasTanks ? 230 : 310, 196, 9, tone.print)
  );
}

export function keyboard(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  const isCompact = look.text('Blok numeryczny') === 'Nie';
  const light = look.text('Podświetlenie klawiszy');
  const columns = isCompact ? 14 : 18;
  // The keyboard has a fixed width and the keys share it: 300 / 14 gives about 21.4 per key, 356 /
  // 18 about 19.8. The left edge then centres the block on x 200, at 50 or 22.
  const pitch = (isCompact ? 300 : 356) / columns;
  const left = 200 - (pitch * columns) / 2;
  const keys = Array.from({ length: 5 }, (_, row) =>
    Array.from({ length: columns }, (_, column) => {
      // The space bar takes columns 4 to 9 of the last row. Column 4 draws it six pitches wide and
      // columns 5 to 9 return nothing, otherwise they would paint single keys over it.
      const isSpace = row === 4 && column >= 4 && column <= 9;
      if (isSpace && column > 4) return '';
      const x = left + column * pitch;
      const y = 152 + row * 22;
      const width = (isSpace ? 6 : 1) * pitch - 3;
      // RGB steps the hue by 20 per column, from 0 to 340 on 18 columns, so it never wraps back to
      // the first colour. An empty string means no backlight and skips the glow box.
      const glow = light === 'RGB' ? `hsl(${column * 20} 90% 62%)` : light === 'Białe' ? '#f4f9ff' : '';
      // Both layouts put the second accent in column 13: 14 - 1 - 0 when compact, 18 - 1 - 4 with
      // the number block.
      const isAccent = (row === 0 && column === 0) || (row === 2 && column === columns - 1 - (isCompact ? 0 : 4));
      // The glow goes first and sticks out one unit around the key. The cap is 16 tall on a base
      // of 19, which leaves a dark strip below it as the key's front edge.
      return (
        (glow ? box(x - 1, y - 1, width + 2, 21, 4, glow, 'opacity=".75"') : '') +
        box(x, y, width, 19, 3.5, tone.deep) +
        box(
          x + 1,
          y,
          width - 2,
          16,
          3,
          isAccent ? '#ee7d26' : s.linear(90, [0, tone.shine], [0.25, tone.light], [1, tone.base]),
        )
      );
    }).join(''),
  );
  // Case, shadow and well are all sized from pitch * columns, so they follow the layout. The keys
  // must come after the dark well, which ends at 262; the producer sits in the strip between it
  // and the case edge at 274.
  return (
    s.shadow(200, 288, (pitch * columns + 30) * 1.02, 10) +
    box(left - 12, 136, pitch * columns + 22, 146, 12, tone.deep) +
    box(
      left - 12,
      134,
      pitch * columns + 22,
      140,
      12,
      s.linear(80, [0, tone.light], [0.5, tone.base], [1, tone.dark]),
    ) +
    box(left - 4, 146, pitch * columns + 6, 116, 6, '#0c0e12', 'opacity=".5"') +
    keys.join('') +
    print(producer, left + 26, 271.5, 7, tone.print)
  );
}

export function mouse(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  const isGaming = look.text('Przeznaczenie') === 'Dla graczy';
  const isWired = look.text('Połączenie') === 'Przewodowe';
  const glow = '#38e0b0';
  const body = 'M200 70C262 70 286 122 288 190C292 270 262 346 200 346S108 270 112 190C114 122 138 70 200 70Z';
  // The cable comes before the body, so its end at y 74 is hidden under the shell that starts at
  // 70. The gaming strip is drawn twice on one path, blurred and wide, then sharp and thin, to
  // look lit. The side buttons depend on chance, not on an attribute.
  return (
    (isWired ? line('M200 74C200 40 236 46 236 12', '#23262d', 7) : '') +
    s.shadow(204, 340, 200, 14) +
    `<path d="${body}" fill="${s.linear(25, [0, tone.light], [0.3, tone.base], [0.75, tone.dark], [1, tone.deep])}"/>` +
    `<path d="M150 110C164 86 182 82 194 82V188C170 188 140 190 124 196C124 160 132 132 150 110Z" fill="${s.linear(60, [0, tone.shine], [0.7, tone.light, 0.4], [1, tone.base, 0])}" opacity=".8"/>` +
    line('M200 72V196', tone.deep, 2.4) +
    line('M114 196Q200 176 287 196', tone.deep, 1.6, 'opacity=".7"') +
    box(190, 108, 20, 48, 10, '#0f1115') +
    box(193, 114, 14, 36, 7, s.linear(0, [0, '#50575f'], [0.4, '#a7b0bb'], [1, '#2a2f37'])) +
    [120, 127, 134, 141].map((y) => line(`M194 ${y}h12`, '#14171c', 1.4)).join('') +
    (isGaming
      ? line('M134 300Q168 336 200 336T266 300', glow, 5, `filter="${s.blur(2)}"`) +
        line('M134 300Q168 336 200 336T266 300', glow, 2.5) +
        disc(200, 262, 12, glow, 'opacity=".9"')
      : '') +
    (chance(rng, 0.6) ? box(113, 208, 9, 32, 4, tone.deep) + box(112, 246, 9, 28, 4, tone.deep) : '') +
    print(producer, 200, 296, 12, tone.print)
  );
}

export function externalDrive(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // Only the exact answer 'Nie' removes the bumper; any other text, an empty one included, draws
  // it.
  const isRugged = look.text('Odporność na upadki') !== 'Nie';
  // The bumper leaves 12 units around the 160 by 252 body on each side. The group turns about
  // (176, 180), the centre of that body, while cable, plug and shadow stay outside it and keep
  // their angle. An empty capacity falls back to 'SSD'.
  return (
    line('M206 300C210 360 300 356 322 330S348 250 340 226', '#23262d', 8) +
    box(330, 198, 20, 32, 4, s.linear(0, [0, '#e9edf1'], [1, '#8f98a4'])) +
    s.shadow(176, 322, 200) +
    `<g transform="rotate(-7 176 180)">` +
    (isRugged ? box(84, 42, 184, 276, 30, s.linear(0, [0, '#ff9d57'], [0.3, '#ee7d26'], [1, '#a94f10'])) : '') +
    box(
      96,
      54,
      160,
      252,
      isRugged ? 16 : 22,
      s.linear(35, [0, tone.shine], [0.25, tone.light], [0.5, tone.base], [1, tone.deep]),
    ) +
    `<path d="M98 190L254 96V70Q254 56 240 55L112 55Q97 56 97 72Z" fill="#fff" opacity=".1"/>` +
    print(look.text('Pojemność dysku') || 'SSD', 176, 168, 30, tone.print, 'opacity=".95"') +
    print(producer, 176, 282, 13, tone.print) +
    disc(176, 222, 3.4, '#52d6ff') +
    '</g>'
  );
}

export function router(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // Turns the rod about its foot at y 236, so x stays the place where it meets the housing
  // whatever the tilt. Negative tilts lean left, positive ones right.
  const antenna = (x: number, tilt: number) =>
    `<g transform="rotate(${tilt} ${x} 236)">${box(x - 7, 66, 14, 174, 7, s.linear(0, [0, tone.light], [0.35, tone.shine], [1, tone.deep]))}${box(x - 8, 214, 16, 26, 4, tone.dark)}</g>`;
  // The antennas come first so that the housing, which starts at y 222, hides their feet. They
  // mirror each other about x 200: 76 with 324 and 152 with 248.
  return (
    antenna(76, -12) +
    antenna(152, -3) +
    antenna(248, 3) +
    antenna(324, 12) +
    s.shadow(200, 312, 350) +
    `<path d="M70 222H330L372 290Q374 304 358 306H42Q26 304 28 290Z" fill="${s.linear(80, [0, tone.light], [0.5, tone.base], [1, tone.dark])}"/>` +
    `<path d="M28 290Q26 304 42 306H358Q374 304 372 290L373 298Q374 312 356 314H44Q26 312 27 298Z" fill="${tone.deep}"/>` +
    `<path d="M92 226H200L150 300H46Z" fill="#fff" opacity=".1"/>` +
    [0, 1, 2, 3, 4].map((index) => disc(156 + index * 22, 290, 3, index === 4 ? '#7b8491' : '#4fd67f')).join('') +
    line('M170 258q30-24 60 0M180 266q20-15 40 0', tone.print, 4, 'opacity=".6"') +
    disc(200, 274, 3.4, tone.print, 'opacity=".6"') +
    print(producer, 312, 292, 9, tone.print)
  );
}
