import { expect, it } from 'vitest';
import type { RowOf } from '../../feedRow.ts';
import { siteChipDeployState, stepChips } from './chipKind.ts';
import { foldedChips, holdChipsInAnswers } from './chipPlaces.ts';

const chip = (id: string, timestamp: number, href = `/artifact/${id}`): RowOf<'chip'> => ({
  kind: 'chip',
  id,
  timestamp,
  runId: 'run',
  chip: { kind: 'pdf', title: id, href },
});

it('takes the newest link of each step, if it is safe', () => {
  const link = (stepId: string, href: string) => ({
    eventType: 'step.update',
    createdAt: '2030-01-01T10:00:00Z',
    payload: { stepId, chip: { kind: 'pdf', title: 'Report', href } },
  });
  const events = [
    link('a', '/artifact/1'),
    link('b', 'javascript:alert(1)'),
    link('c', '/artifact/3'),
    link('a', '/artifact/2'),
  ];
  const chips = stepChips(events, new Set(['pdf:/artifact/3']));
  expect(chips.map((one) => [one.stepId, one.chip.href])).toEqual([['a', '/artifact/2']]);
});

it('holds the links of a run in its last answer, unless they came after it', () => {
  const about = { runId: 'run', timestamp: 9 };
  const answer: RowOf<'assistant'> = {
    ...about,
    kind: 'assistant',
    id: 'answer',
    content: '',
    stepIds: [],
    variant: 'result',
  };
  const written: RowOf<'stream'> = {
    ...about,
    kind: 'stream',
    id: 'step#1',
    stepId: 'step',
    text: '',
    streaming: false,
    durable: false,
  };
  const { byAnswer, held } = holdChipsInAnswers([chip('a', 9), chip('b', 10)], [answer]);
  expect([...held]).toEqual(['a']);
  expect(byAnswer.get('answer')).toHaveLength(1);

  const under = (...rows: (typeof answer | typeof written)[]) => [
    ...holdChipsInAnswers([chip('a', 9)], rows).byAnswer.keys(),
  ];
  expect(under(written)).toEqual(['step#1']);
  expect(under(written, answer)).toEqual(['answer']);
  expect(under(answer, { ...written, timestamp: 99 })).toEqual(['answer']);
});

it('shows the newest of several links to an artefact, wherever they open it', () => {
  const links = [
    chip('late', 3, '/thread/t/artifact/art_1?v=2'),
    chip('early', 1, '/artifact/1'),
    chip('other', 2, '/artifact/2'),
    chip('file', 4, '/v1/thread/t/files/asset/a.pdf'),
  ];
  expect([...foldedChips(links, new Set())]).toEqual(['early']);
  expect(foldedChips(links, new Set(['run'])).size).toBe(0);
});

it('says how the site of a link stands, by its newest deployment', () => {
  const deployments = [
    { status: 'ready', createdAt: 1 },
    { status: 'failed', createdAt: 2 },
    { status: 'purged', createdAt: 3 },
  ];
  const sites = [{ slug: 'tides', deployments }];
  const link = { kind: 'site', title: 'tides', href: '/sites/1' };
  expect(siteChipDeployState(link, sites)).toBe('failed');
  expect(siteChipDeployState({ ...link, href: 'https://tides.example' }, sites)).toBeUndefined();
  expect(siteChipDeployState({ ...link, title: 'moon' }, sites)).toBeUndefined();
});
