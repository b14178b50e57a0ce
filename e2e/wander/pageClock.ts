export interface PageClock {
  /** Lets so much of the page's time go by, as fast as the page can work. */
  pass(milliseconds: number): Promise<void>;
  /** Time goes by while the phone keeps the page asleep: what fell due meanwhile is late, and runs once. */
  sleep(milliseconds: number): void;
  /** The page's time stands until the work has ended. */
  during<T>(work: Promise<T>): Promise<T>;
}

declare global {
  interface Window {
    pageClock: PageClock;
  }
}

/**
 * Runs inside the page, by itself. Timers are due only when `pass` says so, and the page has done all that it
 * can before the next one is. So a wait costs nothing, and a busy machine sees what a quiet one does.
 * Playwright's own clock can't tell when the page has nothing left to do.
 */
export function installPageClock(start: number): void {
  if (window !== window.top) return;
  /** A page that draws without end gets no more frames than these between two timers. */
  const MOST_FRAMES = 12;
  const IDLE_AFTER = 250;

  const real = { Date, setTimeout: setTimeout.bind(window), frame: requestAnimationFrame.bind(window) };
  const timers = new Map<number, { at: number; run: () => void; every?: number }>();
  const works = new Set<Promise<unknown>>();
  const animations = new Set<Animation>();
  let now = Number(sessionStorage.getItem('pageClock') ?? start);
  let lastId = 0;
  /** The page waits for a frame. */
  let needsFrame = false;
  /** Something would look different in the next one. */
  let hasChanged = false;

  function during<T>(work: Promise<T>): Promise<T> {
    const ended: Promise<unknown> = Promise.allSettled([work]).then(() => works.delete(ended));
    works.add(ended);
    return work;
  }

  function until(target: EventTarget, ...events: string[]): void {
    void during(new Promise((resolve) => events.forEach((event) => target.addEventListener(event, resolve))));
  }

  function fire(id: number): void {
    const timer = timers.get(id);
    if (!timer) return;
    if (timer.every) timer.at += timer.every;
    else timers.delete(id);
    try {
      timer.run();
    } catch (error) {
      reportError(error);
    }
  }

  function schedule(run: () => void, delay: number, every?: number): number {
    const id = (lastId += 1);
    timers.set(id, { at: now + delay, run, every });
    if (delay < 1 && !every) void during(new Promise((resolve) => real.setTimeout(() => resolve(fire(id)))));
    return id;
  }

  const nextTask = () => new Promise((resolve) => real.setTimeout(resolve));

  /** Whatever only changed is drawn at the end, when no timer is left to change it again. */
  async function calm(isEnd = false): Promise<void> {
    const wantsFrame = () => needsFrame || (isEnd && hasChanged);
    let frames = 0;
    do {
      await Promise.all(works);
      if (wantsFrame()) {
        needsFrame = false;
        hasChanged = false;
        frames += 1;
        for (const animation of [...document.getAnimations(), ...animations]) {
          const isEndless = animation.effect?.getComputedTiming().endTime === Infinity;
          if (animation.playState === 'running' && !isEndless) animation.finish();
          if (animation.playState !== 'paused') animations.delete(animation);
        }
        await new Promise(real.frame);
      }
      await nextTask();
    } while (works.size > 0 || (wantsFrame() && frames < MOST_FRAMES));
  }

  async function pass(milliseconds: number): Promise<void> {
    const end = now + milliseconds;
    const nextTime = () => Math.min(...[...timers.values()].map(({ at }) => at));
    for (;;) {
      await calm();
      if (nextTime() > end) await calm(true);
      const next = nextTime();
      if (next > end) break;
      now = Math.max(now, next);
      for (const [id, { at }] of [...timers]) if (at <= now) fire(id);
    }
    sessionStorage.setItem('pageClock', String((now = end)));
  }

  function sleep(milliseconds: number): void {
    now += milliseconds;
    for (const timer of timers.values()) if (timer.every) timer.at = Math.max(timer.at, now);
    sessionStorage.setItem('pageClock', String(now));
  }

  // It never stands quite still: Vue drops an event that is no younger than its listener.
  const time = () => now + Math.floor(performance.now());
  const cancel = (id: number) => void timers.delete(id);
  Object.assign(window, {
    pageClock: { pass, sleep, during },
    setTimeout: (run: () => void, delay = 0) => schedule(run, delay),
    setInterval: (run: () => void, delay = 0) => schedule(run, delay, Math.max(delay, 1)),
    requestIdleCallback: (run: IdleRequestCallback) =>
      schedule(() => run({ didTimeout: false, timeRemaining: () => 50 }), IDLE_AFTER),
    clearTimeout: cancel,
    clearInterval: cancel,
    cancelIdleCallback: cancel,
    requestAnimationFrame(run: FrameRequestCallback) {
      needsFrame = true;
      return real.frame(run);
    },
    Date: new Proxy(real.Date, {
      construct: (target, values, kind) => Reflect.construct(target, values.length > 0 ? values : [time()], kind),
      get: (target, key) => (key === 'now' ? time : Reflect.get(target, key)),
    }),
  });

  // What the page waits for besides timers and requests: its database, its animations, its own code and frames.
  const { transaction } = IDBDatabase.prototype;
  IDBDatabase.prototype.transaction = function (...values) {
    const begun = transaction.apply(this, values);
    until(begun, 'complete', 'abort');
    return begun;
  };
  const { animate } = Element.prototype;
  Element.prototype.animate = function (...values) {
    const animation = animate.apply(this, values);
    animations.add(animation);
    needsFrame = true;
    return animation;
  };
  new MutationObserver((changes) => {
    hasChanged = true;
    for (const node of changes.flatMap(({ addedNodes }) => [...addedNodes])) {
      const isCode = node instanceof HTMLLinkElement && /modulepreload|stylesheet/.test(node.rel);
      if (isCode && document.readyState === 'complete') until(node, 'load', 'error');
    }
  }).observe(document, { subtree: true, childList: true, attributes: true, characterData: true });
}
