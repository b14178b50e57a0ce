/*
 * Draws kitchen and cleaning appliances as SVG strings, stacked back to front as in the other
 * outlines. Attributes choose between whole variants, such as one or two baskets or a robot with
 * or without a tower, and rng varies details the product data does not settle. Coordinates that
 * depend on a variant are worked out before the return, so that the shapes built from them stay
 * aligned. Metal parts share one list of gradient stops, and transparent jars and windows rely on
 * being painted after or clipped around what they hold.
 */
import { chance, pick } from '../../rng';
import { box, disc, line, type Look, mix, print, type Sheet } from '../studio';

/**
 * Asks the given sheet for the paint on each call, because a paint belongs to the drawing it is
 * used in. The stops alternate between dark and bright, which makes flat shapes look like rounded
 * metal. Not exported, so that it does not become an entry in the outlines table.
 */
const steel = (s: Sheet) =>
  s.linear(0, [0, '#6d747f'], [0.1, '#eef1f4'], [0.3, '#c2c8d0'], [0.55, '#f8f9fa'], [0.85, '#8b929d'], [1, '#5b626d']);

export function coffeeMachine(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // Only the exact text for a steam nozzle gives the wand; any other value, an empty one included,
  // draws the milk container.
  const hasMilk = look.text('Spienianie mleka') !== 'Dysza pary';
  // A cup centred on x with its rim at y 268. The pale ellipse is the rim and the slightly smaller
  // brown one the coffee, so their order matters.
  const cup = (x: number) =>
    `<path d="M${x - 19} 268h38l-3 34q-1 8-9 8h-14q-8 0-9-8z" fill="${s.linear(0, [0, '#cfd6de'], [0.3, '#fff'], [1, '#aab3be'])}"/>` +
    `<ellipse cx="${x}" cy="268" rx="19" ry="4.6" fill="#f6efe6"/><ellipse cx="${x}" cy="268.6" rx="15.5" ry="3.3" fill="#8a5430"/>`;
  // The body is painted twice: first in its tone, then with a see-through gradient that lightens
  // one edge and darkens the other. The cup stands at 194, midway between the streams at 182 and
  // 206, and its rim at 268 sits just below their ends at 266. The milk container starts at x 318,
  // clear of the body that ends at 312, and its hose runs back to the spouts. The wand is one path
  // drawn twice, a wide dark line under a thin bright one.
  return (
    s.shadow(192, 356, 270) +
    box(76, 54, 236, 298, 16, s.flat(tone)) +
    box(76, 54, 236, 298, 16, s.linear(0, [0, '#fff', 0.35], [0.06, '#fff', 0], [0.9, '#000', 0], [1, '#000', 0.3])) +
    `<path d="M92 50H296l-10-20q-2-6-8-6H110q-6 0-8 6z" fill="${s.linear(90, [0, '#8d6f55', 0.75], [1, '#3a2417', 0.95])}"/>` +
    line('M104 30H284', '#fff', 2, 'opacity=".4"') +
    s.glass(92, 70, 204, 58, 8) +
    ['#ffb570', '#e88f4a', '#f7d9b4', '#c77b42']
      .map((colour, index) => disc(118 + index * 24, 99, 7, colour, 'opacity=".9"'))
      .join('') +
    print(pick(rng, ['Espresso', 'Latte', 'Cappuccino']), 252, 103, 10.5, '#f3e6d6') +
    box(112, 140, 164, 180, 10, s.linear(90, [0, '#0d0f13'], [0.5, '#252a32'], [1, '#14171c'])) +
    box(168, 132, 52, 62, 8, s.linear(0, [0, mix(tone.base, '#ffffff', 0.3)], [0.4, tone.base], [1, tone.deep])) +
    box(176, 190, 12, 14, 2, steel(s)) +
    box(200, 190, 12, 14, 2, steel(s)) +
    line('M182 206V266M206 206V266', '#6b3d1f', 3, 'opacity=".85"') +
    cup(182 + 12) +
    box(106, 316, 176, 20, 5, steel(s)) +
    Array.from({ length: 13 }, (_, index) => line(`M${118 + index * 12} 320v11`, '#4a515c', 2, 'opacity=".6"')).join(
      '',
    ) +
    print(producer, 194, 346, 8, tone.print) +
    (hasMilk
      ? box(318, 196, 46, 148, 8, s.linear(0, [0, '#a9b7c2'], [0.25, '#eef4f8'], [0.7, '#cfdae2'], [1, '#8d9ba7'])) +
        box(321, 238, 40, 103, 6, s.linear(0, [0, '#f3f4f5'], [0.4, '#ffffff'], [1, '#dfe3e7'])) +
        box(314, 178, 54, 24, 6, tone.dark) +
        line('M318 190H226V204', '#20242b', 4)
      : line('M300 150q22 6 20 44l-4 46', '#aeb5be', 6) + line('M300 150q22 6 20 44l-4 46', '#f7f8f9', 2))
  );
}

export function kettle(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  const material = look.text('Materiał');
  // Glass is the only material that changes the drawing: it gives a see-through body with water
  // and bubbles, where every other material gets an opaque body carrying the producer.
  const isGlass = material === 'Szkło';
  const hasDial = look.text('Regulacja temperatury') === 'Tak';
  // The silhouette is drawn by chance for any material. Both outlines span y 128 to 312 with
  // matching widths at the top and nearly matching ones at the base, so lid, spout and stand fit
  // either.
  const belly = chance(rng, 0.5);
  const body = belly ? 'M128 128Q104 220 112 312H272Q280 220 256 128Z' : 'M132 128L108 312H276L252 128Z';
  // The water follows the straight outline: at y 216 that side is at about x 120.5 and the water
  // starts at 120, so a change to one needs a change to the other. Bubble heights come from index
  // * 23 % 56, which keeps them between 240 and 295; index 3 gives 69 % 56 = 13, so y 253. Without
  // a temperature dial a small light takes the place of the reading on the stand.
  return (
    s.shadow(196, 346, 260) +
    `<path d="M262 130q74-8 76 62q0 52-52 84" fill="none" stroke="${s.linear(60, [0, '#4b515c'], [1, '#15171c'])}" stroke-width="22" stroke-linecap="round"/>` +
    line('M268 126q62-4 62 62', '#fff', 3, 'opacity=".28"') +
    `<path d="M138 136L92 152q-10 4-4 12l32 30z" fill="${isGlass ? '#c9dbe6' : tone.dark}"/>` +
    `<path d="${body}" fill="${isGlass ? s.linear(0, [0, '#a9c2d0', 0.8], [0.25, '#f4fafd', 0.85], [0.6, '#cfe1ea', 0.6], [1, '#8fa9b8', 0.85]) : s.round(tone)}"/>` +
    (isGlass
      ? `<path d="M120 216H264L272 308H113Z" fill="${s.linear(90, [0, '#8fd3f2', 0.55], [1, '#3f9bd0', 0.6])}"/>` +
        [140, 170, 205, 236, 156, 222]
          .map((x, index) => disc(x, 240 + ((index * 23) % 56), 3 + (index % 3), '#fff', 'opacity=".7"'))
          .join('')
      : print(producer, 190, 250, 13, tone.print)) +
    `<path d="M126 132Q192 92 258 132Z" fill="${s.linear(60, [0, tone.light], [1, tone.deep])}"/>` +
    disc(192, 106, 10, s.linear(60, [0, '#5a616d'], [1, '#14161b'])) +
    box(102, 310, 180, 16, 6, s.linear(0, [0, '#3b414b'], [0.3, '#767e8a'], [1, '#15181d'])) +
    box(90, 326, 204, 18, 8, s.linear(0, [0, '#2b3038'], [0.3, '#59606c'], [1, '#101216'])) +
    (hasDial ? print('80°', 192, 339, 9, '#ffb07a') : disc(192, 335, 3, '#5fb7ff'))
  );
}

export function blender(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // Each pair holds the two ends of the drink's gradient, in the order used below. With as const
  // the pairs are typed as tuples, so index 0 and 1 are known to exist.
  const smoothie = pick(rng, [
    ['#ff8fa8', '#d9345d'],
    ['#c9e86b', '#6fa52b'],
    ['#ffc46b', '#ef7f2a'],
    ['#b79af0', '#6a45b8'],
  ] as const);
  const jar = 'M132 52H268L250 236H150Z';
  // The jar's outline serves twice, as the visible glass and as the clip for the drink, so the two
  // cannot drift apart.
  const inside = s.clip(`<path d="${jar}"/>`);
  // The drink is a simple shape from x 120 to 280, wider than the jar, and the clip trims it to
  // the slanted sides. Its surface is a wave whose second half mirrors the first through the t
  // command. The handle comes before the jar so that its ends disappear behind the glass, while
  // bubbles, highlight and scale marks follow the drink to stay visible. The steel collar then
  // covers the jar's lower edge at 236.
  return (
    s.shadow(200, 368, 210) +
    `<path d="M256 86q58-6 54 44l-10 62q-6 30-50 30" fill="none" stroke="${s.linear(0, [0, '#cfdde6', 0.85], [1, '#7f96a4', 0.85])}" stroke-width="13"/>` +
    `<path d="${jar}" fill="${s.linear(0, [0, '#b8ccd8', 0.75], [0.2, '#fdfeff', 0.8], [0.6, '#d3e2ea', 0.5], [1, '#93aab8', 0.8])}"/>` +
    `<path d="M120 112q40-16 80 0t80 0V240H120z" fill="${s.linear(90, [0, smoothie[0]], [1, smoothie[1]])}" clip-path="${inside}" opacity=".95"/>` +
    [150, 178, 214, 236].map((x, index) => disc(x, 134 + index * 18, 4 + index, '#fff', 'opacity=".22"')).join('') +
    `<path d="M146 56h16l-2 176h-6z" fill="#fff" opacity=".45"/>` +
    [98, 128, 158, 188].map((y) => line(`M238 ${y}h14`, '#4c5865', 1.6, 'opacity=".6"')).join('') +
    box(122, 36, 156, 20, 7, s.linear(0, [0, '#4c525d'], [0.25, '#7e8692'], [1, '#16181d'])) +
    box(176, 22, 48, 18, 6, s.linear(0, [0, '#5a616d'], [1, '#1a1d22'])) +
    box(148, 234, 104, 16, 4, steel(s)) +
    `<path d="M140 250H260L288 352Q290 364 278 364H122Q110 364 112 352Z" fill="${s.round(tone)}"/>` +
    disc(200, 308, 24, s.linear(60, [0, '#fff'], [0.5, '#b4bbc5'], [1, '#5d6470'])) +
    disc(200, 308, 19, s.linear(240, [0, '#f5f6f8'], [1, '#9ca4af'])) +
    line('M200 294v8', '#e4572e', 3) +
    print(producer, 200, 352, 8.5, tone.print)
  );
}

export function standMixer(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  const head = 'M96 84Q100 46 168 44H290Q336 48 334 100Q332 134 292 136H132Q92 132 96 84Z';
  // The bowl and its contents come before the whisk, so the wires show in front of the batter;
  // they end at y 216, just below its surface centred on 214. The head follows and closes the gap
  // above the shaft, which starts at 136, where the head ends. The bowl's handle is last because
  // it lies over both bowl and column.
  return (
    s.shadow(206, 364, 300) +
    `<path d="M60 346Q58 330 92 326H300Q336 328 338 350Q338 362 322 362H78Q62 362 60 346Z" fill="${s.linear(90, [0, tone.light], [0.5, tone.base], [1, tone.deep])}"/>` +
    `<path d="M256 128H328Q322 220 334 334H262Q270 230 256 128Z" fill="${s.round(tone)}"/>` +
    `<path d="M84 212H244Q244 318 196 330H132Q84 318 84 212Z" fill="${steel(s)}"/>` +
    `<ellipse cx="164" cy="212" rx="80" ry="11" fill="#59606b"/><ellipse cx="164" cy="214" rx="74" ry="8.5" fill="#f3e3c4"/>` +
    line('M164 136V176', '#8d959f', 9) +
    `<path d="M164 172q-26 16-20 44M164 172q26 16 20 44M164 172v44" fill="none" stroke="#cdd3da" stroke-width="4"/>` +
    `<path d="${head}" fill="${s.linear(80, [0, tone.shine], [0.25, tone.light], [0.55, tone.base], [1, tone.deep])}"/>` +
    `<path d="M118 66Q140 54 190 54H280" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".5"/>` +
    box(94, 98, 240, 7, 3, steel(s)) +
    disc(304, 84, 13, steel(s)) +
    print(producer, 206, 91, 13, tone.print) +
    `<path d="M244 232q44-8 42 30q-4 30-50 26" fill="none" stroke="${steel(s)}" stroke-width="9"/>`
  );
}

export function airFryer(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // Only a count of exactly two gives the wide housing; any other number is drawn with a single
  // basket.
  const isDouble = look.size('Liczba komór', 1) === 2;
  // Draws one drawer from its left edge and width. The window scales with it, inset by 16 percent
  // on both sides: a width of 142 gives a pane of about 97, one of 204 about 139. The handle keeps
  // its size and is centred on x + width / 2.
  const basket = (x: number, width: number) =>
    box(x, 190, width, 138, 16, s.linear(75, [0, tone.light], [0.4, tone.base], [1, tone.deep])) +
    box(x, 190, width, 138, 16, 'none', 'stroke="#0b0d11" stroke-width="2" opacity=".5"') +
    (look.text('Okienko podglądu') === 'Tak'
      ? box(
          x + width * 0.16,
          202,
          width * 0.68,
          48,
          8,
          s.radial(0.5, 0.5, 0.7, [0, '#ffcf7d'], [0.7, '#a85d1c'], [1, '#3a1c08']),
        )
      : '') +
    `<path d="M${x + width / 2 - 22} 262h44v20q0 8-8 8h-28q-8 0-8-8z" fill="${s.linear(0, [0, '#4a505b'], [0.4, '#8b93a0'], [1, '#14161a'])}"/>` +
    box(x + width / 2 - 26, 284, 52, 15, 7, s.linear(90, [0, '#767e8b'], [1, '#15181d']));
  // Both layouts are symmetric about x 200: two drawers cover 54 to 196 and 204 to 346, with a gap
  // of 8, and the single one covers 98 to 302. The display keeps the same centre, so its texts
  // need no variant. Temperature and time are picked separately, so any pairing can occur. The
  // producer fits between the display's end at 154 and the drawers at 190.
  return (
    s.shadow(200, 358, isDouble ? 330 : 256) +
    (isDouble
      ? `<path d="M42 350Q32 160 56 84Q66 54 110 54H290Q334 54 344 84Q368 160 358 350Z" fill="${s.round(tone)}"/>`
      : `<path d="M84 350Q70 160 96 82Q112 40 200 40T304 82Q330 160 316 350Z" fill="${s.round(tone)}"/>`) +
    s.glass(isDouble ? 110 : 134, 78, isDouble ? 180 : 132, 76, 14) +
    print(pick(rng, ['180°C', '200°C', '160°C']), 200, 112, 22, '#ffffff') +
    print(pick(rng, ['12:00', '18:30', '25:00']), 200, 138, 13, '#ff9d5c') +
    (isDouble ? basket(54, 142) + basket(204, 142) : basket(98, 204)) +
    print(producer, 200, 178, 9, tone.print)
  );
}

export function iron(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // Built from the soleplate up, each part covering the edge of the one below. The handle is a
  // single arch, outer curve out and inner curve back, so the body and background show through its
  // opening. The water tank is partly transparent and needs the body painted behind it. No
  // attribute is read, so irons differ only in tone and producer.
  return (
    s.shadow(198, 300, 330) +
    `<path d="M28 290Q36 262 110 240L340 240Q366 244 368 290Z" fill="${s.linear(90, [0, '#f6f8fa'], [0.5, '#a8b0bb'], [1, '#5c6470'])}"/>` +
    `<path d="M44 268Q70 196 190 182L330 178Q360 184 362 268Z" fill="${s.linear(75, [0, tone.shine], [0.3, tone.light], [0.6, tone.base], [1, tone.deep])}"/>` +
    `<path d="M96 232Q140 200 214 196L252 196Q240 236 226 254H86Q80 246 96 232Z" fill="${s.linear(60, [0, '#e8f6ff', 0.85], [1, '#6fb5e0', 0.65])}"/>` +
    `<path d="M104 244h118" stroke="#fff" stroke-width="2" opacity=".6"/>` +
    `<path d="M150 184Q160 104 250 98Q334 96 346 150L350 196L312 196Q312 140 252 138Q206 140 202 182Z" fill="${s.linear(75, [0, '#5f6672'], [0.4, '#343a43'], [1, '#111317'])}"/>` +
    `<path d="M176 150Q196 112 254 110Q306 110 324 138" fill="none" stroke="#fff" stroke-width="4" opacity=".3" stroke-linecap="round"/>` +
    disc(286, 220, 19, s.linear(60, [0, '#fdfdfe'], [1, '#8f97a3'])) +
    line('M286 206v8', '#e4572e', 3) +
    `<ellipse cx="182" cy="142" rx="13" ry="8" fill="${tone.base}" transform="rotate(-38 182 142)"/>` +
    line('M346 150q26-6 24-50', '#2b3038', 7) +
    print(producer, 254, 128, 9, '#dfe4ea')
  );
}

export function stickVacuum(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // One dark paint shared by the joint, the grip and the small block beside the motor.
  const dark = s.linear(0, [0, '#3f4550'], [0.3, '#767e8b'], [1, '#15181d']);
  // The tube is three lines on nearly the same course: a dark one 15 wide, the tone 12 wide and
  // one unit to the left, and a thin highlight, which together suggest a round pipe. The floor
  // head follows and hides its lower end. The dust container is see-through, so the tube's top
  // shows faintly behind it, and the dirt has to come after the container to be seen.
  return (
    s.shadow(214, 372, 190) +
    line('M196 168L218 336', '#20242b', 15) +
    line('M195 168L217 336', tone.base, 12) +
    line('M192 170L214 334', '#fff', 3, 'opacity=".5"') +
    `<path d="M138 348Q142 330 200 328H240Q300 330 304 350L306 368H136Z" fill="${s.linear(75, [0, tone.light], [0.4, tone.base], [1, tone.deep])}"/>` +
    box(138, 358, 166, 12, 5, '#15181d') +
    box(156, 339, 106, 6, 3, '#e8fbff', 'opacity=".9"') +
    disc(218, 334, 11, dark) +
    `<path d="M206 26Q262 20 272 58L264 98Q252 128 218 126L210 108Q240 104 244 80Q246 50 212 52Z" fill="${dark}"/>` +
    `<path d="M120 60Q118 34 152 32H206Q224 34 222 56V108Q220 122 202 122H142Q122 120 120 100Z" fill="${s.linear(75, [0, tone.shine], [0.25, tone.light], [0.55, tone.base], [1, tone.deep])}"/>` +
    disc(148, 76, 22, s.linear(60, [0, '#525965'], [1, '#0f1115'])) +
    disc(148, 76, 15, s.radial(0.4, 0.35, 0.7, [0, '#9fe7ff'], [1, '#1d5f88'])) +
    print(producer, 196, 62, 8, tone.print) +
    `<path d="M158 118H206L200 190Q182 202 166 190Z" fill="${s.linear(0, [0, '#dcecf5', 0.9], [0.4, '#ffffff', 0.8], [1, '#8fa5b3', 0.9])}"/>` +
    `<path d="M164 160q18 8 36 0l-3 26q-14 10-30 0z" fill="#7d7467" opacity=".5"/>` +
    box(212, 116, 46, 24, 8, dark)
  );
}

export function robotVacuum(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  const station = look.text('Stacja dokująca');
  // A station that only charges has no tower; any other text, an empty one included, draws one.
  const hasTower = station !== 'Ładująca';
  // The centre of the robot's top face, from which all its other parts are placed. With a tower it
  // moves down from 232 to 292, which leaves room above and puts the robot in front of the bay.
  const y = hasTower ? 292 : 232;
  // The two water tanks appear only for stations whose text begins with 'Myjąca'. The producer is
  // printed on the tower and nowhere else, so a robot without one carries no name.
  const tower = hasTower
    ? `<path d="M112 44Q112 28 130 28H270Q288 28 288 44V300H112Z" fill="${s.flat(tone)}"/>` +
      box(112, 28, 176, 58, 14, s.linear(90, [0, tone.shine], [1, tone.base])) +
      (station.startsWith('Myjąca')
        ? box(124, 40, 72, 34, 6, '#79c3e8', 'opacity=".55"') + box(204, 40, 72, 34, 6, '#8d939c', 'opacity=".5"')
        : '') +
      `<path d="M132 190H268V300H132Z" fill="${s.linear(90, [0, '#0c0e12'], [1, '#2c313a'])}"/>` +
      print(producer, 200, 134, 12, tone.print)
    : '';
  // The tower goes before the robot, whose top edge at y - 56 = 236 then covers the lower part of
  // the bay that runs from 190 to 300. The side wall is painted before the top ellipse, which
  // hides its straight upper edge. The raised turret is left out only for 'Żyroskop'; its parts
  // are offset from y as well, so it moves with the robot.
  return (
    s.shadow(200, y + 64, 320, 12) +
    tower +
    `<path d="M44 ${y}v22Q52 ${y + 66} 200 ${y + 68}T356 ${y + 22}v-22z" fill="${s.linear(0, [0, tone.deep], [0.25, tone.light], [0.6, tone.dark], [1, tone.deep])}"/>` +
    line(`M52 ${y + 34}Q70 ${y + 62} 200 ${y + 64}T348 ${y + 34}`, '#14171c', 5, 'opacity=".7"') +
    `<ellipse cx="200" cy="${y}" rx="156" ry="56" fill="${s.linear(60, [0, tone.shine], [0.5, tone.base], [1, tone.dark])}"/>` +
    `<ellipse cx="200" cy="${y}" rx="142" ry="49" fill="none" stroke="${tone.dark}" stroke-width="1.6"/>` +
    (look.text('Nawigacja') !== 'Żyroskop'
      ? `<ellipse cx="200" cy="${y - 8}" rx="38" ry="14" fill="${tone.deep}"/><path d="M162 ${y - 22}v14q38 22 76 0v-14z" fill="${s.linear(0, [0, '#2c313a'], [0.35, '#8b93a0'], [1, '#17191e'])}"/><ellipse cx="200" cy="${y - 22}" rx="38" ry="13" fill="${tone.light}"/>`
      : '') +
    `<ellipse cx="200" cy="${y + 26}" rx="15" ry="6" fill="none" stroke="#38b6ff" stroke-width="2.5"/>`
  );
}
