/*
 * Resets and changes passwords and activates accounts. Resets and activations rest on a mail whose
 * token came in a link: `mailOf` finds it by purpose and time, and the route marks it spent once
 * its work is done. A change by a logged-in customer needs the current password instead. New
 * hashes are made with the customer's e-mail as well as the password.
 */
import { fail, html } from '../../http';
import type { Call, Routes } from '../../http';
import {
  customerByEmail,
  hashPassword,
  hasPassword,
  isStrongPassword,
  WRONG_PASSWORD,
} from '../../model/customers/customers';
import { mailbox, mailOf, sendLink } from '../../model/customers/mail';
import { emailAddress, object, text } from '../../shapes';
import { notePage } from '../../views/accountPages';

/** What a customer does by a link in an e-mail, and the mailbox in which a person finds that. */
export function passwords({ get, post }: Routes): void {
  /** The answer doesn't tell who has an account. */
  post('customers/password-reset-email', (call) => {
    const customer = customerByEmail(call.world, call.body({ email: emailAddress }).email);
    if (customer) sendLink(call.world, call.viewer.now, customer, 'reset');
  });

  // Checks the token without spending it, so the reset that follows can use the same one. `void`
  // keeps the mail itself out of the answer.
  post('customers/password-reset/verify', (call) => void resetMail(call));

  post('customers/password-reset', (call) => {
    const mail = resetMail(call);
    const { first, second } = call.body({ plain_password: object({ first: text, second: text }) }).plain_password;
    if (first !== second || !isStrongPassword(first)) fail(400, 'To hasło jest za słabe');
    const customer = call.world.customers[mail.customer];
    // Biometric codes are emptied along with the old password, so those registered before the
    // reset don't outlive it.
    Object.assign(customer, { password_hash: hashPassword(customer.email, first), biometric_codes: [] });
    // Comes after the checks, so a password that is refused leaves the link good for another try.
    mail.spent = true;
  });

  post('customers/password-change', (call) => {
    const { owner } = call;
    const { current_password, new_password } = call.body({
      current_password: text,
      new_password: object({ first: text, second: text }),
    });
    const { first, second } = new_password;
    // Problems are gathered rather than thrown one by one, so the form can show them together.
    const errors: { property: string; message: string }[] = [];
    if (!hasPassword(owner, current_password)) errors.push({ property: 'current_password', message: WRONG_PASSWORD });
    if (!isStrongPassword(first)) errors.push({ property: 'new_password', message: 'Nowe hasło jest za słabe' });
    if (first !== second) errors.push({ property: 'new_password', message: 'Hasła się różnią' });
    if (first === current_password) errors.push({ property: 'new_password', message: 'To hasło już masz' });
    // A property keeps only its last message here. A new password that is weak and also differs
    // from its repetition shows just the difference, while v2 gets both errors as a list.
    const byField = Object.fromEntries(errors.map(({ property, message }) => [property, message]));
    if (errors.length > 0) fail(400, call.version === 'v2' ? { errors } : byField);
    owner.password_hash = hashPassword(owner.email, first);
  });

  get('/_sandbox/activate/:token', ({ world, viewer, params }) => {
    const mail = mailOf(world, viewer.now, 'activation', params.token);
    // The link is opened in a browser, so an expired one gets a readable page instead of an error
    // record.
    if (!mail) return html(notePage('Ten link wygasł', 'Spróbuj się zalogować, a wyślemy Ci nowy.'));
    world.customers[mail.customer].confirmed = true;
    mail.spent = true;
    return html(notePage('Konto jest aktywne', 'Wróć do aplikacji i zaloguj się.'));
  });

  get('/_sandbox/mails', ({ world }) => mailbox(world));
}

/**
 * Takes the token from the body and either returns its mail or throws, so callers needn't check
 * for a missing one.
 */
function resetMail(call: Call) {
  const { token } = call.body({ token: text });
  return mailOf(call.world, call.viewer.now, 'reset', token) ?? fail(404, 'Ten link wygasł');
}
