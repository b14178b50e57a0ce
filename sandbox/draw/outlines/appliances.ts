/*
 * Draws large household machines as strings of SVG shapes on a field of 400 by 400. Every exported
 * function takes a sheet, which supplies gradients, shadows and glass, and a look, which supplies
 * paint, producer, attributes and chance. Shapes are joined in painting order, so a later one
 * covers an earlier one and moving a line can hide a part. The random choices of one drawing draw
 * on the same `look.rng`, so adding or moving one may change those after it.
 */
import { between, chance, pick } from '../../rng';
import { box, disc, line, type Look, mix, print, type Sheet, type Tone } from '../studio';

/** A big white box, or a steel one: front, edges and what the lamp does to them. */
function cabinet(s: Sheet, tone: Tone, x: number, y: number, width: number, height: number): string {
  // The base starts 3 above the lower edge, so the body hides its top and 6 remain in sight. The
  // clear gradient lightens the left edge and darkens the right one without touching the paint
  // between. The outline is set in by 0.7 to keep its stroke of 1.2 inside the body.
  return (
    s.shadow(x + width / 2, y + height + 5, width + 16) +
    box(x + 10, y + height - 3, width - 20, 9, 2, '#22252b') +
    box(x, y, width, height, 7, s.flat(tone)) +
    box(
      x,
      y,
      width,
      height,
      7,
      s.linear(0, [0, '#fff', 0.5], [0.03, '#fff', 0], [0.93, '#0b1020', 0], [1, '#0b1020', 0.22]),
    ) +
    box(
      x + 0.7,
      y + 0.7,
      width - 1.4,
      height - 1.4,
      6.5,
      'none',
      `stroke="${tone.dark}" stroke-width="1.2" opacity=".7"`,
    )
  );
}

/**
 * Rim and face have gradients in opposite directions, 60 and 240 degrees, which makes the face
 * look raised. The mark points straight up, whatever the machine displays.
 */
function knob(s: Sheet, x: number, y: number, r: number, tone: Tone): string {
  return (
    disc(x + 1, y + 3, r + 1, '#0b1020', `opacity=".22" filter="${s.blur(2)}"`) +
    disc(x, y, r, s.linear(60, [0, tone.shine], [0.5, tone.base], [1, tone.deep])) +
    disc(x, y, r * 0.8, s.linear(240, [0, tone.shine], [0.6, tone.light], [1, tone.dark])) +
    line(`M${x} ${y - r * 0.72}V${y - r * 0.4}`, '#e4572e', 2)
  );
}

/**
 * Letters and baseline follow the height alone: 28 gives letters of about 16, set 20 down. The
 * width isn't used to fit the text, so callers have to keep it short.
 */
function display(s: Sheet, x: number, y: number, width: number, height: number, text: string): string {
  return s.glass(x, y, width, height, 3) + print(text, x + width / 2, y + height * 0.72, height * 0.58, '#d9f3ff');
}

function drum(s: Sheet, x: number, y: number, r: number, look: Look, isDark: boolean): string {
  const steel = isDark ? ['#777d87', '#2c3037', '#8a909a'] : ['#fdfdfe', '#a9afb8', '#e9ecef'];
  // Turning by 2.4 radians, close to the golden angle, while the distance grows with the square
  // root spreads the holes evenly without visible rows. The last lies at 0.66 of the radius,
  // inside the inner disc of 0.76.
  const holes = Array.from({ length: 26 }, (_, index) => {
    const angle = index * 2.4;
    const distance = r * 0.13 * Math.sqrt(index + 1);
    return disc(x + Math.cos(angle) * distance, y + Math.sin(angle) * distance, 1.5, '#0c0f14', 'opacity=".55"');
  });
  // Three discs, each smaller than the one before, leave a steel ring, a dark seal and the lit
  // inside. The grip on the right edge appears in half of the drawings.
  return (
    disc(x, y + 3, r + 3, '#0b1020', `opacity=".25" filter="${s.blur(4)}"`) +
    disc(x, y, r, s.linear(55, [0, steel[0]!], [0.5, steel[1]!], [1, steel[2]!])) +
    disc(x, y, r * 0.87, s.linear(235, [0, '#3b414b'], [1, '#0e1116'])) +
    disc(x, y, r * 0.76, s.radial(0.5, 0.62, 0.6, [0, '#aab3bf'], [0.55, '#5b6470'], [1, '#15181e'])) +
    holes.join('') +
    `<path d="M${x - r * 0.62} ${y - r * 0.1}A${r * 0.64} ${r * 0.64} 0 0 1 ${x - r * 0.05} ${y - r * 0.62}A${r * 0.8} ${r * 0.8} 0 0 0 ${x - r * 0.62} ${y - r * 0.1}Z" fill="#fff" opacity=".5"/>` +
    `<ellipse cx="${x + r * 0.3}" cy="${y + r * 0.42}" rx="${r * 0.2}" ry="${r * 0.07}" fill="#fff" opacity=".14" transform="rotate(-38 ${x + r * 0.3} ${y + r * 0.42})"/>` +
    (chance(look.rng, 0.5) ? box(x + r * 0.86, y - 16, 8, 32, 4, s.linear(0, [0, steel[0]!], [1, steel[1]!])) : '')
  );
}

export function washer(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // With the centre at 212 the largest ring ends at 312, clear of the flap that starts at 326. A
  // bigger radius or a lower centre would run into it.
  const r = between(rng, 88, 100);
  // Knob and display change places together. A central knob ends at 206 and its display starts at
  // 226; otherwise the display ends at 256 and the knob starts at 300. Change both sides of each
  // choice, or they may overlap.
  const isKnobCentral = chance(rng, 0.5);
  return (
    cabinet(s, tone, 56, 26, 288, 338) +
    box(56, 26, 288, 54, 7, s.linear(90, [0, tone.shine, 0.9], [1, tone.base, 0.2])) +
    line('M57 80H343', tone.dark, 1.3) +
    box(68, 36, 78, 34, 4, s.linear(90, [0, tone.light], [1, tone.base]), `stroke="${tone.dark}"`) +
    print(producer, 107, 57, 10, tone.print) +
    knob(s, isKnobCentral ? 190 : 316, 53, 16, tone) +
    display(
      s,
      isKnobCentral ? 226 : 172,
      39,
      isKnobCentral ? 104 : 84,
      28,
      pick(rng, ['1:24', '0:58', '2:10', '40°']),
    ) +
    drum(s, 200, 212, r, look, chance(rng, 0.6)) +
    box(274, 326, 52, 24, 3, 'none', `stroke="${tone.dark}"`)
  );
}

/**
 * Shares the washer's cabinet, so the dark panel, the dark ring around the drum and the slits at
 * the lower left are what tell the two apart.
 */
export function dryer(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  return (
    cabinet(s, tone, 56, 26, 288, 338) +
    box(56, 26, 288, 54, 7, s.linear(90, [0, '#3a3f49'], [1, '#1a1d23'])) +
    print(producer, 100, 57, 10, '#e8ebf0') +
    knob(s, 200, 53, 17, look.tone) +
    display(s, 246, 40, 82, 26, pick(rng, ['1:45', '2:05', '0:40'])) +
    drum(s, 200, 210, between(rng, 94, 104), look, true) +
    Array.from({ length: 6 }, (_, index) => line(`M${82 + index * 11} 334V350`, tone.deep, 2.4, 'opacity=".55"')).join(
      '',
    )
  );
}

export function fridge(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // The coin is tossed only from a height of 203 up. A lower fridge skips it and takes one random
  // value fewer, which matters for the choices further down.
  const isFrench = look.size('Wysokość', 186) >= 203 && chance(rng, 0.5);
  // Both widths are centred on 200, where the shadow is: 86 + 114 and 116 + 84. A new width needs
  // a new left edge.
  const [x, width] = isFrench ? [86, 228] : [116, 168];
  const split = isFrench ? 236 : between(rng, 228, 252);
  const steel = s.linear(
    0,
    [0, tone.dark],
    [0.08, tone.light],
    [0.3, tone.shine],
    [0.55, tone.base],
    [0.85, tone.light],
    [1, tone.dark],
  );
  // The blurred copy, 2 to the right and 2 down, has to come first to lie behind the handle as its
  // shadow.
  const handle = (handleX: number, y: number, length: number) =>
    box(handleX + 2, y + 2, 6, length, 3, '#0b1020', `opacity=".25" filter="${s.blur(2)}"`) +
    box(handleX, y, 6, length, 3, s.linear(0, [0, '#fdfdfe'], [0.5, '#b6bcc5'], [1, '#6e757f']));
  // The upper doors end 2 above the split and the lower one starts 2 below it. The dark box behind
  // shows through as the gap, also between the two French doors.
  const doors = isFrench
    ? box(x, 18, width / 2 - 1, split - 20, 5, steel) + box(x + width / 2 + 1, 18, width / 2 - 1, split - 20, 5, steel)
    : box(x, 18, width, split - 20, 5, steel);
  // The lower door's height is counted from the split, so it ends at 364 wherever the split falls:
  // 238 + 126 or 254 + 110. The handles of a single-door top keep 16 from the split on either
  // side.
  return (
    s.shadow(200, 374, width + 18) +
    box(x + 8, 364, width - 16, 8, 2, '#1d2026') +
    box(x - 1, 16, width + 2, 350, 6, tone.deep) +
    doors +
    box(x, split + 2, width, 362 - split, 5, steel) +
    (isFrench
      ? handle(x + width / 2 - 14, 60, 130) + handle(x + width / 2 + 8, 60, 130)
      : handle(x + 10, split - 108, 92) + handle(x + 10, split + 16, 60)) +
    (chance(rng, 0.6) ? display(s, x + width * 0.62, 60, 44, 20, '4°') : '') +
    (look.text('Dystrybutor wody') === 'Tak'
      ? s.glass(x + width * 0.24, 104, 50, 72, 5) + box(x + width * 0.24 + 8, 146, 34, 26, 3, '#2f343d')
      : '') +
    print(producer, x + width / 2, 38, 9, tone.print)
  );
}

/**
 * Nothing here is left to chance: for the same paint and producer the drawing comes out alike. The
 * snowflake on the front is what marks it as a freezer.
 */
export function freezer(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  return (
    cabinet(s, tone, 104, 40, 192, 324) +
    box(104, 40, 192, 26, 6, s.linear(90, [0, tone.shine], [1, tone.light])) +
    print(producer, 140, 57, 9, tone.print) +
    disc(270, 53, 3, '#3fbf6f') +
    disc(258, 53, 3, '#e8a33d') +
    line('M105 67H295', tone.dark, 1.4) +
    box(112, 84, 9, 84, 4, s.linear(0, [0, tone.deep], [1, tone.light])) +
    `<path d="M200 190l0 60M174 205l52 30M174 235l52 -30M193 196l7 7 7-7M193 244l7-7 7 7" stroke="${tone.dark}" stroke-width="4" stroke-linecap="round" fill="none" opacity=".55"/>`
  );
}

/** Open, since closed it could be any kitchen cabinet. */
export function dishwasher(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // Exactly 45 makes the narrow one; any other width is drawn full size. Both are centred on 200.
  const isNarrow = look.size('Szerokość', 60) === 45;
  const [x, width] = isNarrow ? [94, 212] : [62, 276];
  const china = s.linear(0, [0, '#ffffff'], [0.6, '#e3e8ee'], [1, '#b9c2cd']);
  const rim = pick(rng, ['#7fa6c9', '#d98f76', '#9db58a', '#c9a95f']);
  const count = isNarrow ? 6 : 9;
  // Width and count belong together: 128 / 6 and 192 / 9 both give about 21.3, so plates stand
  // equally close in either size. The cups below do the same with 128 / 4 and 192 / 6, which is
  // 32.
  const step = (width - 84) / count;
  const plates = Array.from({ length: count }, (_, index) => {
    const plateX = x + 42 + index * step;
    return `<ellipse cx="${plateX}" cy="238" rx="11" ry="34" fill="${china}" stroke="${rim}" stroke-width="1.6"/>`;
  });
  const cups = Array.from({ length: isNarrow ? 4 : 6 }, (_, index) => {
    const cupX = x + 34 + (index * (width - 84)) / (isNarrow ? 4 : 6);
    return `<path d="M${cupX} 152l3-34h22l3 34z" fill="${index % 2 ? china : s.linear(0, [0, '#d8eefa', 0.85], [1, '#86a8bb', 0.7])}"/>`;
  });
  // Fourteen wires make thirteen gaps, hence the division by 13, which puts the last wire as far
  // from the right side as the first is from the left.
  const rack = (y: number) =>
    line(`M${x + 20} ${y}H${x + width - 20}M${x + 20} ${y - 20}H${x + width - 20}`, '#e7ebf0', 2.6) +
    Array.from({ length: 14 }, (_, index) =>
      line(`M${x + 26 + (index * (width - 52)) / 13} ${y - 20}v20`, '#c3cad3', 1.4),
    ).join('');
  // Each rack is painted after what it holds, so that its wires pass in front of the cups and
  // plates. The open door comes after them and spreads 26 beyond the body on both sides, as if it
  // came towards the viewer.
  return (
    s.shadow(200, 372, width + 74, 10) +
    box(x, 34, width, 290, 7, s.flat(tone)) +
    box(x + 10, 74, width - 20, 238, 5, s.linear(90, [0, '#5e6671'], [0.5, '#a7afba'], [1, '#747c88'])) +
    box(x + 10, 74, width - 20, 40, 5, s.linear(90, [0, '#0b1020', 0.55], [1, '#0b1020', 0])) +
    cups.join('') +
    rack(164) +
    plates.join('') +
    rack(284) +
    `<path d="M${x + 2} 316H${x + width - 2}L${x + width + 26} 362Q${x + width + 28} 370 ${x + width + 18} 370H${x - 18}Q${x - 28} 370 ${x - 26} 362Z" fill="${s.linear(90, [0, '#8d95a1'], [0.7, '#d6dbe1'], [1, '#aab1bc'])}"/>` +
    `<path d="M${x - 26} 362H${x + width + 26}Q${x + width + 28} 374 ${x + width + 18} 374H${x - 18}Q${x - 28} 374 ${x - 26} 362Z" fill="${tone.dark}"/>` +
    print(producer, x + 40, 59, 10, tone.print) +
    display(s, x + width - 84, 43, 68, 22, pick(rng, ['3:40', '0:58', 'Eco']))
  );
}

export function oven(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  const hasSteam = look.text('Funkcja pary') === 'Tak';
  const handle = s.linear(90, [0, '#ffffff'], [0.45, '#c6cbd3'], [1, '#747b86']);
  const front = s.linear(90, [0, mix(tone.base, '#ffffff', 0.2)], [1, tone.dark]);
  // Knobs stay steel on an oven of any colour: the five shades are replaced and the rest of the
  // tone is kept.
  const steel = { ...tone, shine: '#fff', base: '#b4bac3', deep: '#5c636e', light: '#e3e6ea', dark: '#8a919c' };
  // The steam rises to 142 and the handle covers 136 to 148. Painted later, the handle hides the
  // tips, so the steam seems to be behind it. The faint reflection goes over everything.
  return (
    s.shadow(200, 352, 330) +
    box(40, 48, 320, 300, 6, tone.deep) +
    box(40, 48, 320, 66, 6, front) +
    print(producer, 200, 108, 8, tone.print) +
    knob(s, 76, 80, 17, steel) +
    knob(s, 324, 80, 17, steel) +
    display(s, 140, 64, 120, 32, pick(rng, ['180°', '12:30', '220°'])) +
    s.glass(42, 117, 316, 228, 4, '#101216') +
    box(
      78,
      168,
      244,
      132,
      8,
      s.radial(0.5, 0.35, 0.75, [0, '#ffbe6b', 0.85], [0.5, '#b4581a', 0.6], [1, '#1a0f0a', 0.9]),
    ) +
    [206, 250].map((y) => line(`M84 ${y}H316`, '#e8c49a', 1.6, 'opacity=".65"')).join('') +
    `<path d="M146 205c2-20 28-30 54-30s52 10 54 30z" fill="${s.linear(90, [0, '#f0b063'], [1, '#a8602a'])}"/>` +
    (hasSteam
      ? line('M170 164c-6-8 6-12 0-20M200 162c-6-8 6-12 0-20M230 164c-6-8 6-12 0-20', '#fff', 2.5, 'opacity=".4"')
      : '') +
    box(62, 136, 276, 12, 6, handle) +
    `<path d="M42 117H190L120 345H42Z" fill="#fff" opacity=".05"/>`
  );
}

/**
 * The tone isn't used: a hob is black glass in any colour, and chance picks the colour of its
 * lamps.
 */
export function hob(s: Sheet, look: Look): string {
  const { producer, rng } = look;
  // Only the exact answer "Nie" gives two separate zones on the left. Any other result draws the
  // joined field in their place.
  const isFlex = look.text('Łączenie pól') !== 'Nie';
  const glow = pick(rng, ['#ff5a3c', '#6cc7ff', '#f2f4f8']);
  // Heights are 0.56 of the widths, for a round zone seen at a slant. The inner ring keeps that
  // ratio with 0.66 and 0.37, so a zone of 50 is 28 high and its inner ring 33 by 18.5.
  const zone = (x: number, y: number, r: number) =>
    `<ellipse cx="${x}" cy="${y}" rx="${r}" ry="${r * 0.56}" fill="none" stroke="#9aa3b0" stroke-width="1.8" opacity=".75"/>` +
    `<ellipse cx="${x}" cy="${y}" rx="${r * 0.66}" ry="${r * 0.37}" fill="none" stroke="#9aa3b0" stroke-width="1" opacity=".4"/>` +
    line(`M${x - 7} ${y}h14M${x} ${y - 4}v8`, '#9aa3b0', 1.4);
  const flex =
    line('M92 124H182L168 246H56Z', '#9aa3b0', 1.8, 'opacity=".8"') +
    line('M76 180H175', '#9aa3b0', 1.4, 'opacity=".6"');
  // The black shape under the glass lies about 4 lower and shows as its thickness. Of the seven
  // lamps the first four are lit.
  return (
    s.shadow(200, 300, 350, 12) +
    `<path d="M70 110H330L376 282Q378 292 366 292H34Q22 292 24 282Z" fill="#05070a"/>` +
    `<path d="M72 106H328L374 278Q376 287 364 287H36Q24 287 26 278Z" fill="${s.linear(60, [0, '#4b525e'], [0.35, '#1b1e25'], [1, '#0a0b0e'])}"/>` +
    `<path d="M72 106H210L120 287H36Q24 287 26 278Z" fill="#fff" opacity=".07"/>` +
    (isFlex ? flex : zone(124, 146, 42) + zone(112, 216, 54)) +
    zone(272, 146, 46) +
    zone(284, 216, 50) +
    [0, 1, 2, 3, 4, 5, 6].map((index) => disc(150 + index * 17, 270, 2.4, index < 4 ? glow : '#5d6673')).join('') +
    print(producer, 320, 275, 8, '#b8c0cc') +
    line('M36 287H364', '#8f98a6', 1.4, 'opacity=".7"')
  );
}

export function microwave(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  const hasKnobs = look.text('Sterowanie') === 'Pokrętła';
  // Knobs replace both the display and the keys, and then no time is picked. The twelve keys fill
  // three columns and four rows: index 7 falls in column 1, row 2, at 320 and 200.
  return (
    s.shadow(200, 306, 350) +
    box(52, 298, 26, 8, 2, '#1b1e24') +
    box(322, 298, 26, 8, 2, '#1b1e24') +
    box(30, 98, 340, 202, 12, s.flat(tone)) +
    box(30, 98, 340, 202, 12, s.linear(90, [0, '#fff', 0.5], [0.05, '#fff', 0], [0.95, '#000', 0], [1, '#000', 0.2])) +
    s.glass(42, 110, 232, 178, 8) +
    box(
      70,
      136,
      176,
      126,
      10,
      s.radial(0.5, 0.3, 0.8, [0, '#ffe2a8', 0.8], [0.5, '#a87b3d', 0.5], [1, '#1a1a1c', 0.85]),
    ) +
    `<ellipse cx="158" cy="244" rx="66" ry="8" fill="#e9edf2" opacity=".5"/>` +
    `<path d="M128 240c0-18 12-26 30-26s30 8 30 26z" fill="#e9edf2" opacity=".75"/>` +
    `<path d="M44 112H150L96 286H44Z" fill="#fff" opacity=".06"/>` +
    box(278, 116, 8, 166, 4, s.linear(0, [0, '#fff'], [0.5, '#b9bfc8'], [1, '#6a717c'])) +
    (hasKnobs
      ? knob(s, 328, 164, 20, tone) + knob(s, 328, 228, 20, tone)
      : display(s, 298, 118, 60, 26, pick(rng, ['1:30', '12:05', '0:45'])) +
        Array.from({ length: 12 }, (_, index) =>
          box(
            300 + (index % 3) * 20,
            156 + Math.floor(index / 3) * 22,
            15,
            15,
            4,
            tone.light,
            `stroke="${tone.dark}" stroke-width=".8"`,
          ),
        ).join('')) +
    print(producer, 328, 282, 8, tone.print)
  );
}
