/*
 * Takes the consents service of a started shop through one customer's visit, in a single test
 * because each step builds on the state that the last one left.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { CustomerLeftEvent } from '@/services/customer/events';
import { Consents } from './identifiers';

it('gives and withdraws consents, tells of a refusal, and forgets them with the customer', async () => {
  const { container, events } = await startShop({ chunks: ['Consents'], customer: 'anna@example.test' });
  const consents = container.get(Consents.CustomerConsentsService);

  await consents.acceptCustomerConsents({ ids: [14] });
  await consents.unacceptCustomerConsents({ ids: [12] });
  // The changes above leave the service's own list alone, so it has to be loaded before the
  // answers can be compared.
  await consents.loadCustomerConsents();
  expect(consents.checkedConsentsIds).toEqual([14]);
  expect(consents.getConsentByFunctionalityName('newsletter')).toMatchObject({ id: 12, checked: false });

  // The promise resolves even for this refused id; only the state shows the refusal.
  await consents.acceptCustomerConsents({ ids: [999] });
  expect(consents.state).toMatchObject({ success: false, error: true, busy: false });

  await events.trigger(CustomerLeftEvent);
  expect(consents.state.consents).toEqual([]);
});
