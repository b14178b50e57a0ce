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
  let arrive: () => void;
  beforeEach(() => {
    vi.stubGlobal('requestIdleCallback', (callback: () => void) => (arrive = callback));
    vi.stubGlobal(
      'IntersectionObserver',
      class {
        constructor(callback: (entries: object[]) => void) {
          arrive = () => callback([{ isIntersecting: true }]);
        }
        observe() {}
        disconnect() {}
      },
    );
  });
  afterEach(() => vi.unstubAllGlobals());

  const mount = (props: Record<string, unknown>) =>
    mountComponent(LazyHydration, { props, slots: { default: () => h('p', 'Opis') } });

  it('shows its content at once when it waits for nothing', async () => {
    const { element } = mount({});
    await nextTick();
    expect(element.innerHTML).toBe('<p>Opis</p>');
  });

  it.each(['whenIdle', 'whenVisible'])('holds its content back %s, unless it is triggered', async (moment) => {
    const [triggered, waiting] = [mount({ [moment]: true }), mount({ [moment]: true })];
    triggered.props.triggerHydration = true;
    await vi.waitFor(() => expect(triggered.element.textContent).toBe('Opis'));
    expect(waiting.element.textContent).toBe('');
    arrive();
    await vi.waitFor(() => expect(waiting.element.textContent).toBe('Opis'));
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
