import { describe, expect, it } from 'vitest';
import { feedKeyOf } from '../askRow.ts';
import type { FeedRow } from '../feedRow.ts';
import type { FileOpCard } from '../kinds/file/fileKind.ts';
import type { OpPage } from '../kinds/page/pageKind.ts';
import { drawPlan } from '../drawPlan.ts';
import { groupFeedRows, type FeedView } from '../groupFeedRows.ts';
import { foldNotRunCalls } from './notRunCalls.ts';
import { toolRuns } from './toolRuns.ts';

const user: FeedRow = { kind: 'user', id: 'user', timestamp: 0, content: 'Go on' };
const step = (id: string, toolName?: string, more: object = {}): FeedRow => ({
  kind: 'flow',
  id,
  stepId: id,
  timestamp: 0,
  category: 'action',
  text: id,
  ...(toolName && { toolName }),
  ...more,
});
const thought = (id: string): FeedRow => ({
  kind: 'reasoning',
  id: `${id}#0`,
  stepId: id,
  timestamp: 0,
  text: 'Hm',
  streaming: false,
  durable: true,
});

describe('tool runs', () => {
  const call = (id: string, page?: OpPage): FeedRow => ({
    kind: 'pageop',
    id,
    tool: 'browser',
    timestamp: 0,
    status: 'result',
    verbState: 'done',
    said: { key: 'goto', object: null, quoted: false, meta: null },
    ...(page && { page }),
  });
  const [one, other] = [{ url: 'https://a.example/' }, { url: 'https://b.example/' }];

  it.each([
    ['on one page', [call('1'), call('2', one), thought('x'), call('3', one)], ['op:3']],
    ['on two pages', [call('1', one), call('2', other), call('3', one)], []],
    ['with a question between', [call('1'), user, call('2')], []],
  ])('join calls %s', (_, rows, runs) => {
    const found = toolRuns(rows);
    expect([...found.runs.keys()]).toEqual(runs);
    expect(found.folded.size).toBe(runs.length * 2);
  });
});

describe('attempts', () => {
  const notRun = { notRun: true };
  const file = (id: string, more: Partial<FileOpCard>): FeedRow => ({
    kind: 'fileop',
    id,
    timestamp: 0,
    action: 'write',
    path: 'notes/a.md',
    status: 'result',
    ...more,
  });
  const failed = file('1', { status: 'error', pendingHint: 'Tries again' });

  it.each([
    ['a call that ran', [step('1', 'x', notRun), step('2', 'x', notRun), step('3', 'x')], 2],
    ['the last one', [step('1', 'x', notRun), step('2', 'x', notRun), user], 1],
    ['no other tool', [step('1', 'x', notRun), step('2', 'y')], 0],
    ['the write that worked', [failed, file('2', { path: './notes//a.md' })], 1],
    ['no write after a question', [failed, user, file('2', {})], 0],
    ['no write that failed for good', [failed, file('2', { status: 'error' }), file('3', {})], 0],
  ])('fold into %s', (_, rows, count) => {
    const keys = rows.slice(0, count).map(feedKeyOf);
    expect([...foldNotRunCalls(rows)]).toEqual(keys);
  });
});

describe('the plan of a feed', () => {
  const view: FeedView = {
    liveRuns: new Set(),
    relaunchedRuns: new Set(),
    chosenVariants: new Map(),
    hasOlder: false,
  };
  const plan = (rows: FeedRow[], more: Partial<FeedView> = {}) => {
    const seen = { ...view, ...more };
    return drawPlan(rows, groupFeedRows(rows, seen), seen).filter(({ draw }) => draw !== 'none');
  };
  const steps = [step('1', 'read_file'), thought('t'), step('2', 'bash'), step('3', 'web_search')];

  it('draws steps after each other as one block, with the thoughts between them', () => {
    const [first, block, ...others] = plan([user, ...steps]);
    expect(first).toMatchObject({ draw: 'row', key: 'msg:user' });
    expect(others).toEqual([]);
    expect(block).toMatchObject({
      draw: 'burst',
      key: 'step:1',
      cut: false,
      burst: { order: ['read', 'command', 'search'], counts: { read: 1, step: 0 }, live: false },
      members: [{ key: 'step:1' }, { thinking: [{ text: 'Hm' }] }, { key: 'step:2' }, {}],
    });
  });

  it('has a block going on at the end of a live run, and one cut at the beginning', () => {
    const [block] = plan(steps, { liveRuns: new Set(['run']), hasOlder: true });
    expect(block).toMatchObject({ draw: 'burst', cut: true, burst: { live: true } });
  });

  it('draws a thought once, whose step and text have rows of their own', () => {
    const thinking = step('t', undefined, { titleKind: 'thinking', live: true });
    expect(plan([thinking, thought('t'), step('2', 'bash')])).toMatchObject([
      { draw: 'thinking', key: 'step:t', thinking: [{ text: 'Hm', live: false }] },
      { draw: 'row', key: 'step:2' },
    ]);
  });

  it('has one card a site, and no link beside it', () => {
    const site = (id: string): FeedRow => ({
      kind: 'site',
      id,
      timestamp: 0,
      status: 'result',
      siteId: 'site',
      built: { slug: 'bees' },
    });
    const link = { kind: 'site', title: 'bees', href: '/sites/site' };
    const chip: FeedRow = { kind: 'chip', id: 'c', timestamp: 0, chip: link };
    expect(plan([site('1'), site('2'), chip])).toMatchObject([
      { key: 'op:2', extras: { siteCalls: [{ id: '1' }, { id: '2' }] } },
    ]);
  });

  it('has no line for a search or a reading that its card tells, unless it failed', () => {
    const url = (stepId: string) => ({
      url: `https://a.example/${stepId}`,
      status: 'failed',
      stepId,
    });
    const card: FeedRow = {
      kind: 'webcrawl',
      id: 'w',
      timestamp: 0,
      at: 0,
      runId: 'run',
      card: {
        key: 'search:s',
        searchId: 's',
        queries: [
          { text: 'tides', total: 4 },
          { text: 'moon', total: 2 },
        ],
        urls: [url('read'), url('broken')],
      },
    };
    const ask = (id: string, query: string) =>
      step(id, 'web_search', { runId: 'run', toolArgs: { query } });
    const broken = step('broken', 'web_fetch', { category: 'error' });
    const rows = [
      ask('1', 'tides'),
      card,
      ask('2', 'moon'),
      user,
      step('read', 'web_fetch'),
      broken,
    ];
    expect(plan(rows).map(({ key }) => key)).toEqual([
      'webcrawl:search:s',
      'step:2',
      'msg:user',
      'step:broken',
    ]);
  });

  it('draws agents with the step that started them', () => {
    const agents: FeedRow = {
      kind: 'delegation',
      id: 'd',
      runId: 'run',
      timestamp: 0,
      parentStepId: '1',
      parentLive: true,
      children: [],
    };
    expect(plan([step('1', 'agent'), agents])).toMatchObject([
      { key: 'step:1', extras: { beside: { delegations: [{ id: 'd' }] } } },
    ]);
    expect(plan([agents])).toMatchObject([{ key: 'deleg:run', extras: { standalone: true } }]);
  });

  describe('with a list of what there is to do', () => {
    const list = (id: string, done: number, runId = 'run'): FeedRow => ({
      kind: 'todoop',
      id,
      runId,
      timestamp: 0,
      status: 'result',
      items: ['Read', 'Write'].map((content, index) => ({
        content,
        status: index < done ? 'completed' : 'pending',
      })),
    });
    const three = (id: string) => ['a', 'b', 'c'].map((one) => step(`${id}${one}`, 'read_file'));
    const answer = (runId: string): FeedRow => ({
      kind: 'assistant',
      id: `answer of ${runId}`,
      runId,
      timestamp: 0,
      content: 'Done',
      stepIds: [],
      variant: 'result',
    });
    const work = (runId: string): FeedRow[] => [
      list(`${runId}0`, 0, runId),
      ...three(`${runId}1`),
      list(`${runId}1`, 1, runId),
      ...three(`${runId}2`),
      list(`${runId}2`, 2, runId),
    ];
    const drawn = (rows: FeedRow[], more?: Partial<FeedView>) =>
      plan(rows, more).map((entry) =>
        entry.draw === 'burst' ? `${entry.key} × ${entry.members.length}` : entry.key,
      );

    it('keeps it where it began, and shows what it holds by now', () => {
      const [, shown] = plan([user, ...work('x')]);
      expect(shown).toMatchObject({
        key: 'op:x0',
        msg: { id: 'x0' },
        extras: { newestList: { id: 'x2' } },
      });
    });

    it('has a line for each thing done, and one for all once the agent speaks', () => {
      const done = ['msg:user', 'op:x0', 'step:x1a × 3', 'step:x2a × 3'];
      expect(drawn([user, ...work('x')])).toEqual(done);
      const spoken = ['msg:user', 'op:x0', 'step:x1a × 6', 'msg:answer of x'];
      expect(drawn([user, ...work('x'), answer('x')])).toEqual(spoken);
      // What another run says changes nothing in one that ended without a word.
      expect(drawn([user, ...work('x'), user, ...work('y'), answer('y')]).slice(0, 4)).toEqual(
        done,
      );
    });

    it('shows none of a run whose beginning was not read yet, and those of the runs after it', () => {
      const rows = [...work('x').slice(4), answer('x'), user, ...work('y'), answer('y')];
      const older = [user, ...work('x').slice(0, 4)];
      const lists = (all: FeedRow[], hasOlder: boolean) =>
        drawn(all, { hasOlder }).filter((key) => key.startsWith('op:'));
      expect(lists(rows, true)).toEqual(['op:y0']);
      expect(lists([...older, ...rows], false)).toEqual(['op:x0', 'op:y0']);
    });
  });

  it('has no link beside a row that opens the same file, until the run has ended', () => {
    const file: FeedRow = {
      kind: 'fileop',
      id: 's',
      runId: 'run',
      timestamp: 0,
      action: 'write',
      path: 'a.md',
      status: 'result',
    };
    const link = { kind: 'document', title: 'a.md', href: '/a.md' };
    const chip = (id: string): FeedRow => ({
      kind: 'chip',
      id,
      runId: 'run',
      timestamp: 0,
      chip: link,
    });
    const rows = [user, file, chip('chip_s'), chip('chip_other')];
    const keys = (liveRuns: string[]) =>
      plan(rows, { liveRuns: new Set(liveRuns) }).map(({ key }) => key);
    expect(keys(['run'])).toEqual(['msg:user', 'op:s', 'msg:chip_other']);
    expect(keys([])).toEqual(['msg:user', 'op:s', 'msg:chip_s', 'msg:chip_other']);
  });

  it('shows the newest of several answers, or the one that was chosen', () => {
    const answer = (id: string): FeedRow => {
      const group = { variant: 'result', variantGroup: 'question' } as const;
      return { kind: 'assistant', id, timestamp: 0, content: id, stepIds: [], ...group };
    };
    const answers = [answer('a'), answer('b')];
    const switcher = { group: 'question', shown: 1, count: 2 };
    expect(plan(answers)).toMatchObject([{ key: 'msg:b', switcher }]);
    const chosen = plan(answers, { chosenVariants: new Map([['question', 0]]) });
    expect(chosen).toMatchObject([{ key: 'msg:a', switcher: { shown: 0 } }]);
  });
});
