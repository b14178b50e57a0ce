/*
 * Serves guides or questions as lists, filtered by text and category. Both routes share one
 * search, but the first also filters by id and tag, cuts the result into pages and puts the total
 * in a header. Guides are put together anew for each request, because their ids come from the
 * world's contents.
 */
import { json } from '../../http';
import type { Call, Routes } from '../../http';
import { QUESTIONS } from '../../model/faq';
import { GUIDE_PAGES, GUIDES } from '../../model/shop/guides';
import { HELP_QUESTIONS } from '../../model/shop/help';
import { list, number, optional, text } from '../../shapes';
import type { World } from '../../world';

/** However many are asked for. */
const MOST_ON_PAGE = 20;

interface Filed {
  id: number;
  name: string;
  content?: string;
  categories: { id: number }[];
  tags?: { id: number }[];
}

/** Frequently asked questions and guides, as lists. Their paths look like those of pages, so they come before those. */
export function faq({ get }: Routes): void {
  get('pages/shorts', (call) => {
    const filter = call.filter({
      type: optional(number),
      identifiers: optional(list(number)),
      categories: optional(list(number)),
      product_categories: optional(list(number)),
      tags: optional(list(number)),
      search: optional(text),
      strategy: optional(text),
    });
    const { identifiers, tags } = filter;
    // The sort parameter reaches guides only. Questions keep the order of their dictionaries, shop
    // questions before help.
    const all =
      filter.type === GUIDE_PAGES ? guidesOf(call.world, call.query('sort')) : [...QUESTIONS, ...HELP_QUESTIONS];
    // A missing filter lets a page through, but an empty list of identifiers or tags matches
    // nothing. Once tags are asked for, a page without tags drops out.
    const found = find<Filed>(all, filter.search, filter.categories ?? filter.product_categories).filter(
      (page) =>
        (identifiers?.includes(page.id) ?? true) && (!tags || Boolean(page.tags?.some(({ id }) => tags.includes(id)))),
    );
    // The header counts everything found, not just this page, so that the app can tell how many
    // pages there are.
    return json(pageOf(call, found), 200, { 'pagination-item-count': String(found.length) });
  });

  get('pages/faq', (call) => {
    const filter = call.filter({ term: optional(text), connected_menu_item_ids: optional(list(number)) });
    return find(QUESTIONS, filter.term, filter.connected_menu_item_ids);
  });
}

function pageOf(call: Call, found: Filed[]): Filed[] {
  // A missing, zero or unreadable limit becomes 20, and a larger one is cut to 20.
  const size = Math.min(Number(call.header('pagination-limit')) || MOST_ON_PAGE, MOST_ON_PAGE);
  const page = Number(call.header('pagination-page')) || 1;
  // Pages count from 1: page 2 of 20 takes indexes 20 to 39. A page past the end is empty.
  return found.slice((page - 1) * size, page * size);
}

/** With the numbers of their pages, and in the wanted order. */
function guidesOf({ contents }: World, sort = ''): Filed[] {
  const field = sort.includes('name') ? 'name' : 'published_date';
  // A leading minus turns the order round: "-name" sorts by name from Z to A, while no sort at all
  // gives the earliest published_date first.
  const direction = sort.startsWith('-') ? -1 : 1;
  // Each guide must have an entry with the same link in the world's contents. Without one, reading
  // the id throws and the whole list fails.
  return GUIDES.map((guide) => ({
    ...guide,
    id: Object.values(contents).find(({ link }) => link === guide.link)!.id,
  })).sort((one, other) => direction * one[field].localeCompare(other[field]));
}

/**
 * An empty term matches every text. Without menus any category will do, but a page needs at least
 * one, since some() is false for an empty list.
 */
function find<T extends Filed>(pages: readonly T[], term = '', menus?: number[]): T[] {
  return pages.filter(
    ({ name, content = '', categories }) =>
      `${name} ${content}`.toLowerCase().includes(term.toLowerCase()) &&
      categories.some(({ id }) => menus?.includes(id) ?? true),
  );
}
