import { h, nextTick } from 'vue';
import { expect, it, onTestFinished, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Korvo } from '@/framework/identifiers';
import { UAInteractionEvent } from '@/services/analytics/events';
import SeenSection from './SeenSection.vue';

it('counts as seen once it shows more than its skeleton, and once only', async () => {
  let see!: () => void;
  vi.stubGlobal(
    'IntersectionObserver',
    class {
      constructor(report: (entries: object[]) => void) {
        see = () => report([{ isIntersecting: true }]);
      }
      observe() {}
      disconnect() {}
    },
  );
  onTestFinished(() => void vi.unstubAllGlobals());
  const publish = vi.fn();
  const { props } = mountComponent(SeenSection, {
    props: { label: 'Small banners', isLoading: true },
    slots: { default: () => h('section') },
    bind(container) {
      container.bindMock(Korvo.Events, { publish });
      container.bindMock(Korvo.Logger, {});
    },
  });
  await vi.waitFor(() => see());
  await nextTick();
  expect(publish).not.toHaveBeenCalled();

  for (const isLoading of [false, true, false]) {
    props.isLoading = isLoading;
    await nextTick();
  }
  const impression = { eventaction: 'Sekcja | impress', eventlabel: 'Small banners' };
  expect(publish).toHaveBeenCalledExactlyOnceWith(UAInteractionEvent, expect.objectContaining(impression));
});
