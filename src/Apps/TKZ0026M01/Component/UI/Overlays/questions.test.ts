import { nextTick } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import type { Container } from '@/framework/ioc';
import { openOverlays } from '@/Korvo/Mobile/Component/UI/Overlay';
import { Cart } from '@/services/cart/identifiers';
import { Device } from '@/services/device/identifiers';
import { Login } from '@/services/login/identifiers';
import { Notifications } from '@/services/notifications/identifiers';
import { OrderPayment } from '@/services/orderPayment/identifiers';
import { Rating } from '@/services/rating/identifiers';
import { startShop } from '../../../start/testing/startShop';
import AreaOverlays from '../../Layout/AreaOverlays.vue';
import { installGlobalComponents } from '../installGlobalComponents';
import { inFront } from './QuestionPart';

vi.mock('@ionic/core/components/ion-modal.js', () => ({ defineCustomElement: vi.fn() }));

const { pauses } = vi.hoisted(() => ({ pauses: [] as (() => void)[] }));

/** The pause before a question that has waited ends when the test says so. */
vi.mock('@/framework/utils/time/sleep', async (importOriginal) => {
  const { sleep } = await importOriginal<typeof import('@/framework/utils/time/sleep')>();
  return { sleep: (time: number) => (time === 500 ? new Promise<void>((end) => pauses.push(end)) : sleep(time)) };
});

/** Each asks, or has its answer. */
const QUESTIONS: Record<string, (container: Container, isAsked: boolean) => void> = {
  CartMergeDrawer: (container, isAsked) => {
    const merge = container.get(Cart.CartMergeService);
    if (isAsked) merge.onModalOpen({ isCheckout: false });
    else merge.close();
  },
  Update: (container, isAsked) => container.get(Device.UpdateService).setVisible(isAsked),
  BiometricLoginDrawer: (container, isAsked) => container.get(Login.BiometricLoginService).setIsDrawerOpen(isAsked),
  NotificationRequestDrawer: (container, isAsked) =>
    container.get(Notifications.PushNotificationsService).setRequestPermission(isAsked),
  InpostPayDesyncDrawer: (container, isAsked) =>
    container.get(OrderPayment.InpostPayService).setDesyncMessage(isAsked ? 'Koszyk się zmienił' : null),
  RateAppDrawer: (container, isAsked) => {
    const rating = container.get(Rating.RateAppService);
    if (isAsked) rating.setRateAppDrawerOpen();
    else rating.setRateAppDrawerClose();
  },
};
const NAMES = Object.keys(QUESTIONS);
const PAIRS = NAMES.flatMap((first) => NAMES.filter((name) => name !== first).map((second) => [first, second]));

it('asks one question at a time, whichever two meet', async () => {
  document.cookie = 'OptanonAlertBoxClosed=1; Path=/';
  const chunks = ['Cart', 'Login', 'Welcome', 'Notifications', 'OrderPayment', 'Rating'];
  const { container } = await startShop({ chunks, customer: 'anna@example.test' });
  // happy-dom can't read the toolkit's.
  vi.spyOn(CSSStyleSheet.prototype, 'replaceSync').mockReturnValue();
  mountComponent(AreaOverlays, { container, install: installGlobalComponents });
  const shown = () => inFront.question?.constructor.name;
  const endPauses = () => {
    for (const end of pauses.splice(0)) end();
  };
  const untilShown = (name: string) =>
    vi.waitFor(() => {
      endPauses();
      expect([shown(), openOverlays.size]).toEqual([name, 1]);
    });
  for (const [first, second] of PAIRS) {
    QUESTIONS[first](container, true);
    await untilShown(first);
    QUESTIONS[second](container, true);
    await nextTick();
    endPauses();
    await new Promise((resolve) => setTimeout(resolve));
    expect([shown(), openOverlays.size], `${second} after ${first}`).toEqual([first, 1]);
    QUESTIONS[first](container, false);
    await nextTick();
    // Its buttons may lie where those of the first were, so it lets a hasty tap go by.
    expect([shown(), openOverlays.size], `${second} after ${first}`).toEqual([undefined, 0]);
    await untilShown(second);
    QUESTIONS[second](container, false);
  }
});
