import { families } from '../seed/families';
import type { Product, World } from '../world';

/** The text of the product page: the family's story, told with this product's values. */
export function describe(world: World, product: Product): string {
  if (product.description) return product.description;
  const valueOf = (name: string) =>
    Object.entries(product.attributes)
      .find(([code]) => world.attributes[code]!.name === name)?.[1]
      .join(', ') ?? '';
  const sections = families[product.family]!.story.filter(
    ([, , needed]) => !needed || !['', 'Nie', 'Brak'].includes(valueOf(needed)),
  ).map(([title, text], index) => {
    const picture = index === 0 && product.pictures > 1 ? `<img src="${pictureOf(product, 2)}" alt="">` : '';
    return `<section><h3>${title}</h3>${picture}<p>${text.replace(/\{(.+?)\}/g, (_, name) => valueOf(name))}</p></section>`;
  });
  return sections.join('');
}

/** The path of a picture in the media store; the app or the page puts the address before it. */
export function picturePath({ product_id }: Product, number: number): string {
  return `images/${String(product_id % 100).padStart(2, '0')}/${product_id}/${number}.svg`;
}

export function pictureOf(product: Product, number: number): string {
  return `/media/cache/gallery/${picturePath(product, number)}`;
}
