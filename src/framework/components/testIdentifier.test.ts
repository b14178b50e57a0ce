import { createApp, h, nextTick, ref, withDirectives } from 'vue';
import { expect, it, vi } from 'vitest';
import { Korvo } from '@/framework/identifiers';
import { Container } from '@/framework/ioc';
import { CONTAINER } from './Factory';
import { testIdentifier } from './testIdentifier';

function mount(text = ref('a')) {
  const page = document.createElement('div');
  createApp(() => [
    withDirectives(h('p', text.value), [[testIdentifier, 'price']]),
    withDirectives(h('p', { 'data-cy': 'given' }), [[testIdentifier, 'price', 'core']]),
  ]).mount(page);
  return () => [...page.querySelectorAll('p')].map(({ dataset }) => [dataset.cy, dataset.cy2]);
}

it('marks elements for the test runner and for nobody else', async () => {
  expect(mount()()).toEqual([
    [undefined, undefined],
    ['given', undefined],
  ]);

  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Chrome TKZ-CYPRESS');
  const text = ref('a');
  const marks = mount(text);
  expect(marks()).toEqual([
    ['price', '0'],
    ['given', '-99'],
  ]);
  text.value = 'b';
  await nextTick();
  expect(marks()).toEqual([
    ['price', '-98'],
    ['given', '-97'],
  ]);
});

it('tells a collector of every element, on any device', () => {
  const collector = { state: { data: [] } };
  const container = new Container();
  container.bindMock(Korvo.ToolbarCypressService, collector);
  const Price = () => h('b', 'zł');
  const Offer = { name: 'Offer', render: () => withDirectives(h(Price, { key: 7 }), [[testIdentifier, 'amount']]) };
  const page = document.createElement('div');
  createApp(Offer).provide(CONTAINER, container).mount(page);
  expect(collector.state.data).toEqual([{ component: 'Offer', cy: 'amount', cy2: '0' }]);
  expect(page.querySelector('b')?.dataset.cy).toBe('amount');
});
