import type { ReturnWizardProduct } from './records';

declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    ACCOUNT_RETURN_DETAILS: { hash: string };
    /** Either the order to load, or the note that it is loaded already. */
    ACCOUNT_RETURNS_FIRST_STEP: { order?: { unique_hash: string }; isDataLoaded?: boolean };
    ACCOUNT_RETURNS_PRODUCT_DETAILS: { product: ReturnWizardProduct };
  }
}
