import type { OfferGalleryItem } from '@/services/product/offer/OfferHelpers';
import { MediaType } from '@/services/product/offer/offerValues';

/** A `Slider`, whose library arrives after it. */
export interface SliderHandle {
  slider: { slideTo(index: number, speed?: number): unknown } | null;
}

/** What opening an item is called. */
export const OPENING_TEXTS = {
  [MediaType.PICTURE]: 'Product.Show.Gallery.Picture',
  [MediaType.VIDEO]: 'Product.Show.Gallery.Video',
  [MediaType.PICTURE_360]: 'Product.Show.Gallery.View360',
};

/** The pictures of a view from all sides, once around. */
export function framesOf(item: OfferGalleryItem): string[] {
  if (item.type !== MediaType.PICTURE_360) return [];
  return [item.src].flat(2).filter((frame) => typeof frame === 'string');
}
