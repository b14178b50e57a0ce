/*
 * Mounts the search header over mocked services and checks which submitted phrase ends in an
 * opened product list. A phrase typed into the field goes through setSearchValue into the shared
 * state, submitting the form asks for a promise kept under that phrase, and the test settles the
 * promise with answer. The order of the answers, and what lies in front when they come, are thus
 * in the hands of each test.
 */
import { h, reactive } from 'vue';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { Deferred } from '@/framework/events/Deferred';
import { Korvo } from '@/framework/identifiers';
import { Analytics } from '@/services/analytics/identifiers';
import { ViewName } from '@/services/navigation/viewNames';
import { Search } from '@/services/search/identifiers';
import SearchHeader from './SearchHeader.vue';

vi.mock('../Layout/HeaderAction.vue', () => ({ default: { render: () => null } }));

/** A search screen whose suggestions come when the test says so. */
function mount() {
  const state = reactive({ searchInput: '' });
  // getCurrentViewParams hands out this very object, so changing its viewName later changes what
  // the header finds in front.
  const front = { viewName: ViewName.SEARCH as string };
  const push = vi.fn(async () => undefined);
  // A phrase gets its key only once it is requested, so the keys also record which phrases were
  // sent.
  const answers: Record<string, Deferred<void>> = {};
  const slot = { render: (host: { $slots: Record<string, () => unknown> }) => h('div', host.$slots.default?.() as []) };
  const { find } = mountComponent(SearchHeader, {
    bind(container) {
      container.bindMock(Search.SearchService, {
        state: state as never,
        isOnlyOneSellerResult: false,
        setSearchValue: (text) => void (state.searchInput = text),
        clearResults: () => undefined,
        // The same phrase asked for twice shares one promise, and a single answer settles both.
        makeSearchRequest: (phrase) => (answers[phrase] ??= new Deferred<void>()).promise,
      });
      container.bindMock(Korvo.Events, { publish: () => undefined });
      container.bindMock(Korvo.ViewStackController, {
        getFor: () => ({ push, getCurrentViewParams: () => front }) as never,
      });
      container.bindMock(Analytics.UserTimingService, { startMeasure: () => undefined });
    },
    install(app) {
      for (const name of ['ToolkitHeader', 'IonToolbar', 'UIIconButton', 'UIButton', 'UIIcon'])
        app.component(name, slot);
    },
  });
  return {
    answers,
    front,
    push,
    send(phrase: string) {
      const field = find<HTMLInputElement>('input');
      field.value = phrase;
      field.dispatchEvent(new Event('input'));
      find('form').dispatchEvent(new Event('submit'));
    },
    async answer(phrase: string) {
      answers[phrase].resolve();
      // Lets the callbacks of the settled promise run first; without the pause a check that
      // nothing was pushed could pass too early.
      await vi.waitFor(() => undefined);
    },
  };
}

it('sends a corrected phrase while the first one is under way, and opens that alone', async () => {
  const { send, answer, push } = mount();
  send('pralk');
  send('pralka');
  await answer('pralk');
  await answer('pralka');
  await vi.waitFor(() => expect(push).toHaveBeenCalledExactlyOnceWith('Product:List', { searchQuery: 'pralka' }));
});

it('leads nowhere once a suggestion was opened', async () => {
  const { send, answer, push, front } = mount();
  send('pralka');
  front.viewName = ViewName.PRODUCT_SHOW;
  await answer('pralka');
  expect(push).not.toHaveBeenCalled();
});

it('takes quotation marks alone for an empty field', async () => {
  const { send, answers } = mount();
  send('" "');
  send('„”');
  send('"pralka"');
  // The phrases of bare quotation marks left no key, while the third one is requested with its
  // marks kept.
  expect(Object.keys(answers)).toEqual(['"pralka"']);
});
