import { h, nextTick, reactive } from 'vue';
import type Swiper from 'swiper';
import { expect, it, vi } from 'vitest';
import { mountComponent } from '@/Core/UI/testing/mountComponent';
import Slide from './Slide.vue';
import Slider from './Slider.vue';

const show = (props: object) => {
  const names = reactive(['a', 'b', 'c', 'd']);
  const slides = () =>
    names.map((name) =>
      h(Slide, { key: name }, { default: ({ loaded }: { loaded: boolean }) => (loaded ? name : '-') }),
    );
  const { element } = mountComponent(Slider, { props: { lazyLoad: true, ...props }, slots: { default: slides } });
  return { names, text: () => element.querySelector('.swiper-wrapper')!.textContent };
};

it.each([
  [{}, 'a---'],
  [{ slidesPerView: 1.2 }, 'ab--'],
  [{ slidesPerView: 'auto' }, 'abcd'],
  [{ lazyLoad: false }, 'abcd'],
  [{ initialSlide: 2 }, 'abc-'],
])('with %o loads the slides within reach: %s', async (props, text) => {
  const slider = show(props);
  await vi.waitFor(() => expect(slider.text()).toBe(text));
});

it('starts the library only once it need wait no longer', async () => {
  const state = reactive({ isWaiting: true });
  const { element } = mountComponent(() => h(Slider as never, state));
  const isStarted = () => element.querySelector('.swiper-initialized') !== null;
  await import('./swiperLibrary');
  await nextTick();
  expect(isStarted()).toBe(false);
  state.isWaiting = false;
  await vi.waitFor(() => expect(isStarted()).toBe(true));
});

it('takes no tap from the finger that stops it', async () => {
  const onClick = vi.fn();
  const { find } = mountComponent(Slider, {
    props: { freeMode: true },
    slots: { default: () => h(Slide, { onClick }) },
  });
  const slider = await vi.waitFor(() => {
    const { swiper } = find<HTMLElement & { swiper?: Swiper }>('.swiper');
    expect(swiper).toBeDefined();
    return swiper!;
  });
  const tap = (wayLeft: number) => {
    slider.getTranslate = () => slider.translate + wayLeft;
    find('.swiper-slide').dispatchEvent(new Event('pointerdown', { bubbles: true }));
    find('.swiper-slide').click();
  };
  tap(200);
  expect(onClick).not.toHaveBeenCalled();
  tap(0);
  expect(onClick).toHaveBeenCalledOnce();
});

it('loads a slide that is added within reach', async () => {
  const { names, text } = show({});
  await vi.waitFor(() => expect(text()).toBe('a---'));
  names.unshift('new');
  await vi.waitFor(() => expect(text()).toBe('newa---'));
});
