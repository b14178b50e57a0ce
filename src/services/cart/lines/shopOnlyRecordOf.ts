import type { ApiError } from '@/api/ApiError';

/** What analytics hear when the platform says that products of the cart can now be had in stores only. */
export function shopOnlyRecordOf(error: unknown) {
  const { product_indexes: indexes } = ((error as Partial<ApiError>).data ?? {}) as { product_indexes?: unknown[] };
  return {
    event: 'UAEventNonInteraction',
    eventaction: 'Dostępność produktu | impress',
    eventlabel: `Produkt dostępny w wybranych sklepach | ${indexes?.join() ?? ''}`,
  };
}
