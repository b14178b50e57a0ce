import { expect, it, onTestFinished, vi } from 'vitest';
import { type App, nextTick } from 'vue';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { LongAbsenceEvent } from '@/framework/events/appEvents';
import { openPage } from '@/services/productPage/testing/openPage';
import GuaranteedDeliveryTime from './GuaranteedDeliveryTime.vue';
import PriceAndDay from './PriceAndDay.vue';

const PHONE = 9018;
const [MORNING, EVENING, NEXT_MORNING] = ['2026-03-16T07:00Z', '2026-03-16T19:00Z', '2026-03-17T07:00Z'];

it.each([
  ['in the morning, left in the evening', EVENING, 'pojutrze', NEXT_MORNING, 'jutro', true],
  ['in the evening, left in the morning', MORNING, 'jutro', EVENING, 'pojutrze', false],
])('names the day and the express delivery anew %s', async (_, left, dayThen, back, dayNow, isExpress) => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date(left) });
  onTestFinished(() => void vi.useRealTimers());
  const { page, loader, product, events } = await openPage({ productId: PHONE });
  const install = (app: App) =>
    app
      .provide('viewStack', null)
      .component('UIIcon', () => null)
      .component('UIPrice', () => null);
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
