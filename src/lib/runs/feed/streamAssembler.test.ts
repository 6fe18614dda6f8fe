/*
 * Feeds hand-made fragments to a stream assembler and looks at the rows it leaves behind. A plain
 * map stands in for the feed, and `write` fills in one agent, run and step, so a test names only
 * what matters to it. Map and assembler are new for each test, since the assembler remembers open
 * segments between calls.
 */
import { beforeEach, expect, it } from 'vitest';
import { feedKeyOf } from '../askRow.ts';
import type { FeedRow } from '../feedRow.ts';
import type { FeedAccessor } from '../feedContext.ts';
import { createStreamAssembler, type StreamAssembler } from './streamAssembler.ts';

let rows: Map<string, FeedRow>;
let feed: FeedAccessor;
let assembler: StreamAssembler;
beforeEach(() => {
  rows = new Map();
  assembler = createStreamAssembler();
  feed = {
    get: (key) => rows.get(key),
    upsert: (row) => void rows.set(feedKeyOf(row), row),
    remove: (key) => void rows.delete(key),
  };
});

const write = (
  kind: 'text' | 'reasoning',
  delta: string,
  place: Partial<{ segment: number; length: number; at: number }> = {},
) => {
  // By default the length equals that of the piece, which places it at the very start of the text.
  const { segment = 0, length = delta.length, at = 100 } = place;
  const step = { agentId: 'run', runId: 'run', stepId: 'step', segment };
  assembler.fragment(feed, { ...step, kind, delta, accumulatedLength: length, at });
};

it('ends the thought of a step when its answer or a call begins, but not the answer', () => {
  write('reasoning', 'Hm', { at: 100 });
  write('reasoning', ', yes', { length: 7, at: 200 });
  // The thought began at 100 and is closed by this text at 350, which gives 250 ms; the call at
  // 400 finds no open thought and changes nothing.
  write('text', 'So', { at: 350 });
  assembler.callBegan(feed, 'step', 400);
  expect([...rows.values()]).toMatchObject([
    { kind: 'reasoning', text: 'Hm, yes', streaming: false, durationMs: 250 },
    { kind: 'stream', text: 'So', streaming: true },
  ]);
  assembler.stepEnded(feed, 'run', 'step', 500);
  expect(rows.get('stream:step#0')).toMatchObject({ streaming: false });
});

it('writes one text at a time, and takes each piece once', () => {
  write('text', 'One');
  write('text', 'One');
  // Six characters that end at 7 begin at 1, so `O` is kept and the text becomes `One two`. The
  // next piece would begin at 36, beyond the 7 known characters, and is ignored.
  write('text', 'ne two', { length: 7 });
  write('text', 'lost', { length: 40 });
  write('text', 'Next', { segment: 1 });
  expect([...rows.values()]).toMatchObject([
    { text: 'One two', streaming: false },
    { text: 'Next', streaming: true },
  ]);
  assembler.runEnded(feed, 'other');
  expect(rows.get('stream:step#1')).toMatchObject({ streaming: true });
  assembler.runEnded(feed, 'run');
  expect(rows.get('stream:step#1')).toMatchObject({ streaming: false });
});

it('takes text back, unless it is stored', () => {
  write('text', 'Wrong answer');
  assembler.retracted(feed, 'run', 'step#0', 5);
  expect(rows.get('stream:step#0')).toMatchObject({ text: 'Wrong', streaming: false });
  assembler.retracted(feed, 'run', 'step#0', 0);
  expect(rows.size).toBe(0);

  write('text', 'Kept');
  // Keeping all 4 characters leaves the segment open, so that `runEnded` still finds and closes
  // it.
  assembler.retracted(feed, 'run', 'step#0', 4);
  assembler.runEnded(feed, 'run');
  const [row] = rows.values();
  expect(row).toMatchObject({ text: 'Kept', streaming: false });
  if (row?.kind === 'stream') feed.upsert({ ...row, durable: true });
  assembler.retracted(feed, 'run', 'step#0', 0);
  expect(rows.size).toBe(1);
});
