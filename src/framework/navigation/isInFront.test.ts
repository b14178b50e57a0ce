import { expect, test } from 'vitest';
import { isInFront, LEAVING_ATTRIBUTE } from './isInFront';

test.each([
  ['the page on top', '<div></div><div><p></p></div>', true],
  ['a page that another one slides over', '<div><p></p></div><div></div>', false],
  ['a page that comes back to the front', `<div><p></p></div><div ${LEAVING_ATTRIBUTE}></div>`, true],
  ['a page on its way out', `<div></div><div ${LEAVING_ATTRIBUTE}><p></p></div>`, false],
  ['a covered page', '<div class="ion-page-hidden"><p></p></div>', false],
])('%s', (_, pages, expected) => {
  document.body.innerHTML = `<ion-nav>${pages}</ion-nav>`;
  expect(isInFront({ $host: { $el: document.querySelector('p') } } as never)).toBe(expected);
});
