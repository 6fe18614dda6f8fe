import '@dovrane/ui/styles.css';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { page } from 'vitest/browser';
import { render } from 'vitest-browser-svelte';
import { speak } from '#lib/shell/testTexts.ts';
import type { DrawEntry } from '../drawPlan.ts';
import type { FeedRow } from '../feedRow.ts';
import type { MemoryRow } from '../kinds/memory/memoryKind.ts';
import { updateRunState } from '../runStates.svelte.ts';
import type { FeedHost } from '../feedHost.ts';
import FeedView from '../FeedView.svelte';

beforeAll(() => speak('en'));
beforeEach(() => page.viewport(1000, 800));

const host: FeedHost = {
  threadId: 't',
  detailed: false,
  openFile: vi.fn(),
  fileHref: () => undefined,
  pickAnswer: vi.fn(),
};

const at = Date.parse('2030-01-01T10:00:00Z');
const entry = (msg: FeedRow, extras = {}): DrawEntry => ({ key: msg.id, msg, draw: 'row', extras });
const said = (id: string, text: string, streaming = false): DrawEntry =>
  entry({
    kind: 'stream',
    id,
    stepId: id,
    timestamp: at,
    text,
    streaming,
    durable: false,
  });

test('a growing text leaves the rest of the feed alone', async () => {
  const first = said('a', 'The first words.');
  const { container, rerender } = await render(FeedView, {
    host,
    entries: [first, said('b', 'It', true)],
  });
  const changes = new MutationObserver(() => {});
  const [still] = container.querySelectorAll('[data-feed]');
  if (still) changes.observe(still, { subtree: true, childList: true, characterData: true });
  await rerender({ entries: [first, said('b', 'It goes on.', true)] });
  await expect.element(page.getByText('It goes on.')).toBeVisible();
  expect(changes.takeRecords()).toEqual([]);
});

test('the answer whose run is told beside the conversation is marked', async () => {
  const row = { kind: 'assistant', variant: 'result', timestamp: at, stepIds: [] } as const;
  const answer = (id: string) => entry({ ...row, id, runId: id, content: id });
  const { container } = await render(FeedView, {
    host: { ...host, openRun: 'Second' },
    entries: [answer('First'), answer('Second')],
  });
  const marked = container.querySelectorAll('[data-current]');
  expect(Array.from(marked, ({ textContent }) => textContent.trim())).toEqual([
    expect.stringContaining('Second'),
  ]);
});

test('a row that cannot be drawn says so, and the others stay', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
  const broken = entry({
    kind: 'webcrawl',
    id: 'w',
    timestamp: at,
    at,
    card: Object({ key: 'w' }),
  });
  await render(FeedView, { host, entries: [said('a', 'Before.'), broken, said('b', 'After.')] });
  await expect
    .element(page.getByText('This part of the conversation can’t be shown.'))
    .toBeVisible();
  await expect.element(page.getByText('Before.')).toBeVisible();
  await expect.element(page.getByText('After.')).toBeVisible();
  expect(logged.mock.calls[0]?.[0]).toBe('[chat] feed row w (webcrawl) failed to draw');
  logged.mockRestore();
});

test('a thought counts its seconds while it goes on, and shows its words when asked', async () => {
  vi.useFakeTimers({ now: at + 3_000, toFake: ['Date', 'setInterval', 'clearInterval'] });
  const thought = { key: 'r', text: 'First the **sources**.', startedAt: at };
  const row: FeedRow = {
    kind: 'info',
    id: 'r',
    nodeId: '',
    timestamp: at,
    content: '',
    alreadyStreamed: true,
  };
  const thinking = (live: boolean): DrawEntry => ({
    key: 'r',
    msg: row,
    draw: 'thinking',
    thinking: [{ ...thought, live, durationMs: live ? null : 65_000 }],
  });
  const { container, rerender } = await render(FeedView, { host, entries: [thinking(true)] });
  expect(container.textContent).toMatch(/Thinking\s+3\ss/);
  vi.advanceTimersByTime(2_000);
  await expect.poll(() => container.textContent).toMatch(/Thinking\s+5\ss/);
  await rerender({ entries: [thinking(false)] });
  expect(container.textContent).toMatch(/Thought it through\s+1\smin 5\ss/);
  expect(vi.getTimerCount()).toBe(0);
  vi.useRealTimers();
  await page.getByText('Thought it through').click();
  await expect.element(page.getByText('sources')).toBeVisible();
});

test('a step at work shows its parts and how far its skill has come', async () => {
  updateRunState('r', (state) => {
    const phase = { phase: 'reading', done: 2, total: 5, unit: 'pages', since: at } as const;
    state.steps.set('s', { skillPhase: phase });
  });
  const step = { kind: 'flow', id: 's', stepId: 's', runId: 'r', skillId: 'research' } as const;
  const row: FeedRow = { ...step, timestamp: at, category: 'action', text: '', live: true };
  const checklist = [{ id: 'a', status: 'pending', label: 'Compare' }];
  const beside = { checklist, subagents: [], delegations: [] };
  const { container } = await render(FeedView, { host, entries: [entry(row, { beside })] });
  expect(container.querySelector('.substep.status-pending')?.textContent).toMatch(/○.*Compare/s);
  const bar = page.getByRole('progressbar', { name: 'Reading the sources · 2 / 5 pages' });
  await expect.element(bar).toHaveAttribute('aria-valuenow', '2');
});

test.each<[Partial<MemoryRow>, words: RegExp, links: number]>([
  [{ state: 'off', off: 'thread' }, /off in this conversation/, 0],
  [{ state: 'off', off: 'person' }, /Memory is off/, 1],
  [
    {
      used: [
        { key: 'tea', id: 'm1', name: 'Likes tea' },
        { key: 'cats', id: null, name: null },
      ],
    },
    /Memories used: Likes tea, cats/,
    1,
  ],
])('a run says what it took from memory: %j', async (line, words, links) => {
  const row: MemoryRow = {
    kind: 'memory',
    id: 'm',
    timestamp: at,
    state: 'used',
    off: null,
    used: [],
  };
  const { container } = await render(FeedView, { host, entries: [entry({ ...row, ...line })] });
  await vi.waitFor(() => expect(container.textContent?.replace(/\s+/g, ' ')).toMatch(words));
  expect(container.querySelectorAll('a')).toHaveLength(links);
});

test('whoever reads in steps goes on reading when those become part of a longer line', async () => {
  const step = (id: string): FeedRow => ({
    kind: 'flow',
    id,
    stepId: id,
    timestamp: at,
    category: 'action',
    text: `Step ${id}`,
    toolName: 'lookup',
  });
  const block = (...ids: string[]): DrawEntry => {
    const [key = ''] = ids;
    const none = { read: 0, search: 0, command: 0, step: 0 };
    const times = { startedAt: at, endedAt: at, live: false };
    const counts = { ...none, step: ids.length };
    const burst = { key, members: ids, counts, order: ['step'], running: none, ...times } as const;
    const beside = { checklist: [], subagents: [], delegations: [] };
    const members = ids.map((id) => ({ key: id, row: step(id), beside }));
    return { key, msg: step(key), draw: 'burst', burst, cut: false, members };
  };
  const apart = [block('a', 'b', 'c'), block('d', 'e', 'f')];
  const { container, rerender } = await render(FeedView, { host, entries: apart });
  await page
    .getByText(/^3 steps/)
    .last()
    .click();
  const open = () => container.querySelectorAll('details[open]').length;
  await expect.poll(open).toBe(1);
  await rerender({ entries: [block('a', 'b', 'c', 'd', 'e', 'f')] });
  const heard = () => container.querySelector('[role=status]')?.textContent;
  await expect.poll(heard).toMatch(/^6 steps/);
  expect(open()).toBe(1);
  // Nobody read in these.
  await rerender({ entries: [block('g', 'h', 'i'), block('j', 'k', 'l')] });
  await rerender({ entries: [block('g', 'h', 'i', 'j', 'k', 'l')] });
  expect(open()).toBe(0);
});
