import { getOfferItemId } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import type { RefundItem, ReturnedProduct } from '@/services/returns/records';

/** A product of a return as the screens show it, whether it is being sent back or has been. */
export interface ShownProduct {
  key: string;
  name: string;
  code: string;
  price: number;
  /** The path of its picture. */
  image?: string;
  reason: string;
  info: string;
  photos: { src: string; name: string }[];
}

export function chosenProduct(item: RefundItem): ShownProduct {
  return {
    key: item.hash,
    ...offerFacts(item.offer, item.name, item.productId),
    price: item.price,
    reason: item.reason,
    info: item.info,
    photos: item.attachmentsExtended.map(({ id, dataUrl, format }) => ({ src: dataUrl, name: `image${id}.${format}` })),
  };
}

/** The photos stand below the platform's address, for anybody who knows theirs. */
export function filedProduct(item: ReturnedProduct, index: number, apiUrl: string): ShownProduct {
  return {
    key: String(index),
    ...offerFacts(item.product_offer_d_t_o, item.product_name, item.product_id),
    price: item.price,
    reason: item.reason,
    info: item.info ?? '',
    photos: (item.attachments ?? []).map(({ hash, filename }) => ({
      src: `${apiUrl}/refund/attachment/${encodeURIComponent(hash)}`,
      name: filename,
    })),
  };
}

export function offerFacts(offer: Offer | null | undefined, name = '', productId?: number) {
  return {
    name: name || offer?.name || '',
    code: offer ? getOfferItemId(offer) : String(productId ?? ''),
    image: offer?.gallery?.[0],
  };
}
