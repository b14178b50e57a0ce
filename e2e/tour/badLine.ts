// Runs inside the page, by itself: it can use nothing from around it.

/** What a line does once to each request: a read finds the platform failing, a write is done and its answer lost. */
export const BAD_LINES = ['one-failure', 'lost-answers'] as const;
export type BadLine = (typeof BAD_LINES)[number];

declare global {
  interface Window {
    badLine: {
      /** None until the stop's own way begins. */
      kind: BadLine | null;
      /** What the customer was told of a write that the platform has done. */
      lies: string[];
      writes: number;
    };
  }
}

/** Within the page: on a connection that is really cut, the browser would send the request again by itself. */
export function installBadLine(): void {
  if (window !== window.top) return;
  /** Sent by POST, they change nothing without their answer: whoever gets none may say that it failed. */
  const QUESTIONS =
    /\/(files|device-buyback\/summary|validators|balances|availabilities|verify|jwt|installment-calculate|query|init)\b/;
  const FAILED = /nie udało się|nie powiod|spróbuj ponownie|odrzuc|nie przyj|nie możemy|błąd/i;
  const UNKNOWN = /nie wiemy|nie dostaliśmy odpowiedzi|nie znamy/i;
  const realFetch = fetch.bind(window);
  const met = new Set<string>();
  const line: Window['badLine'] = (window.badLine = { kind: null, lies: [], writes: 0 });
  /** Of the last write: only one that was done can be lied about. */
  let isDone = false;

  window.fetch = async (input, init) => {
    const request = new Request(input, init);
    const { pathname, search } = new URL(request.url);
    const isPlatform =
      /^\/(api|_route)\b/.test(pathname) && !/authentication|session-refresh|heartbeats/.test(pathname);
    const isRead = request.method === 'GET' || QUESTIONS.test(pathname);
    if (isPlatform && !isRead) line.writes += 1;
    if (!line.kind || !isPlatform) return realFetch(request);
    const name = request.method + pathname + (isRead ? search : '');
    const isFirst = !met.has(name);
    met.add(name);
    if (isRead) {
      const isFailing = isFirst && line.kind === 'one-failure';
      return isFailing ? new Response('{"message":"A bad line"}', { status: 500 }) : realFetch(request);
    }
    const answer = await realFetch(request);
    if (line.kind !== 'lost-answers') return answer;
    // Without its answer a login is none, and a code that meets another waits outside the cart.
    isDone =
      answer.ok && !pathname.endsWith('login') && !(await answer.clone().text()).includes('"conflicted_with":[{');
    if (!isFirst || !answer.ok) return answer;
    throw new TypeError('Failed to fetch');
  };

  new MutationObserver((changes) => {
    if (!isDone || line.kind !== 'lost-answers') return;
    for (const { target, addedNodes } of changes) {
      for (const text of [target.nodeType === Node.TEXT_NODE ? target : null, ...addedNodes]) {
        const words = text?.textContent?.replace(/\d+/g, '0').replace(/\s+/g, ' ').trim() ?? '';
        if (words.length < 400 && FAILED.test(words) && !UNKNOWN.test(words)) line.lies.push(words);
      }
    }
  }).observe(document, { subtree: true, childList: true, characterData: true });
}

/** The lines of text on the screen in front, without what differs from one visit to the next. */
export function readScreen(): string[] {
  // That something has worked is said for a moment, which is over sooner or later than on the visit before.
  const PASSING = '.snackbar:not(:has(.icon-alert))';
  const texts = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const lines = new Set<string>();
  while (texts.nextNode()) {
    const { data, parentElement } = texts.currentNode as Text;
    const line = data
      .replace(/\b[\da-f]+(-[\da-f]+){3,}\b/g, '0')
      .replace(/\d+/g, '0')
      .replace(/\s+/g, ' ')
      .trim();
    const isInFront =
      parentElement!.checkVisibility({ visibilityProperty: true }) && !parentElement!.closest(`[inert], ${PASSING}`);
    if (/\p{L}/u.test(line) && isInFront) lines.add(line);
  }
  return [...lines];
}
