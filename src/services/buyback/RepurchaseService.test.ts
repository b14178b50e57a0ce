/*
 * Takes the buyback service of a started shop through a smartphone questionnaire of four
 * questions, and checks its quotes and saved valuations. `questioned` brings each test to the
 * point where one model's questions are loaded. The tests then answer by list position, wait for
 * the price, and set faults on the sandbox to fail or delay chosen requests.
 */
import { expect, it, vi } from 'vitest';
import { startShop } from '@/Apps/TKZ0026M01/start/testing/startShop';
import { CustomerLeftEvent } from '@/services/customer/events';
import type { Offer } from '@/services/product/records';
import { Buyback } from './identifiers';
import { RepurchaseAnswer } from './records';

const { YES, NO } = RepurchaseAnswer;
const PHONE = 'smartfon';
const SUMMARY = '/api/device-buyback/summary';

/**
 * The model change is awaited, so the questions and the model's highest price have been asked for
 * and settled before a test answers.
 */
async function questioned() {
  const shop = await startShop({ chunks: ['Buyback'] });
  const service = shop.container.get(Buyback.RepurchaseService);
  await service.changeDeviceModelByDeviceType({ label: 'N11', value: '102' }, PHONE);
  // Stores the answer first, since the service works out the next open question and the payload
  // from the stored answers.
  const answer = (index: number, answerId: number) => {
    const question = service.state.questions![index];
    service.questionsWithAnswers[question.id] = answerId;
    service.showNextQuestionByDeviceType(question, null, PHONE);
  };
  // Answers from the first question on. A lone `answerAll(NO)` after four answers changes just the
  // first one, and as none is left open it asks for a new quote at once. The service doesn't hand
  // back that price load, hence the wait on `isLoading`.
  const answerAll = async (...answerIds: number[]) => {
    for (const [index, answerId] of answerIds.entries()) answer(index, answerId);
    await vi.waitFor(() => expect(service.state.isLoading).toBe(false));
  };
  return { ...shop, service, answer, answerAll, summary: () => service.getSummaryDataByDeviceType(PHONE) };
}

it('opens the next question of the list, whatever its id', async () => {
  const { service, answer } = await questioned();
  answer(0, YES);
  const opened = service.state.questions!.map(({ id }) => service.state.questionsState[id].isOpened);
  expect(opened).toEqual([false, true, false, false]);
});

it("estimates with 'yes' for open questions, and lets no late estimate overwrite the quote", async () => {
  const { service, sandbox, answerAll, summary } = await questioned();
  await service.loadPartialEstimationByDeviceType({ 14: NO }, PHONE);
  // Question 14 counts as NO and the other three as YES, which gives 70,800; YES four times gives
  // 118,000 in the last test.
  expect(summary()).toMatchObject({ price: 70_800, priceQuoteId: '' });

  // Slows down the estimate, which asks first, so that the quote asked for after it overtakes it.
  sandbox.fault({ kind: 'slow', seconds: 0.03, path: SUMMARY, times: 1 });
  const late = service.loadPartialEstimationByDeviceType({ 10: NO }, PHONE);
  await answerAll(YES, YES, YES, NO);
  // The late estimate has to be in before the price is checked, or the test would pass without
  // meeting it.
  await late;
  expect(summary()?.price).toBe(106_200);
  expect(summary()?.priceQuoteId).not.toBe('');
});

it('has nothing to save after a failed quote, and keeps the valuation from before after a failed save', async () => {
  const { service, sandbox, answerAll } = await questioned();
  await answerAll(YES, YES, YES, YES);
  await service.saveBuybackValuationByDeviceType(PHONE);
  const saved = service.getValuationIdFromStorageByDeviceType(PHONE);

  sandbox.fault({ kind: 'status', status: 500, path: SUMMARY, times: 1 });
  await answerAll(NO);
  expect(service.state.isPriceMissing).toBe(true);
  // Asking for the quote emptied the old quote id and the failure brought no new one, so there is
  // nothing to send.
  expect(await service.saveBuybackValuationByDeviceType(PHONE)).toBe(false);

  await answerAll(NO);
  sandbox.fault({ kind: 'status', status: 500, method: 'PUT', path: '/api/device-buyback/valuation' });
  expect(await service.saveBuybackValuationByDeviceType(PHONE)).toBe(false);
  expect(service.getValuationIdFromStorageByDeviceType(PHONE)).toBe(saved);
});

it("doesn't show the old amount for a new valuation that was saved but failed to load", async () => {
  const { service, sandbox, answerAll } = await questioned();
  service.setDrawerOpen(true);
  await answerAll(YES, YES, YES, YES);
  await service.saveBuybackValuationByDeviceType(PHONE);
  await service.loadBuybackValuationByDeviceType(PHONE);

  await answerAll(NO);
  expect(await service.saveBuybackValuationByDeviceType(PHONE)).toBe(true);
  sandbox.fault({ kind: 'status', status: 500, method: 'GET', path: '/api/device-buyback/valuation*' });
  await service.loadBuybackValuationByDeviceType(PHONE);
  expect(service.getValuationDataByDeviceType(PHONE)).toBeNull();
});

it('finds a valuation after a restart, sends it with a product of its kind, and forgets it with the customer', async () => {
  const first = await questioned();
  await first.answerAll(YES, YES, YES, YES);
  await first.service.saveBuybackValuationByDeviceType(PHONE);

  const { container, requests, events } = await startShop({ chunks: ['Buyback'], sandbox: first.sandbox });
  const service = container.get(Buyback.RepurchaseService);
  await service.loadBuybackValuations();
  expect(service.state.valuations).toMatchObject({ smartfon: { valuation: 118_000 }, laptop: null });

  // Group 1 is a smartphone with a saved quote, 12 a laptop with none, and 2 no known device, so
  // one PUT goes out.
  for (const group of ['1', '12', '2']) {
    const offer = { system_attributes: [{ original_name: 'FoxwayItemGroup', values: [group] }] } as Offer;
    await service.saveValuationByDeviceTypeIfNeeded({ offer });
  }
  expect(requests.filter((request) => request.startsWith('PUT /api/device-buyback'))).toHaveLength(1);

  await events.trigger(CustomerLeftEvent);
  expect([service.state.valuations.smartfon, service.getValuationIdFromStorageByDeviceType(PHONE)]).toEqual([
    null,
    null,
  ]);
});
