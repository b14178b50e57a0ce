import type { CartElement } from '@/services/cart/contract/records';
import { TransportCode } from '@/services/delivery/contract/transportCodes';
import { AvailabilityKind } from '@/services/product/offer/offerValues';

interface DeliveryFacts {
  transportCode: string | null;
  /** The lines that this delivery brings. */
  elements: CartElement[];
  isLeasing: boolean;
  hasDate: boolean;
  isCalendarAvailable: boolean;
}

/** No day is named or asked for where none can be promised: it depends on a lessor or on a supplier. */
export function isDateHidden({ transportCode, elements, isLeasing, hasDate, isCalendarAvailable }: DeliveryFacts) {
  if (transportCode?.toLowerCase() === TransportCode.SZS_XPRESS) return false;
  const isOnRequest = elements.some(
    ({ cart_item }) => cart_item._embedded?.offer?.availability?.type === AvailabilityKind.AVAILABLE_ON_REQUEST,
  );
  return (isLeasing && !hasDate) || isOnRequest || !isCalendarAvailable;
}
