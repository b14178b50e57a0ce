/*
 * Draws the shop's small printed marks: producers' wordmarks, energy arrows, full energy labels
 * and promotion emblems. Each function builds its own sheet and returns finished SVG. Lookups that
 * find nothing return null, except the arrow, which draws whatever class it is given. The arrow
 * and the full label share one row of class colours, so a change there shows in both.
 */
import { slug } from '../model/text';
import { type LogoStyle, producers } from '../seed/producers';
import type { Product, World } from '../world';
import { label } from './product';
import { box, Sheet } from './studio';

const WORDMARKS: Record<LogoStyle, string> = {
  light: 'font-weight="300" letter-spacing="3" font-family="Helvetica Neue,Helvetica,Arial,sans-serif"',
  heavy: 'font-weight="900" letter-spacing="-1.5" font-family="Arial Black,Helvetica,Arial,sans-serif"',
  wide: 'font-weight="700" letter-spacing="7" font-family="Helvetica Neue,Helvetica,Arial,sans-serif"',
  serif: 'font-weight="600" letter-spacing="1" font-family="Georgia,Times New Roman,serif"',
  script: 'font-weight="600" font-style="italic" font-family="Georgia,Times New Roman,serif"',
  italic: 'font-weight="900" font-style="italic" letter-spacing="-.5" font-family="Helvetica,Arial,sans-serif"',
};

/**
 * Picked by the producer's place in the list times five, modulo six: places 0, 1 and 2 get inks 0,
 * 5 and 4. Neighbours differ, and six producers pass before an ink returns. Reordering the
 * producers therefore recolours their logos.
 */
const INKS = ['#12151b', '#12469b', '#b3202b', '#0d6b4f', '#5a2d91', '#c4570d'];

export function producerLogo(name: string): string | null {
  const index = producers.findIndex((producer) => slug(producer.name) === name);
  if (index < 0) return null;
  const { name: text, logo } = producers[index]!;
  const written = logo === 'wide' || logo === 'heavy' ? text.toUpperCase() : text;
  // Long names shrink to fit the width of 220. The wide style has less room per letter because of
  // its spacing: ten letters give 230 / 10 = 23, while seven in another style would give 41 and
  // stop at 38.
  const size = Math.min(38, (logo === 'wide' ? 230 : 290) / written.length);
  return new Sheet().svg(
    `<text x="110" y="${50 + size * 0.34}" text-anchor="middle" font-size="${size.toFixed(1)}" fill="${INKS[(index * 5) % INKS.length]}" ${WORDMARKS[logo]}>${written}</text>`,
    [220, 100],
  );
}

/**
 * From best to worst, one for each of the seven rows of a label. The position is what counts, not
 * the letter.
 */
const CLASSES = ['#00a14b', '#4fb848', '#bfd730', '#fff200', '#fbb814', '#f36f21', '#e3242b'];

/** The arrow of one energy class, as filters and tiles show it. */
export function energyArrow(energyClass: string): string {
  // The longest ending goes first. Were "-plus" replaced before it, "a-plus-plus" would become
  // "a+-plus" and keep its tail.
  const text = energyClass
    .replace('-plus-plus-plus', '+++')
    .replace('-plus-plus', '++')
    .replace('-plus', '+')
    .toUpperCase();
  // Any plus takes the first colour, and a plain letter goes by its place, so C has index 2. A
  // letter outside A to G finds nothing and takes the last colour.
  const colour = text.includes('+') ? CLASSES[0]! : (CLASSES['ABCDEFG'.indexOf(text)] ?? CLASSES[6]!);
  return new Sheet().svg(
    `<path d="M2 2H58L78 24L58 46H2Z" fill="${colour}"/>${label(text, 30, 35, text.length > 2 ? 20 : 30, '#ffffff', 800, 'middle')}`,
    [80, 48],
  );
}

/** The label that the law wants shown: all classes, and the product's own. */
export function energyLabel(world: World, product: Product): string | null {
  const [own] = product.attributes.klasa_energetyczna ?? [];
  if (!own) return null;
  const s = new Sheet();
  // A class with a plus belongs to the scale from A+++ to D, a plain letter to the one from A to
  // G.
  const letters = own.includes('+') ? ['A+++', 'A++', 'A+', 'A', 'B', 'C', 'D'] : [...'ABCDEFG'];
  // A class that its scale lacks still gets the rows from A to G, but no marker, as no row equals
  // it.
  const scale = letters.includes(own) ? letters : [...'ABCDEFG'];
  // Rows step down by 42 and grow by 22. The last starts at 390 and its tip reaches 276, short of
  // the marker's point at 294 and of the rule at 446.
  const rows = scale.map((letter, index) => {
    const y = 138 + index * 42;
    const width = 96 + index * 22;
    const arrow = `<path d="M30 ${y}H${30 + width}L${48 + width} ${y + 17}L${30 + width} ${y + 34}H30Z" fill="${CLASSES[index]}"/>`;
    const marker =
      letter === own
        ? `<path d="M380 ${y - 6}H316L294 ${y + 17}L316 ${y + 40}H380Z" fill="#14171c"/>${label(own, 346, y + 30, own.length > 2 ? 24 : 38, '#ffffff', 800, 'middle')}`
        : '';
    return arrow + label(letter, 42, y + 26, 23, '#ffffff', 800) + marker;
  });
  // At most three facts, in the order of the product's attributes, each with its first value.
  // Every code chosen here must also be in `world.attributes`, or reading its name throws.
  const facts = Object.entries(product.attributes)
    .filter(([code]) => /energii|wody|halasu|pojemnosc|ladownosc|przekatna/.test(code))
    .slice(0, 3)
    .map(([code, values], index) =>
      label(`${world.attributes[code]!.name}: ${values[0]}`, 30, 486 + index * 30, 17, '#14171c', 500),
    );
  return s.svg(
    box(0, 0, 400, 600, 10, '#ffffff') +
      box(6, 6, 388, 588, 8, 'none', 'stroke="#1d4f9c" stroke-width="5"') +
      `<path d="M6 14Q6 6 14 6H386Q394 6 394 14V64H6Z" fill="#1d4f9c"/>` +
      label('ENERGIA', 200, 48, 34, '#ffffff', 800, 'middle') +
      label(product.producer, 30, 98, 20, '#14171c', 700) +
      label(product.model, 370, 98, 17, '#14171c', 500, 'end') +
      box(30, 112, 340, 2, 0, '#14171c') +
      rows.join('') +
      box(30, 446, 340, 2, 0, '#14171c') +
      facts.join(''),
    [400, 600],
  );
}

/** The small mark of a promotion. */
export function emblem(world: World, actionId: number): string | null {
  const promotion = world.promotions[actionId];
  if (!promotion) return null;
  const { kind, name, discount } = promotion;
  // Percentages are shown as they are, other discounts are divided by 100: 5000 reads "-50 zł".
  // Without a discount this stays empty and the emblem says "+1".
  const off =
    discount && (discount.type === 'percentage_discount' ? `-${discount.value}%` : `-${discount.value / 100} zł`);
  const s = new Sheet();
  const colour = { code: '#e4312b', plus: '#5a2d91', gift: '#0d6b4f' }[kind];
  // The name isn't measured but allowed 11 for each letter, so ten letters give a width of 206.
  const width = 96 + name.length * 11;
  return s.svg(
    box(0, 0, width, 56, 12, '#f4f5f7') +
      box(0, 0, 78, 56, 12, s.linear(60, [0, colour], [1, '#14171c'])) +
      label(off ?? '+1', 39, 36, off && off.length > 4 ? 17 : 22, '#ffffff', 800, 'middle') +
      label(name, 90, 35, 18, '#14171c', 700),
    [width, 56],
  );
}
