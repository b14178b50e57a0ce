import { between, hex } from '../../rng';
import type { Customer, Mail, Moment, World } from '../../world';
import { DAY, HOUR } from '../time';

const KINDS = {
  reset: { subject: 'Ustaw nowe hasło', path: '/reset/', life: DAY },
  'gift-card': { subject: 'Kod do zmiany PIN-u karty podarunkowej', path: '', life: HOUR },
  activation: { subject: 'Potwierdź swój adres e-mail', path: '/_sandbox/activate/', life: 7 * DAY },
};

/** Only the newest link of a kind works. */
export function sendLink(world: World, now: Moment, customer: Customer, kind: 'reset' | 'activation'): void {
  send(world, now, customer, kind, hex(world.rng, 32));
}

/** Six digits that the customer types into the application. */
export function sendCode(world: World, now: Moment, customer: Customer, kind: 'gift-card'): void {
  send(world, now, customer, kind, Array.from({ length: 6 }, () => between(world.rng, 0, 9)).join(''));
}

function send(world: World, now: Moment, customer: Customer, kind: Mail['kind'], token: string): void {
  for (const mail of world.mails) if (mail.customer === customer.id && mail.kind === kind) mail.spent = true;
  world.mails.push({ kind, customer: customer.id, token, sent: now, spent: false });
}

/** The mail whose link has this token, while that works. */
export function mailOf(world: World, now: Moment, kind: Mail['kind'], token: string): Mail | undefined {
  return world.mails.find(
    (mail) => mail.kind === kind && mail.token === token && !mail.spent && now < mail.sent + KINDS[kind].life,
  );
}

/** As the panel lists them, the newest first. */
export function mailbox(world: World) {
  return world.mails
    .filter(({ customer }) => customer in world.customers)
    .map(({ kind, customer, token }) => ({
      to: world.customers[customer].email,
      subject: KINDS[kind].subject,
      ...(kind === 'gift-card' ? { code: token } : { link: KINDS[kind].path + token }),
    }))
    .reverse();
}
