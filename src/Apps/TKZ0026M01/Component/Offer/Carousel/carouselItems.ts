import type { Offer } from '@/services/product/records';

/** A place in a carousel whose offer may still be on its way. */
export interface CarouselWrapper {
  isLoaded?: boolean;
  erpId?: string;
  offer?: Offer | null;
  /** This tile has the button also when the others don't. */
  hasAddToCartBtn?: boolean;
}

export type CarouselItem = (Offer & Omit<CarouselWrapper, 'offer'>) | CarouselWrapper;

/** Null while it is loading. */
export function offerOfItem(item: CarouselItem): Offer | null {
  if (item.isLoaded === false) return null;
  return 'product_id' in item ? item : (item.offer ?? null);
}
