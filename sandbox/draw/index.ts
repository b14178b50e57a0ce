/*
 * Turns a picture's address into SVG text. The address gives a size and is then tried against a
 * table of patterns, whose captured groups become the arguments of the matching drawing function.
 * Entries look up the world or check names before they draw, and an unknown product, outline or
 * colour ends in null, not in an exception. Several entries ignore the size from the address,
 * because their pictures have dimensions of their own.
 */
import type { World } from '../world';
import { campaignBanner, roundBanner } from './banners';
import { colours } from './colours';
import { emblem, energyArrow, energyLabel, producerLogo } from './labels';
import { outlines } from './outlines';
import { bankLogo, paymentIcon } from './payments';
import { example, galleryPicture, turnedPicture } from './product';
import { shield } from './shields';
import { Sheet } from './studio';
import { giftWrap } from './wraps';

export { drawTile } from './tiles';

type Size = [width: number, height: number];
/**
 * The parts are the groups of the pattern, in order and still text. An optional group that matched
 * nothing arrives as undefined, whatever the type says.
 */
type Draw = (world: World, size: Size, ...parts: string[]) => string | null;

/** By the end of the address; what comes before it are the store's ways to say size and format. */
const PICTURES: [RegExp, Draw][] = [
  [
    /images\/\d{2}\/(\d+)\/(\d+)\.svg$/,
    (world, size, id, number) => {
      // The two-digit folder is matched but not captured: images/12/345/2.svg asks for picture 2
      // of product 345.
      const product = world.products[Number(id)];
      return product ? galleryPicture(world, product, Number(number), size) : null;
    },
  ],
  [
    /turns\/(\d+)\/(\d+)\.svg$/,
    (world, size, id, degrees) => {
      const product = world.products[Number(id)];
      return product ? turnedPicture(world, product, Number(degrees), size) : null;
    },
  ],
  [/banners\/(\w+)-(\w+)\.svg$/, (_world, _size, key, shape) => campaignBanner(key!, shape!)],
  [
    /round\/(\w+)-(\w+)-(\d)\.svg$/,
    (_world, _size, outline, colour, index) =>
      isKnown(outline!, colour!) ? roundBanner(outline!, colour!, Number(index)) : null,
  ],
  [
    /categories\/(\w+?)(?:-(\w+))?\.svg$/,
    (_world, size, outline, other) => {
      // Without a second outline the first is checked twice, so one test serves both forms of the
      // address.
      if (![outline!, other || outline!].every((it) => isKnown(it))) return null;
      const s = new Sheet();
      const draw = (it: string) => example(s, it, ICON_COLOURS[it] ?? 'graphite', 'icon');
      // The second outline is painted first, smaller and to the upper right, so that the first
      // stands in front of it.
      const pair = () =>
        `<g transform="translate(170 60) scale(.6)">${draw(other!)}</g><g transform="translate(-10 100) scale(.7)">${draw(outline!)}</g>`;
      // The drawing keeps its own field of 400 by 400, which the view box fits to whatever size
      // was asked for.
      return s.svg(other ? pair() : draw(outline!), size, '0 0 400 400');
    },
  ],
  [/payments\/bank-(mark-)?(\d+)\.svg$/, (_world, _size, mark, id) => bankLogo(Number(id), Boolean(mark))],
  [/payments\/(\w+)\.svg$/, (_world, _size, name) => paymentIcon(name!)],
  [
    /devices\/(\w+)-(\w+)\.svg$/,
    (_world, size, outline, colour) => {
      if (!isKnown(outline!, colour!)) return null;
      const s = new Sheet();
      return s.svg(example(s, outline!, colour!, 'icon'), size, '0 0 400 400');
    },
  ],
  [
    /wraps\/(\w+)-(\w+)\.svg$/,
    (_world, _size, paper, ribbon) =>
      [paper!, ribbon!].every((it) => it in colours) ? giftWrap(paper!, ribbon!) : null,
  ],
  [/shields\/(\w+)-(\w+)\.svg$/, (_world, _size, sign, colour) => shield(sign!, colour!)],
  [/logos\/([\w-]+)\.svg$/, (_world, _size, name) => producerLogo(name!)],
  [/emblems\/(\d+)\.svg$/, (world, _size, id) => emblem(world, Number(id))],
  [/ikony_class_new\/([\w-]+)\.svg$/, (_world, _size, energyClass) => energyArrow(energyClass!)],
  [
    /labels\/(\d+)\.svg$/,
    (world, _size, id) => {
      const product = world.products[Number(id)];
      return product ? energyLabel(world, product) : null;
    },
  ],
];

/** Not every product is told by its outline alone. */
const ICON_COLOURS: Record<string, string> = {
  washer: 'white',
  dryer: 'white',
  fridge: 'inox',
  standMixer: 'red',
  kettle: 'red',
  stickVacuum: 'purple',
  robotVacuum: 'white',
  laptop: 'silver',
  phone: 'blue',
  watch: 'orange',
  hairDryer: 'pink',
  speaker: 'blue',
  gamepad: 'white',
  mower: 'green',
  iron: 'blue',
  message: 'green',
  headset: 'blue',
  book: 'orange',
  giftCard: 'red',
};

/**
 * The default colour is a known one, so a call with an outline alone tests just that. `hasOwn`
 * keeps out inherited names such as "constructor".
 */
function isKnown(outline: string, colour = 'black'): boolean {
  return Object.hasOwn(outlines, outline) && Object.hasOwn(colours, colour);
}

/**
 * The SVG text of any picture address of the shop, or null when there is no such picture. The filter in the
 * address sizes it: "gallery_545_400" gives 545 by 400.
 */
export function drawPicture(world: World, address: string): string | null {
  const [, width, height] = /_(\d+)_(\d+)(?:_alpha)?\//.exec(address) ?? [];
  const size: Size = [Number(width ?? 800), Number(height ?? 800)];
  // The first pattern that matches decides: when its drawing gives null, no later one is tried.
  for (const [pattern, draw] of PICTURES) {
    const match = pattern.exec(address);
    if (match) return draw(world, size, ...match.slice(1));
  }
  return null;
}
