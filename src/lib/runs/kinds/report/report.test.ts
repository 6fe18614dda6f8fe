import { expect, it } from 'vitest';
import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { reportOpenActions } from './reportActions.ts';
import { reportFolds } from './reportKind.ts';

const event = (eventType: string, payload: object): RunEvent => ({
  eventType,
  payload: { ...payload },
  runId: 'run',
  createdAt: '2030-01-01T10:00:00Z',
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
