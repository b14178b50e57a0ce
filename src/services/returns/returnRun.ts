import { generateUniqueId } from '@/framework/utils/text/generateUniqueId';
import { DEFAULT_PHONE_PREFIX } from '@/services/address/contract/records';
import {
  ReturnTransportType,
  type AccountAddress,
  type RefundItem,
  type ReturnContact,
  type ReturnForm,
  type ReturnOrderData,
  type ReturnPayload,
  type ReturnTransport,
  type ReturnTransportGroup,
  type ReturnWizardProduct,
} from './records';

/** One return that a customer is filling in, from the loaded order until it is sent or left. */
export interface ReturnRun {
  /** Of the order. */
  readonly hash: string;
  /** Who fills it in; 0 for a guest, until they log in. */
  customerId: number;
  orderData: ReturnOrderData;
  products: ReturnWizardProduct[];
  /** In the order of the latest changes. */
  refundItems: RefundItem[];
  selectedTransport: ReturnTransport | null;
  selectedTransportGroup: ReturnTransportGroup | null;
  form: ReturnForm;
  /** The session for which they were uploaded is over. */
  arePhotosLost: boolean;
  /** It was sent, and no answer told what became of it. */
  isOutcomeUnknown: boolean;
  isSent: boolean;
}

/** Under another name in the account's address than in the form. */
const ACCOUNT_FIELDS: Record<string, string | undefined> = {
  firstName: 'first_name',
  lastName: 'last_name',
  phoneNumber: 'phone_number',
  phonePrefix: 'phone_prefix',
  houseNumber: 'house_number',
  apartmentNumber: 'apartment_number',
};

const emptyContact = (): ReturnContact => ({
  firstName: '',
  lastName: '',
  email: '',
  phonePrefix: DEFAULT_PHONE_PREFIX,
  phoneNumber: '',
  street: '',
  houseNumber: '',
  apartmentNumber: '',
  postcode: '',
  city: '',
});

export function startRun(hash: string, customerId: number, answer: ReturnOrderData): ReturnRun {
  const orderData = removeZuntCourierTransportMethod(answer);
  const products = orderData.order.items.elements.map((item) => ({ ...item, hash: generateUniqueId() }));
  const group = orderData.transport_groups?.find(({ default_group }) => default_group) ?? null;
  const clientAddress = { ...emptyContact(), country: '' };
  return {
    hash,
    customerId,
    orderData,
    products,
    refundItems: products.map((product) => ({
      hash: product.hash,
      orderItemId: product.id ?? 0,
      productId: product.product_id ?? 0,
      name: product.name ?? '',
      price: product.price,
      offer: product._embedded?.offer,
      refund_group: product.refund_group ?? '',
      // There is nothing to choose from.
      checked: products.length === 1 && product.refund_allowed,
      reason: '',
      info: '',
      attachmentsExtended: [],
    })),
    selectedTransport: group?.transport[0] ?? null,
    selectedTransportGroup: group,
    form: {
      clientAddress: fillClientAddressForm(clientAddress, orderData.order.account_address ?? {}),
      pickupAddress: emptyContact(),
      bankAccountNumber: '',
      noBankAccount: false,
    },
    arePhotosLost: false,
    isOutcomeUnknown: false,
    isSent: false,
  };
}

/** Takes the order as it is now, and keeps what the customer has said of it. */
export function renewRun(run: ReturnRun, answer: ReturnOrderData): void {
  renewTransports(run, answer);
  run.products = run.products.map((product) => {
    const now = answer.order.items.elements.find(({ id }) => id === product.id);
    return now ? { ...now, hash: product.hash } : { ...product, refund_allowed: false };
  });
  for (const item of run.refundItems) {
    const product = run.products.find(({ hash }) => hash === item.hash);
    item.offer = product?._embedded?.offer;
    if (!product?.refund_allowed) item.checked = false;
  }
}

/** A way back that is no longer offered is no longer chosen. */
export function renewTransports(run: ReturnRun, answer: ReturnOrderData): void {
  run.orderData = removeZuntCourierTransportMethod(answer);
  const groups = run.orderData.transport_groups ?? [];
  const chosen = run.selectedTransport?.id;
  run.selectedTransportGroup = groups.find(({ transport }) => transport.some(({ id }) => id === chosen)) ?? null;
  run.selectedTransport = run.selectedTransportGroup?.transport.find(({ id }) => id === chosen) ?? null;
}

/** Nothing here asks for a courier's day or for a payment. */
export function removeZuntCourierTransportMethod(data: ReturnOrderData): ReturnOrderData {
  const isSpecial = ({ front_parameters, payments }: ReturnTransport) =>
    Boolean(front_parameters?.calendar_for_refund) || Boolean(payments);
  return {
    ...data,
    transport_groups: data.transport_groups?.filter(({ transport }) => !transport.some(isSpecial)),
  };
}

/** A copy of the form with all that the address has. */
export function fillClientAddressForm<Form extends object>(form: Form, address: AccountAddress): Form {
  const filled = Object.entries(form).map(([field, value]) => {
    const key = ACCOUNT_FIELDS[field] ?? field;
    return [field, key in address ? (address[key] ?? '') : value];
  });
  return Object.fromEntries(filled) as Form;
}

export function transportTypeOf({ selectedTransport }: ReturnRun): string {
  return selectedTransport?.type.code ?? ReturnTransportType.COURIER;
}

/** The return of exactly the chosen products that there wasn't when the run began. */
export function findNewReturn(run: ReturnRun, { order }: ReturnOrderData): string | null {
  const newest = run.refundItems
    .filter(({ checked }) => checked)
    .map(({ orderItemId, hash }) => {
      const before = run.products.find((product) => product.hash === hash)?.refunds ?? [];
      const last = order.items.elements.find(({ id }) => id === orderItemId)?.refunds?.at(-1)?.hash;
      return before.some((known) => known.hash === last) ? undefined : last;
    });
  return newest[0] && newest.every((hash) => hash === newest[0]) ? newest[0] : null;
}

/** A seller says later where the parcel goes. */
export function payloadOf(run: ReturnRun): ReturnPayload {
  const { clientAddress, bankAccountNumber, pickupAddress } = run.form;
  const payload = {
    orderUniqueHash: run.hash,
    refundItems: prepareRefundItems(run.refundItems.filter(({ checked }) => checked)),
    clientAddress,
    bankAccountNumber,
  };
  if (run.orderData.order.seller?.is_marketplace || !run.selectedTransport) return payload;
  const type = transportTypeOf(run);
  return {
    ...payload,
    transport: { transportId: run.selectedTransport.id },
    ...(type === ReturnTransportType.PARCEL_LOCKER && {
      pickupAddress: { firstName: type, phone_number: pickupAddress.phoneNumber },
    }),
    ...(type === ReturnTransportType.STORE && { pickupAddress: { firstName: type } }),
  };
}

export function prepareRefundItems(items: RefundItem[]): ReturnPayload['refundItems'] {
  return items.map((item) => ({
    orderItemId: item.orderItemId,
    reason: item.reason,
    info: item.info,
    attachments: prepareAttachments(item),
  }));
}

export function prepareAttachments({ attachmentsExtended }: Pick<RefundItem, 'attachmentsExtended'>) {
  return attachmentsExtended.map(({ id, format, resource }) => ({ resource, filename: `image${id}.${format}` }));
}
