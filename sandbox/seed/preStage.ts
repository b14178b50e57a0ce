import type { World } from '../world';

const MARK = 'PRE';

/** Everybody sees at once that this isn't the shop: its departments say so, in the menu and on the home page. */
export function markPreStage(world: World): void {
  const roots = Object.values(world.categories).filter(({ parent }) => parent === null);
  const departments = Object.values(world.categories).filter(({ parent }) => roots.some(({ id }) => id === parent));
  const entries = Object.values(world.menus).flatMap(({ children }) => children);
  for (const { id } of departments) {
    for (const entry of [world.categories[id]!, ...entries.filter((it) => it.id === id)]) entry.name += ` ${MARK}`;
  }
}
