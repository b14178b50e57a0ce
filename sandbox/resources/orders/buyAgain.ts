import type { Routes } from '../../http';

/** What can be done with each availability, by its id. */
export function buyAgain({ get }: Routes): void {
  get('buy-again/availability-mapping/mapping', () => ({
    'Produkty dostępne': [1, 4, 5, 6, 7, 13, 14, 15, ...Array.from({ length: 30 }, (_, days) => 21 + days)],
    'Produkty dostępne w wybranych sklepach, złóż osobne zamówienia': [2],
    'Produkty niedostępne': [3, 9, 10, 12, 16],
  }));
}
