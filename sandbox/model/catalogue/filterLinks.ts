/*
 * Writes a chosen filter value into a category's link as one more path segment, and reads such
 * segments back into attribute and value ids.
 */
import type { Category, World } from '../../world';
import { slug } from '../text';

/** "/pralki/producent:wolta/kolor:bialy" is a category with these values chosen. */
export function filterLink({ link }: Category, attribute: string, value: string): string {
  return `${link.replace(/\/$/, '')}/${attribute}:${slug(value)}`;
}

/** The path before the filters, and what these choose. */
export function readFilterLink(world: World, path: string) {
  // In "/pralki/kolor:bialy" the first segment with a colon starts at 7, so the base is "/pralki".
  const start = path.search(/\/[^/]+:/);
  if (start < 0) return { base: path, filters: [] };
  const filters = path
    .slice(start + 1)
    .split('/')
    .flatMap((choice) => {
      const [code, valueSlug] = choice.split(':');
      const attribute = Object.values(world.attributes).find((candidate) => candidate.code === code);
      // Compares slugs, as the link lacks the value's own text; what matches nothing is dropped.
      const value = Object.entries(attribute?.values ?? {}).find(([text]) => slug(text) === valueSlug);
      return value
        ? { product_attribute_id: attribute!.id, product_attribute_value_id: value[1], valueSlug: valueSlug! }
        : [];
    });
  return { base: path.slice(0, start), filters };
}
