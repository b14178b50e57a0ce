/*
 * Shows and changes the profile of the logged-in customer, tells whether an e-mail has an account,
 * and opens the stream of live updates. A profile change makes all its checks before the first
 * assignment, so a refused one leaves the customer untouched. The stream has a token of its own,
 * which decides the topics that can be listened to.
 */
import { fail } from '../../http';
import type { Routes } from '../../http';
import { customerByEmail, hashPassword, hasPassword, WRONG_PASSWORD } from '../../model/customers/customers';
import { wishListTopic } from '../../model/customers/wishLists';
import { bearer, sessionOf } from '../../sessions';
import { emailAddress, optional, text } from '../../shapes';
import { profileRecord, topicsOf } from '../../views/customer';

/** Who is logged in, and the hub that tells them what changes. */
export function account({ get, post }: Routes): void {
  get('customers/summaries', ({ world, owner, session, viewer }) => profileRecord(world, owner, session, viewer.now));

  post('customers/profile', (call) => {
    const { owner } = call;
    const { email, current_password, first_name, last_name, phone_number, phone_prefix } = call.body({
      email: optional(emailAddress),
      first_name: optional(text),
      last_name: optional(text),
      phone_prefix: optional(text),
      phone_number: optional(text),
      current_password: text,
    });
    if (!hasPassword(owner, current_password)) fail(400, { current_password: WRONG_PASSWORD });
    if (first_name && first_name.length < 2) fail(400, { first_name: 'Imię jest za krótkie' });
    // A free address falls back to the owner and passes, as does the owner's present one. Only an
    // address found at another customer is refused.
    if (email && (customerByEmail(call.world, email) ?? owner) !== owner) {
      fail(400, { email: 'Konto z tym adresem e-mail już istnieje' });
    }
    owner.firstname = first_name ?? owner.firstname;
    owner.lastname = last_name ?? owner.lastname;
    owner.phone = phone_number ?? owner.phone;
    owner.phone_prefix = phone_prefix ?? owner.phone_prefix;
    // The hash holds the address too.
    owner.email = email ?? owner.email;
    // Has to follow the new e-mail, since a hash made with the old address would go stale. It can
    // be remade only because the request carries the password in plain text, checked above.
    owner.password_hash = hashPassword(owner.email, current_password);
    return profileRecord(call.world, owner, call.session, call.viewer.now);
  });
  post('customers/operator/hang-role', ({ owner }) => {
    // `fail` throws, so for somebody who is no operator nothing is assigned.
    owner.operator = owner.operator ? false : fail(403, 'This is for operators');
  });
  get('customer/exists', (call) =>
    customerByEmail(call.world, call.filter({ email: emailAddress }).email) ? {} : fail(404, 'No such customer'),
  );

  get('/.well-known/mercure', (call) => {
    const { world, request } = call;
    const listener = sessionOf(world, bearer(request), 'mercure') ?? fail(401, 'This needs a token for the hub');
    // A listener without a customer has no customer topics and is left with the wish list one.
    const customers = listener.customer === null ? [] : Object.values(topicsOf(world.customers[listener.customer]));
    const topic = call.query('topic') ?? '';
    if (![...customers, wishListTopic(listener)].includes(topic)) fail(403, `"${topic}" is no topic of this listener`);
    return new Response(call.sandbox.updates.listen(topic), { headers: { 'content-type': 'text/event-stream' } });
  });
}
