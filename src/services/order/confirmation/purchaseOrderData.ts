import { sellersOfferOf } from '@/services/cart/contract/cartLines';
import type { Offer } from '@/services/product/records';
import type { PlacedOrder, PlacedOrderItem, PlacedOrderPayment, PurchaseOrderData } from '../contract/records';

const isService = ({ type_name }: PlacedOrderItem) => type_name === 'SERVICE_V2';

/** What analytics are told of an order. The offers are by product, whoever sells it. */
export function purchaseOrderData(
  order: PlacedOrder,
  payment: PlacedOrderPayment | undefined,
  offers: Record<string, Offer>,
): PurchaseOrderData {
  const products = order.items.filter((item) => !isService(item));
  return {
    ...Object.fromEntries((order.totals ?? []).map(({ key, value }) => [key, value])),
    order_id: order.order_id,
    order_number: order.order_number,
    order_type: order.order_type,
    payment_total: payment?.payment_total.amount ?? 0,
    account_address: { address_type: order.client_type === 'person' ? 'personal' : (order.client_type ?? '') },
    items: products.map((item) => {
      const known = offers[Number(item.product_id)];
      const offer = known && order.seller ? sellersOfferOf(known, order.seller, item.price) : known;
      return { ...item, hash: item.hash ?? '', ...(offer && { offer }) };
    }),
    services: [...order.items.filter(isService), ...products.flatMap(servicesOf)],
    payment: { display_name: payment?.payment_name ?? '' },
    transport: { display_name: order.transport_name ?? '' },
  };
}

function servicesOf({ hash, subitems }: PlacedOrderItem): PlacedOrderItem[] {
  const services = (subitems ?? []).filter(isService).map((service) => ({ ...service, parent_hash: hash }));
  return services.filter((service, index) => services.findIndex(({ erp_id }) => erp_id === service.erp_id) === index);
}
