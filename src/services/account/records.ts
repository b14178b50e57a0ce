/** A frequently asked question. */
export interface FAQEntry {
  id: number;
  name: string;
  /** The answer, as HTML. */
  content?: string;
  categories?: { id: number }[];
}
