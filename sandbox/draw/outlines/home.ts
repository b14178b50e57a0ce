/*
 * Draws household and garden products as SVG strings, on the same canvas and with the same
 * painting order as the desk outlines. Shapes common to a product are fixed path data, while
 * attributes from look or draws from rng switch whole groups of fragments. Repeated details such
 * as bristles, blades, grass and kibble come from index arithmetic, so they look the same on each
 * call. Small local functions place a part that occurs several times, and their results are joined
 * at the point in the stack where they belong.
 */
import { chance, pick } from '../../rng';
import { box, disc, line, type Look, mix, print, type Sheet } from '../studio';

export function toothbrush(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  const hasCase = look.text('Etui podróżne') === 'Tak';
  // With a case, the brush group moves 52 left, so its handle covers x 122 to 174 and clears the
  // case that starts at 250; without one it stays centred on 200. The brush shadow is inside the
  // group and moves along. Bristles alternate by the parity of row + column, which gives a
  // checkerboard, and the last column ends at 210.6, inside the head that ends at 214. The
  // producer is turned by -90 degrees to read upwards along the handle.
  return (
    (hasCase
      ? s.shadow(286, 372, 90) +
        box(250, 96, 76, 270, 36, s.linear(0, [0, tone.light], [0.4, tone.base], [1, tone.deep])) +
        box(262, 116, 14, 200, 7, '#fff', 'opacity=".35"') +
        line('M251 210H325', tone.deep, 2)
      : '') +
    `<g transform="translate(${hasCase ? -52 : 0} 0)">` +
    s.shadow(200, 372, 110) +
    `<path d="M192 78h16l4 76h-24z" fill="${s.linear(0, [0, '#dfe4ea'], [0.4, '#ffffff'], [1, '#aab3be'])}"/>` +
    box(186, 26, 28, 58, 13, s.linear(0, [0, '#cfd5dc'], [0.4, '#ffffff'], [1, '#aab3be'])) +
    [0, 1, 2, 3, 4]
      .map((row) =>
        [0, 1, 2]
          .map((column) =>
            box(
              189 + column * 7.6,
              31 + row * 9.6,
              6.4,
              7.8,
              2,
              (row + column) % 2 ? '#eaf6ff' : mix(tone.base, '#2a9fd8', 0.75),
            ),
          )
          .join(''),
      )
      .join('') +
    line('M188 146H212', tone.dark, 3) +
    `<path d="M184 152H216Q228 200 226 352Q226 366 212 368H188Q174 366 174 352Q172 200 184 152Z" fill="${s.round(tone)}"/>` +
    disc(200, 210, 11, s.linear(60, [0, tone.shine], [1, tone.dark])) +
    disc(200, 210, 8.5, tone.light, `stroke="${tone.dark}"`) +
    [240, 254, 268, 282].map((y, index) => disc(200, y, 2.6, index === 1 ? '#38b6ff' : tone.dark)).join('') +
    print(producer, 200, 330, 9, tone.print, 'transform="rotate(-90 200 326)"') +
    '</g>'
  );
}

export function hairDryer(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // The barrel's left edge is at x 92 and the nozzle reaches 96, so the two overlap by four units
  // and no gap shows between them.
  const barrel = 'M92 78Q186 50 290 74Q334 90 334 134T290 194Q186 218 92 190Z';
  // Cord, handle and nozzle are painted before the barrel, which covers their joints. The intake
  // rings shrink with the index, from 17 by 44 down to 5 by 14. Radii fall by 4 and 10 per ring,
  // so a sixth ring would get negative values, which SVG does not draw.
  return (
    s.shadow(228, 372, 170) +
    line('M236 352q-4 30 40 26t70-8', '#1b1e24', 7) +
    `<path d="M208 186H274L256 346Q254 358 240 358H218Q206 358 206 346Z" fill="${s.linear(0, [0, tone.dark], [0.25, tone.light], [0.55, tone.base], [1, tone.deep])}"/>` +
    `<path d="M34 108L96 92V176L34 160Q30 134 34 108Z" fill="${s.linear(90, [0, '#59606c'], [0.3, '#2a2f37'], [1, '#0d0f13'])}"/>` +
    `<path d="${barrel}" fill="${s.linear(90, [0, tone.light], [0.18, tone.shine], [0.45, tone.base], [1, tone.deep])}"/>` +
    `<ellipse cx="312" cy="134" rx="19" ry="49" fill="${s.linear(60, [0, '#4b525e'], [1, '#0d0f13'])}"/>` +
    [0, 1, 2, 3]
      .map(
        (index) =>
          `<ellipse cx="312" cy="134" rx="${17 - index * 4}" ry="${44 - index * 10}" fill="none" stroke="#8b93a0" stroke-width="1.4" opacity=".7"/>`,
      )
      .join('') +
    `<path d="M92 78V190" stroke="${tone.deep}" stroke-width="4"/>` +
    `<path d="M112 88Q190 68 270 84" fill="none" stroke="#fff" stroke-width="7" stroke-linecap="round" opacity=".5"/>` +
    print(producer, 190, 142, 17, tone.print) +
    box(226, 224, 20, 42, 9, '#17191e') +
    box(229, 228, 14, 16, 6, s.linear(90, [0, '#dfe4ea'], [1, '#7b8491'])) +
    disc(238, 290, 8, mix(tone.base, '#58b7ff', 0.6))
  );
}

export function shaver(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // Rotary is the default look: only the exact text 'Foliowy' switches to the foil head.
  const isRotary = look.text('System golenia') !== 'Foliowy';
  // One round cutter centred on (x, y). The 18 slots are the same short line turned in steps of 20
  // degrees, a full circle. Each runs from 22 to 14 units off the centre, so it stays within the
  // dark disc of radius 24 and clear of the hub of radius 9.
  const head = (x: number, y: number) =>
    disc(x, y, 30, s.linear(60, [0, '#f4f6f8'], [0.5, '#9aa2ad'], [1, '#4b525e'])) +
    disc(x, y, 24, '#1b1e24') +
    Array.from({ length: 18 }, (_, index) =>
      line(`M${x} ${y - 22}v8`, '#cfd5dc', 1.8, `transform="rotate(${index * 20} ${x} ${y})"`),
    ).join('') +
    disc(x, y, 9, s.linear(60, [0, '#fff'], [1, '#8b93a0']));
  // The head follows the body and covers its top edge at y 150. The three cutters have radius 30
  // but sit only about 54 to 56 apart, so they overlap slightly and the later ones lie on top.
  // Foils are 21 tall and 26 apart, which leaves gaps of 5. The number on the display is picked at
  // random and turned into a string for print.
  return (
    s.shadow(200, 374, 130) +
    `<path d="M152 150Q146 190 158 250L166 350Q168 368 186 368H214Q232 368 234 350L242 250Q254 190 248 150Z" fill="${s.linear(0, [0, tone.deep], [0.2, tone.light], [0.45, tone.base], [1, tone.deep])}"/>` +
    `<path d="M176 176Q200 166 224 176L216 330Q200 340 184 330Z" fill="${s.linear(90, [0, '#d9dee4'], [0.5, '#8f98a4'], [1, '#3b414b'])}"/>` +
    disc(200, 206, 15, '#17191e') +
    disc(200, 206, 11, s.linear(60, [0, tone.light], [1, tone.dark])) +
    print(String(pick(rng, [60, 50, 45])), 200, 270, 18, '#17191e') +
    print(producer, 200, 314, 9, '#17191e') +
    (isRotary
      ? `<path d="M136 102Q136 54 200 40Q264 54 264 102Q262 156 200 162Q138 156 136 102Z" fill="${s.linear(75, [0, '#59606c'], [1, '#17191e'])}"/>` +
        head(200, 72) +
        head(172, 118) +
        head(228, 118)
      : box(138, 60, 124, 96, 20, s.linear(75, [0, '#59606c'], [1, '#17191e'])) +
        [0, 1, 2]
          .map(
            (index) =>
              box(148, 46 + index * 26, 104, 21, 9, s.linear(90, [0, '#f7f8fa'], [0.4, '#c0c7cf'], [1, '#6b7380'])) +
              line(`M156 ${57 + index * 26}H244`, '#59606c', 3, 'stroke-dasharray="1 5"'),
          )
          .join(''))
  );
}

export function bulb(s: Sheet, look: Look): string {
  // Tone is left out on purpose of the destructuring: the glass takes its tint from colour and the
  // base uses fixed greys.
  const { producer, rng } = look;
  const isColoured = look.text('Zmiana koloru') === 'Tak';
  // A random tint is picked only for bulbs that change colour; the others get a fixed warm yellow.
  // The same value feeds both the halo and the glass, so they match.
  const colour = isColoured ? pick(rng, ['#ff9ecb', '#8fc4ff', '#a6f0c0', '#c6a6ff']) : '#ffe7a8';
  // Four threads, each 10 tall and 14 apart. The first overlaps the collar that ends at 290 and
  // the last ends at 338, exactly where the contact tip begins.
  const screw = [286, 300, 314, 328].map((y) =>
    box(162, y, 76, 10, 5, s.linear(0, [0, '#6b7380'], [0.25, '#f7f8fa'], [0.6, '#aeb6c1'], [1, '#4b525e'])),
  );
  // The halo lies behind everything, and its colour fades to opacity 0 at the rim so that no edge
  // of the disc shows. The four dots at x 170 to 230 are centred on 200 and mark a colour-changing
  // bulb even when its tint is pale.
  return (
    disc(200, 142, 140, s.radial(0.5, 0.5, 0.5, [0, colour, 0.8], [0.65, colour, 0.35], [1, colour, 0])) +
    s.shadow(200, 364, 120) +
    `<path d="M152 236H248L240 290H160Z" fill="${s.linear(0, [0, '#c3cad3'], [0.3, '#ffffff'], [1, '#98a0ab'])}"/>` +
    `<path d="M200 28C264 28 300 76 298 130C296 184 256 196 250 240H150C144 196 104 184 102 130C100 76 136 28 200 28Z" fill="${s.radial(0.42, 0.36, 0.75, [0, '#ffffff'], [0.45, mix(colour, '#ffffff', 0.55)], [1, colour])}"/>` +
    `<path d="M132 84Q150 50 190 46" fill="none" stroke="#fff" stroke-width="11" stroke-linecap="round" opacity=".85"/>` +
    screw.join('') +
    `<path d="M172 338h56l-14 18h-28z" fill="#23272e"/>` +
    print(producer, 200, 268, 10, '#4a505c') +
    (isColoured
      ? ['#ff6b8b', '#ffcf4a', '#5fd98a', '#58a9ff'].map((dot, index) => disc(170 + index * 20, 216, 6, dot)).join('')
      : '')
  );
}

export function fan(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // The kind of fan comes from chance, not from an attribute, so the drawing can differ from what
  // the product data says.
  const isTower = chance(rng, 0.35);
  if (isTower) {
    // The tower is complete here and shares nothing with the code below. Its 36 slats run from y
    // 72 to 282 in steps of 6, inside the dark panel from 66 to 292.
    return (
      s.shadow(200, 372, 190) +
      `<ellipse cx="200" cy="360" rx="84" ry="14" fill="${s.linear(90, [0, tone.light], [1, tone.deep])}"/>` +
      box(150, 22, 100, 334, 40, s.round(tone)) +
      box(172, 66, 56, 226, 20, '#111317') +
      Array.from({ length: 36 }, (_, index) => line(`M176 ${72 + index * 6}H224`, tone.dark, 2, 'opacity=".8"')).join(
        '',
      ) +
      s.glass(178, 34, 44, 24, 8) +
      print(pick(rng, ['24°', '3', '8']), 200, 51, 13, '#d9f3ff') +
      print(producer, 200, 326, 11, tone.print)
    );
  }
  // Draws one blade pointing up from the hub and turns it about (200, 138). It is handed straight
  // to map, which also passes the index and the array; a second parameter added here would receive
  // that index.
  const blade = (angle: number) =>
    `<path d="M200 138C170 118 160 62 204 48C240 52 232 110 200 138Z" fill="${s.linear(30, [0, mix(tone.light, '#8fc0ea', 0.4)], [1, mix(tone.dark, '#4f86b8', 0.35)])}" opacity=".92" transform="rotate(${angle} 200 138)"/>`;
  // Five blades at 72 degrees and 30 spokes at 12 degrees each fill a full circle. The spokes
  // start at y 22, on the outer ring of radius 116, and end 26 from the centre, so the hub of
  // radius 27 covers their inner ends and must come after them. Only the outer ring gets the thick
  // stroke of 6.
  return (
    s.shadow(200, 376, 190) +
    `<ellipse cx="200" cy="364" rx="90" ry="13" fill="${s.linear(90, [0, tone.light], [1, tone.deep])}"/>` +
    box(193, 240, 14, 120, 5, s.linear(0, [0, '#8f98a4'], [0.4, '#fff'], [1, '#59606c'])) +
    box(178, 252, 44, 44, 9, s.flat(tone)) +
    [0, 1, 2].map((index) => disc(188 + index * 12, 274, 3.4, tone.deep)).join('') +
    disc(200, 138, 116, s.radial(0.5, 0.5, 0.5, [0, '#dfe6ee', 0.5], [1, '#aeb8c5', 0.35])) +
    [0, 72, 144, 216, 288].map(blade).join('') +
    [116, 96, 76, 56, 36]
      .map((r) => disc(200, 138, r, 'none', `stroke="${tone.deep}" stroke-width="${r === 116 ? 6 : 1.3}" opacity=".8"`))
      .join('') +
    Array.from({ length: 30 }, (_, index) =>
      line('M200 22V112', tone.deep, 1, `opacity=".55" transform="rotate(${index * 12} 200 138)"`),
    ).join('') +
    disc(200, 138, 27, s.linear(60, [0, tone.shine], [0.5, tone.base], [1, tone.deep])) +
    print(producer, 200, 141, 8, tone.print)
  );
}

/** The part that hangs on the wall. */
export function airConditioner(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // One wavy stream of air, 88 units long. The t command mirrors the previous control point, so
  // the lower half bends the other way without coordinates of its own.
  const breath = (x: number) => `M${x} 262q-14 22 0 44t0 44`;
  // A faint ellipse just below the unit takes the place of the ground shadow that the standing
  // products use. The five streams start with an absolute M, so their path data can be joined and
  // drawn as a single line element.
  return (
    `<ellipse cx="200" cy="252" rx="160" ry="9" opacity=".12"/>` +
    box(24, 112, 352, 128, 24, s.linear(90, [0, tone.shine], [0.55, tone.base], [1, tone.dark])) +
    box(40, 120, 320, 8, 4, '#fff', 'opacity=".6"') +
    box(48, 204, 304, 20, 8, s.linear(90, [0, '#17191e'], [1, '#4b525e'])) +
    line('M56 214H344', '#8b93a0', 2) +
    print('21°', 322, 180, 17, '#2a9fd8') +
    print(producer, 92, 180, 15, tone.print) +
    line([96, 148, 200, 252, 304].map(breath).join(''), '#8fc9ea', 6, 'opacity=".75"')
  );
}

export function grill(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // One paint shared by all the metal parts, so they shade alike.
  const steel = s.linear(90, [0, '#f4f6f8'], [0.5, '#b4bbc5'], [1, '#7b8491']);
  const burners = look.size('Liczba palników', 3);
  // The wheels come before the cabinet, which hides their upper part. The lid follows the knobs
  // and ends at y 172, where the steel panel begins, so it covers none of them.
  return (
    s.shadow(200, 366, 320) +
    disc(112, 350, 15, '#17191e') +
    disc(112, 350, 6, '#8b93a0') +
    disc(288, 350, 15, '#17191e') +
    disc(288, 350, 6, '#8b93a0') +
    box(96, 212, 208, 134, 4, s.linear(0, [0, tone.dark], [0.2, tone.light], [0.5, tone.base], [1, tone.deep])) +
    line('M200 216V342', '#0b0d10', 2) +
    box(178, 244, 7, 52, 3, steel) +
    box(215, 244, 7, 52, 3, steel) +
    box(18, 176, 84, 13, 3, steel) +
    box(298, 176, 84, 13, 3, steel) +
    box(92, 172, 216, 44, 5, steel) +
    Array.from({ length: burners }, (_, index) => {
      // Centres the row of knobs on x 200 for any count: three burners give 154, 200 and 246, two
      // give 177 and 223. Five still fit on the panel from 92 to 308, their edges reaching 94 and
      // 306; a sixth would start at 85, beyond it.
      const x = 200 + (index - (burners - 1) / 2) * 46;
      // The red mark runs from y 185 to 194, from near the rim to almost the knob's centre at 195,
      // so each knob points straight up.
      return disc(x, 195, 14, s.linear(60, [0, '#4b525e'], [1, '#0d0f13'])) + line(`M${x} 185v9`, '#ff6b4a', 3);
    }).join('') +
    `<path d="M86 172Q84 74 200 70T314 172Z" fill="${s.linear(75, [0, tone.light], [0.3, tone.base], [1, tone.deep])}"/>` +
    `<path d="M104 152Q112 92 190 86" fill="none" stroke="#fff" stroke-width="8" stroke-linecap="round" opacity=".28"/>` +
    line('M130 150H270', '#0b0d10', 4) +
    box(126, 140, 148, 11, 5, steel) +
    disc(200, 112, 18, steel) +
    disc(200, 112, 14, '#fff') +
    line('M200 112l7-8', '#e4572e', 2.4) +
    print(producer, 262, 124, 9, tone.print)
  );
}

export function mower(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // The axle height is fixed at 292 and only the radius varies, so the wheel of 46 reaches down to
  // 338 and the one of 34 to 326. The dashed ring is the tread: at radius 46 it is centred on 40
  // and 7 wide, which leaves a thin dark rim outside.
  const wheel = (x: number, r: number) =>
    disc(x, 292, r, '#15181d') +
    disc(x, 292, r - 6, 'none', 'stroke="#4b525e" stroke-width="7" stroke-dasharray="5 4"') +
    disc(x, 292, r * 0.5, s.linear(60, [0, tone.light], [1, tone.dark])) +
    disc(x, 292, r * 0.2, '#dfe4ea');
  // Forty-six blades from x 14 to 383. The remainders by 3, 5 and 9 vary bend, lean and height
  // without randomness, and the pattern repeats only after 45 blades.
  const grass = Array.from({ length: 46 }, (_, index) => {
    const x = 14 + index * 8.2;
    // For index 2 this gives M30.4 344q1 -8 2 -13. The minus before the height is literal text, so
    // the sum after it has to stay positive; it ranges from 12 to 20.
    return `M${x} 344q${(index % 3) - 1} -8 ${((index * 7) % 5) - 2} -${12 + ((index * 5) % 9)}`;
  });
  // The grass is painted last so that it stands in front of the wheels. Its blades all start with
  // an absolute M and are joined into one path.
  return (
    s.shadow(200, 342, 350) +
    `<path d="M40 262Q44 204 118 172Q196 140 286 156Q352 176 364 262L356 292H48Z" fill="${s.linear(80, [0, tone.shine], [0.25, tone.light], [0.55, tone.base], [1, tone.deep])}"/>` +
    `<path d="M126 184Q196 156 278 170L262 208Q194 196 140 216Z" fill="${s.linear(60, [0, '#4b525e'], [1, '#101216'])}"/>` +
    disc(226, 186, 13, '#e4412f') +
    print('STOP', 226, 189, 7, '#fff') +
    `<path d="M40 262H364L356 296H48Z" fill="#1b1e24"/>` +
    print(producer, 210, 246, 19, tone.print) +
    wheel(110, 46) +
    wheel(312, 34) +
    line(grass.join(''), '#4fa04a', 3.4)
  );
}

export function petFeeder(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // Scatters 60 pieces without randomness. 37 shares no factor with 128, nor 23 with 62, so no x
  // or y repeats within the 60: index 1 lands on (173, 141), index 4 on (156, 148). Every third
  // piece is lighter.
  const food = Array.from({ length: 60 }, (_, index) =>
    disc(136 + ((index * 37) % 128), 118 + ((index * 23) % 62), 6, index % 3 ? '#a8683a' : '#c98a52'),
  );
  // The lowest pieces are centred at y 179 with radius 6 and would stick out below the window, so
  // the food is clipped at 184. The name hides the browser's global window inside this function.
  const window = s.clip('<path d="M124 70H276V184H124Z"/>');
  const hasCamera = look.text('Kamera') === 'Tak';
  // The glass sheen has to follow the clipped food, as its transparent paint lies over it. A
  // camera and the '7:00' display share the same spot, so exactly one of them is drawn.
  return (
    s.shadow(200, 372, 250) +
    box(112, 34, 176, 30, 13, s.linear(80, [0, tone.shine], [1, tone.dark])) +
    `<path d="M112 58H288L296 300H104Z" fill="${s.flat(tone)}"/>` +
    `<g clip-path="${window}">${box(124, 70, 152, 114, 0, '#eadfce')}${food.join('')}</g>` +
    box(
      124,
      70,
      152,
      114,
      10,
      s.linear(30, [0, '#ffffff', 0.5], [0.4, '#ffffff', 0.08], [1, '#40505f', 0.25]),
      `stroke="${tone.dark}" stroke-width="2"`,
    ) +
    (hasCamera
      ? disc(200, 214, 17, '#17191e') + disc(200, 214, 9, '#4a7fd6') + disc(197, 211, 3, '#fff')
      : print('7:00', 200, 222, 17, tone.print)) +
    `<path d="M158 246H242L250 300H150Z" fill="${tone.deep}"/>` +
    `<path d="M104 298H296V340H104Z" fill="${s.linear(90, [0, tone.base], [1, tone.dark])}"/>` +
    `<path d="M84 318H316Q312 366 276 368H124Q88 366 84 318Z" fill="${s.linear(0, [0, '#8f98a4'], [0.25, '#ffffff'], [0.6, '#c0c7cf'], [1, '#6b7380'])}"/>` +
    `<ellipse cx="200" cy="318" rx="116" ry="14" fill="#59606c"/><ellipse cx="200" cy="320" rx="104" ry="10" fill="#b1713f"/>` +
    [130, 152, 176, 200, 226, 250, 272]
      .map((x, index) => disc(x, 316 + (index % 2) * 4, 7, index % 2 ? '#c98a52' : '#a8683a'))
      .join('') +
    print(producer, 200, 354, 11, '#4a505c')
  );
}

export function sewingMachine(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // An arch traced as one outline: the head on the left ends at y 214, the column on the right at
  // 300, and the space between x 104 and 286 below 146 stays open for the fabric.
  const body = 'M40 214V78Q42 56 66 56H318Q350 58 352 92V300H286V146H104V214Z';
  // The base is painted first and the column overlaps it by 8 units, which hides the joint. Needle
  // and presser foot line up on x 82, under the head. The thread comes after the body because it
  // runs across its front, from the spool at the top down to the needle at y 214.
  return (
    s.shadow(196, 346, 340) +
    box(34, 292, 326, 46, 10, s.linear(80, [0, tone.light], [1, tone.dark])) +
    `<path d="${body}" fill="${s.linear(80, [0, tone.shine], [0.3, tone.light], [0.6, tone.base], [1, tone.deep])}"/>` +
    line('M82 214V292', '#8f98a4', 5) +
    line('M82 284V300', '#4b525e', 2) +
    `<path d="M64 290h38l-5 8h-28z" fill="#b4bbc5"/>` +
    disc(356, 116, 25, s.linear(60, [0, tone.light], [1, tone.deep])) +
    box(196, 28, 20, 32, 3, '#ff7f9c') +
    line('M206 40Q120 20 82 62V214', '#ff7f9c', 1.6) +
    disc(318, 182, 19, s.linear(60, [0, '#fff'], [1, '#9aa2ad'])) +
    disc(318, 236, 14, s.linear(60, [0, '#fff'], [1, '#9aa2ad'])) +
    print(producer, 200, 106, 19, tone.print)
  );
}
