import type { ImageService } from '@/services/content/ImageService';

const IS_GALLERY = /^images\/\d{2}\/\d+\/.+/;

/** Galleries have small pictures, of this size; of other files there is only the whole one. */
export function pictureOfProduct(
  images: ImageService,
  path: string | null | undefined,
  size: '50_50' | '100_100',
): string | null {
  const filter = IS_GALLERY.test(path ?? '') ? (`gallery_${size}` as const) : 'filemanager_original';
  return images.transform(path, filter, { useHack: true }) || null;
}
