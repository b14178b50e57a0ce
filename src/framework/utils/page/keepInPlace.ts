import { Latest } from '../requests/Latest';

const taps = new Latest();

/**
 * An element stays under the finger, whatever changes around it while the work goes on: the page scrolls along before
 * the change is drawn. Where it can't scroll any further, the element moves. Of several it is the one of the last call.
 */
export async function keepInPlace<Result>(element: Element, work: () => Promise<Result>): Promise<Result> {
  const scroller = await element.closest<HTMLIonContentElement>('ion-content')?.getScrollElement();
  if (!scroller) return work();
  // Inside the content, so that whoever scrolls meanwhile is left alone.
  const placeOf = () => element.getBoundingClientRect().top - scroller.getBoundingClientRect().top + scroller.scrollTop;
  let place = placeOf();
  const isLatest = taps.begin();
  let isOver = false;
  const follow = () => {
    if (!isLatest()) return;
    const moved = element.isConnected && scroller.clientHeight > 0 ? placeOf() - place : 0;
    place += moved;
    scroller.scrollTop += moved;
    if (!isOver) requestAnimationFrame(follow);
  };
  // The browser's own would move it once more.
  scroller.style.overflowAnchor = 'none';
  requestAnimationFrame(follow);
  try {
    return await work();
  } finally {
    isOver = true;
    if (isLatest()) requestAnimationFrame(() => (scroller.style.overflowAnchor = ''));
  }
}
