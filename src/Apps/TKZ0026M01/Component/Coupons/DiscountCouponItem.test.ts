import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { Content } from '@/services/content/identifiers';
import DiscountCouponItem from './DiscountCouponItem.vue';

vi.mock('./DiscountCouponWrapper.vue', async () => {
  const { h } = await import('vue');
  return { default: { render: (it: any) => h('div', it.$slots.afterCopyCodeButton()) } };
});

const HOUR = 3_600_000;

it.each([
  ['in 30 hours', 30, 24, false],
  ['in 5 hours', 5.1, 24, true],
  ['in 40 minutes', 0.66, 24, false],
  ['an hour ago', -1, 24, false],
  ['in 5 hours, where nothing warns', 5.1, -1, false],
])('a code that ends %s', (_, hours, warningThresholdHours, isWarned) => {
  const valid_date = new Date(Date.now() + hours * HOUR).toISOString();
  const { element } = mountComponent(DiscountCouponItem, {
    props: { promoCode: { id: 1, coupon: 'A1', customer_message: 'Kod', url: '', valid_date }, warningThresholdHours },
    bind(container) {
      container.bindMock(Korvo.Events, {});
      container.bindMock(Content.LandingPageService, {});
    },
  });
  expect(element.querySelector('.warning') !== null).toBe(isWarned);
});
