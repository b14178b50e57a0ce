/*
 * Lets a customer value an old device and tie the offer to their cart. The device routes read a
 * fixed list; the summary turns a full set of answers into a quote with a price and a deadline,
 * kept in the world under a random id. The valuation routes then need that id: saving writes the
 * cart's id on the quote, reading requires it, and removing takes it off again.
 */
import { fail, found } from '../../http';
import type { Call, Routes } from '../../http';
import { basketOf } from '../../model/cart/basket';
import { OLD_DEVICES, type OldDevice, QUESTIONS, quoteFor } from '../../model/services/buyback';
import { hex } from '../../rng';
import { list, number, object, text, whole } from '../../shapes';

const DAY = 86_400_000;
const QUOTE_LASTS = 14 * DAY;

/** What the trade-in partner pays for an old device. */
export function buyback({ get, post, put, delete: remove }: Routes): void {
  get('device-buyback/devices', (call) => {
    const devices = devicesOfGroup(call);
    // The set keeps brands in the order in which they first appear. Each name comes from
    // `devices`, so `models` has at least one entry and `models[0]` exists.
    return [...new Set(devices.map(({ brand }) => brand))].map((name) => {
      const models = devices.filter(({ brand }) => brand === name);
      return {
        id: brandIdOf(models[0]),
        name,
        models: models.map(({ id, name: itemName, price }) => ({ id, itemName, price })),
      };
    });
  });
  // The 0 covers a group without devices, where `Math.max` alone would give -Infinity.
  get('device-buyback/highest-price', (call) => ({
    highestPrice: Math.max(0, ...devicesOfGroup(call).map(({ price }) => price)),
  }));
  get('device-buyback/model/:id', ({ params }) => {
    const { picture, price } = deviceOf(params.id);
    return { imageUrl: picture, highestPrice: price };
  });
  get('device-buyback/models/:id/questions', ({ params }) => {
    // Called only so that an unknown model ends in 404; the questions are the same for all models.
    deviceOf(params.id);
    return QUESTIONS.map(({ id, text: question, hint }) => ({
      id,
      question,
      answers: ['Tak', 'Nie'].map((answer, index) => ({ id: index, answer })),
      infoCards: hint ? [{ id, text: `<p>${hint}</p>` }] : [],
    }));
  });

  post('device-buyback/summary', (call) => {
    const body = call.body({
      modelId: number,
      answers: list(object({ questionId: number, answerIds: list(whole(0, 1)) })),
    });
    const device = deviceOf(body.modelId);
    // Only the first answer id counts, and a question sent twice keeps its last answer. An empty
    // `answerIds` gives undefined, which the next line treats as unanswered; it compares with
    // undefined because 0 ("Tak") is a real answer.
    const answers = new Map(body.answers.map(({ questionId, answerIds }) => [questionId, answerIds[0]]));
    if (QUESTIONS.some(({ id }) => answers.get(id) === undefined)) fail(400, 'Every question needs an answer');

    const priceQuoteId = hex(call.world.rng, 16);
    const price = quoteFor(device, answers);
    // The price is stored with the quote, so reading the valuation later does not work it out
    // again.
    call.world.buybackQuotes[priceQuoteId] = { device: device.id, price, until: call.viewer.now + QUOTE_LASTS };
    const { id, group, picture: pictureUrl } = device;
    return {
      model: { id, manufacturerId: brandIdOf(device), itemGroupId: Number(group), pictureUrl },
      priceQuoteId,
      price,
    };
  });

  put('device-buyback/valuation', (call) => {
    quoteOf(call, call.body({ priceQuoteId: text }).priceQuoteId).cart = basketOf(call).cart.id;
  });
  get('device-buyback/valuation/:id', (call) => {
    const quote = quoteOf(call, call.params.id);
    if (!quote.cart) fail(404, 'The quote was never saved');
    const { brand, name, picture } = deviceOf(quote.device);
    return { productName: `${brand} ${name}`, pictureUrl: picture, valuation: quote.price };
  });
  remove('device-buyback/valuation/:id', (call) => {
    // Only the tie to the cart goes. The quote itself stays and can be saved again until it runs
    // out.
    delete quoteOf(call, call.params.id).cart;
  });
}

function devicesOfGroup(call: Call): OldDevice[] {
  const { itemGroupId } = call.filter({ itemGroupId: text });
  return OLD_DEVICES.filter(({ group }) => group === itemGroupId);
}

/**
 * Takes the text of a path as well as the number of a body. Text that is no number becomes NaN,
 * equals no id and ends in 404.
 */
function deviceOf(id: number | string): OldDevice {
  return OLD_DEVICES.find((device) => device.id === Number(id)) ?? fail(404, `There is no model ${id}`);
}

/**
 * The brand is held in the id above the last two digits: 1203 and 1207 both belong to brand 12.
 */
function brandIdOf({ id }: OldDevice): number {
  return Math.floor(id / 100);
}

/**
 * The deadline itself no longer counts: a quote whose `until` equals the present moment is
 * refused.
 */
function quoteOf({ world, viewer }: Call, id: string) {
  const quote = found(world.buybackQuotes, id);
  return quote.until > viewer.now ? quote : fail(404, 'The quote has run out');
}
