import { expect, it } from 'vitest';
import { watchGestures } from './watchGestures';

/** One finger: where and when it comes down and lifts. */
type Touch = [from: number, to: number, start: number, end: number];

it.each<[string, Touch[], string[]]>([
  [
    'two quick taps',
    [
      [50, 50, 0, 80],
      [52, 52, 200, 280],
    ],
    ['double tap'],
  ],
  [
    'three quick taps',
    [
      [50, 50, 0, 80],
      [50, 50, 200, 280],
      [50, 50, 400, 480],
    ],
    ['double tap'],
  ],
  [
    'two slow taps',
    [
      [50, 50, 0, 80],
      [50, 50, 500, 580],
    ],
    [],
  ],
  [
    'taps apart',
    [
      [50, 50, 0, 80],
      [150, 150, 200, 280],
    ],
    [],
  ],
  ['a quick way to the left', [[150, 50, 0, 100]], ['left']],
  ['a quick way to the right', [[50, 150, 0, 100]], ['right']],
  ['a slow way', [[50, 150, 0, 900]], []],
])('takes %s for %o', (_name, touches, expected) => {
  const element = document.createElement('div');
  const gestures: string[] = [];
  const end = watchGestures(element, {
    onDoubleTap: () => gestures.push('double tap'),
    onSwipe: (side) => gestures.push(side),
  });
  const send = (type: string, clientX: number, timeStamp: number) => {
    const points = [{ clientX, clientY: 50 }];
    const event = Object.defineProperty(new Event(type), 'timeStamp', { value: timeStamp });
    element.dispatchEvent(Object.assign(event, { touches: points, changedTouches: points }));
  };
  const perform = () => {
    for (const [from, to, start, finish] of touches) {
      send('touchstart', from, start);
      send('touchend', to, finish);
    }
  };
  perform();
  end();
  perform();
  expect(gestures).toEqual(expected);
});
