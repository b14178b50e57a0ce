/*
 * Builds the GraphQL selections for a list of orders and for one order's details. Flat fields go
 * through `select` as text, nested ones are written as objects, and the parts are spread together.
 */
import type { GQLArguments } from '@/api/graphql/GQLUtils';
import { type GQLSelection, select } from '@/api/graphql/selection';

const ADDRESS = 'street houseNumber apartmentNumber postcode city';
const CONTACT = 'phonePrefix phoneNumber email';
/**
 * The names become the argument for `()`, so the answer is limited to these attributes.
 */
const systemAttributes = (...originalName: string[]) =>
  select('systemAttributes() { originalName values }', { originalName });

/** What the stores' release of parcels asks of an order, by the same generator as offers. */
export const PACKAGE_RELEASE_BLOCKS = {
  PACKAGE_RELEASE_ORDER_LIST: (): GQLSelection => ({
    ...select(`number backendStatus { id name } accountAddress { firstName lastName ${CONTACT} }`),
    items: { product: { ...select('name'), ...systemAttributes('display_name') } },
    ...select('packageStatus'),
  }),
  // The block's parameters become the arguments of `items` alone. `_nested` is unused and only
  // keeps `params` in second place.
  PACKAGE_RELEASE_ORDER_DETAILS: (_nested: unknown, params: GQLArguments): GQLSelection => ({
    ...select(`createdAt invalidPinCount number packageStatus invoiceHash payment { id name } shipment { id name }
      accountAddress { firstName lastName ${ADDRESS} ${CONTACT} } shipmentAddress { ${ADDRESS} }`),
    items: [
      params,
      {
        ...select('price quantity totalValue packageNumbers status type'),
        product: {
          ...select('id name galleryThumbnails { code path } relatedProductVariantId shopService'),
          ...systemAttributes('erp_id', 'display_name'),
        },
      },
    ],
    ...select('releasedBy'),
  }),
};
