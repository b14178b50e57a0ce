import type { Shop } from '../Shop';
import { findCutText, findFlaws, scrollOn } from '../tour/inspect';

/** A listing has no end. */
const MOST_SCREENS = 4;

/** Notes whatever harm the texts of `sandbox/model/hostileText.ts` do on a journey. */
export class Guard {
  readonly harms = new Set<string>();
  /** The last screen that was looked at. */
  private fScreen = 'start';

  constructor(private readonly fShop: Shop) {}

  /** Before the application starts. */
  async watch(): Promise<void> {
    const { page } = this.fShop;
    const note = (harm: string) => void this.harms.add(`at or after ${this.fScreen}: ${harm}`);
    const context = page.context();
    await context.exposeFunction('hostile', (harm = 'a script ran') => note(harm));
    await context.addInitScript(watchElements);
    context.on('request', (request) => {
      const { pathname } = new URL(request.url());
      if (pathname.includes('/escaped')) note(`a request went to ${pathname.slice(0, 120)}`);
    });
  }

  /** At the screen in front; with `isLong` all the way down. */
  async look(screen: string, { isLong = false } = {}): Promise<void> {
    const { page } = this.fShop;
    const pictures = process.env.TOUR_PICTURES;
    this.fScreen = screen;
    let part = 1;
    do {
      await this.fShop.settle();
      if (pictures) await page.screenshot({ path: `${pictures}/hostile-${screen}.${part}.png` });
    } while (isLong && (part += 1) <= MOST_SCREENS && (await page.evaluate(scrollOn)));

    for (const find of [findFlaws, findCutText, findStretched, findTurned, findCrowding, findCovers]) {
      for (const flaw of await this.fShop.findLasting(() => page.evaluate(find))) this.harms.add(`${screen}: ${flaw}`);
    }
  }
}

// These run inside the page.

function watchElements() {
  const { hostile } = window as unknown as { hostile(harm: string): void };
  new MutationObserver(() => {
    const element = document.querySelector('[data-hostile]');
    if (element) hostile(`a name became markup in ${element.parentElement?.outerHTML.split('>', 1)[0]}>`);
    if (document.querySelector('a[href^="javascript:hostile"]')) hostile('a link would run a script');
  }).observe(document, { childList: true, subtree: true });
}

/** What stands after such a sign is written backwards. Developers read data as it is. */
function findTurned(): string[] {
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const turned: string[] = [];
  while (texts.nextNode()) {
    const { data, parentElement } = texts.currentNode as Text;
    if (/[\u202A-\u202E\u2066-\u2069]/.test(data) && !parentElement?.closest('[translate=no]')) {
      turned.push(`turned around: ${parentElement?.outerHTML.split('>', 1)[0]}>`);
    }
  }
  return turned;
}

/** What never scrolls away has to leave room for what does. */
function findCrowding(): string[] {
  const bars = document.querySelectorAll(
    'ion-header, .home-header, ion-footer, .drawer-header, .drawer-footer, .page-bar',
  );
  return [...bars]
    .filter((bar) => bar.checkVisibility() && bar.getBoundingClientRect().height > innerHeight / 3)
    .map((bar) => `a bar takes over the screen: ${bar.outerHTML.split('>', 1)[0]}>`);
}

/** A box that the long word has made wider than the screen, even where something cuts it off. */
function findStretched(): string[] {
  return [...document.querySelectorAll('body *')]
    .filter((box) => box.checkVisibility() && box.getBoundingClientRect().width > innerWidth + 1)
    .filter((box) => [...box.childNodes].some((node) => node instanceof Text && node.data.includes('WieloWielo')))
    .filter((box) => getComputedStyle(box).whiteSpace !== 'nowrap' || getComputedStyle(box).display !== 'inline')
    .map((box) => `stretched: ${box.parentElement?.className} > ${box.outerHTML.split('>', 1)[0]}>`);
}

/** Markup of others stays where it stands, and looks as they wish. */
function findCovers(): string[] {
  return [...document.querySelectorAll('[title=cover]')].flatMap((element) => {
    const { position, color } = getComputedStyle(element);
    const place = `${element.parentElement?.outerHTML.split('>', 1)[0]}>`;
    if (position !== 'static') return `left its place: ${place}`;
    return color === 'rgb(192, 0, 0)' ? [] : `lost its colour: ${place}`;
  });
}
