/** What somebody has bought in a store, by the number of its receipt or invoice. */
export interface ShopPurchase {
  number: string;
  customer: number | null;
  daysAgo: number;
  /** Families, of which the retailer's most popular product was bought. */
  products: string[];
}

const REGULAR = 5007;

/** The newest first. */
export const SHOP_PURCHASES: ShopPurchase[] = [
  { number: 'S101/000026020011', customer: REGULAR, daysAgo: 14, products: ['czajniki'] },
  { number: 'S101/F/0000026020012', customer: REGULAR, daysAgo: 30, products: ['pralki', 'odkurzacze'] },
  { number: 'S103/000026010013', customer: REGULAR, daysAgo: 55, products: ['sluchawki'] },
  {
    number: 'S102/000025110014',
    customer: REGULAR,
    daysAgo: 120,
    products: ['monitory', 'sluchawki', 'tablety', 'czajniki'],
  },
  { number: 'S101/000025060015', customer: REGULAR, daysAgo: 260, products: ['ekspresy-do-kawy'] },
  { number: 'S104/000026020016', customer: null, daysAgo: 20, products: ['odkurzacze'] },
];
