/** What a customer chooses from, in this order. */
export const RETURN_REASONS = [
  'Produkt nie spełnia oczekiwań',
  'Zamówiłem przez pomyłkę',
  'Dostałem inny produkt',
  'Produkt jest uszkodzony',
  'Znalazłem lepszą ofertę',
  'Inny powód',
];
