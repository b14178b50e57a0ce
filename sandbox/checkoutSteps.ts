import { CART_CONSENTS } from './model/cart/cartAddresses';
import { PAYMENT_BANKS, PaymentId, paymentMethodOf } from './model/payment/paymentMethods';
import { transportByCode } from './model/delivery/transportTable';
import type { visit } from './visit';
import type { CartAddress } from './world';

// For tests and journeys: the transport, the payment and the address step in one call each.

type Visitor = Awaited<ReturnType<typeof visit>>;

const FIRST_POINTS: Record<string, string> = {
  paczkomat: 'WAW01M',
  dpd_pudo: 'PLWAW01',
  dpd_pudo_zabka: 'ZBWAW01',
  orlen_pickup_point: 'ORWAW01',
};

export const HOME_ADDRESS: CartAddress = {
  address_type: 'main',
  client_type: 'person',
  first_name: 'Anna',
  last_name: 'Wiśniewska',
  email: 'anna@example.test',
  street: 'ul. Lipowa',
  house_number: '12',
  apartment_number: '7',
  postcode: '00-123',
  city: 'Warszawa',
  phone: '500600001',
  phone_prefix: '+48',
  country: 'pl',
};

export const COMPANY_ADDRESS: CartAddress = {
  ...HOME_ADDRESS,
  client_type: 'company',
  first_name: undefined,
  last_name: undefined,
  company_name: 'Zieliński Projekty sp. z o.o.',
  nip: '1234563218',
  email: 'firma@example.test',
};

export interface TransportChoice {
  /** Of the retailer's cart: "kurier", "inpost", "Odbior", "ozg", "dpd_pickup", ... */
  code?: string;
  /** A point's code or a store's id; without one it is the first that can take the cart. Null leaves it open. */
  point?: string | number | null;
  qxBox?: boolean;
  /** Which of the open days, from 0. Null leaves it open. */
  day?: number | null;
  /** Of every seller's cart: "kurier", "paczkomat", "dpd_pudo" or "orlen_pickup_point". */
  sellers?: string;
}

/** Left alone, every cart gets its courier, or what it is offered first, and the first day. */
export async function chooseTransport(api: Visitor, choice: TransportChoice = {}): Promise<void> {
  const { code, point, qxBox, day = 0, sellers = 'kurier' } = choice;
  const firstPoint = (type: string) => (point === null ? null : (FIRST_POINTS[type] ?? null));

  for (const { cart_index, transports } of (await api('GET /api/mp/carts/transports')).data) {
    const { id } = transports.find(({ type }: { type: string }) => type === sellers);
    await succeed(api('PUT /api/mp/carts/transport', { transport_id: id, cart_index, point_id: firstPoint(sellers) }));
  }

  const [group] = (await api('GET /api/carts/transport-groups')).data;
  if (!group) return;
  const transport = transportByCode(code ?? group.transport[0].code)!;
  if (transport.parameters?.postcode_required)
    await api('POST /api/carts/postcodes', { postcode: HOME_ADDRESS.postcode });
  await succeed(api('POST /api/carts/transport-groups/statuses', { transport_method: transport.group }));
  if (point !== null && transport.pickup === 'store') {
    const filter = JSON.stringify({ only_ozg: Boolean(transport.isSameDay) });
    const id = point ?? (await api(`GET /api/pos/list/search_nearest_by_cart?filter=${filter}`)).data[0].id;
    await succeed(api('POST /api/carts/deliveries/pos/statuses', { id, qxBoxCode: qxBox ? `QX${id}` : undefined }));
  } else if (point !== null && transport.pickup) {
    await succeed(api('POST /api/carts/deliveries/points/statuses', { id: point ?? firstPoint(transport.type) }));
  }

  if (day !== null) await chooseDay(api, day);
}

async function calendar(api: Visitor): Promise<{ id: number; disabled: boolean; active: boolean }[]> {
  return (await api('GET /api/delivery-calendars/carts/days')).data;
}

async function chooseDay(api: Visitor, index: number): Promise<void> {
  const chosen = (await calendar(api)).filter(({ disabled }) => !disabled)[index];
  if (chosen) await succeed(api('POST /api/delivery-calendars/carts/days', { day_id: chosen.id }));
}

/**
 * With `forSellers` the sellers' carts get a payment of their own. One that needs a bank gets the first.
 * A day that is too early for the payment gives way to the first that isn't.
 */
export async function choosePayment(
  api: Visitor,
  id: number = PaymentId.FAST_TRANSFER,
  forSellers?: number,
): Promise<void> {
  const choice = (payment_id: number) => ({
    payment_id,
    bank_id: paymentMethodOf(payment_id)?.hasBanks ? PAYMENT_BANKS[0].id : null,
  });
  const hasDay = async () => (await calendar(api)).some(({ active }) => active);
  const mayLoseDay = paymentMethodOf(id)?.parameters?.verify_calendar_day && (await hasDay());
  await succeed(api('PUT /api/mp/carts/payments', choice(id)));
  if (mayLoseDay && !(await hasDay())) await chooseDay(api, 0);
  if (forSellers) await succeed(api('PUT /api/mp/carts/payments/surcharges', choice(forSellers)));
}

/** With the consents that are required. */
export async function giveAddresses(api: Visitor, addresses: CartAddress[] = [HOME_ADDRESS]): Promise<void> {
  const ids = CART_CONSENTS.filter(({ isRequired }) => isRequired).map(({ id }) => id);
  await succeed(api('POST /api/carts/consents/statuses', { ids }));
  await succeed(api('PUT /api/mp/carts/addresses', addresses));
}

async function succeed(request: ReturnType<Visitor>): Promise<void> {
  const { status, data } = await request;
  if (status >= 300) throw new Error(`${status} ${JSON.stringify(data)}`);
}
