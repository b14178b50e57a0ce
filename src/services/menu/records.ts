/** A category, or an entry of one of the shop's other menus. All who show it share the record. */
export interface MenuNode {
  readonly id: number;
  readonly name: string;
  readonly original_name?: string;
  /** The path in the shop. */
  readonly link: string;
  /** A class of the icon font, or a picture's file name. */
  readonly icon?: string | null;
  readonly children?: readonly MenuNode[];
  /** In menus of questions and guides: of the entry above, none for the uppermost. */
  readonly parent_id?: number | null;
  readonly level?: number;
  /** Of all entries below a menu. */
  readonly children_ids?: readonly number[];
  /** How many products are in it, where the platform tells. */
  readonly product_count?: number;
  readonly attributes?: readonly { readonly code: string; readonly value: string }[];
  /** Where a menu stands. */
  readonly places?: readonly { readonly code: string; readonly zones?: readonly { readonly code: string }[] }[];
  /** Where an entry of a landing pages' menu leads. */
  readonly redirect?: { readonly url: string };
}
