/*
 * Takes payment cards from the encrypted form to a stored record and decides who may use them. A
 * cipher made with the public key is opened with the private half of the same pair, and the number
 * and expiry it held are turned into a card whose outcome is fixed when it is added. That card
 * starts without an owner; keeping it gives it to the signed-in customer, after which it appears
 * among the saved ones. Cards live in the world, but the key pair only in this module's memory.
 */
import { constants, createHash, generateKeyPairSync, privateDecrypt } from 'node:crypto';
import { fail, found, type Call } from '../../http';
import { hex } from '../../rng';
import type { PaymentCard } from '../../world';

export const P24_MERCHANT = { id: 11_111, crc: 'sandbox' };

let keys: { publicKey: string; privateKey: string } | undefined;

/** Made when it is first needed, and never kept. */
function operatorKeys() {
  // Both halves must come from one call, hence the shared variable. After a restart there is a new
  // pair, and ciphers made with the old key no longer open.
  return (keys ??= generateKeyPairSync('rsa', {
    modulusLength: 1024,
    publicKeyEncoding: { type: 'spki', format: 'pem' },
    privateKeyEncoding: { type: 'pkcs8', format: 'pem' },
  }));
}

export function operatorPublicKey(): string {
  return btoa(operatorKeys().publicKey);
}

/** Number and expiry out of what the app has encrypted. Node no longer takes this padding off by itself. */
export function decryptCard(cipher: string): { number: string; expiry: string } {
  try {
    const key = { key: operatorKeys().privateKey, padding: constants.RSA_NO_PADDING };
    const block = privateDecrypt(key, Buffer.from(cipher, 'base64'));
    // The raw block is a zero, a 2, non-zero filler, another zero and then the text. The search
    // starts at index 2 to skip the leading zero and stops at the one that ends the filler.
    const [number, expiry, cvv, origin] = String(block.subarray(block.indexOf(0, 2) + 1)).split('|');
    if (block[1] === 2 && /^\d{3}$/.test(cvv) && origin) return { number, expiry };
  } catch {
    // Refused below.
  }
  return fail(400, 'The cipher holds no card');
}

export function isSigned(sessionId: string, signature: string): boolean {
  // The hash covers this exact text, so the order of the fields matters as much as their values.
  const signed = JSON.stringify({ merchantId: P24_MERCHANT.id, sessionId, crc: P24_MERCHANT.crc });
  return signature === createHash('sha384').update(signed).digest('hex');
}

/** 4000… is refused, a Mastercard asks its holder, any other pays. */
export function addCard(
  { world, viewer }: Call,
  operator: PaymentCard['operator'],
  card: { number: string; expiry: string },
): PaymentCard {
  const digits = card.number.replace(/\s/g, '');
  const [, month, year] = /^(\d\d)\/(\d\d)$/.exec(card.expiry) ?? [];
  if (!/^\d{16}$/.test(digits) || !month) fail(400, 'This is no card');
  const type = digits.startsWith('4') ? 'visa' : 'mastercard';
  let outcome: PaymentCard['outcome'] = type === 'visa' ? 'pays' : 'asks';
  if (digits.startsWith('4000')) outcome = 'refused';
  // Date.UTC counts months from zero, so 05/27 gives 1 June 2027 and the card works to the end of
  // May. This check comes last, so an expired 4000 card is 'outdated', not 'refused'.
  if (Date.UTC(2000 + Number(year), Number(month)) <= viewer.now) outcome = 'outdated';
  const hash = hex(world.rng, 32);
  const masked_number = '*'.repeat(12) + digits.slice(-4);
  return (world.paymentCards[hash] = { hash, operator, customer: null, masked_number, type, outcome });
}

/**
 * For a guest the id is undefined, which is not strictly equal to the null of an unowned card, so
 * the list is empty.
 */
export function savedCards({ world, customer }: Call, operator: PaymentCard['operator']): PaymentCard[] {
  return Object.values(world.paymentCards).filter(
    (card) => card.operator === operator && card.customer === customer?.id,
  );
}

/** A guest keeps no card, and nobody the same one twice. */
export function keepCard(call: Call, card: PaymentCard): void {
  const isKnown = savedCards(call, card.operator).some(({ masked_number }) => masked_number === card.masked_number);
  if (call.customer && !isKnown) card.customer = call.customer.id;
}

/** A saved card pays only for its owner. */
export function cardToPayWith({ world, customer }: Call, hash: string, operator: PaymentCard['operator']): PaymentCard {
  const card = found(world.paymentCards, hash);
  const isUsable = card.operator === operator && (card.customer === null || card.customer === customer?.id);
  return isUsable ? card : fail(404, 'There is no such card');
}

export function canPay({ outcome }: PaymentCard): boolean {
  return outcome === 'pays' || outcome === 'asks';
}
