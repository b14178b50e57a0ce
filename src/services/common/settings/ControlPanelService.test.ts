/*
 * Tests ControlPanelService with a fake API that answers from `values` and notes each key it is
 * asked for in `requests`. Both are shared by the whole module, so every test sets `values` before
 * its first question.
 */
import { beforeEach, expect, it } from 'vitest';
import { startApi } from '@/api/testApi';
import { Common } from '../identifiers';
import { commonLoader } from '../loader';

let values: Record<string, string | null>;
let requests: string[];

function start() {
  const { container, logger, storage } = startApi(({ url }) => {
    const key = url.split('/').at(-1) ?? '';
    requests.push(key);
    // A key that is missing fails with 500, while a key set to null is a proper answer without a
    // value.
    return key in values ? Response.json({ key, value: values[key] }) : Response.json({}, { status: 500 });
  }, commonLoader);
  storage.setAuthCredentials('token');
  return { logger, panel: container.get(Common.ControlPanelService) };
}

beforeEach(() => {
  localStorage.clear();
  requests = [];
});

it('keeps the first value for the rest of the run', async () => {
  values = { limit: '5' };
  const { panel } = start();
  expect(panel.getValueSync('limit')).toBeNull();
  expect(await panel.getValue('limit')).toBe('5');
  // With the storage emptied and the API now saying 6, the 5 expected below must come from the
  // service's own memory. Only `updateValue` overwrites that.
  localStorage.clear();
  values = { limit: '6' };
  await panel.precache('limit');
  expect([panel.getValueSync('limit'), await panel.getValue('limit')]).toEqual(['5', '5']);
  await panel.updateValue('limit');
  expect(panel.getValueSync('limit')).toBe('6');
});

// The text goes through `Number`: "2" is not zero and so true, "tak" becomes NaN and null becomes
// 0, both false.
it.each([
  ['1', true],
  ['2', true],
  ['0', false],
  ['', false],
  ['tak', false],
  [null, false],
])('reads the switch %j as %s', async (value, expected) => {
  values = { switch: value };
  expect(await start().panel.getBooleanValue('switch')).toBe(expected);
});

it('asks a failed question once more, and again next time', async () => {
  values = {};
  const { logger, panel } = start();
  // The warning is logged between the two attempts, so the mock makes the value available just in
  // time for the second.
  logger.warn.mockImplementationOnce(() => (values = { limit: '5' }));
  expect(await panel.getValue('limit')).toBe('5');
  values = {};
  expect(await panel.getValue('other')).toBeNull();
  values = { other: '7' };
  expect(await panel.getValue('other')).toBe('7');
  // "limit" fails once and then succeeds. "other" fails twice, and as failures aren't kept, the
  // next call asks a third time.
  expect(requests).toEqual(['limit', 'limit', 'other', 'other', 'other']);
});
