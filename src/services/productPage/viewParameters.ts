/*
 * Merges the `PRODUCT_SHOW` view's parameters into navigation's interface of parameters by key.
 */
import type { ProductShowParams } from './records';

declare module '@/services/navigation/viewParameters' {
  interface ViewParametersByKey {
    PRODUCT_SHOW: ProductShowParams;
  }
}
