import { AvailabilityName } from '@/services/product/offer/offerValues';
import { hasAvailability } from '@/services/product/offer/OfferViewHelpers';
import type { Offer } from '@/services/product/records';
import { boxByAvailability, type OfferBoxKindName } from '../../Offer/Box/offerBoxes';

export interface ComparisonBoxData {
  /** Each box can remove its product. */
  hasTrash?: boolean;
}

interface ComparisonBoxKind {
  hasPrice?: boolean;
  /** The key of what it says about the offer. */
  status?: string;
  /** The platform's words in place of a status. */
  noteOf?: (offer: Offer) => string | null | undefined;
  button: 'cart' | 'store' | 'details';
}

const availabilityNote = (offer: Offer) => offer.availability?.display_name;

const COMPARISON_BOXES = {
  ComparisonOfferArchivalBox: { status: 'Comparison.Products.Status.Archival', button: 'details' },
  ComparisonOfferAvailableBox: { hasPrice: true, button: 'cart' },
  ComparisonOfferECodeBox: { hasPrice: true, button: 'cart' },
  // Its amount is chosen on its page.
  ComparisonOfferGiftCardBox: { button: 'details' },
  ComparisonOfferGratis: { status: 'Comparison.Products.Status.Gratis', button: 'details' },
  ComparisonOfferPreorderBox: { hasPrice: true, noteOf: availabilityNote, button: 'cart' },
  ComparisonOfferPreview: { hasPrice: true, noteOf: (offer) => offer.preview_info, button: 'details' },
  ComparisonOfferShopOnlyBox: { hasPrice: true, status: 'Comparison.Products.Status.ShopOnly', button: 'store' },
  ComparisonOfferTPOBox: { hasPrice: true, noteOf: availabilityNote, button: 'cart' },
  ComparisonOfferUnavailableBox: { status: 'Comparison.Products.Status.Unavailable', button: 'details' },
} satisfies Record<string, ComparisonBoxKind>;

type ComparisonBoxName = keyof typeof COMPARISON_BOXES;

const BY_LIST_BOX: Record<OfferBoxKindName, ComparisonBoxName> = {
  OfferAvailableBox: 'ComparisonOfferAvailableBox',
  OfferAvailablePreorderBox: 'ComparisonOfferPreorderBox',
  OfferAvailableTPO: 'ComparisonOfferTPOBox',
  OfferEcodeBox: 'ComparisonOfferECodeBox',
  OfferGiftCard: 'ComparisonOfferGiftCardBox',
  OfferGratis: 'ComparisonOfferGratis',
  OfferPreview: 'ComparisonOfferPreview',
  OfferShopOnlyBox: 'ComparisonOfferShopOnlyBox',
  OfferUnavailableBox: 'ComparisonOfferUnavailableBox',
};

export function comparisonBoxOf(offer: Offer): ComparisonBoxName {
  if (offer.preview_info) return 'ComparisonOfferPreview';
  return hasAvailability(offer, AvailabilityName.ARCHIVAL)
    ? 'ComparisonOfferArchivalBox'
    : BY_LIST_BOX[boxByAvailability(offer)];
}

export function kindOfComparisonBox(name: ComparisonBoxName): ComparisonBoxKind {
  return COMPARISON_BOXES[name];
}
