import { Area } from '../constants';

/** How the card of an area looks, and what it leads to. */
export interface CategoryCardLook {
  /** Of the heading, before which more than one may stand. */
  icons: string[];
  title: string;
  button: string;
  /** The editors' texts: those that always show, and one for whoever wants more. */
  zones: string[];
  hiddenZone?: string;
  /** What the customer chooses from, as a kind of product. Without it the area itself is all there is to say. */
  hasProducts?: boolean;
}

const DELIVERY: CategoryCardLook = {
  icons: ['complaintCard-delivery'],
  title: 'Complaints.categories.cards.delivery.title',
  button: 'Complaints.categories.cards.delivery.button',
  zones: ['delivery_complaint_fixed'],
  hiddenZone: 'delivery_complaint_collapsed',
};
const SERVICE: CategoryCardLook = {
  icons: ['complaintCard-service'],
  title: 'Complaints.categories.cards.service.title',
  button: 'Complaints.categories.cards.service.button',
  zones: ['service_complaint_fixed'],
  hiddenZone: 'service_complaint_collapsed',
  hasProducts: true,
};
const SHOP_PICKUP: CategoryCardLook = {
  icons: ['shop3'],
  title: 'Complaints.categories.cards.shopPickup.title',
  button: 'Complaints.categories.cards.shopPickup.button',
  zones: ['shop_pickup_complaint_fixed'],
  hiddenZone: 'shop_pickup_complaint_collapsed',
};
const PRODUCT: CategoryCardLook = {
  icons: ['complaintCard-product'],
  title: 'Complaints.categories.cards.product.title',
  button: 'Complaints.categories.cards.product.button',
  zones: [],
  hasProducts: true,
};

/** A seller's parcel has no card of its own. */
export const SELLERS_PRODUCT: CategoryCardLook = {
  ...PRODUCT,
  icons: ['complaintCard-product', 'complaintCard-delivery'],
  title: 'Complaints.categories.cards.productAndDelivery.title',
  button: 'Complaints.categories.cards.productAndDelivery.button',
  zones: ['complaint_product_delivery_mp'],
};

export const CATEGORY_CARDS: Record<string, CategoryCardLook | undefined> = {
  [Area.PRODUCT]: PRODUCT,
  [Area.DELIVERY]: DELIVERY,
  [Area.SERVICE]: SERVICE,
  [Area.PICKUP_POS]: SHOP_PICKUP,
};
