import { beforeAll, describe, expect, it } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import type { Burst } from '../folding/bursts.ts';
import type { FlowRow } from '../kinds/flow/flowKind.ts';
import { burstSummary } from './burstSummary.ts';

const t: Translate = (key, ...params) => textIn('en', key, ...params);
beforeAll(() => speak('en'));

describe('a burst', () => {
  const step = (id: string, more: Partial<FlowRow> = {}): FlowRow => ({
    kind: 'flow',
    id,
    timestamp: 0,
    category: 'action',
    text: '',
    completedAt: 4_000,
    ...more,
  });
  const burst: Burst = {
    key: 'a',
    members: ['a', 'b', 'c'],
    counts: { read: 1, search: 0, command: 1, step: 1 },
    order: ['step', 'read', 'command'],
    running: { read: 0, search: 0, command: 0, step: 0 },
    startedAt: 1_000,
    endedAt: 3_000,
    live: false,
  };
  const rows = [step('a'), step('b', { category: 'error', completedAt: 6_000 }), step('c')];

  it('says how many steps, how many failed, of which kinds and how long', () => {
    expect(burstSummary(burst, rows, t)).toEqual({
      count: '3 steps',
      failed: '1 failed',
      kinds: '1 read, 1 command, 1 other',
      time: '5\u00A0s',
    });
  });

  it('has no time while it goes on or its beginning is unknown, and no kinds when there is one', () => {
    const plain = { ...burst, counts: { ...burst.counts, read: 0, command: 0, step: 3 } };
    const cut = burstSummary({ ...plain, order: ['step'] }, rows, t, true);
    expect(cut).toMatchObject({ count: 'At least 3 steps', kinds: undefined, time: undefined });
    expect(burstSummary({ ...burst, live: true }, rows, t).time).toBeUndefined();
  });
});
