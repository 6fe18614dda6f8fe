import { expect, it } from 'vitest';
import type { AnimationStep } from '../scene.ts';
import { AnimationSequencer } from './animationSequencer.ts';
import { effectAt, HIDDEN, SHOWN } from './stepEffect.ts';

const step = (spid: number | string, cls: number, more: Partial<AnimationStep> = {}) => ({
  spid,
  cls,
  id: 10,
  ...more,
});

it('plays with each click what belongs together, one build after the other', () => {
  const triggers = [2, 1, 2, 0];
  const steps = triggers.map((trig, order) => step(order, 0, { trig, d: order === 2 ? 300 : 0 }));
  const sequencer = new AnimationSequencer(steps);
  expect(sequencer.builds.map(({ trigger }) => trigger)).toEqual(['click', 'auto', 'click']);
  expect(sequencer.enter(1000)).toBe(true);
  expect(sequencer.run).toEqual({ from: 0, to: 2, t0: 1000, sched: [0, 480], total: 1260 });
  expect(sequencer.advance(1100)).toBe(false);
  // The second build has not begun: its shape is still away while the first one comes.
  expect(sequencer.fxFor(0, 1240)).toMatchObject({ op: 0.875, dx: 0 });
  expect(sequencer.fxFor(1, 1240)).toEqual(HIDDEN);
  expect(sequencer.animating(2259)).toBe(true);
  expect(sequencer.animating(2260)).toBe(false);
  expect([sequencer.played, sequencer.pending, sequencer.enter(2260)]).toEqual([2, true, false]);
  expect(sequencer.advance(3000)).toBe(true);
  sequencer.finishNow();
  expect([sequencer.running, sequencer.pending, sequencer.advance(9000)]).toEqual([
    false,
    false,
    false,
  ]);
  expect(sequencer.fxFor(3, 9000)).toEqual(SHOWN);
});

it('knows nothing of shapes without steps', () => {
  const sequencer = new AnimationSequencer([]);
  expect([sequencer.hasAny, sequencer.pending, sequencer.advance(0)]).toEqual([
    false,
    false,
    false,
  ]);
  expect(sequencer.fxFor(1, 0)).toBeUndefined();
});

it('keeps what has left away, and takes its paragraphs along', () => {
  const sequencer = new AnimationSequencer([
    step(5, 0),
    step('5:0', 0),
    step('5:1', 0),
    step(5, 1),
    step(6, 1),
  ]);
  const seen = () => [5, '5:0', '5:1', 6].map((id) => sequencer.fxFor(id, 0)?.op);
  const looks = [seen()];
  while (sequencer.advance(0)) {
    sequencer.finishRun();
    looks.push(seen());
  }
  expect(looks).toEqual([
    [0, 0, 0, 1],
    [1, 0, 0, 1],
    [1, 1, 0, 1],
    [1, 1, 1, 1],
    [0, 0, 0, 1],
    [0, 0, 0, 0],
  ]);
  expect(sequencer.fxFor('5:2', 0)).toBeUndefined();
});

it.each([
  // The cubic is at 7/8 in the middle of a step.
  ['fade in', step(1, 0), { op: 0.875, sx: 0.9975, sy: 0.9975 }],
  ['zoom out', step(1, 1, { id: 23 }), { op: 0.125, sx: 0.5625, sy: 0.5625 }],
  ['fly in from the right', step(1, 0, { id: 2, sub: 2 }), { dx: 37.5, dy: 0 }],
  ['fly out', step(1, 1, { id: 2 }), { dx: 0, dy: 262.5 }],
  ['blinds', step(1, 0, { id: 3 }), { sx: 1, sy: 0.8875 }],
  ['pulse', step(1, 2, { id: 1 }), { op: 1, sx: 1.18, sy: 1.18 }],
  ['any other', step(1, 0, { id: 99, dur: -5 }), { sx: 0.99 }],
])('%s, half way', (_, animation, look) => {
  const effect = effectAt({ ...animation, d: 100 }, 340);
  for (const [name, value] of Object.entries(look)) {
    expect(effect).toHaveProperty(name, expect.closeTo(value));
  }
  expect(effectAt({ ...animation, d: 100 }, 99)).toBeUndefined();
});
