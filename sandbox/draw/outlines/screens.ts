/*
 * Draws screens, a projector and a soundbar as SVG strings. Product text and sizes from the look
 * settle the proportions or add parts, and random draws choose picture hues, feet and small
 * labels. Frames are painted before the sheet's picture, and overlays such as windows, icons and
 * names come after it. Dimensions that vary are tied to a fixed standing line or centre, so stands
 * and feet still meet the device when its size changes.
 */
import { pick } from '../../rng';
import { box, disc, HUES, line, type Look, print, type Sheet } from '../studio';

export function television(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // Bigger screens fill more of the picture.
  const width = Math.min(250 + (look.size('Przekątna ekranu', 55) - 32) * 2.4, 366);
  // A diagonal of 55 gives a width of 250 + 23 * 2.4 = 305.2 and a height of about 172. The cap of
  // 366 takes hold just above 80, so larger sets look alike. There is no lower limit, and sizes
  // under 32 go below 250.
  const height = width * 0.565;
  const x = 200 - width / 2;
  // Subtracting the height fixes the lower edge at y 304 for every size. The central stand relies
  // on this with its constant start at 300, tucked 4 units behind the frame.
  const y = 318 - height - 14;
  const hue = pick(rng, HUES);
  const feet = pick(rng, ['central', 'wide']);
  const steel = s.linear(90, [0, '#8d95a1'], [1, '#2f343d']);
  // The wide feet are placed at 16 and 84 percent of the width, so they move outwards with a
  // larger set. The picture leaves 4 units of frame at the top and sides but 8 at the bottom,
  // where the name goes.
  return (
    s.shadow(200, 338, width * 0.9) +
    (feet === 'central'
      ? `<path d="M186 300h28l6 28h-40z" fill="${steel}"/><path d="M128 336q4-10 40-11h64q36 1 40 11z" fill="${s.linear(90, [0, tone.light], [1, tone.deep])}"/>`
      : [x + width * 0.16, x + width * 0.84]
          .map((foot) => `<path d="M${foot - 4} ${y + height - 4}h8l18 40h-8l-14-30l-14 30h-8z" fill="${steel}"/>`)
          .join('')) +
    box(x, y, width, height, 5, s.linear(60, [0, tone.light], [0.3, tone.dark], [1, tone.deep])) +
    s.picture(x + 4, y + 4, width - 8, height - 12, 2, hue) +
    print(producer, 200, y + height - 2.5, 5.5, tone.print)
  );
}

export function monitor(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // The threshold includes 34 itself. It switches both the proportions and the top position, so
  // that the lower edge ends up at 236 or 238 and the stand looks the same in both cases.
  const isWide = look.size('Przekątna ekranu', 27) >= 34;
  const [width, height] = isWide ? [360, 152] : [318, 186];
  const [x, y] = [200 - width / 2, isWide ? 84 : 52];
  // The four text rows shrink from 95 to 47 percent of the inner width. The last one ends 61 units
  // below the top, so h must be larger than that; the calls below pass 76 or 93.
  const windowBar = (left: number, top: number, w: number, h: number, colour: string) =>
    box(left, top, w, h, 4, '#f7f9fc', 'opacity=".94"') +
    box(left, top, w, 10, 4, colour) +
    [0, 1, 2, 3]
      .map((row) => box(left + 8, top + 20 + row * 12, (w - 16) * (0.95 - row * 0.16), 5, 2, '#c5ceda'))
      .join('');
  // The column starts 8 units behind the frame, and its height cancels out y and height, so it
  // ends at y 332 for both formats, right above the foot.
  return (
    s.shadow(200, 350, 210) +
    box(186, y + height - 8, 28, 340 - y - height, 3, s.linear(0, [0, tone.dark], [0.3, tone.shine], [1, tone.deep])) +
    `<path d="M112 346q2-12 26-13h124q24 1 26 13z" fill="${s.linear(90, [0, tone.light], [1, tone.deep])}"/>` +
    box(x, y, width, height, 6, s.linear(60, [0, tone.light], [0.3, tone.dark], [1, tone.deep])) +
    s.picture(x + 5, y + 5, width - 10, height - 20, 2, pick(rng, HUES)) +
    windowBar(x + 26, y + 26, width * 0.36, height * 0.5, '#4f8ff0') +
    windowBar(x + width * 0.48, y + 44, width * 0.4, height * 0.5, '#ff9a62') +
    print(producer, 200, y + height - 5, 7, tone.print) +
    disc(x + width - 14, y + height - 7.5, 1.8, '#52d6ff')
  );
}

export function projector(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // The third value in each stop fades the light from half strength to nothing. The beam is
  // painted first, so it seems to leave the housing at its right side even though the shape begins
  // at x 262, behind the lens.
  const beam = s.linear(0, [0, '#bfe4ff', 0.5], [1, '#bfe4ff', 0]);
  return (
    `<path d="M262 196L392 96V330L262 236Z" fill="${beam}"/>` +
    s.shadow(176, 306, 300) +
    `<path d="M40 172Q42 146 72 144H288Q314 146 316 172V270Q314 294 288 296H72Q42 294 40 270Z" fill="${s.flat(tone)}"/>` +
    `<path d="M46 160Q52 136 84 134H276Q304 136 310 160Q304 176 276 177H84Q52 176 46 160Z" fill="${s.linear(60, [0, tone.shine], [1, tone.base])}"/>` +
    disc(250, 232, 46, s.linear(60, [0, '#e8ebef'], [0.5, '#8f97a3'], [1, '#4a515c'])) +
    disc(250, 232, 38, '#0e1116') +
    disc(250, 232, 30, s.radial(0.38, 0.35, 0.75, [0, '#f4fbff'], [0.3, '#7cc6ff'], [0.7, '#2a4b9a'], [1, '#0a0e1d'])) +
    disc(238, 219, 7, '#fff', 'opacity=".85"') +
    Array.from({ length: 9 }, (_, index) => box(62 + index * 12, 204, 5, 58, 2.5, tone.deep, 'opacity=".6"')).join('') +
    print(producer, 116, 190, 10, tone.print) +
    box(62, 294, 26, 8, 3, '#1b1e24') +
    box(268, 294, 26, 8, 3, '#1b1e24') +
    [0, 1, 2].map((index) => `<ellipse cx="${140 + index * 34}" cy="156" rx="9" ry="4" fill="${tone.dark}"/>`).join('')
  );
}

export function soundbar(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // The test is for the built-in kind, so a separate box appears for every other text, including
  // an empty one.
  const hasSubwoofer = look.text('Subwoofer') !== 'Wbudowany';
  // Lines start 4 units in and repeat every 5. A width of 102 gives 20 lines with the last at 99,
  // and 352 gives 70 with the last at 349. Rounding down guarantees that no line passes the right
  // edge.
  const mesh = (x: number, y: number, width: number, height: number) =>
    box(x, y, width, height, 6, s.linear(90, [0, tone.light], [0.2, tone.base], [1, tone.deep])) +
    Array.from({ length: Math.floor(width / 5) }, (_, index) =>
      line(`M${x + 4 + index * 5} ${y + 4}V${y + height - 4}`, '#000', 1, 'opacity=".16"'),
    ).join('');
  // The subwoofer stands behind the bar: it ends at y 282, the bar begins at 267 and is drawn over
  // its foot.
  return (
    (hasSubwoofer
      ? s.shadow(290, 284, 130) +
        box(232, 92, 118, 190, 8, s.linear(0, [0, tone.light], [0.15, tone.base], [1, tone.deep])) +
        mesh(240, 102, 102, 170) +
        disc(291, 188, 40, s.radial(0.4, 0.35, 0.75, [0, '#59606c'], [0.6, '#1b1e24'], [1, '#07080a']), 'opacity=".8"')
      : '') +
    s.shadow(200, 324, 370) +
    `<path d="M20 282Q20 268 36 267H364Q380 268 380 282L384 312Q384 322 370 322H30Q16 322 16 312Z" fill="${s.linear(90, [0, tone.shine], [0.2, tone.base], [1, tone.deep])}"/>` +
    mesh(24, 282, 352, 34) +
    print(pick(rng, ['HDMI', 'BT', 'TV']), 330, 303, 9, '#c8f1ff') +
    print(producer, 200, 303, 8, tone.print)
  );
}

export function laptop(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  const keys = Array.from({ length: 5 }, (_, row) =>
    Array.from({ length: 14 }, (_, column) => {
      // Each row towards the viewer is 3.5 percent wider than the back row, which imitates
      // perspective on the flaring deck. Subtracting 6.5 centres the 14 columns on x 200, so the
      // last key's position moves from about 313 in the first row to about 329 in the fifth.
      const spread = 1 + row * 0.035;
      const x = 200 + (column - 6.5) * 17.4 * spread;
      return box(x - 7.4, 272 + row * 8.2, 14.8 * spread, 6.2, 1.6, '#23272e', 'opacity=".88"');
    }).join(''),
  );
  // The deck must precede the keys and touchpad, which would otherwise vanish beneath it. The
  // fifth row of keys ends at y 311, leaving 6 units before the touchpad.
  return (
    s.shadow(200, 352, 376) +
    box(70, 46, 260, 202, 9, s.linear(60, [0, tone.light], [0.4, tone.dark], [1, tone.deep])) +
    box(74, 50, 252, 196, 7, '#0b0d11') +
    s.picture(80, 57, 240, 172, 2, pick(rng, HUES)) +
    disc(200, 53.5, 1.5, '#4d5664') +
    print(producer, 200, 241, 6.5, '#aeb6c2') +
    `<path d="M66 252H334L376 334Q378 342 368 342H32Q22 342 24 334Z" fill="${s.linear(80, [0, tone.dark], [0.2, tone.base], [1, tone.light])}"/>` +
    `<path d="M66 252H334L337 258H63Z" fill="${tone.deep}"/>` +
    keys.join('') +
    `<path d="M160 317H240L246 336H154Z" fill="${tone.dark}" opacity=".55"/>` +
    `<path d="M24 334Q22 342 32 342H368Q378 342 376 334L377 341Q377 349 366 349H34Q23 349 23 341Z" fill="${s.linear(0, [0, tone.deep], [0.2, tone.shine], [0.7, tone.base], [1, tone.deep])}"/>` +
    `<path d="M168 342H232Q230 346 224 346H176Q170 346 168 342Z" fill="${tone.deep}"/>`
  );
}

export function tablet(s: Sheet, look: Look): string {
  const { tone, rng } = look;
  const hasPen = look.text('Rysik w zestawie') === 'Tak';
  const apps = Array.from({ length: 15 }, (_, index) => {
    // Steps of 67 degrees put neighbouring icons far apart in hue, and none of the 15 repeats.
    // Index 6 gives 422, which wraps to 62.
    const colour = `hsl(${(index * 67 + 20) % 360} 80% 62%)`;
    // The remainder is the column and the quotient the row, five icons to a row. Index 7 lands in
    // column 2, row 1, at 186, 142.
    return box(96 + (index % 5) * 45, 92 + Math.floor(index / 5) * 50, 27, 27, 7, colour, 'opacity=".95"');
  });
  // A pen shifts the whole tablet group 12 units left, moving its right edge from 358 to 346 to
  // make room, and the shadow follows by 10. The pen is added after the group closes, so it keeps
  // its own position and leans by 8 degrees.
  return (
    s.shadow(hasPen ? 190 : 200, 314, 320) +
    `<g transform="${hasPen ? 'translate(-12 0)' : ''}">` +
    box(42, 64, 316, 240, 18, s.linear(60, [0, tone.shine], [0.3, tone.base], [1, tone.deep])) +
    box(45, 67, 310, 234, 15, '#0b0d11') +
    s.picture(56, 78, 288, 212, 6, pick(rng, HUES)) +
    apps.join('') +
    box(120, 250, 160, 30, 12, '#fff', 'opacity=".3"') +
    '</g>' +
    (hasPen
      ? `<g transform="rotate(8 366 190)">${box(358, 76, 13, 210, 6, s.linear(0, [0, '#cfd4db'], [0.35, '#ffffff'], [1, '#9ca4af']))}<path d="M358 282h13l-6 20z" fill="#5a616d"/></g>`
      : '')
  );
}
