import { expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import type { FlowRow } from '../rules/feedRow.ts';
import { testContext } from '../testContext.ts';
import { eventRowText } from './eventRowText.ts';
import { infoRowOfEvent } from './infoRow.ts';
import { memoryRows } from './memoryRows.ts';
import { reportFolds } from './reports.ts';
import { searchPlaces } from './searchPlaces.ts';
import { stepChips } from './stepChips.ts';
import { attachSubSteps, subStepsByStep } from './subSteps.ts';
import { webCrawlCards } from './webCrawl.ts';

let clock = Date.parse('2030-01-01T10:00:00Z');
const event = (eventType: string, payload: object, runId = 'run'): RunEvent => ({
  eventType,
  payload: { ...payload },
  runId,
  createdAt: new Date((clock += 1_000)).toISOString(),
});

it('has one row for what a run takes from memory', () => {
  const events = [
    event('memory.startup_recall', { outcome: 'found' }),
    event('memory.recalled', { ids: ['tea', 'tea'] }),
    event('memory.recalled', { ids: ['tea', 'sea'] }),
    event('memory.startup_recall', { outcome: 'disabled', off: 'owl' }, 'without'),
    event('memory.startup_recall', { outcome: 'found' }, 'nothing'),
  ];
  expect(memoryRows(events, testContext.memories)).toMatchObject([
    {
      id: 'memory_run',
      state: 'used',
      used: [
        { key: 'tea', id: 'm1', name: 'Likes tea' },
        { key: 'sea', id: null, name: null },
      ],
    },
    { id: 'memory_without', state: 'off', off: null, used: [] },
  ]);
});

it('follows a search from its results to the pages that were read', () => {
  const search = { searchId: 's', query: 'bees', section: 'Honey' };
  const results = [{ url: 'https://a.example/', title: 'A' }, { url: 'https://b.example/' }];
  const read = { searchId: 's', url: 'https://a.example/', stepId: 'step' };
  const cards = webCrawlCards([
    event('tool.web_search_results', { ...search, results, total: 70 }),
    event('tool.web_fetch_url', read),
    event('tool.web_search_results', { ...search, results: [{ url: 'https://c.example/' }] }),
    event('tool.web_search_results', { ...search, results: [] }),
    event('tool.web_fetch_url', { url: 'https://d.example/', stepId: 'step' }),
    event('step.update', { stepId: 'step', status: 'failed' }),
    event('tool.web_fetch_url', { stepId: 'step' }),
  ]);
  expect(cards).toMatchObject([
    {
      key: 'search:s',
      card: {
        queries: [{ text: 'bees', total: 70 }],
        urls: [
          { url: 'https://a.example/', status: 'fetching', title: 'A' },
          { url: 'https://b.example/', status: 'found' },
          { url: 'https://c.example/', status: 'found' },
        ],
      },
    },
    { key: 'read:step', card: { urls: [{ url: 'https://d.example/', status: 'failed' }] } },
  ]);
});

it('gives each section of a research its hue, and counts its searches', () => {
  const sections = ['a', 'a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'j'];
  const cards = sections.map((section, index) => {
    const key = String(index);
    return { key, runId: 'run', card: { key, urls: [], queries: [], searchId: key, section } };
  });
  const places = searchPlaces(cards);
  expect(places.get('0')).toEqual({ hue: 'ambre', round: 1 });
  expect(places.get('1')).toEqual({ hue: 'ambre', round: 2 });
  expect(places.get('2')).toEqual({ hue: 'neutre', round: 1 });
  expect(places.get('10')).toEqual({ hue: 'ambre', round: 1 });
});

it('puts a report together while it is written', () => {
  const about = { nodeId: 'node' };
  const source = { ...about, index: 1, url: 'https://a.example/', mark: 1 };
  const events = [
    event('report.section_started', { ...about, skillId: 'research', index: 1, title: 'Bees' }),
    event('report.text_appended', { ...about, index: 1, text: 'They ', words: 1 }),
    event('report.text_appended', { ...about, index: 1, text: 'fly.', words: 2 }),
    event('report.source_cited', { ...source, becauseAsked: true }),
    event('report.source_cited', source),
    event('report.source_cited', { ...source, mark: 2 }),
  ];
  const writing = {
    skillId: 'research',
    state: 'writing',
    sections: [{ index: 1, title: 'Bees', text: 'They fly.' }],
    sources: [{ mark: '1', asked: true }, { mark: '2' }],
    words: 2,
    cited: 1,
  };
  expect(reportFolds(events)).toMatchObject([writing]);
  const end = { ...about, stoppedByPerson: true, words: 3, verdict: 'good', sourcesCited: 4 };
  const [stopped] = reportFolds([...events, event('report.finished', end)]);
  expect(stopped).toMatchObject({ ...writing, state: 'stopped', words: 3, cited: 4 });
  expect(stopped).not.toHaveProperty('verdict');
});

it('takes the newest link of each step, if it is safe', () => {
  const link = (stepId: string, href: string) =>
    event('step.update', { stepId, chip: { kind: 'pdf', title: 'Report', href } });
  const events = [
    link('a', '/artifact/1'),
    link('b', 'javascript:alert(1)'),
    link('c', '/artifact/3'),
    link('a', '/artifact/2'),
  ];
  const chips = stepChips(events, new Set(['pdf:/artifact/3']));
  expect(chips.map(({ stepId, chip }) => [stepId, chip.href])).toEqual([['a', '/artifact/2']]);
});

it('puts the newest parts of a step on its row', () => {
  const parts = (...ids: string[]) => ids.map((id) => ({ id, status: 'done' }));
  const events = [
    event('step.substeps', { stepId: 'a', items: parts('1') }),
    event('step.substeps', { stepId: 'a', items: [...parts('1', '2'), 'broken'] }),
    event('step.substeps', { items: parts('1') }),
  ];
  const about = { kind: 'flow', id: 'a', timestamp: 0, category: 'action', text: '' } as const;
  const rows: FlowRow[] = [{ ...about, stepId: 'a' }, about];
  attachSubSteps(rows, subStepsByStep(events));
  expect(rows.map(({ subSteps }) => subSteps?.length)).toEqual([2, undefined]);
});

it('tells a delivered text once, and nothing that is empty', () => {
  const payload = { nodeId: 'message.info', content: 'Almost there', id: 'x' };
  const row = infoRowOfEvent(event('channel.effect_delivered', payload));
  expect(row).toMatchObject({ id: 'x', content: 'Almost there', alreadyStreamed: false });
  const empty = event('channel.effect_delivered', { ...payload, content: ' \n' });
  expect(infoRowOfEvent(empty)).toBeUndefined();
});

it.each([
  [{ eventType: 'run.started', text: 'Started' }, undefined],
  [{ eventType: 'memory.created', text: null }, undefined],
  [{ eventType: 'plan.approved', text: 'The *plan*  holds' }, { placed: null }],
  [
    { eventType: 'run.failed', category: 'error', payload: { runErrorKind: 'killed' } },
    { text: 'chat.runErrorKind.killed', placed: 'own-row' },
  ],
  [
    { eventType: 'tool.call_failed', category: 'error', payload: { stepId: 's' } },
    { text: 'Failed', placed: { card: 'step:s' } },
  ],
  [{ eventType: 'exception.caught', category: 'error', payload: { recovered: true } }, undefined],
])('tells %j', (given, told) => {
  const about = { category: 'action', text: 'Failed', ...given };
  const text = eventRowText(about, testContext.wording);
  if (told) expect(text).toMatchObject(told);
  else expect(text).toBeUndefined();
});
