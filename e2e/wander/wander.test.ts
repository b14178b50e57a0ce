import { writeFileSync } from 'node:fs';
import { test, type Page } from '@playwright/test';
import { serveApplication } from '../application';
import type { Diary } from './Diary';
import { Wanderer } from './Wanderer';

/** `npm run wander` names them. */
const { WANDER_SEEDS, WANDER_STEPS } = process.env;

test.use({ reducedMotion: 'reduce' });

async function wander(page: Page, seed: number, isDone: (diary: Diary) => boolean): Promise<Diary> {
  const wanderer = new Wanderer(page, seed);
  const { diary } = wanderer;
  const server = await serveApplication(wanderer.platform);
  try {
    await wanderer.wander(server.url, isDone);
    return diary;
  } finally {
    writeFileSync(test.info().outputPath('moves.txt'), diary.moves().join('\n'));
    if (WANDER_SEEDS) console.log(diary.figures());
    await server.close();
  }
}

if (WANDER_SEEDS) {
  for (const seed of WANDER_SEEDS.split(',').map(Number)) {
    test(`a customer wanders by seed ${seed}`, async ({ page }) => {
      test.setTimeout(180_000 + Number(WANDER_STEPS) * 5000);
      await wander(page, seed, ({ steps }) => steps >= Number(WANDER_STEPS));
    });
  }
} else {
  test('a customer who wanders on a poor network gets to pay, and no rule is broken', async ({ page }) => {
    // Any change of a screen changes the way, so the walk ends at its goal and not after so many steps.
    test.setTimeout(600_000);
    await wander(page, 1, ({ steps, charges }) => steps >= 40 && charges > 0);
  });
}
