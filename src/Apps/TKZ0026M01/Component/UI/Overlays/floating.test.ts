import { Capacitor } from '@capacitor/core';
import { nextTick } from 'vue';
import { describe, expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import { UI } from '@/services/ui/identifiers';
import { SwipeDirection, type SwipeListener } from '@/services/ui/SwipeService';
import FloatingElement from './FloatingElement.vue';
import UITooltip from './UITooltip.vue';

describe('FloatingElement', () => {
  const create = (platform: string, props = {}) => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue(platform);
    const listeners = new Set<SwipeListener>();
    const { find } = mountComponent(FloatingElement, {
      props,
      bind: (container) =>
        container.bindMock(UI.SwipeService, {
          addSwipeListener: (listener) => void listeners.add(listener),
          removeSwipeListener: (listener) => void listeners.delete(listener),
        }),
    });
    return async (direction: SwipeDirection, scrollTop: number) => {
      const content = Object.assign(document.createElement('div'), { scrollTop });
      Object.defineProperties(content, { scrollHeight: { value: 2000 }, clientHeight: { value: 500 } });
      for (const listener of listeners) listener(direction, content);
      await nextTick();
      return find('.floating-element').classList.contains('is-expanded');
    };
  };
  const { UP, DOWN } = SwipeDirection;

  it.each([
    ['android', {}, [true, false, false, true]],
    ['android', { floatingMode: 'SwipeUp' }, [false, true, true, false]],
    ['android', { floatingMode: 'Custom', isExpanded: false }, [false, false, false, false]],
    // The page springs back at its ends, which is no swipe of the user.
    ['ios', {}, [true, true, false, false]],
  ])('on %s with %o follows the swipes', async (platform, props, expected) => {
    const swipe = create(platform, props);
    const states = [await swipe(DOWN, 300), await swipe(UP, 0), await swipe(UP, 300), await swipe(DOWN, 1500)];
    expect(states).toEqual(expected);
  });

  it('follows the swipes of its own page alone', async () => {
    vi.spyOn(Capacitor, 'getPlatform').mockReturnValue('android');
    const listeners: SwipeListener[] = [];
    const { element, find } = mountComponent(FloatingElement, {
      bind: (container) =>
        container.bindMock(UI.SwipeService, {
          addSwipeListener: (listener) => void listeners.push(listener),
          removeSwipeListener: () => undefined,
        }),
    });
    const [own, other] = [element, document.createElement('div')].map((content) => {
      const page = document.createElement('ion-content');
      page.append(content);
      document.body.append(page);
      return page.attachShadow({ mode: 'open' }).appendChild(document.createElement('main'));
    });
    const isExpandedAfter = async (scrollElement: HTMLElement) => {
      for (const listener of listeners) listener(UP, scrollElement);
      await nextTick();
      return find('.floating-element').classList.contains('is-expanded');
    };
    expect([await isExpandedAfter(other), await isExpandedAfter(own)]).toEqual([true, false]);
  });
});

describe('UITooltip', () => {
  it.each([
    ['down', 700, 'top'],
    ['down', 100, 'down'],
    ['top', 30, 'down'],
    ['top', 700, 'top'],
  ])('meant for %s of an anchor at %i is shown at %s', async (tooltipPosition, y, shown) => {
    vi.spyOn(window, 'innerHeight', 'get').mockReturnValue(800);
    const { find, props } = mountComponent(UITooltip, {
      props: { visible: false, autoTooltipPosition: true, tooltipPosition },
    });
    find('.ui-tooltip').getBoundingClientRect = () => new DOMRect(0, y, 100, 40);
    vi.spyOn(HTMLElement.prototype, 'offsetHeight', 'get').mockReturnValue(80);
    props.visible = true;
    await new Promise((resolve) => setTimeout(resolve));
    expect(find('.content').className).toContain(`content-${shown}`);
  });

  it.each([
    [-40, '48px'],
    [20, '0px'],
    [60, '-28px'],
  ])('that would begin at %i px is shifted by %s', async (left, shift) => {
    vi.spyOn(window, 'innerWidth', 'get').mockReturnValue(320);
    vi.spyOn(HTMLElement.prototype, 'getBoundingClientRect').mockReturnValue(new DOMRect(left, 0, 280, 80));
    const { find } = mountComponent(UITooltip, { props: { visible: true } });
    await new Promise((resolve) => setTimeout(resolve));
    expect(find('.content').style.getPropertyValue('--shift')).toBe(shift);
  });
});
