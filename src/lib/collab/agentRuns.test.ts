import { expect, it, vi } from 'vitest';
import { createLandingHold, holdsLanding } from './agentRuns.ts';

it.each([
  ['a run under way', '[{"t":1000}]', 900, true],
  ['a run that is ten seconds old', '[{"t":-9000}]', 900, false],
  ['a clock ten seconds ahead', '[{"t":11000}]', -8999, true],
  ['a silent room', '[{"t":1000}]', -9000, false],
  ['nothing heard', '[{"t":1000}]', null, false],
  ['no run', '[null, {}]', 900, false],
  ['an unreadable list', 'null', 900, false],
])('%s: holds an editor up or not', (_, openRuns, lastPieceAt, expected) => {
  expect(holdsLanding(openRuns, { lastPieceAt, now: 1000 })).toBe(expected);
});

it('goes on once the agent has been silent', () => {
  vi.useFakeTimers({ now: 1000 });
  const onRelease = vi.fn();
  const runs: object[] = [{ t: 1000 }];
  const hold = createLandingHold({ openRuns: () => JSON.stringify(runs), onRelease });
  expect(hold.piece()).toBe(true);
  vi.advanceTimersByTime(6000);
  runs.push({ t: 7000 });
  hold.piece();
  vi.advanceTimersByTime(9999);
  expect([hold.holding(), onRelease.mock.calls.length]).toEqual([true, 0]);
  vi.advanceTimersByTime(1);
  expect([hold.holding(), onRelease.mock.calls.length]).toEqual([false, 1]);
  vi.useRealTimers();
});
