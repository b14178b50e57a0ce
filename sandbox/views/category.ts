import { catalogueOf } from '../model/catalogue';
import type { Category, Menu, MenuItem, Offer, World } from '../world';

/** The members that a node of the category tree and one of the shop's other menus share. */
export interface MenuNode {
  id: number;
  name: string;
  original_name: string;
  link: string;
  icon: string;
  attributes: { code: string; value: string }[];
  children: MenuNode[];
}

/** A category with as many levels below it as wanted; -1 for all. */
export function categoryNode(world: World, category: Category, levels = -1): MenuNode {
  const { id, name, link, icon, settings } = category;
  const children = levels === 0 ? [] : catalogueOf(world).childrenOf(id);
  return {
    id,
    name,
    original_name: name,
    link,
    icon,
    attributes: Object.entries(settings).map(([code, value]) => ({ code, value })),
    children: children.map((child) => categoryNode(world, child, levels - 1)),
  };
}

export function menuRecord({ id, name, places, children }: Menu, levels = -1) {
  return {
    id,
    name,
    places: places.map(({ code, zones }) => ({ code, zones: zones.map((zone) => ({ code: zone })) })),
    children: levels === 0 ? [] : children.map((child) => menuNode(child, levels - 1)),
  };
}

function menuNode({ children, ...item }: MenuItem, levels: number): MenuNode {
  return {
    ...item,
    original_name: item.name,
    children: levels === 0 ? [] : children.map((child) => menuNode(child, levels - 1)),
  };
}

/** The part of the category tree that holds these offers, with how many. */
export function countedCategories(world: World, offers: Offer[]) {
  const { root, pathTo, childrenOf } = catalogueOf(world);
  const counts = new Map<number, number>();
  for (const { product_id } of offers) {
    for (const { id } of pathTo(world.products[product_id].category)) counts.set(id, (counts.get(id) ?? 0) + 1);
  }
  const node = (category: Category, level: number): object => ({
    ...categoryNode(world, category, 0),
    level,
    product_count: counts.get(category.id) ?? 0,
    children: childrenOf(category.id)
      .filter(({ id }) => counts.has(id))
      .map((child) => node(child, level + 1)),
  });
  return [node(root, -1)];
}
