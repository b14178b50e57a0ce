/*
 * Lists, shows, creates and deletes the comparisons stored on the owner's own record. Only product
 * ids are kept, so names and pictures are looked up in the world at each reading. Ids are searched
 * among the owner's comparisons alone, so another customer's comparison answers 404.
 */
import { fail, found } from '../../http';
import type { Call, Routes } from '../../http';
import { list, number, text } from '../../shapes';
import { picturePath } from '../../views/description';
import type { SavedComparison, World } from '../../world';

/** The comparisons that a customer keeps in the account, the newest first. */
export function savedComparisons({ get, post, delete: remove }: Routes): void {
  get('customers/comparisons', ({ world, owner }) => (owner.comparisons ?? []).map((each) => recordOf(world, each)));
  get('customers/comparisons/:id{\\d+}', (call) => recordOf(call.world, named(call)));
  post('customers/comparisons', (call) => {
    const { world, owner } = call;
    const { product, title } = call.body({ product: list(number), title: text });
    if (!title || title.length > 255) fail(400, { title: 'Podaj nazwę, najwyżej 255 znaków' });
    if (product.length === 0) fail(400, { product: 'Porównanie nie może być puste' });
    // Resolving the ids comes before the list is touched, so a product that cannot be found leaves
    // no half-made comparison behind.
    const products = product.map((id) => found(world.products, id).product_id);
    // Adding at the front is what keeps the newest first, as nothing sorts the list when it is
    // read. The id comes from a counter of the whole world, not of this customer.
    (owner.comparisons ??= []).unshift({ id: (world.lastId += 1), title, products });
  });
  remove('customers/comparisons/:id{\\d+}', (call) => {
    const comparison = named(call);
    // The comparison by identity works because named returns the very object held in this array.
    call.owner.comparisons = call.owner.comparisons?.filter((each) => each !== comparison);
  });
}

function named({ owner, params }: Call): SavedComparison {
  return owner.comparisons?.find(({ id }) => id === Number(params.id)) ?? fail(404, 'There is no such comparison');
}

function recordOf(world: World, { id, title, products }: SavedComparison) {
  const items = products.map((product_id, index) => {
    const product = world.products[product_id];
    return {
      id: id * 10 + index,
      product_id,
      name: product.name,
      image: product.pictures ? picturePath(product, 1) : null,
    };
  });
  return { id, title, items };
}
