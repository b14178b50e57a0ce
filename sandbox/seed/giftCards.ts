import { DAY } from '../model/time';
import type { GiftCard, Moment } from '../world';

export const GIFT_CARD_PIN = '1234';

/** Those of the README's table. The first two are Anna's. */
export const GiftCardNumber = {
  ANNA_100: '60001111000000000100',
  ANNA_50: '60001111000000000050',
  LOOSE_200: '60002222000000000200',
  LOOSE_5000: '60002222000000005000',
  EMPTY: '60002222000000000000',
  EXPIRED: '60003333000000000100',
} as const;

export function seedGiftCards(now: Moment): GiftCard[] {
  return Object.values(GiftCardNumber).map((number) => ({
    number,
    pin: GIFT_CARD_PIN,
    // Its last digits say what it is worth.
    balance: Number(number.slice(-4)) * 100,
    expires: now + (number === GiftCardNumber.EXPIRED ? -30 : 300) * DAY,
  }));
}
