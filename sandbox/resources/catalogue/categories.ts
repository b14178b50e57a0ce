/*
 * Answers with category nodes for the tree, its branches, paths and siblings, and with menu
 * records for the places of the shop. The tree's address serves both: a filter for places or zones
 * turns the request into a search for menus. Siblings are looked up as the children of a
 * category's parent, so the root, whose parent is null, has none. The level in a request is passed
 * on to the views, which build the records.
 */
import { found } from '../../http';
import type { Call, Routes } from '../../http';
import { catalogueOf } from '../../model/catalogue/catalogue';
import { standsAt } from '../../model/catalogue/placements';
import { guideMenu } from '../../model/shop/guides';
import { flag, list, number, optional, text } from '../../shapes';
import { categoryNode, menuRecord } from '../../views/category';

const PLACE = { places: optional(list(text)), zones: optional(list(text)), level: optional(number) };

const GUIDES_PICTURE = 'categories/book.svg';

/** Stands below the departments and leads to articles. */
const GUIDES_ENTRY = {
  id: 7900,
  name: 'Poradniki',
  original_name: 'Poradniki',
  link: guideMenu()[0].link,
  icon: GUIDES_PICTURE,
  level: 0,
  product_count: 0,
  children: [],
  attributes: [{ code: 'icon_next_to_main_category', value: GUIDES_PICTURE }],
};

/** The category tree, and the other menus, which stand in places of the shop. */
export function categories({ get }: Routes): void {
  get('categories/tree', (call) => {
    const { places, zones, level } = call.filter(PLACE);
    // A level alone still asks for the tree. findMenus reads the same filter again from the call.
    if (places || zones) return findMenus(call);
    const root = categoryNode(call.world, catalogueOf(call.world).root, level);
    // Builds a new root and a new list instead of pushing, so that the shared entry is never added
    // to the node's own children.
    return [{ ...root, children: [...root.children, GUIDES_ENTRY] }];
  });
  get('categories/menu-items/landing-pages/trees', (call) => findMenus(call, true));
  get('categories/menu-items/landing-pages/:id{\\d+}', ({ world, params }) =>
    menuRecord(found(world.menus, params.id)),
  );

  get('categories/:id{\\d+}/similar-categories', findSiblings);
  get('categories/:id{\\d+}/similar-categories-producer', (call) => {
    call.filter({ producers: list(text) });
    // The producers don't narrow the answer, which is the same as that of the address above.
    return findSiblings(call);
  });
  get('categories/:id{\\d+}/recommendation', findSiblings);

  get('categories/children/:id', (call) => {
    const { withChildren, level, withSibling } = call.filter({
      withChildren: optional(flag),
      level: optional(number),
      withSibling: optional(flag),
    });
    const category = found(call.world.categories, call.params.id);
    // The parent's children include the category itself, which is taken out below so that it
    // stands just once, at the front.
    const siblings = withSibling && category.parent !== null ? catalogueOf(call.world).childrenOf(category.parent) : [];
    return [category, ...siblings.filter((sibling) => sibling !== category)].map((node) =>
      categoryNode(call.world, node, withChildren === false ? 0 : level),
    );
  });

  /** From the department down to the category itself. */
  get('categories/children/:id/path', ({ world, params }) =>
    catalogueOf(world)
      .pathTo(found(world.categories, params.id).id)
      .filter(({ parent }) => parent !== null)
      .map((category) => categoryNode(world, category, 0)),
  );

  get(
    'categories/connected/:id',
    ({ world, params }) => categoryNode(world, found(world.categories, params.id), 1).children,
  );
}

function findSiblings({ world, params }: Call) {
  const category = found(world.categories, params.id);
  // The root gets an empty list here instead of a lookup with a parent of null.
  const all = category.parent === null ? [] : catalogueOf(world).childrenOf(category.parent);
  return all.filter((sibling) => sibling !== category).map((sibling) => categoryNode(world, sibling, 0));
}

/** Most menus answer to both addresses. */
function findMenus(call: Call, isOfPages = false) {
  const wanted = call.filter(PLACE);
  const standing = Object.values(call.world.menus).filter(({ places }) => standsAt(places, wanted));
  // The two addresses differ only where a menu marked is_of_pages stands in the place asked for.
  // If A is marked and B is not, the landing pages' address gives A and the tree's gives B; if B
  // stands there alone, both give B.
  const isTold = standing.some((menu) => menu.is_of_pages);
  return standing
    .filter((menu) => !isTold || Boolean(menu.is_of_pages) === isOfPages)
    .map((menu) => menuRecord(menu, wanted.level));
}
