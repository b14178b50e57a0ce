import { createHash } from 'node:crypto';
import { hex } from '../../rng';
import type { Customer, Moment, World } from '../../world';

export const WRONG_PASSWORD = 'Podane hasło jest nieprawidłowe';

/** Addresses count without regard to capitals, as on the platform. */
export function customerByEmail(world: World, email: string): Customer | undefined {
  const wanted = email.trim().toLowerCase();
  return Object.values(world.customers).find((customer) => customer.email === wanted);
}

export function hasPassword(customer: Customer, password: string): boolean {
  return customer.password_hash === hashPassword(customer.email, password);
}

/** People type real passwords into test shops, so the world keeps none. */
export function hashPassword(email: string, password: string): string {
  return createHash('sha256').update(`${email}\n${password}`).digest('hex');
}

export function isStrongPassword(password: string): boolean {
  return password.length >= 8 && [/[a-z]/, /[A-Z]/, /\d/].every((kind) => kind.test(password));
}

export function cardNumberOf(id: number): string {
  return `29${String(id).padStart(11, '0')}`;
}

export function issueBiometricCode(world: World, customer: Customer): string {
  const code = hex(world.rng, 40);
  (customer.biometric_codes ??= []).push(code);
  return code;
}

/** Whom the code logs in; it does so only this once. */
export function redeemBiometricCode(world: World, code: string): Customer | undefined {
  const customer = Object.values(world.customers).find(({ biometric_codes }) => biometric_codes?.includes(code));
  if (customer) customer.biometric_codes = customer.biometric_codes!.filter((other) => other !== code);
  return customer;
}

export interface Registration {
  email: string;
  password: string;
  firstname: string;
  lastname: string;
  /** Whether the address is taken as confirmed at once. */
  confirmed: boolean;
  consents?: Record<string, boolean>;
}

/** Null when the address already has an account. */
export function registerCustomer(world: World, now: Moment, { password, ...form }: Registration): Customer | null {
  if (customerByEmail(world, form.email)) return null;
  const email = form.email.trim().toLowerCase();
  return (world.customers[(world.lastId += 1)] = {
    consents: {},
    ...form,
    id: world.lastId,
    email,
    password_hash: hashPassword(email, password),
    phone: '',
    registered: now,
    operator: false,
    roles: ['ROLE_CUSTOMER'],
    card_number: '',
    addresses: [],
    wish_lists: [{ id: (world.lastId += 1), name: 'Schowek', default: true, items: [] }],
    gift_cards: [],
  });
}
