import type { PageShort } from '@/services/content/PageRepository';
import type { MenuNode } from '@/services/menu/records';

/** In which order the platform picks the guides of a list. */
export const GuideStrategy = {
  DEFAULT: 'default',
  CHILD_CATEGORIES_PRIORITY: 'child_categories_priority',
  ADDITIONAL_GUIDE: 'additional_guide',
  FIRST_PRODUCT_CATEGORY: 'first_product_category',
  PIN_TO_NEWEST: 'pin_to_newest',
  PIN_TO_MENU: 'pin_to_menu',
} as const;
export type GuideStrategy = (typeof GuideStrategy)[keyof typeof GuideStrategy];

export const GuideImageType = { PageImageBigMiniature: 'page_image_big_miniature' } as const;

/** As addresses name the order of a list, with the platform's own names. */
export const GuideSortCode = {
  name_asc: 'name',
  name_desc: '-name',
  published_date_asc: 'published_date',
  published_date_desc: '-published_date',
} as const;
export type GuideSortCode = keyof typeof GuideSortCode;
export const SORT_BY_DATE_DESC: GuideSortCode = 'published_date_desc';

/** An article of advice, as lists have it. */
export interface GuideShort extends PageShort {
  images?: { type: string; url: string }[];
  categories?: { id: number; name: string; link?: string }[];
}

export interface Guide {
  id: number;
  name: string;
  url?: string;
  content: string;
  _links?: unknown;
}

/** A category of the guides' menu. */
export interface GuideMenuItem {
  id: number;
  parentId: number;
  icon: string;
  name: string;
  link: string;
  level: number;
  children: readonly MenuNode[];
}

/** The first guides of a category. */
export interface GuideGroup {
  category: string;
  categoryLink: string;
  categoryId: string;
  data: GuideShort[];
}

export interface GuideOption {
  label: string;
  value: string;
}

export interface GuidePageOfList {
  guides: GuideShort[];
  /** Of the whole list; null when the platform doesn't tell. */
  count: number | null;
}
