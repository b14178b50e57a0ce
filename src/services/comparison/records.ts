/** The platform refuses one more. */
export const MOST_IN_GROUP = 4;

/** Products of one template, whose specifications can stand side by side. */
export interface CompareGroup {
  template_id: number;
  items: { product_id: number; offer_id: number; category: string }[];
  items_quantity: number;
}

export interface CompareGroupsAnswer {
  groups: CompareGroup[];
}

export interface SavedComparison {
  id: number;
  title: string;
  items: { id: number; product_id: number; name: string; image: string | null }[];
}

/** What a shared link says: the products, joined with commas, and the name of their group. */
export interface SharedComparisonLink {
  ids?: string | null;
  activeGroup?: string | null;
}
