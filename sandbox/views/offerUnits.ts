/*
 * Works out the extras shown beside an offer's price, namely a price per terabyte, a cost per cup
 * and a list of games for a console. Each function answers null for a product it doesn't concern.
 */
import { catalogueOf } from '../model/catalogue/catalogue';
import type { Grosze, Product, World } from '../world';

/**
 * Two cups a day for five years of 365 days, as calculate_details tells the customer; change both
 * together.
 */
const CUPS = 3650;

/** Disks are compared by the price of a terabyte. */
export function unitPrice({ attributes }: Product, price: Grosze | null) {
  // A missing or differently written size leaves size undefined. "500 GB" at 20000 grosze counts
  // as 0.5 TB, hence 40000 per terabyte.
  const [, size, unit] = /^(\d+) (TB|GB)$/.exec(attributes.pojemnosc_dysku?.[0] ?? '') ?? [];
  if (!size || !price) return null;
  return { price: Math.round(price / (Number(size) / (unit === 'GB' ? 1000 : 1))), currency: 'PLN', unit: 'TB' };
}

/** Coffee machines say what a cup costs. */
export function unitUsePrice({ family }: Product, price: Grosze | null) {
  if (family !== 'ekspresy-do-kawy' || !price) return null;
  return {
    amount: Math.round(price / CUPS),
    currency: 'PLN',
    name: 'Koszt ekspresu na filiżankę',
    calculate_details: 'Cena ekspresu podzielona przez dwie filiżanki dziennie w ciągu pięciu lat, bez kawy i prądu.',
  };
}

/** A console comes with a list of games. */
export function listRelation(world: World, { family }: Product) {
  // Holds false for other families and undefined when no category link ends in "/gry"; both lead
  // to null.
  const games = family === 'konsole' && Object.values(world.categories).find(({ link }) => link.endsWith('/gry'));
  if (!games) return null;
  const products = catalogueOf(world)
    .productsOf(games.id)
    .filter(({ traits }) => !traits?.adult);
  return {
    link_name: 'Gry na tę konsolę',
    type: 'modal',
    url: games.link,
    product_ids: products.slice(0, 6).map(({ product_id }) => product_id),
    modal_desktop_quantity: 6,
    modal_mobile_quantity: 6,
    modal_content_pattern: null,
  };
}
