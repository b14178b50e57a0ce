import type { Product } from '../../world';
import { linesOf, RETAILER, type Basket } from './basket';

/** A size of box that a way of delivery has. Lengths are millimetres, weights grams. */
interface Box {
  id: number;
  name: string;
  code: string;
  outer_width: number;
  outer_length: number;
  outer_depth: number;
  empty_weight: number;
  inner_width: number;
  inner_length: number;
  inner_depth: number;
  max_weight: number;
  min_width: number;
  qty_available: number;
}

export interface PackedProduct {
  width: number;
  length: number;
  depth: number;
  weight: number;
  /** Also tells which product is an exception. */
  description: string;
  keep_flat: boolean;
}

/** In the order of the table: how many there are, and how many an order may take. */
const BOXES: { transport: string; available: number; maximum: number; box: Box }[] = [
  {
    transport: 'Paczkomat InPost',
    available: 3,
    maximum: 2,
    box: box(1, 'Skrytka C', 'INPOST-C', [380, 640, 410], 25),
  },
  { transport: 'Automat QX Box', available: 6, maximum: 1, box: box(2, 'Skrytka M', 'QXBOX-M', [190, 380, 640], 15) },
];

/** How the cart's goods go into the boxes of each way of delivery that has any. */
export function packBoxes(basket: Basket) {
  const pieces = linesOf(basket, RETAILER)
    .filter(({ product }) => !product.traits?.electronic)
    .flatMap(({ product, quantity }) => Array.from({ length: quantity }, () => product));
  return BOXES.map(({ transport, available, maximum, box: size }) => {
    const packed: { box_weight: number; packed_items: PackedProduct[] }[] = [];
    const left: PackedProduct[] = [];
    const room = size.inner_width * size.inner_length * size.inner_depth;
    const volume = (items: PackedProduct[]) => items.reduce((sum, it) => sum + it.width * it.length * it.depth, 0);
    for (const product of pieces) {
      const item = packedProduct(product);
      const target = packed.find(
        ({ box_weight: weight, packed_items: items }) =>
          volume([...items, item]) <= room && weight + item.weight <= size.max_weight,
      );
      if (!fits(item, size) || (!target && packed.length === Math.min(available, maximum))) left.push(item);
      else if (target) {
        target.packed_items.push(item);
        target.box_weight += item.weight;
      } else packed.push({ box_weight: size.empty_weight + item.weight, packed_items: [item] });
    }
    const bulky = pieces.filter(({ traits }) => traits?.bulky);
    return {
      transport_type_name: transport,
      box_size: size,
      available_box_count: available,
      maximum_box_count: maximum,
      ...(left.length > 0 && { info: `Nie mieści się: ${left.length}` }),
      products_to_pack: pieces.map(packedProduct),
      // People pack these, whatever the sizes say.
      exception_products_to_pack: bulky.map(packedProduct),
      packed_box_list: packed,
      not_packed_products: [left],
    };
  });
}

function packedProduct({ product_id: id, name, traits }: Product): PackedProduct {
  const side = (shortest: number, step: number) => shortest + ((id * step) % 7) * 20;
  const [width, length, depth] = traits?.bulky ? [600, 850, 600] : [side(90, 3), side(160, 5), side(40, 2)];
  return {
    width,
    length,
    depth,
    weight: traits?.bulky ? 62_000 : 300 + ((id * 11) % 9) * 250,
    description: name,
    keep_flat: depth < 60,
  };
}

function fits(item: PackedProduct, { inner_width, inner_length, inner_depth, max_weight }: Box): boolean {
  const sides = [item.width, item.length, item.depth].sort((a, b) => a - b);
  const inner = [inner_width, inner_length, inner_depth].sort((a, b) => a - b);
  return item.weight <= max_weight && sides.every((side, index) => side <= inner[index]!);
}

function box(id: number, name: string, code: string, [width, length, depth]: number[], kilograms: number): Box {
  return {
    id,
    name,
    code,
    outer_width: width! + 6,
    outer_length: length! + 6,
    outer_depth: depth! + 6,
    empty_weight: 0,
    inner_width: width!,
    inner_length: length!,
    inner_depth: depth!,
    max_weight: kilograms * 1000,
    min_width: 0,
    qty_available: 40,
  };
}
