import { beforeAll, describe, expect, it } from 'vitest';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { unfinishedTurnText } from '../failures/unfinishedTurnText.ts';
import type { Burst } from '../folding/bursts.ts';
import type { CrawledPage, WebCrawlCard } from '../rules/eventRecords.ts';
import type { FlowRow } from '../rules/feedRow.ts';
import { agentNotificationOf } from './agents/agentNotification.ts';
import { commandDisplay } from './cards/commandDisplay.ts';
import { readCardView, searchCardView } from './research/crawlViews.ts';
import { reportOpenActions } from './research/reportOpenActions.ts';
import { burstSummary } from './steps/burstSummary.ts';
import { factWithPath, type ShownFact } from './steps/stepFact.ts';

const t: Translate = (key, ...params) => textIn('en', key, ...params);
beforeAll(() => speak('en'));

describe('the file of a step', () => {
  const sign = { glyph: 'readFile', family: 'lecture', state: 'done' } as const;
  const path = 'notes/plan.md';
  it.each<[said: Partial<ShownFact>, shown: Partial<ShownFact>]>([
    [
      { verb: 'Read', object: `the file ${path}` },
      { verb: 'Read the file', object: path },
    ],
    [
      { verb: 'Read', meta: `${path}, 3 lines` },
      { verb: 'Read', object: path, meta: undefined },
    ],
    [
      { verb: `Read ${path} again`, meta: '3 lines' },
      { verb: 'Read', object: path, meta: 'again 3 lines' },
    ],
    [{ verb: 'Read the plan' }, { verb: 'Read the plan', object: 'plan.md' }],
  ])('is its object, wherever it was named: %j', (said, shown) => {
    expect(factWithPath({ ...sign, verb: '', ...said }, { path })).toMatchObject(shown);
  });
});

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

it.each([
  ['npm test', 'npm test', false],
  ['cd site\nnpm test\n', 'cd site\nnpm test', false],
  ['cd site\nnpm ci\nnpm test', 'cd site\nnpm ci…', true],
  ['x'.repeat(300), `${'x'.repeat(200)}…`, true],
])('shows the beginning of a command: %j', (command, text, cut) => {
  expect(commandDisplay(command)).toEqual({ text, cut });
});

describe('pages that a run read', () => {
  const page = (status: string, more: Partial<CrawledPage> = {}): CrawledPage => ({
    url: `https://example.org/${status}`,
    status,
    ...more,
  });
  const card: WebCrawlCard = {
    key: 'search:s',
    searchId: 's',
    urls: [page('found'), page('completed'), page('fetching'), page('failed', { unread: 'empty' })],
    queries: [{ text: 'tides |  | moon ', total: 12 }],
  };

  it('are being read only while the run goes on', () => {
    const states = (live: boolean) => readCardView(card, live).pages.map(({ state }) => state);
    expect(states(true)).toEqual(['read', 'reading', 'notRead']);
    expect(states(false)).toEqual(['read', 'notRead', 'notRead']);
    expect(readCardView(card, true).state).toBe('running');
    expect(readCardView(card, false).state).toBe('done');
  });

  it('belong to a search with its angles, its place and what it found', () => {
    expect(searchCardView(card, { hue: 'vert', round: 2 }, false, 's')).toMatchObject({
      anchor: 'search-s',
      angles: ['tides', 'moon'],
      hue: 'vert',
      round: 2,
      results: 12,
      targeted: true,
    });
    expect(searchCardView({ ...card, searchId: undefined }, undefined, false)).toBeUndefined();
  });
});

it('offers the file of a report once it is written', () => {
  const open = () => {};
  const at = { web: true, threadId: 't 1', open };
  expect(reportOpenActions({ path: 'a b.md', state: 'writing' }, at)).toEqual({});
  expect(reportOpenActions({ path: 'a b.md', state: 'stopped' }, at)).toMatchObject({
    openHref: '/v1/thread/t%201/files/asset/a%20b.md',
    downloads: [{ format: 'markdown', filename: 'a b.md' }],
  });
  expect(reportOpenActions({ path: './drafts//a.md', state: 'done' }, at)).toMatchObject({
    openHref: '/v1/thread/t%201/files/asset/drafts/a.md',
  });
  expect(reportOpenActions({ path: '../a.md', state: 'done' }, at)).toEqual({});
  expect(reportOpenActions({ path: '/tmp/a.md', state: 'done' }, at)).toEqual({
    onopen: expect.any(Function),
  });
});

it('reads what an agent says when it ends, and nothing else', () => {
  const metadata = { kind: 'agent_notification', agentJobId: 'j', attempt: 1, continued: 'yes' };
  expect(agentNotificationOf('system', metadata, ' Done. ')).toEqual({
    agentJobId: 'j',
    status: 'completed',
    summary: 'Done.',
  });
  const again = { ...metadata, status: 'failed', attempt: 3, continued: true };
  expect(agentNotificationOf('system', again, '')).toMatchObject({
    status: 'failed',
    attempt: 3,
    continued: true,
  });
  expect(agentNotificationOf('user', metadata, '')).toBeUndefined();
  expect(agentNotificationOf('system', { ...metadata, agentJobId: '' }, '')).toBeUndefined();
});

it('says of an unfinished turn what there is to go on from', () => {
  expect(unfinishedTurnText(undefined, t)).toBeUndefined();
  expect(unfinishedTurnText({ cause: 'time_limit', gathered: 2, files: ['a.md', 'b.md'] }, t)).toBe(
    'The agent stopped before it answered: time ran out. It had gathered 2 findings. Files that were kept: a.md, b.md. Ask again to go on.',
  );
});
