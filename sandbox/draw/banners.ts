import { bannerSizes, type Campaign, campaigns } from '../seed/campaigns';
import { shopType } from './fonts';
import { example, label } from './product';
import { box, disc, Sheet } from './studio';

interface Shape {
  /** Where the text begins and how wide it may get, with the height of its letters and of the headline's. */
  text?: { x: number; y: number; width: number; size: number; headline: number; isShort?: boolean };
  /** Left edge, top edge and scale of the products, the biggest first. */
  products: [x: number, y: number, scale: number][];
  /** Left edge, lower edge and letters of the price tag. */
  tag?: [x: number, y: number, size: number];
}

/** A phone shows them at half the size, the tall one at a quarter. One without a text is a photograph. */
const SHAPES: Record<string, Shape> = {
  wide: {
    text: { x: 38, y: 66, width: 340, size: 27, headline: 66 },
    products: [
      [352, 16, 0.94],
      [540, 214, 0.46],
      [322, 232, 0.4],
    ],
    tag: [38, 364, 40],
  },
  tall: {
    text: { x: 44, y: 88, width: 560, size: 46, headline: 96, isShort: true },
    products: [[168, 262, 1.1]],
    tag: [44, 656, 62],
  },
  strip: {
    text: { x: 36, y: 58, width: 340, size: 26, headline: 54 },
    products: [
      [424, 10, 0.66],
      [588, 138, 0.34],
      [378, 150, 0.3],
    ],
    tag: [36, 250, 32],
  },
  slim: {
    text: { x: 48, y: 58, width: 520, size: 30, headline: 58 },
    products: [
      [716, 8, 0.66],
      [886, 138, 0.34],
      [650, 150, 0.3],
    ],
    tag: [48, 256, 32],
  },
  photo: {
    products: [
      [120, -4, 0.78],
      [20, 130, 0.44],
      [350, 140, 0.42],
    ],
  },
};

export function campaignBanner(key: string, shapeName: string): string | null {
  const campaign = Object.hasOwn(campaigns, key) ? campaigns[key]! : null;
  const shape = Object.hasOwn(SHAPES, shapeName) ? SHAPES[shapeName]! : null;
  if (!campaign || !shape) return null;

  const s = new Sheet();
  const { products, text, tag } = shape;
  const size = bannerSizes[shapeName]!;
  const [width, height] = size;
  const [ground, light] = campaign.paint;
  const [mainX, mainY, mainScale] = products[0]!;
  const stage =
    box(0, 0, width, height, 0, ground) +
    disc(mainX + 200 * mainScale, mainY + 205 * mainScale, 232 * mainScale, light, 'opacity=".8"');
  // The smaller ones stand in front.
  const drawings = products.slice(0, campaign.products.length).map(([x, y, scale], index) => {
    const [outline, colour] = campaign.products[index]!;
    return `<g transform="translate(${x} ${y}) scale(${scale})">${example(s, outline, colour, key)}</g>`;
  });
  const type = text && tag ? shopType() + words(campaign, text, tag) + priceTag(campaign, tag) : '';
  return s.svg(stage + drawings.join('') + type, size);
}

type Place = NonNullable<Shape['text']>;
type TagPlace = NonNullable<Shape['tag']>;

function words(campaign: Campaign, { x, y, width, size, headline, isShort }: Place, tag: TagPlace): string {
  const { kicker, text, paint } = campaign;
  const ink = paint[2];
  const lines = campaign.headline.filter((line) => line !== undefined);
  const big = Math.min(headline, ...lines.map((line) => width / widthOf(line)));
  const below = y + size * 0.1 + lines.length * big;
  const small = isShort ? [] : wrap(text, width / (size * 0.5));
  const end = campaign.figure ? tag[1] - tag[2] * 1.7 : tag[1];
  const fits = below + size * (0.65 + small.length * 1.25) < end;
  return (
    label(kicker, x, y, size, ink, 600) +
    lines.map((line, index) => label(line, x - 2, y + size * 0.1 + (index + 0.94) * big, big, ink, 800)).join('') +
    (fits ? small : [])
      .map((line, index) => label(line, x, below + size * (1.6 + index * 1.25), size, ink, 500))
      .join('')
  );
}

/** Of bold text, in heights of its letters. */
function widthOf(text: string): number {
  const widths: [RegExp, number][] = [
    [/[ijltfr.,ł ]/, 0.31],
    [/[-−]/, 0.36],
    [/[mw%]/, 0.82],
    [/[A-ZĄĆĘŁŃÓŚŹŻ]/, 0.64],
  ];
  return [...text].reduce((sum, char) => sum + (widths.find(([chars]) => chars.test(char))?.[1] ?? 0.53), 0);
}

function wrap(text: string, letters: number): string[] {
  const lines = [''];
  // Neither a one-letter word may end a line nor a number part from what it counts.
  const bound = text.replace(/(?<= )(\p{L}) /gu, '$1\u00a0').replace(/(\d) /g, '$1\u00a0');
  for (const word of bound.split(' ')) {
    if (`${lines.at(-1)} ${word}`.length > letters) lines.push('');
    lines.push(`${lines.pop()} ${word}`.trim());
  }
  return lines;
}

/** The shop's own mark: a tag with one square corner. */
function priceTag({ figure: text, paint }: Campaign, [x, y, size]: TagPlace): string {
  if (!text) return '';
  const isOnDark = paint[2] === '#ffffff';
  const [paper, ink] = isOnDark ? ['#d3f24a', '#0e1f21'] : ['#0e1f21', '#d3f24a'];
  const [width, height, r] = [(widthOf(text) + 0.8) * size, size * 1.5, size * 0.3];
  const top = y - height;
  return (
    `<path d="M${x} ${y}V${top + r}Q${x} ${top} ${x + r} ${top}H${x + width - r}Q${x + width} ${top} ${x + width} ${top + r}V${y - r}Q${x + width} ${y} ${x + width - r} ${y}Z" fill="${paper}"/>` +
    label(text, x + width / 2, y - size * 0.39, size, ink, 800, 'middle')
  );
}

/** A product in a coloured circle, for the row of round banners. */
export function roundBanner(outline: string, colour: string, index: number): string {
  const s = new Sheet();
  const [inner, outer] = [
    ['#fff3c9', '#ffd45c'],
    ['#ffe1e8', '#ff9db4'],
    ['#dcf7ee', '#7edbbd'],
    ['#dcebff', '#8fbdff'],
    ['#ece1ff', '#b797f5'],
    ['#ffe6d3', '#ffb07a'],
    ['#ffe0ef', '#ff93c4'],
    ['#e7f5cf', '#b3d86a'],
  ][index % 8] as [string, string];
  return s.svg(
    disc(91, 91, 90, s.radial(0.5, 0.4, 0.65, [0, inner], [1, outer])) +
      `<g transform="translate(17 15) scale(.37)">${example(s, outline, colour, 'round')}</g>`,
    [182, 182],
  );
}
