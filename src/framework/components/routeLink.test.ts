import { createApp, h, nextTick, ref, withDirectives } from 'vue';
import { expect, it } from 'vitest';
import { routeLink } from './routeLink';

it('leads an element to its route, also when that changes, and nowhere without an address', async () => {
  const directive = routeLink({
    resolve(route) {
      if (!('path' in route)) throw new Error('unknown');
      return { href: String(route.path) };
    },
  });
  const route = ref<string | object | null>(null);
  const page = document.createElement('div');
  createApp(() => withDirectives(h('a', { class: typeof route.value }), [[directive, route.value]])).mount(page);
  const link = page.querySelector('a')!;
  expect(link.hasAttribute('href')).toBe(false);

  for (const [next, address] of [
    ['/pralki', '/pralki'],
    [{ path: '/koszyk' }, '/koszyk'],
    [{ name: 'Home' }, '#'],
    ['', '#'],
  ] as const) {
    route.value = next;
    await nextTick();
    expect(link.getAttribute('href')).toBe(address);
    expect(link.classList).toContain('ui-link');
  }
});
