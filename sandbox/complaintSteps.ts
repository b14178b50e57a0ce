/*
 * Walks the complaint API in the order a customer would: product, dates, answers, address, then
 * transport. Later requests use what earlier ones returned, so each is awaited before the next,
 * and the same session header goes with them all.
 */
import type { visit } from './visit';

// For tests: all that a complaint about a product needs, up to its filing.

type Visitor = Awaited<ReturnType<typeof visit>>;

export const CLIENT_ADDRESS = {
  addressType: 'person',
  firstName: 'Anna',
  lastName: 'Wiśniewska',
  email: 'anna@example.test',
  phonePrefix: '+48',
  phoneNumber: '500600001',
  street: 'ul. Lipowa',
  houseNumber: '12',
  postCode: '00-123',
  city: 'Warszawa',
  country: 'Polska',
};

/** Answers as if the first product that isn't blocked were broken, and goes to a store where it can. */
export async function writeComplaint(api: Visitor, token: string, answers: Record<string, string> = {}): Promise<void> {
  const headers = { 'x-refund-session': token };
  const call = async (request: string, body?: object) => (await api(request, body, headers)).data;
  const products = await call('GET /api/refund-complaint/products');
  // At least one product has to be open to complaint: with none, `find` gives undefined and
  // reading `orderItemId` throws.
  const product = products.find((it: { disabled: boolean }) => !it.disabled);
  await call('PUT /api/refund-complaint/product', { orderItemId: product.orderItemId });
  const { minDate } = await call('GET /api/refund-complaint/dates/fault_date');
  // The caller's answers come last and so replace the defaults; a code not listed here is sent as
  // a further field.
  const all = {
    complaint_area: 'product',
    complaint_reason: 'Produkt nie działa',
    description: 'Nie działa.',
    claim_type: 'Niezgodność towaru z umową',
    expected_solution: 'Naprawa produktu',
    agree_to_replacement: 'Tak',
    fault_date: minDate,
    ...answers,
  };
  const values = Object.entries(all).map(([fieldCode, data]) => ({ fieldCode, data }));
  await call('PUT /api/refund-complaint/fields', values);
  await call('PUT /api/refund-complaint/address/client_address', CLIENT_ADDRESS);
  const transports = await call('GET /api/refund-complaint/transports');
  // An empty list skips the choice; otherwise the last transport offered is taken.
  if (transports.length > 0) await call('PUT /api/refund-complaint/transports', { code: transports.at(-1).code });
}
