/*
 * Turns a product's data into complete SVG pictures for the gallery and for a turning view. An
 * outline is chosen from family and traits, gets its colours and texts through a Look, and draws
 * on a field of 400 by 400, around which scenes and captions are laid. Each picture has its own
 * Sheet, and its svg call must come last, because it writes out the gradients gathered while
 * drawing. The example function instead draws on a Sheet that the caller owns and finishes.
 */
import { attributeCode, escapeHtml } from '../model/text';
import { rngFor } from '../rng';
import { families } from '../seed/families';
import type { Product, World } from '../world';
import { colours } from './colours';
import { outlines } from './outlines';
import { box, disc, line, type Look, mix, Sheet, toneOf } from './studio';

const SIZE = 400;
/** Photographed without the air beside them. */
const TALL = ['fridge', 'stickVacuum'];
const TALL_WIDTH = 230;

/** What the outline needs to know of a product; all colours of a model look alike but for the paint. */
function lookOf({ producer, model, colour, attributes }: Product): Look {
  // "title" stands for the model. Other names are turned into attribute codes, several values are
  // joined by commas, and a missing attribute gives an empty text.
  const text = (name: string) => (name === 'title' ? model : (attributes[attributeCode(name)]?.join(', ') ?? ''));
  return {
    tone: toneOf(colours[colour]!.hex),
    producer,
    rng: rngFor(producer, model),
    text,
    // Reads the leading number with a decimal comma, so "1,5 l" gives 1.5. Text without a leading
    // number gives NaN, and that, like 0, falls back to the usual size.
    size: (name, usual) => Number.parseFloat(text(name).replace(',', '.')) || usual,
  };
}

/** An air conditioner stands among the fans, and Plus among the gift cards. */
function outlineOf({ family, traits }: Product): string {
  // Traits go before the family, whose own outline would otherwise win.
  if (traits?.plus_months) return 'plus';
  return traits?.needs_installation ? 'airConditioner' : families[family]!.outline;
}

/** The product alone. A set shows all that is in it. */
function cutOut(s: Sheet, world: World, product: Product): string {
  const items = product.set_items?.map(({ product_id }) => world.products[product_id]!) ?? [product];
  // Smaller only when there are several items; a set of one is drawn like a single product.
  const scale = items.length > 1 ? 0.62 : 1;
  return items
    .map((item, index) => {
      // Spreads the items from -28 to 182, so three stand at -28, 77 and 182. A single item must
      // skip the division, which would be 0 / 0. The vertical shift below keeps height 330 in
      // place at either scale (125.4 + 0.62 * 330 = 330), so small items still stand on the
      // ground.
      const x = items.length > 1 ? -28 + (index * 210) / (items.length - 1) : 0;
      const drawing = outlines[outlineOf(item)]!(s, lookOf(item));
      return `<g transform="translate(${x} ${(1 - scale) * 330}) scale(${scale})">${drawing}</g>`;
    })
    .join('');
}

/** The product turned by so many degrees, as far as a flat drawing can be. */
export function turnedPicture(world: World, product: Product, degrees: number, size: [number, number]): string {
  const s = new Sheet();
  const cosine = Math.cos((degrees * Math.PI) / 180);
  // Never narrower than 0.6, as a flat drawing would vanish from the side: 60 degrees gives 0.80.
  // Past 90 the sign turns negative and mirrors the drawing, so 180 gives -1.00.
  const width = (Math.sign(cosine) * (0.6 + 0.4 * Math.abs(cosine))).toFixed(2);
  const turn = `translate(${SIZE / 2}) scale(${width} 1) translate(${-SIZE / 2})`;
  return s.svg(`<g transform="${turn}">${cutOut(s, world, product)}</g>`, size, `0 0 ${SIZE} ${SIZE}`);
}

/** An example of an outline for banners and icons. */
export function example(s: Sheet, outline: string, colour: string, model = ''): string {
  // Here the colour is part of the seed, so it can change the shape as well as the paint. With
  // empty texts and usual sizes, no product data is needed.
  return outlines[outline]!(s, {
    tone: toneOf(colours[colour]!.hex),
    producer: 'Quendrix',
    rng: rngFor(outline, colour, model),
    text: () => '',
    size: (_, usual) => usual,
  });
}

/** The pictures of the gallery: cut out, at home, with its strengths, measured, and from near. */
export function galleryPicture(world: World, product: Product, number: number, size: [number, number]): string | null {
  // Numbers count from 1 up to the product's own number of pictures.
  if (number < 1 || number > product.pictures) return null;
  const s = new Sheet();
  const drawing = cutOut(s, world, product);
  const small = (scale: number, x: number, y: number) =>
    `<g transform="translate(${x} ${y}) scale(${scale})">${drawing}</g>`;
  const view = `0 0 ${SIZE} ${SIZE}`;
  switch (number) {
    // The room, like the page of strengths below, is opaque and must come before the product.
    case 2:
      return s.svg(room(s, product) + small(0.74, 52, 76), size, view);
    case 3:
      return s.svg(strengths(world, product) + small(0.6, 166, 100), size, view);
    case 4:
      return s.svg(small(0.72, 62, 40) + measures(product), size, view);
    // Shows a 190 wide window of the drawing, which enlarges it about twice.
    case 5:
      return s.svg(drawing, size, '110 50 190 190');
    default:
      // For tall outlines the width asked for is ignored: a height of 800 gives 460 by 800, and
      // the view is cut by 85 on both sides to match.
      if (!TALL.includes(outlineOf(product))) return s.svg(drawing, size, view);
      return s.svg(
        drawing,
        [(size[1] * TALL_WIDTH) / SIZE, size[1]],
        `${(SIZE - TALL_WIDTH) / 2} 0 ${TALL_WIDTH} ${SIZE}`,
      );
  }
}

function room(s: Sheet, { product_id: id }: Product): string {
  // The id settles the room, so a product keeps the same one: id 6 gets the third pair.
  const [wall, floor] = [
    ['#e9dfd2', '#b98f68'],
    ['#d7e2e0', '#a08a73'],
    ['#e6dbe4', '#8d7a78'],
    ['#dfe5ee', '#9c8f82'],
  ][id % 4] as [string, string];
  const leaf = (angle: number, length: number) =>
    `<path d="M356 300q-14 ${-length / 2} 0 ${-length}q14 ${length / 2} 0 ${length}z" fill="#4f7d57" transform="rotate(${angle} 356 300)"/>`;
  // The strip at 294 hides the seam between wall and floor, and the pot comes last to cover the
  // roots of the leaves.
  return (
    box(0, 0, SIZE, 300, 0, s.linear(60, [0, mix(wall, '#ffffff', 0.5)], [1, wall])) +
    box(0, 300, SIZE, 100, 0, s.linear(90, [0, floor], [1, mix(floor, '#ffffff', 0.3)])) +
    box(0, 294, SIZE, 7, 0, mix(wall, '#ffffff', 0.6)) +
    `<path d="M30 0H150L60 300H-60Z" fill="#fff" opacity=".25"/>` +
    box(290, 40, 74, 92, 2, '#ffffff') +
    box(297, 47, 60, 78, 1, mix(wall, '#4a6fa0', 0.4)) +
    disc(327, 84, 17, mix(wall, '#f0a35e', 0.7)) +
    [-58, -32, -8, 18, 44].map((angle, index) => leaf(angle, 84 + (index % 3) * 18)).join('') +
    `<path d="M334 296h44l-6 46h-32z" fill="${mix(wall, '#b4552e', 0.7)}"/>`
  );
}

function strengths(world: World, product: Product): string {
  const { filters } = world.categories[product.category]!;
  // Takes the first three in the category's order. Yes, no and missing values say little without
  // their question, and leaving out the missing ones is what lets the rows below rely on a value.
  const chosen = filters
    .filter(
      (code) =>
        !['producent', 'kolor'].includes(code) && !['Tak', 'Nie', undefined].includes(product.attributes[code]?.[0]),
    )
    .slice(0, 3);
  // Long values shrink to fit: up to 11 characters keep size 22, while 20 characters get 260 / 20
  // = 13.
  const rows = chosen.map((code, index) => {
    const y = 118 + index * 84;
    const value = product.attributes[code]!.join(', ');
    return (
      label(world.attributes[code]!.name, 26, y, 11, '#5c6470') +
      label(value, 26, y + 24, Math.min(22, 260 / value.length), '#14171c', 800) +
      line(`M26 ${y + 38}H150`, '#ffb800', 3)
    );
  });
  return (
    box(0, 0, SIZE, SIZE, 0, '#f4f5f7') +
    disc(300, 220, 150, '#e6e9ee') +
    label(product.producer, 26, 62, 24, '#14171c', 800) +
    rows.join('')
  );
}

function measures({ attributes }: Product): string {
  // Expects text like "60 x 180 x 65 cm", with the unit once at the end. The rulers stay in place
  // whatever the numbers.
  const text = attributes[attributeCode('Wymiary (szer. x wys. x gł.)')]?.[0] ?? '';
  const [width, height, depth] = text.replace(' cm', '').split(' x ');
  const colour = '#5c6470';
  return (
    line('M72 352H328M72 346v12M328 346v12', colour, 1.6) +
    label(`${width} cm`, 200, 372, 14, colour, 600, 'middle') +
    line('M36 54V318M30 54h12M30 318h12', colour, 1.6) +
    `<g transform="rotate(-90 24 186)">${label(`${height} cm`, 24, 186, 14, colour, 600, 'middle')}</g>` +
    line('M340 318l34 -26M338 312l5 11M371 287l6 11', colour, 1.6) +
    label(`${depth} cm`, 350, 340, 13, colour, 600, 'middle')
  );
}

export function label(
  text: string,
  x: number,
  y: number,
  size: number,
  colour: string,
  weight = 600,
  anchor = 'start',
): string {
  // Escapes the text, since a bare "&" or "<" from product data would break the SVG.
  return `<text x="${x}" y="${y}" font-family="Inter,'Helvetica Neue',Helvetica,Arial,sans-serif" font-size="${size.toFixed(1)}" font-weight="${weight}" text-anchor="${anchor}" fill="${colour}">${escapeHtml(text)}</text>`;
}
