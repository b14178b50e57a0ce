import { h, nextTick } from 'vue';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import IntersectionContent from './IntersectionContent.vue';
import LazyHydration from './LazyHydration.vue';

describe('IntersectionContent', () => {
  let report: (isIntersecting: boolean) => void;
  const observed: Element[] = [];
  const disconnect = vi.fn();

  beforeEach(() => {
    observed.length = 0;
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        constructor(callback: (entries: object[]) => void) {
          report = (isIntersecting) => callback([{ isIntersecting }]);
        }
        observe = (element: Element) => observed.push(element);
        disconnect = disconnect;
      },
    );
  });
  afterEach(() => vi.unstubAllGlobals());

  const create = async (children: () => unknown, props = {}) => {
    const events: string[] = [];
    const log = (name: string) => () => events.push(name);
    const error = vi.fn();
    mountComponent(IntersectionContent, {
      props: { onEnter: log('enter'), onLeave: log('leave'), onDestroyed: log('destroyed'), ...props },
      slots: { default: children },
      bind: (container) => container.bindMock(Korvo.Logger, { error }),
    });
    await nextTick();
    await nextTick();
    return { events, error };
  };

  it('reports its element, the first time only when asked so', async () => {
    const { events } = await create(() => h('p'), { emitOnce: true });
    expect(observed.map(({ localName }) => localName)).toEqual(['p']);
    report(false);
    report(true);
    expect(events).toEqual(['leave', 'enter', 'destroyed']);
    expect(disconnect).toHaveBeenCalled();
  });

  it.each([
    [() => [h('p'), h('b')], ['p'], 'You may only wrap one element'],
    [() => 'text', [], 'should have HTML DOM Element'],
    [() => null, [], 'You must have at least one child'],
  ])('logs what it can not watch: %o', async (children, watched, message) => {
    const { error } = await create(children);
    expect(observed.map(({ localName }) => localName)).toEqual(watched);
    expect(error.mock.lastCall![1]).toContain(message);
  });
});

describe('LazyHydration', () => {
  it('shows its content at once', async () => {
    const { element } = mountComponent(LazyHydration, {
      props: { whenVisible: true },
      slots: { default: () => h('p', 'Opis') },
    });
    await nextTick();
    expect(element.innerHTML).toBe('<p>Opis</p>');
  });

  it('puts the scripts of static markup into the page again, which runs them', async () => {
    const markup = '<script type="module">1</script><p>Opis</p><script>2</script>';
    const { element } = mountComponent(LazyHydration, {
      props: { ssrOnly: true },
      slots: { default: () => [h('div', { innerHTML: markup }), h('p', 'Reszta')] },
    });
    await nextTick();
    const scripts = () => [...element.querySelectorAll('script')];
    const inert = scripts();
    expect(inert).toHaveLength(2);
    await vi.waitFor(() => expect(scripts().some((script) => inert.includes(script))).toBe(false));
    expect(element.innerHTML).toBe(`<div>${markup}</div>`);
  });
});
