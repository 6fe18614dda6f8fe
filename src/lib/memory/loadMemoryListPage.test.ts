import { afterEach, expect, test, vi } from 'vitest';
import { loadMemoryListPage } from './loadMemoryListPage.ts';

vi.mock('$app/state', () => ({ page: { url: new URL('http://client/'), route: { id: '/' } } }));
afterEach(() => vi.unstubAllGlobals());

const proposal = (id: string) => ({ id, proposedForId: 'class' });
const ANSWERS: Record<string, unknown> = {
  'identity:get': { userId: 'ada', agentId: 'agent' },
  'memory:list': { rows: [], total: 0 },
  'memory:proposals': { rows: [proposal('a'), proposal('b')], total: 2 },
  'memory:get': { id: 'class' },
  'memory:review': { rows: [], total: 0 },
  'memory:eraseScope': { erased: 0 },
};

/** What the page has, and what it asked for beside figures and identity. */
async function load(query: string) {
  const asked: [string, unknown][] = [];
  const invoke = async (channel: string, payload: unknown) => {
    asked.push([channel, payload]);
    if (!(channel in ANSWERS)) throw new Error('The line is dead.');
    return ANSWERS[channel];
  };
  vi.stubGlobal('window', { dovrane: { invoke } });
  const url = new URL(`http://client/memory?${query}`);
  const data = await loadMemoryListPage({ url, fetch, depends: () => {} });
  return { data, asked: asked.filter(([name]) => !/identity|stats|Counts/.test(name)) };
}

const COUNT = ['memory:proposals', { limit: 1 }];

test.each([
  [
    'type=user&q=+bus+&start=50&erase=person',
    [['memory:list', { userId: 'ada', type: 'user', q: 'bus', limit: 100, total: true }], COUNT],
  ],
  [
    'type=nothing&erase=all',
    [
      ['memory:list', { userId: 'ada', limit: 50, total: true }],
      ['memory:eraseScope', { scope: 'all' }],
      COUNT,
    ],
  ],
  [
    'view=to-review&review=nothing&erase=all',
    [['memory:review', { review: 'stale', limit: 50 }], COUNT],
  ],
  [
    'view=to-confirm&erase=all',
    [
      ['memory:proposals', { limit: 50 }],
      ['memory:get', { id: 'class' }],
    ],
  ],
])('%s asks for %j', async (query, channels) => {
  const { data, asked } = await load(query);
  expect(asked).toEqual(channels);
  expect(data).toMatchObject({ proposalCount: 2, stats: null });
  expect(data.erase !== null).toBe(data.erasable !== null);
});
