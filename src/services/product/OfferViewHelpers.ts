import { AvailabilityName } from './offerValues';

const E_CODES: string[] = [
  AvailabilityName.E_CODE,
  AvailabilityName.E_CODE_VAT,
  AvailabilityName.E_CODE_VAT_0,
  AvailabilityName.E_CODE_MARKETPLACE,
];

const OFFER_BOXES: Record<string, string[]> = {
  OfferAvailable: [AvailabilityName.AVAILABLE],
  OfferOnlyInShop: [AvailabilityName.SHOP_ONLY],
  OfferUnavailable: [
    AvailabilityName.UNAVAILABLE,
    AvailabilityName.UNAVAILABLE_PREORDER,
    AvailabilityName.OUTLET_UNAVAILABLE,
    AvailabilityName.MARKETPLACE_UNAVAILABLE,
  ],
  OfferPreorder: [AvailabilityName.PREORDER],
  OfferECode: E_CODES,
  OfferGiftCard: [
    AvailabilityName.GIFT_ECARD_NEW,
    AvailabilityName.GIFT_CARD,
    AvailabilityName.GIFT_CARD_ECARD_OLD,
    AvailabilityName.GIFT_CARD_NEW,
  ],
};

export function isECodeAvailability(availabilityName: string): boolean {
  return E_CODES.includes(availabilityName);
}

/** The component that shows an offer with this availability. */
export function getOfferBoxComponentName(availabilityName: string): string {
  const box = Object.entries(OFFER_BOXES).find(([, names]) => names.includes(availabilityName));
  return box?.[0] ?? 'OfferOtherAvailable';
}

export function getTransportImagePath(transportCode: string, extension = 'png'): string {
  return `/korvo-assets/images/transports-${transportCode}.${extension}`;
}

export function getEnergyClassImagePath(energyClass: string, isVector: boolean): string {
  return `/korvo-assets/images/energy-class/energy_class_${energyClass}.${isVector ? 'svg' : 'png'}`;
}
