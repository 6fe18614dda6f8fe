import type { RunEvent } from '#lib/bridge/channels/runs.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { describe, expect, it } from 'vitest';
import {
  applyWritingEvent,
  type ArtifactWriting,
  sheetsOfWriting,
  writingProgressText,
} from './artifactWriting.ts';
import { factTextIn } from './sentences/factText.ts';

await speak('en');

const told = (name: string, payload: object = {}): RunEvent => ({
  eventType: `artifact.writing.${name}`,
  payload: { stepId: 's', artifactId: 'a', ...payload },
});
const page = (index: number, more: object = {}) =>
  told('page', { index, preview: { kind: 'slide', width: 960, height: 540 }, ...more });
const after = (...events: RunEvent[]) =>
  events.reduce<ArtifactWriting | undefined>(applyWritingEvent, undefined);
const indexes = (writing?: ArtifactWriting) => writing?.pages.map(({ index }) => index);

describe('the pages of an artefact that is written', () => {
  it.each([
    ['in their order, each once', [page(1), page(0), page(1)], [0, 1]],
    ['without one from far ahead', [page(0), page(1), page(2), page(5)], [0, 1, 2]],
    ['with it, once their number is known', [page(0), page(5, { pageCount: 10 })], [0, 5]],
    ['without those past their number', [page(0), page(1), page(0, { pageCount: 1 })], [0]],
    ['without one that is only announced', [page(0, { preview: { kind: 'page' } })], []],
  ])('come %s', (_, events, expected) => {
    expect(indexes(after(...events))).toEqual(expected);
  });

  it('stay as they are once it has ended', () => {
    const failed = after(page(0), told('failed', { reason: 'full' }), told('ended'), page(1));
    expect(failed).toMatchObject({ phase: 'failed', reason: 'full', pages: [{ index: 0 }] });
  });
});

it('tells which sheets of a workbook are written', () => {
  const sheet = (index: number, title: string) =>
    page(index, { unit: { kind: 'sheet', index, title } });
  const writing = after(sheet(0, 'Costs'), sheet(1, 'Extra'));
  const states = (one?: ArtifactWriting) =>
    one &&
    sheetsOfWriting(['Costs', 'Income', 'Sum'], one).map(({ name, state }) => `${name} ${state}`);
  expect(states(writing)).toEqual([
    'Costs written',
    'Income writing',
    'Sum planned',
    'Extra written',
  ]);
  expect(states(after(sheet(0, 'Costs'), told('ended')))).toContain('Income planned');
});

it.each<[string, RunEvent[], string | undefined]>([
  ['deck', [page(2, { pageCount: 12, label: 'Tides' })], 'Slide 3 of 12: Tides'],
  ['deck', [page(0)], 'Slide 1'],
  ['graphic', [page(0, { pageCount: 2 })], 'Page 1 of 2'],
  ['document', [page(0)], undefined],
  ['document', [page(0, { unit: { kind: 'heading', title: 'Moon' } })], 'Writing “Moon”'],
  [
    'document',
    [page(0, { unit: { kind: 'heading', index: 2, count: 40, title: 'Moon' } })],
    'Writing “Moon” · 3 of 40',
  ],
  ['document', [told('ended', { summary: { sections: 1 } })], '1 section written'],
  ['document', [told('ended')], undefined],
  ['deck', [page(0), told('ended', { pageCount: 3 })], '3 slides written'],
  ['graphic', [page(0), told('ended')], '1 board drawn'],
  ['html', [told('ended')], undefined],
  ['deck', [page(0), told('failed')], undefined],
])('says of a %s after %o: %o', (kind, events, text) => {
  const writing = after(...events);
  const progress = writing && writingProgressText(writing, kind);
  expect(progress && factTextIn('en', progress)).toBe(text);
});
