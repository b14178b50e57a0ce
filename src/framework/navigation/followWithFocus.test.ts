import { expect, it, vi } from 'vitest';
import { focusPageInFront } from './followWithFocus';

it.each([
  ['goes on to a heading that comes with the content', false, 'H1'],
  ['stays with a customer who has begun to type by then', true, 'INPUT'],
])('the focus of a new page %s', async (_, isTyping, focused) => {
  document.body.innerHTML = '<div class="ion-page"><input></div>';
  const page = document.querySelector('div')!;
  focusPageInFront();
  expect(document.activeElement).toBe(page);
  if (isTyping) document.querySelector('input')!.focus();
  page.append(document.createElement('h1'));
  await vi.waitFor(() => expect(document.activeElement!.tagName).toBe(focused));
  await new Promise((resolve) => setTimeout(resolve));
  expect(document.activeElement!.tagName).toBe(focused);
});
