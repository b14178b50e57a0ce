import type { MenuNode } from '@/services/menu/records';

/** From one of the categories down to the one with the identifier; empty when it is below none of them. */
export function findCategoryPath(categories: readonly MenuNode[], id: number): MenuNode[] {
  for (const category of categories) {
    const below = findCategoryPath(category.children ?? [], id);
    if (below.length || category.id === id) return [category, ...below];
  }
  return [];
}
