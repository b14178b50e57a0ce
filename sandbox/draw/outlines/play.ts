/*
 * Draws gaming goods and a gift card as SVG strings. The console embeds the complete gamepad
 * drawing at half size, handing on the same sheet and look, so both share colours and one source
 * of random draws. The game cover is composed from its title, platform and age text together with
 * random scenery. Groups are opened in one string and closed in a later one, so a piece inserted
 * between them inherits the group's rotation, scale or clipping.
 */
import { between, chance, pick } from '../../rng';
import { box, disc, HUES, line, type Look, mix, print, type Sheet } from '../studio';

/**
 * Within this module the name hides the global console object, so a logging call here would reach
 * this function instead.
 */
export function console(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  const glow = pick(rng, ['#3ea6ff', '#4be08c', '#b06bff']);
  // The pad is drawn last, in front of the tower. Its own coordinates are halved and then shifted
  // by 196, so its middle at x 200 lands at 296 and its left edge at 36 lands at 214. Its random
  // layout is drawn after the glow colour has been picked.
  return (
    s.shadow(186, 372, 210) +
    box(114, 356, 132, 12, 6, '#17191e') +
    `<path d="M132 32Q160 18 176 30V356H122Q112 190 132 32Z" fill="${s.linear(0, [0, tone.deep], [0.2, tone.light], [0.7, tone.shine], [1, tone.base])}"/>` +
    `<path d="M176 30H194V356H176Z" fill="${s.linear(90, [0, '#2b3038'], [1, '#08090b'])}"/>` +
    `<path d="M194 30Q214 18 240 32Q258 190 248 356H194Z" fill="${s.linear(0, [0, tone.shine], [0.5, tone.base], [1, tone.deep])}"/>` +
    box(174, 36, 3, 316, 1.5, glow, `filter="${s.blur(1.4)}"`) +
    box(193, 36, 3, 316, 1.5, glow, `filter="${s.blur(1.4)}"`) +
    (look.text('Napęd płyt') === 'Tak' ? box(219, 150, 5, 120, 2.5, '#0d0f13') : '') +
    box(181, 306, 8, 16, 3, '#6b7380') +
    print(producer, 150, 338, 8, tone.print) +
    `<g transform="translate(196 196) scale(.5)">${gamepad(s, look)}</g>`
  );
}

export function gamepad(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // One flag moves several parts that must stay in step. When true, the left stick sits at 154,
  // 214 and the cross around 106, 172; when false, they trade these places almost exactly. The pad
  // in the middle and the name on it also switch colour together to keep contrast.
  const isSplit = chance(rng, 0.5);
  const body =
    'M112 112C140 98 170 104 200 104S260 98 288 112C334 130 356 214 364 274C370 318 326 330 304 298L270 254H130L96 298C74 330 30 318 36 274C44 214 66 130 112 112Z';
  const stick = (x: number, y: number) =>
    disc(x, y, 29, '#0c0e12') +
    disc(x, y, 24, s.linear(60, [0, '#5a616d'], [1, '#15181d'])) +
    disc(x, y, 17, s.radial(0.5, 0.6, 0.7, [0, '#454b56'], [1, '#1b1e24']));
  // The four centres lie 24 units from 298, 172, up, right, down and left. The constant assertion
  // keeps each entry a tuple, so the map below receives two numbers and a string rather than a
  // union for each.
  const buttons = [
    [298, 148, '#f4c542'],
    [322, 172, '#e85d5d'],
    [298, 196, '#5fc97b'],
    [274, 172, '#5a9bff'],
  ] as const;
  return (
    s.shadow(200, 330, 320) +
    `<path d="M96 112Q120 84 154 94L150 112ZM304 112Q280 84 246 94L250 112Z" fill="${tone.deep}"/>` +
    `<path d="${body}" fill="${s.linear(75, [0, tone.shine], [0.25, tone.light], [0.6, tone.base], [1, tone.deep])}"/>` +
    `<path d="M112 118C70 140 52 220 46 270" fill="none" stroke="#fff" stroke-width="6" opacity=".3" stroke-linecap="round"/>` +
    box(158, 112, 84, 50, 12, isSplit ? mix(tone.base, '#ffffff', 0.25) : '#17191e', 'opacity=".9"') +
    stick(isSplit ? 154 : 106, isSplit ? 214 : 172) +
    stick(246, 214) +
    `<path d="${isSplit ? 'M98 148h16v16h16v16h-16v16h-16v-16h-16v-16h16z' : 'M146 190h14v14h14v14h-14v14h-14v-14h-14v-14h14z'}" fill="${s.linear(60, [0, '#59606c'], [1, '#15181d'])}"/>` +
    buttons
      .map(
        ([x, y, colour]) =>
          disc(x, y + 1.5, 11.5, '#0c0e12') +
          disc(x, y, 11, s.linear(60, [0, mix(colour, '#ffffff', 0.4)], [1, colour])),
      )
      .join('') +
    disc(200, 184, 9, s.linear(60, [0, '#fff'], [1, '#9aa2ad'])) +
    print(producer, 200, 142, 10, isSplit ? tone.print : '#dfe4ea')
  );
}

/** A cover of its own for each title: land, light and a hero. */
export function gameBox(s: Sheet, look: Look): string {
  const { producer, rng } = look;
  const hue = pick(rng, HUES);
  const title = look.text('title').split(' ');
  // Rounding up puts the extra word on the first line: three words split into two and one. A
  // single word stays on one line, which avoids an empty second one.
  const half = Math.ceil(title.length / 2);
  const lines = title.length > 1 ? [title.slice(0, half).join(' '), title.slice(half).join(' ')] : title;
  // Platform names must match a key exactly; any unlisted platform falls back to the final colour.
  const frame =
    { PC: '#3b414b', 'Vexar Orion': '#2d7a3e', 'Joyvia Cube': '#1c4fa8' }[look.text('Platforma')] ?? '#1c4fa8';
  // Each tower starts at y 330 and rises by its height plus a peak of 14. The ground drawn later
  // begins at 316, so even the shortest, at 30, still shows. The seventh spans x 288 to 308 and
  // loses its last 2 units to the clip at 306. The remainder by 3 cycles the opacity through 0.5,
  // 0.7 and 0.9.
  const towers = Array.from({ length: 7 }, (_, index) => {
    const height = between(rng, 30, 120);
    return `<path d="M${96 + index * 32} 330v${-height}l10-14 10 14v${height}z" fill="hsl(${hue} 45% 14%)" opacity="${0.5 + (index % 3) * 0.2}"/>`;
  });
  const hero = pick(rng, [
    'M200 214a13 13 0 1 1 .1 0zM186 220h28l16 66h-14l4 50h-14l-6-40-6 40h-14l4-50h-14z',
    'M146 300q10-34 44-38l20-18q40-2 52 40l14 6v18h-130z',
    'M200 196l14 40 42 4-32 28 10 42-34-22-34 22 10-42-32-28 42-4z',
  ]);
  // Scenery stays inside the clipped group, while title, age and name follow its closing tag. Hue
  // offsets may leave the range 0 to 360 because hsl wraps angles. A title line of 12 characters
  // gets size 270 / 12 = 22.5, one of 10 or fewer gets the cap of 25, and an empty one divides by
  // zero to infinity and also gets 25. The age loses its plus sign, so 18+ prints as 18.
  return (
    s.shadow(204, 372, 250) +
    `<path d="M312 34l14 8v322l-14 8z" fill="${mix(frame, '#000000', 0.45)}"/>` +
    box(
      80,
      30,
      236,
      342,
      7,
      s.linear(30, [0, mix(frame, '#ffffff', 0.35)], [0.3, frame], [1, mix(frame, '#000000', 0.25)]),
    ) +
    print(look.text('Platforma'), 198, 52, 13, '#ffffff') +
    `<g clip-path="${s.clip(box(90, 62, 216, 300, 3, '#000'))}">` +
    box(
      90,
      62,
      216,
      300,
      0,
      s.linear(90, [0, `hsl(${hue - 20} 70% 20%)`], [0.6, `hsl(${hue + 15} 85% 55%)`], [1, `hsl(${hue + 40} 90% 75%)`]),
    ) +
    disc(198, 236, 74, `hsl(${hue + 50} 95% 85%)`, 'opacity=".75"') +
    towers.join('') +
    `<path d="${hero}" fill="hsl(${hue - 30} 60% 8%)"/>` +
    box(90, 316, 216, 46, 0, `hsl(${hue - 30} 60% 8%)`) +
    '</g>' +
    lines
      .map((text, index) =>
        print(
          text.toUpperCase(),
          198,
          104 + index * 27,
          Math.min(25, 270 / text.length),
          '#ffffff',
          'style="font-weight:900"',
        ),
      )
      .join('') +
    box(98, 330, 24, 26, 2, '#ffffff') +
    print(look.text('Wiek').replace('+', '') || '12', 110, 349, 14, '#14171c') +
    print(producer, 266, 348, 10, '#ffffff') +
    `<path d="M82 32H190L110 370H86Z" fill="#fff" opacity=".09"/>`
  );
}

export function gamingChair(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  const dark = s.linear(0, [0, '#4b525e'], [0.4, '#23272e'], [1, '#0d0f13']);
  // The outer legs end at y 366 and the inner ones at 380. The castors below repeat these x
  // values, and the remainder by 3 is zero for the first and last, which puts them at 371 and the
  // middle two at 384. Change both lists together.
  const legs = ['M200 340L96 366', 'M200 340L150 380', 'M200 340L252 380', 'M200 340L306 366'];
  // Backrest, cushions and straps come before the seat, which covers the bottom of the backrest
  // and the top of the post. The armrests mirror each other around x 200: 84 to 118 and 282 to
  // 316.
  return (
    s.shadow(200, 380, 250) +
    box(191, 284, 18, 62, 4, s.linear(0, [0, '#8f98a4'], [0.4, '#fff'], [1, '#6b7380'])) +
    legs.map((leg) => line(leg, '#1b1e24', 11)).join('') +
    [96, 150, 252, 306].map((x, index) => disc(x, index % 3 ? 384 : 371, 8, '#111317')).join('') +
    `<path d="M148 32Q200 8 252 32Q280 60 278 120Q290 170 274 236H126Q110 170 122 120Q120 60 148 32Z" fill="${dark}"/>` +
    `<path d="M124 112Q112 170 128 232H150Q136 160 150 60Q128 74 124 112ZM276 112Q288 170 272 232H250Q264 160 250 60Q272 74 276 112Z" fill="${s.linear(75, [0, tone.light], [0.5, tone.base], [1, tone.deep])}"/>` +
    box(160, 38, 80, 38, 17, s.linear(80, [0, tone.light], [1, tone.dark])) +
    print(producer, 200, 62, 11, tone.print) +
    box(154, 162, 92, 44, 19, s.linear(80, [0, tone.light], [1, tone.dark])) +
    line('M176 90V156M200 90V156M224 90V156', '#000', 1.6, 'opacity=".35"') +
    `<path d="M112 240Q116 228 140 228H260Q284 228 288 240L296 278Q296 294 276 294H124Q104 294 104 278Z" fill="${dark}"/>` +
    `<path d="M112 240Q116 228 134 228L140 294H124Q104 294 104 278ZM288 240Q284 228 266 228L260 294H276Q296 294 296 278Z" fill="${tone.base}"/>` +
    [84, 282].map((x) => box(x, 196, 34, 13, 6, '#3a404a') + box(x + 12, 206, 9, 58, 3, '#15181d')).join('')
  );
}

export function giftCard(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  const value = look.text('Wartość') || '100 zł';
  const ribbon = s.linear(90, [0, '#fff4cf'], [0.5, '#ffd466'], [1, '#e0a92e']);
  // Two cards turn about the same point, the rear by 6 degrees and the front by -5, so they fan
  // out. Ribbon, bow and text sit inside the front group and tilt with it. A value longer than 7
  // characters drops from size 38 to 30 and moves right: 1000 zł, with exactly 7, still prints
  // large, while 10 000 zł shrinks.
  return (
    s.shadow(200, 322, 310) +
    `<g transform="rotate(6 200 200)">${box(44, 108, 312, 196, 18, mix(tone.deep, '#ffffff', 0.15))}</g>` +
    `<g transform="rotate(-5 200 200)">` +
    box(40, 98, 320, 200, 18, s.linear(35, [0, tone.light], [0.4, tone.base], [1, tone.deep])) +
    `<path d="M40 240L260 98H342Q360 98 360 116V130L92 298H58Q40 298 40 280Z" fill="#fff" opacity=".12"/>` +
    box(276, 98, 26, 200, 0, ribbon) +
    `<path d="M289 172c-34-34-56 6-2 12c54-6 36-46 2-12zM289 182l-26 40 14-2 6 12 8-36 8 36 6-12 14 2z" fill="${ribbon}" stroke="#c08e1e" stroke-width="1.4"/>` +
    print(producer, 138, 146, 22, '#ffffff') +
    print(value, value.length > 7 ? 156 : 134, 252, value.length > 7 ? 30 : 38, '#ffffff', 'style="font-weight:800"') +
    '</g>'
  );
}
