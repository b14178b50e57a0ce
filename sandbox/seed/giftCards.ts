/*
 * Builds the gift cards of a new world from a fixed table of numbers, so a card's worth, history
 * and expiry follow from its number and `now`. The world keeps the result under each card's
 * `number`. Amounts are in grosze, and dates are counted in whole days from `now`.
 */
import { DAY } from '../model/time';
import type { GiftCard, Grosze, Moment } from '../world';

export const GIFT_CARD_PIN = '1234';

/** The gift cards of the README's table. The first two are Anna's. */
export const GiftCardNumber = {
  ANNA_100: '60001111000000000100',
  ANNA_50: '60001111000000000050',
  LOOSE_200: '60002222000000000200',
  LOOSE_5000: '60002222000000005000',
  EMPTY: '60002222000000000000',
  EXPIRED: '60003333000000000100',
} as const;

export function seedGiftCards(now: Moment): GiftCard[] {
  return Object.values(GiftCardNumber).map((number, index) => {
    // Its last digits say what it is worth.
    const balance = Number(number.slice(-4)) * 100;
    // These two have been spent from: the 50 zł card has 5 000 left of 20 000 issued, and the 15
    // 000 between becomes the purchase in its history.
    const issued = number === GiftCardNumber.ANNA_50 || number === GiftCardNumber.EMPTY ? balance + 15_000 : balance;
    const entry = (days: number, type: string, amount: Grosze, left: Grosze) => ({
      at: now - days * DAY,
      type,
      amount,
      balance: left,
    });
    const history = issued > balance ? [entry(12, 'Zakup', issued - balance, balance)] : [];
    return {
      id: 8001 + index,
      number,
      pin: GIFT_CARD_PIN,
      balance,
      issued,
      expires: now + (number === GiftCardNumber.EXPIRED ? -30 : 300) * DAY,
      history: number === GiftCardNumber.ANNA_100 ? [] : [...history, entry(65, 'Aktywacja', issued, issued)],
    };
  });
}
