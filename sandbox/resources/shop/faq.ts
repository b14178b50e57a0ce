import type { Routes } from '../../http';
import { QUESTIONS } from '../../model/faq';
import { list, number, optional, text } from '../../shapes';

/** Frequently asked questions. Their paths look like those of pages, so they come before those. */
export function faq({ get }: Routes): void {
  get('pages/shorts', (call) => {
    const { identifiers, categories, product_categories, search } = call.filter({
      identifiers: optional(list(number)),
      categories: optional(list(number)),
      product_categories: optional(list(number)),
      search: optional(text),
    });
    const questions = find(search, categories ?? product_categories);
    return call.page(questions.filter(({ id }) => identifiers?.includes(id) ?? true));
  });

  get('pages/faq', (call) => {
    const filter = call.filter({ term: optional(text), connected_menu_item_ids: optional(list(number)) });
    return find(filter.term, filter.connected_menu_item_ids);
  });
}

function find(term = '', menus?: number[]) {
  return QUESTIONS.filter(
    ({ name, content, categories }) =>
      `${name} ${content}`.toLowerCase().includes(term.toLowerCase()) &&
      categories.some(({ id }) => menus?.includes(id) ?? true),
  );
}
