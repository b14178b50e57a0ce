import { setTimeout as sleep } from 'node:timers/promises';
import { type Page, type PlaywrightTestOptions, test } from '@playwright/test';
import type { Sandbox } from '../sandbox';
import { loadSandbox } from '../sandbox/load';
import { between, chance } from '../sandbox/rng';
import { RequestChance } from './RequestChance';
import type { Situation } from './Shop';
import { enlargeLetters } from './tour/inspect';

/** What journeys are made under, in place of a quick platform and a plain phone. */
interface Hardship {
  /** The phone, as Playwright sets it. */
  use?: Partial<PlaywrightTestOptions>;
  /** Where the application starts: for what the journey itself doesn't say. */
  prepare?(page: Page, situation: Situation): Promise<Situation>;
  openPlatform?(): Promise<Sandbox>;
}

/** Answers take 100 to 400 ms, each tenth 1.5 s, and overtake each other. Those of the older checkout don't. */
const late: Hardship = {
  async openPlatform() {
    const { createSandbox } = await loadSandbox();
    const platform = createSandbox({ now: 'live' });
    const { fetch } = platform;
    let delays: RequestChance;
    platform.fetch = async (input) => {
      const request = input as Request;
      const { pathname, search } = new URL(request.url);
      if (pathname === '/_sandbox/reset') delays = new RequestChance(process.env.JOURNEYS_SEED!, test.info().title);
      const answer = await fetch(request);
      // Only browsers say where they ask from. What a journey asks itself are its preparations.
      if (request.headers.has('sec-fetch-site') && /^\/(api|_route)\b/.test(pathname)) {
        const rng = delays.draw(`${request.method} ${pathname}${search}`);
        await sleep(chance(rng, 0.1) ? 1500 : between(rng, 100, 400));
      }
      return answer;
    };
    return platform;
  },
};

/** What the application asks by itself, with the way past it, unless the journey says how things stand with that. */
const QUESTIONS: { of: 'isAsked' | 'consent'; title: string; refusal: string; next?: string }[] = [
  { of: 'isAsked', title: 'Dać Ci znać, gdy paczka ruszy?', refusal: 'Może później' },
  { of: 'isAsked', title: 'Podoba Ci się ta aplikacja?', refusal: 'Może później' },
  { of: 'consent', title: 'Możemy Cię wyręczyć', refusal: 'Nie, dziękuję', next: 'Przejdź do dostawy' },
];

/** In milliseconds: until a question stands and takes a tap. */
const TIME_TO_SLIDE = 2000;

/** Small, dark, and with large letters. Its owner has accepted all cookies, and puts off what the application asks. */
const everybodysPhone: Hardship = {
  use: { colorScheme: 'dark', viewport: { width: 360, height: 640 } },
  async prepare(page, situation) {
    await page.addInitScript(enlargeLetters, 130);
    for (const { of, title, refusal, next } of QUESTIONS) {
      if (situation[of]) continue;
      const drawer = page.getByRole('dialog').filter({ hasText: title });
      const button = drawer.getByRole('button', { name: refusal });
      const refuse = async () => {
        // It may lie below what the customer has opened meanwhile, or be on its way out.
        const isAnswered = await button.tap({ timeout: TIME_TO_SLIDE }).then(
          () => true,
          () => false,
        );
        // It came in place of what was tapped.
        if (isAnswered && next) await page.getByRole('button', { name: next }).tap();
      };
      await page.addLocatorHandler(button, refuse, { noWaitAfter: true });
    }
    return { consent: 'given', isAsked: true, ...situation };
  },
};

/** By the name that `npm run journeys -- --under=…` takes. A journey that is tagged "@not-late" stays out of "late". */
const HARDSHIPS: Record<string, Hardship> = { late, 'everybodys-phone': everybodysPhone };

const name = process.env.JOURNEYS_HARDSHIP;
if (name && !HARDSHIPS[name]) throw new Error(`--under= takes ${Object.keys(HARDSHIPS).join(' or ')}, not "${name}".`);

/** Of this run; `npm test` has none. */
export const hardship: Hardship = name ? HARDSHIPS[name] : {};
