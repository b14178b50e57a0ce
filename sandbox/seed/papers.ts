/** A receipt or an invoice that the shop has handed out on paper. */
export interface Paper {
  number: string;
  /** What it says; another amount isn't taken. */
  amount: number;
  products: string[];
  /** Why nobody can add it. */
  refusal?: string;
}

export const PAPERS: Paper[] = [
  { number: 'S101/000026030001', amount: 24_900, products: ['Czajnik Bellavo Vena'] },
  { number: 'S101/F/0000026030002', amount: 129_900, products: ['Odkurzacz Zimora Lumo', 'Worki do odkurzacza'] },
  paper('S101/000026030003', 'THIS_RECEIPT_HAS_INVOICE'),
  paper('S101/000026030004', 'THIS_RECEIPT_HAS_VAT_INVOICE'),
  paper('S101/000026030005', 'DOCUMENT_EXIST_IN_OTHER_ACCOUNT'),
  paper('S101/000026030006', 'DOCUMENT_ALREADY_EXIST'),
  paper('S101/000026030007', 'INCORRECT_DATA'),
];

function paper(number: string, refusal: string): Paper {
  return { number, amount: 10_000, products: ['Żelazko'], refusal };
}
