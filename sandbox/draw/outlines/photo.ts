/*
 * Draws cameras and a drone as SVG strings, all of them built around one shared glass objective.
 * The callers lay down body and housing first and add the objective afterwards, because its opaque
 * discs must cover what lies beneath. Random draws vary the objective's size on the two cameras
 * and the top of the larger one, whereas the drone has fixed geometry and takes just its colours
 * and name from the look.
 */
import { between, chance } from '../../rng';
import { box, disc, line, type Look, print, type Sheet } from '../studio';

/**
 * Radii, highlight and reflection are shares of r, but the shadow's offset and blur and the dashes
 * of the grip ring are fixed lengths. A dash and gap take 5 units, so r 90 yields about 102
 * notches and r 20 about 23. The white ellipse is rotated about its own centre, which tilts it
 * without moving it.
 */
function objective(s: Sheet, x: number, y: number, r: number): string {
  return (
    disc(x + 3, y + 5, r, '#000', `opacity=".35" filter="${s.blur(4)}"`) +
    disc(x, y, r, s.linear(50, [0, '#6b7380'], [0.4, '#23272e'], [1, '#0b0d10'])) +
    disc(x, y, r * 0.9, 'none', `stroke="#7b8491" stroke-width="1.4" stroke-dasharray="2 3"`) +
    disc(x, y, r * 0.78, s.linear(230, [0, '#565d69'], [1, '#0c0e12'])) +
    disc(x, y, r * 0.66, '#06070a') +
    disc(
      x,
      y,
      r * 0.56,
      s.radial(0.38, 0.34, 0.8, [0, '#b8e3ff'], [0.25, '#5a7fe0'], [0.55, '#3a2a72'], [1, '#050609']),
    ) +
    disc(x, y, r * 0.3, s.radial(0.5, 0.5, 0.6, [0, '#0b0d18'], [0.8, '#26204a'], [1, '#3a2a72'])) +
    `<ellipse cx="${x - r * 0.22}" cy="${y - r * 0.26}" rx="${r * 0.16}" ry="${r * 0.1}" fill="#fff" opacity=".9" transform="rotate(-35 ${x - r * 0.22} ${y - r * 0.26})"/>` +
    disc(x + r * 0.2, y + r * 0.24, r * 0.06, '#ff9ad5', 'opacity=".8"')
  );
}

export function camera(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // The hump runs down to y 118 while the body begins at 106, so the body, drawn later, hides the
  // joint. The name on the hump has its baseline at 98 and stays above that edge.
  const hasHump = chance(rng, 0.65);
  const leather = s.linear(75, [0, '#343a43'], [1, '#121419']);
  // The radius range is bounded by the surroundings. At 94 the objective ends at x 302 and y 310,
  // just short of the red lamp, which begins at 313, and of the body's lower edge at 316.
  return (
    s.shadow(200, 330, 320) +
    (hasHump
      ? `<path d="M146 118L162 66Q166 56 178 56H232Q244 56 248 66L262 118Z" fill="${s.linear(80, [0, tone.light], [0.5, tone.base], [1, tone.deep])}"/>` +
        print(producer, 205, 98, 13, tone.print)
      : box(258, 84, 62, 24, 5, s.linear(80, [0, tone.light], [1, tone.dark])) +
        print(producer, 118, 132, 12, tone.print)) +
    box(92, 92, 36, 20, 5, s.linear(0, [0, '#8f98a4'], [0.4, '#fff'], [1, '#59606c'])) +
    box(306, 98, 28, 14, 4, s.linear(0, [0, '#8f98a4'], [0.4, '#fff'], [1, '#59606c'])) +
    `<path d="M46 124Q48 106 68 106H336Q354 106 356 124V296Q356 314 336 316H66Q46 314 46 296Z" fill="${s.linear(78, [0, tone.shine], [0.12, tone.light], [0.4, tone.base], [1, tone.deep])}"/>` +
    `<path d="M46 152H356V282H46Z" fill="${leather}"/>` +
    `<path d="M46 140Q84 136 88 160V290Q82 312 62 316Q46 312 46 296Z" fill="${s.linear(0, [0, '#4b525e'], [1, '#17191e'])}"/>` +
    disc(320, 134, 7, '#ff5a4d', 'opacity=".8"') +
    objective(s, 208, 216, between(rng, 86, 94))
  );
}

export function actionCamera(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // Exact text again: the front screen replaces both the seven grille slots and the maker's name,
  // since both belong to the other branch of the choice below. A camera with a front screen
  // therefore carries no name.
  const hasFrontScreen = look.text('Przedni ekran') === 'Tak';
  // The dark window is 108 units square and centred on the objective at 266, 166. A radius of up
  // to 47 leaves at least 7 units of it visible on each side.
  return (
    s.shadow(200, 342, 220) +
    `<path d="M168 298h64v26q0 14-14 14h-36q-14 0-14-14z" fill="#15181d"/>` +
    disc(200, 322, 9, '#59606c') +
    box(62, 96, 276, 206, 30, s.linear(40, [0, tone.light], [0.35, tone.base], [1, tone.deep])) +
    box(72, 106, 256, 186, 23, s.linear(75, [0, '#3b414b'], [1, '#121419'])) +
    box(96, 84, 56, 14, 5, '#d8412f') +
    (hasFrontScreen
      ? s.picture(90, 150, 108, 104, 10, 200)
      : Array.from({ length: 7 }, (_, index) => line(`M${94 + index * 13} 254V276`, '#6b7380', 3)).join('') +
        print(producer, 134, 190, 19, '#dfe4ea')) +
    box(212, 112, 108, 108, 22, '#0c0e12') +
    objective(s, 266, 166, between(rng, 42, 47)) +
    disc(106, 126, 4, '#ff4d4d') +
    print('4K', 292, 266, 20, '#8fd6ff')
  );
}

export function drone(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // The blur disc, blade and hub are all placed relative to the arm's end at x, y, and size is
  // half the blade span. The hub has a fixed width, so only the blade and disc grow with size. The
  // near rotors, at 56 and 344 with size 54, reach x 2 and 398, which leaves hardly any room for
  // larger ones.
  const rotor = (x: number, y: number, size: number) =>
    `<ellipse cx="${x}" cy="${y - 12}" rx="${size}" ry="${size * 0.2}" fill="#8b95a3" opacity=".22"/>` +
    `<path d="M${x - size} ${y - 16}Q${x - size * 0.4} ${y - 20} ${x} ${y - 12}Q${x + size * 0.4} ${y - 4} ${x + size} ${y - 9}Q${x + size * 0.4} ${y - 16} ${x} ${y - 14}Z" fill="#23272e" opacity=".85"/>` +
    box(x - 9, y - 14, 18, 24, 5, s.linear(0, [0, '#3b414b'], [0.4, '#8b93a0'], [1, '#17191e']));
  // The order gives the depth: far arms and rotors, near arms and rotors, then the hull, which
  // covers the inner ends of all four arms. The pale line on the near arms runs 4 units higher
  // than the arm itself, as a lit upper edge.
  return (
    `<ellipse cx="200" cy="352" rx="130" ry="9" fill="#0b1020" opacity=".2" filter="${s.blur(8)}"/>` +
    line('M150 196L78 148M250 196L322 148', tone.dark, 13) +
    rotor(78, 146, 58) +
    rotor(322, 146, 58) +
    line('M148 226L58 238M252 226L342 238', tone.base, 17) +
    line('M148 222L58 234M252 222L342 234', tone.shine, 3, 'opacity=".8"') +
    rotor(56, 232, 54) +
    rotor(344, 232, 54) +
    line('M62 244V282M338 244V282', tone.dark, 7) +
    disc(62, 262, 3.6, '#4fd67f') +
    disc(338, 262, 3.6, '#ff4d4d') +
    `<path d="M136 194Q146 162 200 160T264 194L272 232Q268 258 200 260T128 232Z" fill="${s.linear(80, [0, tone.shine], [0.3, tone.light], [0.6, tone.base], [1, tone.deep])}"/>` +
    `<path d="M150 216Q200 228 250 216L246 236Q200 246 154 236Z" fill="#15181d"/>` +
    disc(172, 229, 6, '#4a7fd6') +
    disc(228, 229, 6, '#4a7fd6') +
    box(176, 252, 48, 12, 5, '#23272e') +
    box(168, 262, 64, 48, 16, s.linear(60, [0, '#59606c'], [1, '#121419'])) +
    objective(s, 200, 287, 20) +
    print(producer, 200, 196, 13, tone.print)
  );
}
