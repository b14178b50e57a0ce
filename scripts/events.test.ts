// @vitest-environment node
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, it } from 'vitest';

/** Heard already, though what sends them isn't there yet, or is no part of a phone. */
const SENT_BY_OTHERS = [
  'CloudflareChallengeSolvedEvent',
  'InitialFlushEvent',
  'ListingVariantSelectedEvent',
  'OpenPostcodeModalEvent',
  'RouteBeforeEnterEvent',
  'SSRAfterRenderEvent',
];

const LISTENING = /\b(?:OnEvent|waitFor|on)\(\s*(\w+Event)\b/g;
const NO_SENDER = /^import\b[^;]*;|\bclass \w+|(?:: |<)\w+Event\b/gm;

/** Two keys for one event look like this: one is sent, and the other is waited for in vain. */
it('sends every event that somebody listens for', () => {
  const sources = readdirSync('src', { recursive: true, encoding: 'utf8' })
    .filter((path) => /\.(ts|vue)$/.test(path) && !/\.test\.ts$|\.demo\.vue$/.test(path))
    .map((path) => readFileSync(join('src', path), 'utf8'));
  const heard = new Set(sources.flatMap((source) => [...source.matchAll(LISTENING)].map(([, name]) => name)));
  const rest = sources.map((source) => source.replace(NO_SENDER, '').replace(LISTENING, '')).join('\n');
  const sent = new Set(rest.match(/\b\w+Event\b/g));
  expect([...heard].filter((name) => !sent.has(name)).sort()).toEqual(SENT_BY_OTHERS);
});
