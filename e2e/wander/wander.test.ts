import { writeFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox';
import { pick, rngFor } from '../../sandbox/rng';
import { serveApplication } from '../application';
import type { Phone } from '../phone';
import { test } from '../served';
import { test as phoneTest } from '../test';
import type { Diary } from './Diary';
import { customersOf } from './moves';
import { PlayedPhone } from './PlayedPhone';
import { CUSTOMERS } from './shoppingMoves';
import { Wanderer } from './Wanderer';

/** `npm run wander` names them. */
const { WANDER_SEEDS, WANDER_STEPS, WANDER_PHONE } = process.env;

test.use({ reducedMotion: 'reduce' });
phoneTest.use({ reducedMotion: 'reduce', platform: WANDER_PHONE === 'ios' ? 'ios' : 'android' });

/** In a browser each fourth customer has two phones, and uses them by turns. */
async function wander(page: Page, seed: number, isDone: (diary: Diary) => boolean, plugins?: Phone): Promise<Diary> {
  const hasTwoPhones = Boolean(WANDER_SEEDS) && !plugins && seed % 4 === 0;
  const regulars = hasTwoPhones ? [pick(rngFor(seed), CUSTOMERS)] : customersOf(seed);
  const takePhone = plugins && ((sandbox: Sandbox) => new PlayedPhone(page, sandbox, plugins));
  const wanderers = [new Wanderer(page, seed, regulars, undefined, takePhone)];
  const [{ diary }] = wanderers;
  if (hasTwoPhones) {
    const otherPage = await (await page.context().browser()!.newContext()).newPage();
    wanderers.push(new Wanderer(otherPage, seed, regulars, wanderers[0]));
  }
  const servers = await Promise.all(wanderers.map(({ platform }) => serveApplication(platform)));
  try {
    for (const [index, wanderer] of wanderers.entries()) await wanderer.start(servers[index].url);
    while (!isDone(diary)) await wanderers[diary.steps % wanderers.length].step();
    return diary;
  } finally {
    writeFileSync(test.info().outputPath('moves.txt'), diary.moves().join('\n'));
    if (WANDER_SEEDS) console.log(diary.figures());
    await Promise.all(servers.map((server) => server.close()));
  }
}

if (WANDER_SEEDS) {
  const limit = 180_000 + Number(WANDER_STEPS) * 5000;
  const isDone = ({ steps }: Diary) => steps >= Number(WANDER_STEPS);
  for (const seed of WANDER_SEEDS.split(',').map(Number)) {
    const title = `a customer wanders by seed ${seed}`;
    if (WANDER_PHONE) {
      phoneTest(title, async ({ page, phone, expectedErrors }) => {
        test.setTimeout(limit);
        // The wanderer has rules for them.
        expectedErrors.push(/^/);
        await wander(page, seed, isDone, phone);
      });
    } else {
      test(title, async ({ page }) => {
        test.setTimeout(limit);
        await wander(page, seed, isDone);
      });
    }
  }
} else {
  const walks: [goal: string, seed: number, isReached: (diary: Diary) => boolean][] = [
    ['gets to pay', 102, ({ charges }) => charges > 0],
    // Most send something back or complain by then.
    ['looks after their orders', 109, ({ filings, steps }) => filings > 0 || steps >= 80],
  ];
  for (const [goal, seed, isReached] of walks) {
    test(`a customer who wanders on a poor network ${goal}, and no rule is broken`, async ({ page }) => {
      // Any change of a screen changes the way, so the walk ends at its goal and not after so many steps.
      test.setTimeout(600_000);
      await wander(page, seed, (diary) => diary.steps >= 40 && isReached(diary));
    });
  }
}
