/** One that the customer keeps in the account. Amounts are whole grosze. */
export interface CustomerGiftCard {
  /** Names the card in requests. */
  gift_card: number | string;
  /** 20 digits. */
  number: string;
  balance: { amount: number };
  initial_balance: { amount: number };
  expiration_date: string;
  /** A picture in PNG and Base64. */
  _embedded?: { gift_card_barcode?: { barcode?: string } };
}

export interface GiftCardHistoryEntry {
  date: string;
  /** A text for the customer. */
  transaction_type: string;
  amount: { amount: number };
  /** What was left. */
  balance: { amount: number };
}

export interface GiftCardBalance {
  number: string;
  expiration_date: string;
  balance: { amount: number };
  is_active: boolean;
}

/** A card that isn't in the account is shown with its PIN and the letters of a picture. */
export interface GiftCardCheck {
  number: string;
  pin: string;
  captcha: string;
}

export interface GiftCardPinChange {
  gift_card: string;
  pin: string;
  /** Typed twice. */
  new_pin: { first: string; second: string };
}

/** Texts for the customer by field; `error_code` is for the program. */
export type GiftCardErrors = Record<string, unknown> & {
  message?: string;
  captcha?: string;
  error_code?: string;
  verification_code?: string;
};
