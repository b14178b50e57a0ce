/*
 * Shows, adds and checks gift cards and changes their PINs. An account holds only card numbers,
 * and the cards themselves are in the world under those numbers. Cards already in the account are
 * reached through ownCard, and any other through checkedCard, which needs the number, the PIN and
 * the captcha. A new PIN takes two requests from the second version on: one sends a code, the
 * other spends it.
 */
import { type Call, fail, type Routes } from '../../http';
import { mailOf, sendCode } from '../../model/customers/mail';
import { openGiftCard } from '../../model/payment/giftCards';
import { isoTime, localTime } from '../../model/time';
import { object, text } from '../../shapes';
import { barcodePng } from '../../draw/barcode';
import { zloty } from '../../views/paymentPages';
import { pdfFile } from '../../views/pdf';
import type { GiftCard } from '../../world';

const CHECKED = { number: text, pin: text, captcha: text };
const NEW_PIN = { gift_card: text, pin: text, new_pin: object({ first: text, second: text }) };

/** The gift cards that a customer keeps in the account, and the balance of any. */
export function giftCards({ get, post, put }: Routes): void {
  get('giftcards/profiles/cards', ({ world, owner }) => owner.gift_cards.map((it) => cardRecord(world.gift_cards[it])));
  get('giftcards/profiles/:id/histories', (call) =>
    ownCard(call, call.params.id).history.map(({ at, type, amount, balance }) => ({
      date: isoTime(at),
      transaction_type: type,
      amount: { amount },
      balance: { amount: balance },
    })),
  );
  // Just the last four digits of the number go into the file's name, while the paper itself shows
  // it whole.
  get('giftcards/profiles/:id/0/pdfs', (call) => {
    const { number, balance, expires } = ownCard(call, call.params.id);
    const lines = [`Numer: ${number}`, `Saldo: ${zloty(balance)}`, `Ważna do: ${localTime(expires).slice(0, 10)}`];
    return pdfFile(`karta-${number.slice(-4)}.pdf`, 'Karta podarunkowa Quendrix', lines);
  });

  put('giftcards/profiles', (call) => {
    const card = checkedCard(call);
    // The search covers all customers, the owner among them, so adding the same card twice is
    // refused as well.
    const isTaken = Object.values(call.world.customers).some((it) => it.gift_cards.includes(card.number));
    if (isTaken) fail(400, 'Ta karta jest już przypisana do konta.');
    call.owner.gift_cards.push(card.number);
  });
  post('giftcards/profiles/balances', (call) => {
    const card = checkedCard(call);
    const { number, expiration_date, balance } = cardRecord(card);
    // An expired card still shows its balance and is only marked inactive. One that expires at
    // this very moment already counts as expired.
    return { number, expiration_date, balance, is_active: card.expires > call.viewer.now };
  });

  post('giftcards/profiles/pins/verify', (call) => {
    // Called for its checks: no code is sent until the old PIN is right and the new one is well
    // formed.
    cardWithPin(call);
    sendCode(call.world, call.viewer.now, call.owner, 'gift-card');
  });
  /** The second version asks for the code that was sent. */
  put('giftcards/profiles/pins', (call) => {
    // Everything is checked again, since the request that sent the code leaves no word of the PIN
    // that was chosen.
    const { card, pin } = cardWithPin(call);
    if (call.version !== 'v1') {
      // One space is taken out, so a code typed as "123 456" is read as 123456.
      const code = call.body({ verification_code: text }).verification_code.replace(' ', '');
      const mail = mailOf(call.world, call.viewer.now, 'gift-card', code);
      // A code that isn't found gives undefined, which is no customer's id, so it fails just like
      // a code sent to somebody else.
      if (mail?.customer !== call.owner.id) fail(400, { verification_code: 'Ten kod jest nieprawidłowy lub wygasł' });
      mail.spent = true;
    }
    card.pin = pin;
  });
}

function cardRecord({ id, number, balance, issued, expires }: GiftCard) {
  return {
    gift_card: id,
    number,
    balance: { amount: balance },
    initial_balance: { amount: issued },
    expiration_date: isoTime(expires),
    _embedded: { gift_card_barcode: { barcode: barcodePng(number) } },
  };
}

/**
 * Only the owner's cards are searched, so the id of another customer's card gets the same 404 as
 * one that doesn't exist. The id is made a string because the path gives text.
 */
function ownCard({ world, owner }: Call, id: string): GiftCard {
  const card = owner.gift_cards.map((number) => world.gift_cards[number]).find((it) => String(it.id) === id);
  return card ?? fail(404, 'Nie znamy tej karty.');
}

function checkedCard(call: Call): GiftCard {
  const { number, pin, captcha } = call.body(CHECKED);
  // The typed text is put in capitals and the session's is not, so the session must hold capitals.
  // A wrong captcha stops the request before the card is opened.
  if (captcha.trim().toUpperCase() !== call.session.captcha) fail(400, { captcha: 'Kod z obrazka się nie zgadza.' });
  return openGiftCard(call.world, number, pin);
}

/**
 * The checks run from ownership to the old PIN to the new one. Nothing is written here; the caller
 * sets the PIN that is returned.
 */
function cardWithPin(call: Call) {
  const { gift_card, pin, new_pin } = call.body(NEW_PIN);
  const card = ownCard(call, gift_card);
  if (card.pin !== pin) fail(400, { error_code: 'wrong_gift_card_pin', message: 'Ten PIN jest nieprawidłowy.' });
  if (!/^\d{4}$/.test(new_pin.first) || new_pin.first !== new_pin.second) fail(400, 'Nowe numery PIN się różnią.');
  return { card, pin: new_pin.first };
}
