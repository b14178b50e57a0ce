/*
 * Checks what the account's forms tell the customer when a change fails. The first test cuts the
 * connection under three different forms and expects a message from each; the second checks that a
 * refusal shown earlier gives way to the form's own validation. Both run against a sandboxed shop
 * with a signed-in customer.
 */
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { UI } from '@/services/ui/identifiers';
import { startShop } from '../../start/testing/startShop';
import { installGlobalComponents } from '../UI/installGlobalComponents';
import DeletePaymentCardDrawer from './MyData/DeletePaymentCardDrawer.vue';
import MyAccountEditDataModal from './MyData/MyAccountEditDataModal.vue';
import MyAccountChangePassword from './Security/MyAccountChangePassword.vue';

const button = (selector: string) => document.querySelector<HTMLElement>(selector);

/**
 * Puts the same value into each password field on the page; where there is none it does nothing,
 * so every row can call it.
 */
function fillPasswords(password = 'Haslo1234') {
  for (const input of document.querySelectorAll<HTMLInputElement>('[type="password"]')) {
    input.value = password;
    input.dispatchEvent(new Event('input', { bubbles: true }));
  }
}

it.each([
  [
    'data',
    MyAccountEditDataModal,
    { isOpen: true },
    '[type="submit"]',
    expect.stringContaining('nie wiemy'),
    'POST /api/customers/profile',
  ],
  [
    'password',
    MyAccountChangePassword,
    {},
    '[type="submit"]',
    'Customer.account.passwordResetUnknown',
    'POST /api/customers/password-change',
  ],
  [
    'card',
    DeletePaymentCardDrawer,
    { isVisible: true, cardHash: 'stala-visa-p24' },
    '[aria-label="Customer.data.remove"]',
    'Customer.data.deleteCard.error',
    'DELETE /api/payments/przelewy24/cards/stala-visa-p24',
  ],
])(
  'a change of the %s that fails for no known reason says so',
  async (_, component, props, selector, message, request) => {
    const { container, sandbox, requests } = await startShop({ chunks: ['MyData'], customer: 'stala@example.test' });
    // Loaded before mounting, so the drawer that deletes a card finds the customer's cards in the
    // service.
    await container.get(OrderPayment.CustomerCardsService).getCustomerCards();
    mountComponent(component, { props, container, install: installGlobalComponents });
    await vi.waitUntil(() => button(selector));
    fillPasswords();
    // Set only once the form is up, so that starting the shop and loading the cards still get
    // their answers.
    sandbox.fault({ kind: 'drop', path: '/api/*', times: 9 });
    button(selector)!.click();

    const { state } = container.get(UI.SnackbarService);
    await vi.waitUntil(() => state.snackbars.length);
    expect(state.snackbars[0].props.message).toEqual(message);
    // Shows that the message came from the intended request and not from another one that was
    // dropped as well.
    expect(requests).toContain(request);
  },
);

it('an old refusal of a password makes way for what the form itself has against the next', async () => {
  const { container } = await startShop({ chunks: ['MyData'], customer: 'stala@example.test' });
  mountComponent(MyAccountChangePassword, { container, install: installGlobalComponents });
  await vi.waitUntil(() => button('[type="submit"]'));
  const refusal = () => document.querySelector('.ui-alert');
  fillPasswords();
  button('[type="submit"]')!.click();
  // The refusal has to be on screen before the next try, or its absence at the end would prove
  // nothing.
  await vi.waitUntil(refusal);
  // A single letter is meant to be stopped by the form, so no new answer from the shop replaces
  // the old alert.
  fillPasswords('a');
  button('[type="submit"]')!.click();
  await vi.waitFor(() => expect(refusal()).toBeNull());
});
