/*
 * Lets a person or a browser test look into the sandbox and change its behaviour: faults, clock,
 * control values and texts. The routes act directly on the sandbox of the call, so later requests
 * to the same sandbox meet the change.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { spanToMs } from '../../clock';
import type { Span } from '../../clock';
import { FAULT_KINDS } from '../../faults';
import { html } from '../../http';
import type { Routes } from '../../http';
import { makeHostile } from '../../model/hostileText';
import { Malformed, number, oneOf, optional, text, whole } from '../../shapes';
import type { Shape } from '../../shapes';

/**
 * Runs the conversion only for its error: the milliseconds are dropped and the span itself is
 * passed on, as the clock takes spans. The error is thrown again as Malformed, with the name of
 * the field in front.
 */
const span: Shape<Span> = (value, at) => {
  try {
    spanToMs(value as Span);
    return value as Span;
  } catch (error) {
    throw new Malformed(`${at}: ${(error as Error).message}`);
  }
};

/** The panel for people, and the same as JSON for browser tests. */
export function panel({ get, post, put, delete: remove }: Routes): void {
  get('/_sandbox', () => html(readFileSync(join(import.meta.dirname, '../../pages/panel.html'), 'utf8')));

  get('/_sandbox/state', ({ sandbox }) => ({
    now: sandbox.clock.now(),
    faults: sandbox.faults,
    fault_kinds: FAULT_KINDS,
    unknown: [...sandbox.unknown].map(([path, times]) => ({ path, times })),
    control_values: sandbox.world.controlValues,
  }));

  post('/_sandbox/faults', (call) => {
    call.sandbox.fault(
      call.body({
        kind: oneOf(...FAULT_KINDS),
        path: optional(text),
        method: optional(text),
        times: optional(whole(1)),
        status: optional(whole(200, 599)),
        seconds: optional(number),
      }),
    );
  });
  remove('/_sandbox/faults/:index{\\d+}?', ({ sandbox, params: { index } }) => {
    // The index is text, so "0" is truthy and removes the first fault. Later faults then move down
    // by one, so read the state again before removing another.
    if (index) sandbox.faults.splice(Number(index), 1);
    else sandbox.faults.length = 0;
  });

  post('/_sandbox/clock', (call) => call.sandbox.clock.advance(call.body({ advance: span }).advance));

  put('/_sandbox/control-values/:key', (call) => {
    call.world.controlValues[call.params.key] = call.body({ value: text }).value;
  });

  post('/_sandbox/hostile-text', ({ world }) => makeHostile(world));

  post('/_sandbox/reset', ({ sandbox }) => sandbox.reset());
}
