/*
 * Checks that a block's content is fetched when the block comes near and that the block is counted
 * once it is seen, as two separate steps. IntersectionContent is replaced by a div that a click
 * brings into view, so the test decides which block appears and when, and reads the fetches and
 * the analytics events.
 */
import { h, nextTick, reactive } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Events } from '@/framework/events/Events';
import { Korvo } from '@/framework/identifiers';
import { UAInteractionEvent } from '@/services/analytics/events';
import { Home } from '@/services/home/identifiers';
import NewEditorAdServers from './NewEditorAdServers.vue';

vi.mock('./NewEditorAdServer.vue', () => ({ default: { render: () => null } }));
/** A tap on it stands for its coming into view. */
vi.mock('@/Core/Common/Component/IntersectionContent.vue', () => ({
  default: {
    props: ['threshold'],
    emits: ['enter'],
    render(this: { threshold?: number; $slots: { default(): [] }; $emit: (event: string) => void }) {
      // The seen div lies inside the near one and clicks bubble, so without this check a tap on
      // the inner div would also enter the outer one and fetch again.
      const onClick = (event: Event) => event.target === event.currentTarget && this.$emit('enter');
      return h('div', { class: this.threshold ? 'seen' : 'near', onClick }, this.$slots.default());
    },
  },
}));

it('fetches a block that comes near, and counts the blocks as they are seen', async () => {
  const state = reactive({ adServerList: [1, 2, 3].map((id) => ({ id, order: id, name: '', content: '' })) });
  const fetchAdserverContent = vi.fn(async (id: number) => {
    state.adServerList = state.adServerList.map((entry) => (entry.id === id ? { ...entry, content: '<p>' } : entry));
  });
  const { element, container } = mountComponent(NewEditorAdServers, {
    bind(services) {
      services.bindMock(Korvo.Logger, {});
      services.bind(Korvo.Events, Events);
      services.bindMock(Home.HomePageService, { state: state as never, fetchAdserverContent });
    },
  });
  const seen: unknown[] = [];
  container.get(Korvo.Events).on(UAInteractionEvent, ({ eventlabel }) => void seen.push(eventlabel));
  const tap = (selector: string) => element.querySelectorAll<HTMLElement>(selector).forEach((block) => block.click());

  tap('.seen');
  // No block has content yet, so none may be counted.
  expect(seen).toEqual([]);
  for (const block of ['.near:nth-child(3)', '.near:nth-child(1)']) {
    tap(block);
    await nextTick();
    tap(`${block} .seen`);
  }
  expect(fetchAdserverContent.mock.calls).toEqual([[3], [1]]);
  // The number follows the order of being seen, starting from 2, and not the place on the page:
  // block 3 gets 2 and block 1 gets 3.
  expect(seen).toEqual(['Strona główna - Edytor 2.0 | sekcja - 2', 'Strona główna - Edytor 2.0 | sekcja - 3']);
});
