import { expect, it, onTestFinished, vi } from 'vitest';
import { type App, nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { mergeOffers } from '@/services/product/offer/OfferHelpers';
import type { Offer } from '@/services/product/records';
import { openPage } from '@/services/productPage/testing/openPage';
import GuaranteedDeliveryTime from './GuaranteedDeliveryTime.vue';
import PriceAndDay from './PriceAndDay.vue';

const PHONE = 9018;
const [MORNING, EVENING, NEXT_MORNING] = ['2026-03-16T07:00Z', '2026-03-16T19:00Z', '2026-03-17T07:00Z'];
const [FRIDAY_EVENING, SATURDAY_MORNING] = ['2026-03-20T19:00Z', '2026-03-21T07:00Z'];

const install = (app: App) =>
  app
    .provide('viewStack', null)
    .component('UIIcon', () => null)
    .component('UIPrice', () => null);

it.each([
  ['in the morning, left in the evening', EVENING, 'pojutrze', NEXT_MORNING, 'jutro', true],
  ['in the evening, left in the morning', MORNING, 'jutro', EVENING, 'pojutrze', false],
])('names the day and the express delivery anew %s', async (_, left, dayThen, back, dayNow, isExpress) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(left) });
  onTestFinished(() => void vi.useRealTimers());
  const { page, loader, product, events } = await openPage({ productId: PHONE });
  const button = mountComponent(PriceAndDay, {
    props: { offer: product.additionals, price: 1, hasDay: true },
    install,
  });
  const express = mountComponent(GuaranteedDeliveryTime, { container: page, install });
  const shown = () => [button.element.textContent!.trim(), express.element.textContent !== ''];
  expect(shown()).toEqual([`· ${dayThen}`, !isExpress]);

  vi.setSystemTime(new Date(back));
  await events.trigger(LongAbsenceEvent);
  await loader.loadOffer({ productId: PHONE });
  button.props.offer = product.additionals;
  await nextTick();
  expect(shown()).toEqual([`· ${dayNow}`, isExpress]);
});

it('promises no earlier day by yesterday’s words when something else of the product is loaded', async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(FRIDAY_EVENING) });
  onTestFinished(() => void vi.useRealTimers());
  const customer_label = {
    delivery_display_label_before_cut_off: 'jutro',
    delivery_display_label_after_cut_off: 'w poniedziałek',
    cutoff_time: '18:00:00',
  };
  const inCart = { _embedded: { pickupDate: { customer_label } } } as Offer;
  const props = { offer: mergeOffers(inCart, {} as Offer), price: 1, hasDay: true };
  const button = mountComponent(PriceAndDay, { props, install });
  vi.setSystemTime(new Date(SATURDAY_MORNING));
  button.props.offer = mergeOffers(inCart, {} as Offer);
  await nextTick();
  expect(button.element.textContent).toContain('poniedziałek');
});
