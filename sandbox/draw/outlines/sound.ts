/*
 * Draws speakers and headphones as SVG fragments on a 400 by 400 field. A speaker's body is picked
 * with the look's random generator, while headphones follow an attribute's text. Both take their
 * metal and plastic from the tone and register gradients and clips on the shared Sheet, so the
 * fragment belongs in that Sheet's document. Shapes are joined back to front: shadow and body come
 * before the details that lie on them.
 */
import { pick } from '../../rng';
import { box, disc, line, type Look, print, type Sheet } from '../studio';

/** Woven cloth: crossing lines that only show from near. */
function cloth(s: Sheet, x: number, y: number, width: number, height: number, colour: string): string {
  // One step for every 6 units of width plus height, since a stroke leans sideways by the full
  // height. For the can, 176 by 290, that is 466 / 6, rounded up to 78 steps, with starts from
  // -178 to 284. Strokes run past the left and right edges, so callers put the cloth in a clipped
  // group.
  const lines = Array.from({ length: Math.ceil((width + height) / 6) }, (_, index) => {
    const at = x - height + index * 6;
    return `M${at} ${y + height}l${height} ${-height}M${at} ${y}l${height} ${height}`;
  });
  return line(lines.join(''), colour, 0.9, 'opacity=".2"');
}

export function speaker(s: Sheet, look: Look): string {
  const { tone, producer, rng } = look;
  // Draws once from the generator. The order and number of the names matter: changing them can
  // give the same model another body.
  const shape = pick(rng, ['can', 'roll', 'cube'] as const);
  const cap = (x: number, y: number, rx: number, ry: number) =>
    `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${s.linear(60, [0, '#505763'], [1, '#101216'])}"/>` +
    `<ellipse cx="${x}" cy="${y}" rx="${rx * 0.72}" ry="${ry * 0.72}" fill="none" stroke="#7f8896" stroke-width="1.5"/>`;
  if (shape === 'can') {
    // The same path as the body below, so the cloth ends exactly at its edge. Change both
    // together.
    const inside = s.clip('<path d="M112 72V330Q112 352 200 354T288 330V72Z"/>');
    return (
      s.shadow(200, 358, 200) +
      `<path d="M112 72V330Q112 352 200 354T288 330V72Z" fill="${s.round(tone)}"/>` +
      `<g clip-path="${inside}">${cloth(s, 112, 72, 176, 290, '#000')}</g>` +
      `<path d="M112 318V330Q112 352 200 354T288 330V318Q286 338 200 340T112 318Z" fill="#17191e"/>` +
      cap(200, 72, 88, 20) +
      line('M190 72h20M200 66v12', '#e8ecf1', 3) +
      box(180, 170, 40, 88, 8, tone.deep, 'opacity=".35"') +
      print(producer, 200, 219, 13, tone.shine, 'transform="rotate(-90 200 214)"')
    );
  }
  if (shape === 'roll') {
    // Only the geometry of a clip counts, so the black fill never shows.
    const inside = s.clip(box(44, 136, 312, 150, 66, '#000'));
    return (
      line('M70 150Q200 40 330 150', tone.deep, 9) +
      line('M70 148Q200 38 330 148', tone.light, 3) +
      s.shadow(200, 300, 320) +
      box(44, 136, 312, 150, 66, s.linear(90, [0, tone.dark], [0.2, tone.shine], [0.45, tone.base], [1, tone.deep])) +
      `<g clip-path="${inside}">${cloth(s, 44, 136, 312, 150, '#000')}</g>` +
      `<ellipse cx="72" cy="211" rx="24" ry="62" fill="${s.linear(90, [0, '#4b525e'], [1, '#111317'])}"/>` +
      `<ellipse cx="328" cy="211" rx="24" ry="62" fill="${s.linear(90, [0, '#4b525e'], [1, '#111317'])}"/>` +
      disc(72, 211, 14, tone.base) +
      disc(328, 211, 14, tone.base) +
      box(128, 186, 144, 50, 10, tone.deep, 'opacity=".4"') +
      print(producer, 200, 219, 24, tone.shine)
    );
  }
  // The cube, for whatever is neither can nor roll.
  return (
    s.shadow(200, 346, 260) +
    box(76, 78, 248, 264, 46, s.linear(30, [0, tone.light], [0.35, tone.base], [1, tone.deep])) +
    `<g clip-path="${s.clip(box(90, 92, 220, 236, 36, '#000'))}">${box(90, 92, 220, 236, 0, tone.dark, 'opacity=".5"')}${cloth(s, 90, 92, 220, 236, '#000')}</g>` +
    disc(200, 196, 74, s.linear(60, [0, tone.light], [1, tone.deep])) +
    disc(200, 196, 66, s.radial(0.4, 0.35, 0.7, [0, '#6b7380'], [0.6, '#252a32'], [1, '#0c0e12'])) +
    disc(200, 196, 26, s.radial(0.4, 0.3, 0.8, [0, '#aeb6c1'], [1, '#30363f'])) +
    print(producer, 200, 306, 13, tone.shine)
  );
}

export function headphones(s: Sheet, look: Look): string {
  // Compares the whole text, so a missing attribute, or several values joined by commas, gives the
  // over-ear kind.
  return look.text('Typ słuchawek') === 'Dokanałowe' ? earbuds(s, look) : overEar(s, look);
}

function overEar(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // Mirrors one cup to both sides: x is 88 or 312, the ends of the band. The dark cushion is
  // shifted 20 towards the head, to 108 or 292, and the shell 4 away from it. Gradient angles 20
  // and 160 mirror each other too, so both shells shine on the inner side.
  const cup = (side: -1 | 1) => {
    const x = 200 + side * 112;
    return (
      `<g transform="rotate(${side * -6} ${x} 258)">` +
      `<ellipse cx="${x - side * 20}" cy="258" rx="34" ry="66" fill="${s.linear(0, [0, '#565d69'], [0.5, '#2a2f37'], [1, '#121419'])}"/>` +
      `<ellipse cx="${x + side * 4}" cy="256" rx="40" ry="70" fill="${s.linear(side > 0 ? 20 : 160, [0, tone.shine], [0.35, tone.light], [0.65, tone.base], [1, tone.deep])}"/>` +
      `<ellipse cx="${x + side * 10}" cy="254" rx="28" ry="54" fill="${s.linear(60, [0, tone.light], [0.5, tone.base], [1, tone.dark])}" stroke="${tone.dark}" stroke-width="1"/>` +
      '</g>'
    );
  };
  // The wider dark stroke leaves a rim around the band, and the cups come after the band to hide
  // its ends.
  return (
    s.shadow(200, 346, 280) +
    line('M88 214C76 20 324 20 312 214', tone.deep, 28) +
    line(
      'M88 212C78 26 322 26 312 212',
      s.linear(0, [0, tone.dark], [0.25, tone.shine], [0.5, tone.base], [1, tone.deep]),
      24,
    ) +
    line('M112 150C134 66 266 66 288 150', '#1b1e24', 12, 'opacity=".75"') +
    line('M84 178V214M316 178V214', '#d5dae0', 9) +
    line('M82 178V214M314 178V214', '#ffffff', 3) +
    cup(-1) +
    cup(1) +
    print(producer, 200, 62, 9, tone.print)
  );
}

function earbuds(s: Sheet, look: Look): string {
  const { tone, producer } = look;
  // The tip sits 26 towards the middle, at 164 for the left bud and 236 for the right, so the two
  // face each other. Turning by 14 degrees around a point near the head swings the stems inwards.
  const bud = (x: number, side: -1 | 1) =>
    `<g transform="rotate(${side * 14} ${x} 120)">` +
    box(x - 9, 112, 18, 76, 9, s.linear(0, [0, tone.shine], [0.4, tone.light], [1, tone.dark])) +
    `<ellipse cx="${x}" cy="104" rx="30" ry="27" fill="${s.radial(0.35, 0.3, 0.8, [0, tone.shine], [0.5, tone.base], [1, tone.deep])}"/>` +
    `<ellipse cx="${x - side * 26}" cy="98" rx="13" ry="17" fill="${s.linear(0, [0, '#6b7380'], [1, '#23272e'])}"/>` +
    box(x - 3, 126, 6, 22, 3, tone.deep, 'opacity=".55"') +
    disc(x, 182, 2.6, '#52d6ff') +
    '</g>';
  return (
    s.shadow(200, 360, 260) +
    bud(138, -1) +
    bud(262, 1) +
    box(92, 216, 216, 140, 58, s.linear(75, [0, tone.shine], [0.3, tone.light], [0.6, tone.base], [1, tone.deep])) +
    line('M94 262Q200 274 306 262', tone.deep, 2.2, 'opacity=".7"') +
    `<path d="M120 236Q150 222 230 222" fill="none" stroke="#fff" stroke-width="6" stroke-linecap="round" opacity=".5"/>` +
    disc(200, 292, 3.4, '#5fe08e') +
    print(producer, 200, 322, 13, tone.print)
  );
}
