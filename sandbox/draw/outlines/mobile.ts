/*
 * Draws portable devices and their accessories as strings of SVG markup. Each exported function
 * takes the sheet, which supplies gradients, shadows and filters, and the look, which supplies
 * colours, product text and in most cases random choices. The shapes are joined in painting order,
 * so a later piece covers an earlier one and moving a line changes what is visible. Coordinates
 * are absolute and mostly arranged around x 200, while the shared camera lens is placed and sized
 * by its caller.
 */
import { chance, pick } from '../../rng';
import { box, disc, HUES, line, type Look, print, type Sheet, type Tone } from '../studio';

/**
 * Every disc is a share of r, so one routine serves radii from 14 to 19 here. With r 18 the black
 * glass has radius 15.1, the blue centre 9, and the highlight sits 3.6 left and 4.5 up. The order
 * runs from the metal rim inwards; reversing it would leave just the rim showing.
 */
function lens(s: Sheet, x: number, y: number, r: number): string {
  return (
    disc(x, y, r, s.linear(60, [0, '#c9ced6'], [0.5, '#4a505b'], [1, '#a2a9b4'])) +
    disc(x, y, r * 0.84, '#07090d') +
    disc(x, y, r * 0.5, s.radial(0.4, 0.35, 0.8, [0, '#6aa6ff'], [0.5, '#1d2d66'], [1, '#05070d'])) +
    disc(x - r * 0.2, y - r * 0.25, r * 0.13, '#fff', 'opacity=".9"')
  );
}

/**
 * The rim is the same rectangle grown by 2 on each side with radius 28 instead of 26, which keeps
 * its corners parallel to the panel's. The pale diagonal is computed from width and height, so it
 * follows a resized panel, but the corner radii stay fixed.
 */
function phoneBack(s: Sheet, tone: Tone, x: number, y: number, width: number, height: number): string {
  return (
    box(x - 2, y - 2, width + 4, height + 4, 28, s.linear(0, [0, tone.shine], [0.5, tone.dark], [1, tone.light])) +
    box(x, y, width, height, 26, s.linear(55, [0, tone.shine], [0.25, tone.light], [0.6, tone.base], [1, tone.dark])) +
    `<path d="M${x + width * 0.1} ${y + height}L${x + width} ${y + height * 0.3}V${y + height * 0.62}L${x + width * 0.52} ${y + height}Z" fill="#fff" opacity=".13"/>`
  );
}

/** The back, which has the colour, and the display before it. */
export function phone(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  const camera = pick(rng, ['row', 'square', 'ring'] as const);
  const hue = pick(rng, HUES);
  // All three arrangements are built before the index at the end selects one, so the gradient
  // calls on s run for the unused two as well. No random draw may go inside an entry without
  // affecting the other arrangements. The keys must match the names picked above.
  const cameras = {
    row: [66, 110, 154].map((y) => lens(s, 110, y, 18)).join('') + disc(146, 66, 5, '#fff4d6'),
    square:
      box(84, 42, 98, 98, 26, s.linear(60, [0, tone.light], [1, tone.dark])) +
      lens(s, 110, 68, 19) +
      lens(s, 110, 114, 19) +
      lens(s, 156, 91, 19) +
      disc(156, 60, 5, '#fff4d6'),
    ring:
      disc(124, 84, 44, s.linear(60, [0, tone.shine], [0.5, tone.dark], [1, tone.light])) +
      disc(124, 84, 41, s.linear(60, [0, '#30353e'], [1, '#0e1014'])) +
      lens(s, 109, 69, 14) +
      lens(s, 140, 69, 14) +
      lens(s, 109, 100, 14) +
      disc(140, 100, 5, '#fff4d6'),
  }[camera];
  // The display starts at x 172 and overlaps the back, which runs from 72 to 236. It has to follow
  // the cameras: the square plate reaches x 182, and its last 10 units are meant to disappear
  // under the display. The clock and date use x 253, the middle of the display (172 + 162 / 2).
  return (
    s.shadow(204, 372, 260) +
    phoneBack(s, tone, 72, 26, 164, 338) +
    cameras +
    print(producer, 124, 330, 11, tone.print, 'opacity=".8"') +
    box(176, 46, 162, 324, 28, '#0b1020', `opacity=".3" filter="${s.blur(5)}"`) +
    box(172, 40, 162, 326, 28, s.linear(0, [0, tone.shine], [0.1, tone.dark], [0.9, tone.dark], [1, tone.light])) +
    box(175, 43, 156, 320, 25, '#050608') +
    s.picture(180, 48, 146, 310, 21, hue) +
    disc(253, 62, 5, '#050608') +
    print(pick(rng, ['9:41', '10:08', '7:30']), 253, 122, 34, '#ffffff', 'opacity=".96"') +
    print('pon., 16 marca', 253, 142, 9.5, '#ffffff', 'opacity=".85"') +
    box(228, 348, 50, 4, 2, '#fff', 'opacity=".85"')
  );
}

export function watch(s: Sheet, look: Look): string {
  const { tone, rng } = look;
  // The shape is drawn once and used twice below, for the case and for the glass reflection, so
  // that both agree.
  const isRound = chance(rng, 0.55);
  const strap = s.linear(0, [0, tone.deep], [0.2, tone.light], [0.55, tone.base], [1, tone.deep]);
  const metal = s.linear(45, [0, '#f4f6f8'], [0.4, '#9aa2ad'], [0.7, '#dfe3e8'], [1, '#5c636e']);
  const accent = pick(rng, ['#ff6b4a', '#45d6a0', '#58b7ff', '#ffcf4a']);
  const ring = (r: number, colour: string, part: number) => {
    // The dash pattern turns a full circle into a progress arc. For r 74 the circumference is
    // about 465, so part 0.78 gives a dash of about 363 followed by a gap of 465; a gap that long
    // keeps a second dash from appearing. The rotation by -90 degrees moves the start from three
    // o'clock to twelve. The rounded ends add 4 units each, so a part close to 1 would look
    // closed.
    const length = 2 * Math.PI * r;
    return (
      disc(200, 200, r, 'none', `stroke="${colour}" stroke-width="8" opacity=".25"`) +
      disc(
        200,
        200,
        r,
        'none',
        `stroke="${colour}" stroke-width="8" stroke-linecap="round" stroke-dasharray="${length * part} ${length}" transform="rotate(-90 200 200)"`,
      )
    );
  };
  // The straps come first so that the case hides their inner ends. The larger ring reaches 78 from
  // the centre with its stroke, which fits both the round glass of radius 90 and the square one,
  // whose half width is 84.
  return (
    s.shadow(200, 380, 130, 7) +
    `<path d="M148 118L160 22Q162 12 172 12H228Q238 12 240 22L252 118Z" fill="${strap}"/>` +
    `<path d="M148 282L160 374Q162 384 172 384H228Q238 384 240 374L252 282Z" fill="${strap}"/>` +
    [306, 322, 338, 354]
      .map((y) => `<ellipse cx="200" cy="${y}" rx="5" ry="3" fill="${tone.deep}" opacity=".7"/>`)
      .join('') +
    (isRound
      ? box(296, 186, 14, 28, 5, metal) + disc(200, 200, 100, metal) + disc(200, 200, 90, '#07090c')
      : box(284, 170, 14, 34, 5, metal) + box(108, 96, 184, 208, 52, metal) + box(116, 104, 168, 192, 45, '#07090c')) +
    ring(74, accent, 0.78) +
    ring(62, '#7a8cff', 0.52) +
    print(pick(rng, ['10:08', '7:42', '12:30']), 200, 206, 32, '#ffffff') +
    print(pick(rng, ['8 421 kroków', '72 ud./min', '5,2 km']), 200, 226, 9.5, '#c8d2de') +
    (isRound
      ? `<path d="M122 160A88 88 0 0 1 240 120A110 110 0 0 0 122 160Z" fill="#fff" opacity=".12"/>`
      : `<path d="M118 148Q120 106 160 105H236L124 240Z" fill="#fff" opacity=".08"/>`)
  );
}

export function phoneCase(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // The comparison is exact, so any text other than this one, including none, gives a case without
  // a card pocket.
  const hasCard = look.text('Uchwyt na kartę') === 'Tak';
  // The pocket is a sandwich: dark back, card, then a front with a curved top edge. The card spans
  // y 206 to 266, but the front starts at about 246 in the middle, so roughly the upper 40 units
  // show. Without a card, a random draw decides on the ring; that draw is skipped when there is a
  // card.
  return (
    s.shadow(200, 374, 200) +
    box(104, 22, 192, 348, 36, s.linear(0, [0, tone.light], [0.08, tone.dark], [0.92, tone.base], [1, tone.deep])) +
    box(110, 28, 180, 336, 31, s.linear(55, [0, tone.light], [0.4, tone.base], [1, tone.dark])) +
    box(122, 42, 84, 98, 24, tone.deep) +
    box(126, 46, 76, 90, 21, '#0d0f13') +
    lens(s, 146, 68, 15) +
    lens(s, 146, 112, 15) +
    lens(s, 182, 90, 15) +
    (hasCard
      ? `<path d="M140 226H260V330Q260 338 252 338H148Q140 338 140 330Z" fill="${tone.dark}"/>` +
        box(146, 206, 108, 60, 5, s.linear(20, [0, '#ffcf6b'], [1, '#ef7f2a'])) +
        `<path d="M140 238Q200 254 260 238V330Q260 338 252 338H148Q140 338 140 330Z" fill="${tone.base}"/>`
      : chance(rng, 0.6)
        ? disc(200, 236, 46, 'none', `stroke="${tone.shine}" stroke-width="7" opacity=".6"`) +
          box(196, 290, 8, 26, 4, tone.shine, 'opacity=".6"')
        : '') +
    print(producer, 200, 354, 9, tone.print) +
    `<path d="M112 250L288 90V150L112 320Z" fill="#fff" opacity=".07"/>` +
    box(294, 110, 6, 44, 3, tone.deep)
  );
}

export function charger(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // Text beginning with 1 gives one socket and everything else gives two, even a larger number or
  // empty text. A value such as 10 would also count as one.
  const ports = look.text('Porty').startsWith('1') ? 1 : 2;
  const prong = s.linear(0, [0, '#8f98a4'], [0.4, '#f5f7f9'], [1, '#7a838f']);
  // The cable is one path stroked twice, 9 wide in dark and 5 wide in light, which leaves a dark
  // edge of 2 on both sides. Cable and prongs precede the body, which hides the cable's start and
  // the lowest 10 units of the prongs.
  return (
    line('M232 262C240 340 330 360 344 300S372 210 344 180', tone.dark, 9) +
    line('M232 262C240 340 330 360 344 300S372 210 344 180', tone.light, 5) +
    s.shadow(180, 330, 220) +
    box(126, 30, 13, 64, 5, prong) +
    box(206, 30, 13, 64, 5, prong) +
    box(88, 84, 170, 226, 34, s.linear(20, [0, tone.shine], [0.25, tone.light], [0.6, tone.base], [1, tone.dark])) +
    box(88, 84, 170, 30, 30, tone.dark, 'opacity=".25"') +
    print(look.text('Moc ładowania') || '65 W', 172, 186, 26, tone.print) +
    print(producer, 172, 214, 11, tone.print) +
    Array.from(
      { length: ports },
      (_, index) =>
        box(148, 240 + index * 24, 50, 15, 7.5, '#14171c') + box(155, 246 + index * 24, 36, 3, 1.5, '#7a838f'),
    ).join('')
  );
}

export function powerBank(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  const isWireless = look.text('Ładowanie bezprzewodowe') === 'Tak';
  // A digital display shows a picked charge figure; otherwise four dots appear with the first
  // three lit. Wireless models carry the coil and bolt where the others print their capacity, so
  // the two never collide around y 200.
  return (
    s.shadow(200, 366, 200) +
    box(104, 34, 192, 326, 26, tone.deep) +
    box(104, 30, 190, 324, 26, s.linear(35, [0, tone.shine], [0.2, tone.light], [0.55, tone.base], [1, tone.dark])) +
    `<path d="M106 210L292 92V60Q292 33 268 32H130Q106 33 106 58Z" fill="#fff" opacity=".09"/>` +
    (look.text('Wyświetlacz') === 'Cyfrowy'
      ? s.glass(156, 58, 88, 40, 8) + print(pick(rng, ['100', '86', '74']), 200, 86, 24, '#d9f3ff')
      : [0, 1, 2, 3].map((index) => disc(176 + index * 16, 78, 4, index < 3 ? '#5fe08e' : '#69727f')).join('')) +
    (isWireless
      ? disc(200, 196, 58, 'none', `stroke="${tone.print}" stroke-width="3" opacity=".55"`) +
        `<path d="M206 166l-20 36h14l-6 26 22-38h-15z" fill="${tone.print}" opacity=".8"/>`
      : print(look.text('Pojemność baterii') || '10000 mAh', 200, 206, 22, tone.print)) +
    print(producer, 200, 330, 12, tone.print) +
    box(140, 30, 34, 7, 3, '#0f1115') +
    box(222, 30, 40, 8, 2, '#0f1115')
  );
}
