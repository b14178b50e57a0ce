import { expect, it } from 'vitest';
import { SheetDrag } from './SheetDrag';

/** Pulls on the header or the content of a sheet that is 400 pixels high. */
function pull(part: 'header' | 'content', { x = 0, y = 0, scrollTop = 0 }) {
  const sheet = document.createElement('div');
  sheet.innerHTML = '<header></header><main></main>';
  Object.defineProperty(sheet, 'offsetHeight', { value: 400 });
  const content = sheet.querySelector('main')!;
  content.scrollTop = scrollTop;

  const drag = new SheetDrag();
  sheet.addEventListener('touchstart', (event) => drag.begin(event, sheet));
  sheet.addEventListener('touchmove', (event) => drag.move(event));
  const touch = (type: string, pageX: number, pageY: number) => {
    const event = Object.assign(new Event(type, { bubbles: true }), { touches: [{ pageX, pageY }] });
    (part === 'header' ? sheet.firstChild! : content).dispatchEvent(event);
  };
  touch('touchstart', 100, 300);
  touch('touchmove', 100 + x, 300 + y);
  return [drag.percentage, drag.end()];
}

it.each([
  ['content', { y: 96 }, 24, false],
  ['content', { y: 100 }, 25, true],
  ['content', { y: -100 }, 0, false],
  ['content', { y: 100, scrollTop: 5 }, 0, false],
  ['header', { y: 100, scrollTop: 5 }, 25, true],
  ['content', { x: 120, y: 100 }, 0, false],
] as const)('a pull on the %s by %o moves the sheet by %i % and closes it: %s', (part, by, percentage, isClosing) => {
  expect(pull(part, by)).toEqual([percentage, isClosing]);
});
