/*
 * Tells when a plus membership runs out, gives out card numbers and lets a customer into the
 * rewards game. The game is opened by address, so the app first asks for a lottery token, and
 * `gamePage` finds the player by it. Another route starts a membership for a given e-mail.
 */
import { fail, html } from '../../http';
import type { Call, Routes } from '../../http';
import { cardNumberOf, customerByEmail } from '../../model/customers/customers';
import { activatePlus } from '../../model/customers/loyalty';
import { DAY } from '../../model/time';
import { sessionOf, signToken } from '../../sessions';
import { emailAddress } from '../../shapes';
import { notePage } from '../../views/accountPages';

/** A membership that ends within so many days can be extended. */
const WARNING_DAYS = 30;
const YEARLY_PRICE = 4900;

/** Loyalty plus, the customer card and the rewards game. */
export function loyalty({ get, post }: Routes): void {
  get('customers/loyalty-program/expiration', ({ owner, viewer }) => {
    if (!owner.plus_until) return undefined;
    // Parts of a day round up: with 29.2 days left this is 30, which is still within the warning.
    const days = Math.ceil((owner.plus_until - viewer.now) / DAY);
    const isRunning = owner.plus_until > viewer.now;
    // After the end `days` is zero or negative, so the button stays while the count is null and
    // the notification is gone. Closing the alert hides the notification but not the button.
    return {
      days_until_expiration: isRunning ? days : null,
      show_button: days <= WARNING_DAYS,
      show_notification: isRunning && days <= WARNING_DAYS && !owner.plus_alert_closed,
      current_price: YEARLY_PRICE,
    };
  });
  post('customers/loyalty-program/expiration/close-alert', ({ owner }) => {
    owner.plus_alert_closed = true;
  });

  // The number is stored at the first request, and later ones return the same.
  post('customers/assign-barcode-identifier', ({ owner }) => ({
    barcode_identifier: (owner.card_number ||= cardNumberOf(owner.id)),
  }));

  post('customers/lottery/token', (call) => call.owner && { token: signToken(call.world, call.session, 'lottery') });
  get('/_sandbox/lottery', (call) => gamePage(call, 'token', 'Łap nagrody', 'masz dziś 3 losy. Powodzenia!'));
  get('/_sandbox/lottery/rewards', (call) => gamePage(call, 'id', 'Moje nagrody', 'czeka na Ciebie darmowa dostawa.'));

  post('/_sandbox/plus', (call) => {
    const customer = customerByEmail(call.world, call.body({ email: emailAddress }).email);
    // An unknown address throws while the arguments are worked out, so `activatePlus` isn't
    // reached.
    activatePlus(call.sandbox, customer ?? fail(404, 'Nobody has this address'));
  });
}

function gamePage(call: Call, parameter: string, title: string, text: string): Response {
  // No valid token, or a session without a customer, falls back to id 0, which is meant to match
  // nobody. The page then asks to enter from the app.
  const player = call.world.customers[sessionOf(call.world, call.query(parameter), 'lottery')?.customer ?? 0];
  return html(notePage(title, player ? `${player.firstname}, ${text}` : 'Wejdź do gry z aplikacji sklepu.'));
}
