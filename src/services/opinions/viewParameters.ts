import type { Offer } from '@/services/product/records';

declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    ACCOUNT_ADD_REVIEW: { offer: Offer };
  }
}
