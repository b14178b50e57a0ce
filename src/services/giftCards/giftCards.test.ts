/*
 * Runs the gift card service against a sandbox shop and reads the results from `cards.state` and
 * from the sandbox's own world. Each test gets a fresh shop from `open`. Failures are staged with
 * `sandbox.fault` before the call that should meet them, so the order of the lines matters.
 */
import { expect, it } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { Ondrel } from '@/api/identifiers';
import { GIFT_CARD_PIN, GiftCardNumber } from '../../../sandbox/seed/giftCards';
import { GiftCards } from './identifiers';

/**
 * Not in Anna's account at the start, so the tests can register it.
 */
const NOBODYS = GiftCardNumber.LOOSE_200;

async function open() {
  const shop = await startShop({ chunks: ['GiftCards'], customer: 'anna@example.test' });
  const cards = shop.container.get(GiftCards.CustomerGiftCardService);
  /** The letters of a new picture. */
  const readCaptcha = async () => {
    // The picture itself isn't used. Asking for it puts the letters into a session of the sandbox,
    // where the next line finds them.
    await shop.container.get(Ondrel.OndrelApiService).requestAsBlob('get', '/captcha/image');
    return Object.values(shop.sandbox.world.sessions).find(({ captcha }) => captcha)!.captcha!;
  };
  // Puts a space after the third character, '123456' becoming '123 456', so the changes below have
  // to succeed with a code typed that way. A mail must have been sent before.
  const lastCode = () => shop.sandbox.world.mails.at(-1)!.token.replace(/^.../, '$& ');
  return { ...shop, cards, readCaptcha, lastCode };
}

it('registers a card once the letters of the picture are right, and checks its balance', async () => {
  const { cards, readCaptcha } = await open();
  const form = { number: NOBODYS, pin: GIFT_CARD_PIN, captcha: 'nie' };
  // The letters are ignored here, but there has to be a picture for 'nie' to be wrong about.
  await readCaptcha();
  await cards.registerGiftCard(form);
  expect(cards.state.errors).toEqual({ captcha: expect.any(String) });
  expect(cards.state.errorMessage).toContain('karty');

  // Small letters have to be accepted too.
  form.captcha = (await readCaptcha()).toLowerCase();
  await cards.registerGiftCard(form);
  expect(cards.state.errors).toBeNull();
  await cards.loadGiftCards();
  expect(cards.state.giftCards.map(({ number }) => number)).toContain(NOBODYS);

  await cards.getGiftCardBalance({ ...form, pin: '0000' });
  expect(cards.state.errorMessage).toContain('PIN');
  // The letters that registered the card serve for both balance checks, with no new picture. 20
  // 000 grosze are 200 zł.
  await cards.getGiftCardBalance(form);
  expect(cards.state).toMatchObject({ errors: null, balances: { balance: { amount: 20_000 }, is_active: true } });
});

it('changes a PIN by the mailed code alone', async () => {
  const { cards, lastCode, sandbox } = await open();
  await cards.loadGiftCards();
  const [{ gift_card: id, number }] = cards.state.giftCards;
  const change = { gift_card: String(id), pin: '9999', new_pin: { first: '4321', second: '4321' } };
  await cards.verifyPinGiftCard(change);
  expect(cards.state.errors?.error_code).toBe('wrong_gift_card_pin');
  expect(cards.state.errorMessage).not.toBe('');
  // With `true` the same wrong PIN leaves no message.
  await cards.verifyPinGiftCard(change, true);
  expect(cards.state.errorMessage).toBe('');

  change.pin = GIFT_CARD_PIN;
  await cards.verifyPinGiftCard(change);
  expect(cards.state.errors).toBeNull();
  await cards.changePinGiftCardV2({ ...change, verification_code: '000 00x' });
  expect(cards.state.errorMessage).toBe(cards.state.errors!.verification_code);
  // Read from the sandbox, as the state alone wouldn't prove that the old PIN still holds.
  expect(sandbox.world.gift_cards[number].pin).toBe(GIFT_CARD_PIN);
  await cards.changePinGiftCardV2({ ...change, verification_code: lastCode() });
  expect([cards.state.errors, sandbox.world.gift_cards[number].pin]).toEqual([null, '4321']);
});

it('asks the platform about a lost answer, before a card or a PIN is called refused', async () => {
  const { cards, readCaptcha, lastCode, sandbox } = await open();
  const register = async () =>
    cards.registerGiftCard({ number: NOBODYS, pin: GIFT_CARD_PIN, captcha: await readCaptcha() });
  const lose = (path: string) => sandbox.fault({ kind: 'lose-answer', path, times: 1 });

  lose('/api/giftcards/profiles');
  // The service's question about the lost answer fails as well, so the only honest message is that
  // the outcome isn't known.
  sandbox.fault({ kind: 'status', path: '/api/giftcards/profiles/cards', times: 1 });
  await register();
  expect(cards.state.errorMessage).toContain('Nie wiemy');
  await register();
  expect(cards.state.errors).toBeNull();

  await cards.loadGiftCards();
  const [{ gift_card: id }] = cards.state.giftCards;
  const change = { gift_card: String(id), pin: GIFT_CARD_PIN, new_pin: { first: '4321', second: '4321' } };
  await cards.verifyPinGiftCard(change);
  sandbox.fault({ kind: 'status', path: '/api/giftcards/profiles/pins', times: 1 });
  await cards.changePinGiftCardV2({ ...change, verification_code: lastCode() });
  expect(cards.state.errorMessage).toContain('PIN się nie zmienił');
  // Here only the answer to the change is lost. The service can still ask, so the change has to
  // end without errors.
  lose('/api/giftcards/profiles/pins');
  await cards.changePinGiftCardV2({ ...change, verification_code: lastCode() });
  expect(cards.state.errors).toBeNull();
});

it('never takes a failure for an empty list or a success', async () => {
  const { cards, sandbox } = await open();
  // Without `times` the fault stays for all the calls below, until the list of faults is emptied.
  sandbox.fault({ kind: 'status', status: 500, path: '/api/giftcards/*' });
  await cards.loadGiftCards();
  expect(cards.state).toMatchObject({ isLoading: false, isError: true });
  expect(await cards.loadGiftCardHistory(8001)).toBeNull();
  expect(await cards.getDownloadPdf(8001)).toBeNull();
  expect(cards.state.errorMessage).toContain('pobrać');
  await cards.getGiftCardBalance({ number: NOBODYS, pin: GIFT_CARD_PIN, captcha: '' });
  expect(cards.state.errors).toEqual({ message: 'Wystąpił błąd. Spróbuj ponownie.' });

  sandbox.faults.length = 0;
  await cards.loadGiftCards();
  // The empty object stands for a second card of any content; the list must have exactly two.
  expect(cards.state).toMatchObject({ isError: false, giftCards: [{ number: GiftCardNumber.ANNA_100 }, {}] });
  const file = await cards.getDownloadPdf(cards.state.giftCards[0].gift_card);
  expect([file?.filename, file?.blob.type]).toEqual(['karta-0100.pdf', 'application/pdf']);
});
