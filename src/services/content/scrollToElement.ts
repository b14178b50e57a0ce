import { sleep } from '@/framework/utils/time/sleep';
import { waitForElement } from '@/framework/utils/page/waitForElement';

/** Stays free above the target. */
const OFFSET = 120;
const LONG_WAY = 20_000;
const WAIT_TIMEOUT = 10_000;

/** Scrolls the page around the element to it, as soon as there is one with the id. */
export async function scrollToElement(id: string): Promise<void> {
  const element = await waitForElement(() => document.getElementById(id), 100, WAIT_TIMEOUT).catch(() => null);
  const scroller = element && (await scrollerOf(element));
  if (!scroller) return;
  const scroll = () => {
    const top = element.getBoundingClientRect().top - OFFSET;
    scroller.scrollBy({ top, behavior: 'smooth' });
    return top;
  };
  const way = scroll();
  // What loaded on the way has moved the target meanwhile.
  await sleep(way >= LONG_WAY ? 1200 : 1000);
  scroll();
}

async function scrollerOf(element: Element): Promise<Element | undefined> {
  const page = element.closest('.sg_app.page');
  if (page) {
    const { overflow, overflowY } = getComputedStyle(page);
    if (/auto|scroll/.test(overflow + overflowY)) return page;
  }
  return element.closest<HTMLIonContentElement>('ion-content')?.getScrollElement();
}
