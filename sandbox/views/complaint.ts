import { RETAILER } from '../model/cart/basket';
import { fieldsFor } from '../model/complaints/complaintFields';
import { orderOf, type ComplaintItem } from '../model/complaints/complaintItems';
import { COMPLAINT_STATUSES, lookOf } from '../model/complaints/complaintStatuses';
import { addressOf } from '../model/orders/past';
import { COUNTRIES } from '../model/dictionaries';
import { productOf } from '../model/orders/orders';
import { isoTime } from '../model/time';
import type {
  CartAddress,
  Complaint,
  ComplaintDraft,
  Customer,
  DraftAddress,
  Order,
  ShopPurchase,
  World,
} from '../world';
import { statusRecord } from './customerOrder';
import { picturePath } from './description';

/** An order that a complaint can begin with. */
export function complainableOrder(world: World, order: Order) {
  return {
    id: order.id,
    number: order.number,
    email: order.addresses?.main?.email,
    date_created_at: isoTime(order.created),
    total: order.total,
    ...sellerOf(world, order),
    status: statusRecord(order),
    items: order.lines.map((line) => ({
      thumbnail: picturePath(productOf(world, line), 1),
      name: line.name,
    })),
  };
}

export function complainablePurchase(world: World, { id, number, at, total, lines }: ShopPurchase) {
  return {
    id,
    number,
    total,
    date_created_at: isoTime(at),
    items: lines.map(({ offer, name }) => ({ thumbnail: pictureOf(world, offer), name })),
  };
}

export function complaintEntry(world: World, complaint: Complaint) {
  const { hash, number, history, offer, is_on_paper: isOnPaper } = complaint;
  const last = history.at(-1)!;
  const product = offer && world.products[world.offers[offer].product_id];
  return {
    hash: isOnPaper ? '' : hash,
    number,
    date_created_at: isoTime(history[0].at),
    date_finished_at: lookOf(complaint).type === 3 ? isoTime(last.at) : null,
    seller_name: sellerOf(world, orderOf(world, complaint)).seller_name,
    item: product
      ? {
          thumbnail: pictureOf(world, offer),
          name: complaint.service ?? product.name,
          product_index: String(product.product_id),
        }
      : null,
  };
}

/** What concerns the screens of one complaint. The members "status" and "statuses" are chosen here. */
export function wholeComplaint(world: World, complaint: Complaint) {
  const { number, history, offer, service, fields, files, purchase, customer, addresses = {} } = complaint;
  const order = orderOf(world, complaint);
  const product = offer && world.products[world.offers[offer].product_id];
  const { seller, seller_name: name } = sellerOf(world, order);
  const { client_address: own = knownAddress(order, world.customers[customer ?? 0]) } = addresses;
  const { courier_pickup_address: pickup = own } = addresses;
  const transport = textOf(fields.transport_code);
  const isFetched = ['complaint_courier', 'complaint_parcel_locker', 'complaint_home_service'].includes(
    transport ?? '',
  );
  return {
    refundNumber: number,
    createdAt: isoTime(history[0].at),
    seller: { ...seller, name },
    orderType: purchase ? 'offline' : 'online',
    orderNumber: order?.number ?? null,
    documentNumber: purchase ?? null,
    productName: service ?? (product ? product.name : ''),
    productCode: product && !service ? String(product.product_id) : '',
    associatedProductName: service && product ? product.name : null,
    galleryImagePath: offer ? pictureOf(world, offer) : '',
    description: textOf(fields.description) ?? '',
    serialNumber: textOf(fields.serial_number),
    faultDate: textOf(fields.fault_date),
    claimType: textOf(fields.claim_type) ?? '',
    transportCode: transport,
    attachments: files.map(({ type, resource, filename }) => ({
      type,
      filename,
      link: `/api/refund-complaint/attachment/${complaint.hash}/${resource}`,
    })),
    fieldsData: Object.entries(fields).map(([fieldCode, data]) => ({ fieldCode, data })),
    clientAddress: own ? complaintAddress(own) : null,
    courierPickupAddress: isFetched && pickup ? complaintAddress(pickup) : null,
    barcode: transport === 'complaint_stationary_shop' ? number : null,
    status: { ...statusOf(history.at(-1)!), type: lookOf(complaint).type },
    statuses: history.map(statusOf),
  };
}

/** The fields that the customer has answered. */
export function configsOf(world: World, complaint: Complaint) {
  const { fields, history } = complaint;
  return fieldsFor(world, complaint, history[0].at).filter(({ code }) => code in fields || code.endsWith('_info'));
}

/** What the customer complains about something of. */
export function purchaseOfDraft(world: World, draft: ComplaintDraft) {
  const order = orderOf(world, draft);
  const purchase = world.shopPurchases.find(({ number }) => number === draft.purchase);
  const { seller, seller_name: name } = sellerOf(world, order);
  return {
    // What was reserved online is paid for at a till.
    source: purchase ? 'offline' : order!.delivery.code === 'ozg' ? 'online_pos' : 'online',
    seller: { ...seller, name },
    documentType: purchase ? 'document' : 'order',
    documentNumber: purchase?.number ?? order!.number,
    orderDate: isoTime(purchase?.at ?? order!.created),
  };
}

export function complaintItem(world: World, { id, area, name, quantity, offer, product, block }: ComplaintItem) {
  return {
    orderItemId: id,
    indexType: area,
    name,
    quantity,
    refNumber: offer && area === 'product' ? String(world.offers[offer].product_id) : '',
    galleryImagePath: offer ? pictureOf(world, offer) : null,
    associatedProduct: product ? { name: product } : null,
    disabled: Boolean(block),
    disabledReasonCode: block?.code ?? null,
    disabledReasonObject: block?.hash ?? null,
    disabledReasonMessage: block?.message ?? null,
  };
}

function statusOf({ status, at }: Complaint['history'][number]) {
  return { code: status, name: COMPLAINT_STATUSES[status].name, createdAt: isoTime(at) };
}

function sellerOf(world: World, order?: Order) {
  const id = order?.seller ?? RETAILER;
  return { seller: { id, is_marketplace: id !== RETAILER }, seller_name: world.sellers[id].name };
}

function pictureOf(world: World, offer: number): string {
  return picturePath(world.products[world.offers[offer].product_id], 1);
}

/** Who has only just registered and bought in a store has none. */
export function knownAddress(order?: Order, customer?: Customer | null): DraftAddress | undefined {
  const home = order?.addresses?.main ?? (customer?.addresses.length ? addressOf(customer) : undefined);
  return home && draftAddress(home);
}

/** As drafts hold it. */
function draftAddress(address: CartAddress): DraftAddress {
  const country = COUNTRIES.find(({ iso_name: code }) => code.toLowerCase() === address.country?.toLowerCase());
  return {
    addressType: address.client_type ?? 'person',
    firstName: address.first_name ?? '',
    lastName: address.last_name ?? '',
    company: address.company_name ?? '',
    nip: address.nip ?? '',
    email: address.email ?? '',
    phonePrefix: address.phone_prefix ?? '',
    phoneNumber: address.phone ?? '',
    street: address.street ?? '',
    houseNumber: address.house_number ?? '',
    apartmentNumber: address.apartment_number ?? '',
    postCode: address.postcode ?? '',
    city: address.city ?? '',
    country: country?.name ?? '',
  };
}

function complaintAddress({ phoneNumber: phone, postCode: postcode, ...address }: DraftAddress) {
  return { type: 'client', isoCity: 'PL', ...address, phone, postcode };
}

function textOf(value: string | string[] | undefined): string | null {
  return value === undefined ? null : String(value);
}
