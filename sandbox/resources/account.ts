/*
 * Answers with a logged-in customer's profile record and opens a stream of server-sent events for
 * them. The stream finds its customer through the bearer token, looked up as a 'mercure' session,
 * and serves a topic only if it belongs to that customer.
 */
import { fail } from '../http';
import type { Routes } from '../http';
import { bearer, sessionOf } from '../sessions';
import { profileRecord, topicsOf } from '../views/customer';

/** Who is logged in, and the hub that tells them what changes. */
export function account({ get }: Routes): void {
  get('customers/summaries', ({ world, owner, session, viewer }) => profileRecord(world, owner, session, viewer.now));

  get('/.well-known/mercure', (call) => {
    const listener = sessionOf(call.world, bearer(call.request), 'mercure')?.customer;
    // Relies on no customer having the id 0: a missing session falls back to it, and the lookup
    // must then end in 401.
    const customer = call.world.customers[listener ?? 0] ?? fail(401, 'This needs the mercure_token of a customer');
    const topic = call.query('topic') ?? '';
    if (!Object.values(topicsOf(customer)).includes(topic)) fail(403, `"${topic}" is no topic of this customer`);
    return new Response(call.sandbox.updates.listen(topic), { headers: { 'content-type': 'text/event-stream' } });
  });
}
