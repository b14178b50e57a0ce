import { catalogueOf } from '../model/catalogue/catalogue';
import type { Category, Menu, MenuItem, Offer, World } from '../world';
import { placeRecord } from './content';

/** The members that a node of the category tree and one of the shop's other menus share. */
interface MenuNode {
  id: number;
  name: string;
  original_name: string;
  link: string;
  icon: string;
  attributes: { code: string; value: string }[];
  /** By which the menus of landing pages say where an entry leads. */
  redirect?: { url: string };
  /** Of the entry above; the uppermost have none. */
  parent_id?: number | null;
  level?: number;
  children: MenuNode[];
}

interface CategoryNode extends MenuNode {
  /** 0 for a department. */
  level: number;
  product_count: number;
  children: CategoryNode[];
}

/**
 * A category with as many levels below it as wanted; -1 for all. With counts by category it tells these, and
 * leaves out what has none.
 */
export function categoryNode(
  world: World,
  category: Category,
  levels = -1,
  counts?: Map<number, number>,
): CategoryNode {
  const { id, name, link, icon, settings } = category;
  const { childrenOf, pathTo, productsOf } = catalogueOf(world);
  const children = levels === 0 ? [] : childrenOf(id).filter((child) => counts?.has(child.id) ?? true);
  return {
    id,
    name,
    original_name: name,
    link,
    icon,
    level: pathTo(id).length - 2,
    product_count: counts ? (counts.get(id) ?? 0) : productsOf(id).length,
    attributes: Object.entries(settings).map(([code, value]) => ({ code, value })),
    children: children.map((child) => categoryNode(world, child, levels - 1, counts)),
  };
}

/** The part of the category tree that holds these offers, with how many. */
export function countedCategories(world: World, offers: Offer[]): CategoryNode[] {
  const { root, pathTo } = catalogueOf(world);
  const counts = new Map<number, number>();
  for (const { product_id } of offers) {
    for (const { id } of pathTo(world.products[product_id].category)) counts.set(id, (counts.get(id) ?? 0) + 1);
  }
  return [categoryNode(world, root, -1, counts)];
}

export function menuRecord({ id, name, places, children }: Menu, levels = -1) {
  return {
    id,
    name,
    link: '',
    places: places.map(placeRecord),
    children_ids: idsBelow(children),
    children: levels === 0 ? [] : children.map((child) => menuNode(child, levels - 1)),
  };
}

function idsBelow(items: MenuItem[]): number[] {
  return items.flatMap(({ id, children }) => [id, ...idsBelow(children)]);
}

function menuNode({ children, ...item }: MenuItem, levels: number, parent?: number, level = 1): MenuNode {
  return {
    ...item,
    parent_id: parent ?? null,
    level,
    original_name: item.name,
    redirect: { url: item.link },
    children: levels === 0 ? [] : children.map((child) => menuNode(child, levels - 1, item.id, level + 1)),
  };
}
