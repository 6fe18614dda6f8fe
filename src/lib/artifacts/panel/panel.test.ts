import { beforeAll, describe, expect, it } from 'vitest';
import { findArtifactViews } from '#lib/area/artifactViews.ts';
import { assetBeside } from '#lib/files/imageSource.ts';
import type { ArtifactWriting } from '#lib/runs/artifactWriting.ts';
import { formatOf } from '../editorKinds.ts';
import { followsNews, versionNewsOf } from './versions/followsNews.ts';
import { overlayMode, writtenText } from './writing/overlayMode.ts';

describe('news of versions', () => {
  it.each([
    ['whoever reads the newest', null, { version: 5 }, true],
    ['whoever reads the one before', 4, { version: 5 }, true],
    ['nobody who has gone back further', 3, { version: 5 }, false],
    ['whoever reads the one that was changed', 3, { version: 6, branchedFrom: 3 }, true],
    ['everybody, when one was put back', 1, { version: 6, restored: true }, true],
    ['nobody, without a version', null, { version: null }, false],
  ])('move on %s', (_, shown, news, moves) => expect(followsNews(shown, news)).toBe(moves));

  it('are those of agents about this artefact', () => {
    const told = (payload: object, eventType = 'artifact.updated', agentId = 'a') =>
      versionNewsOf({ agentId, eventType, payload: { artifactId: 'art_1', ...payload } }, '1');
    expect(told({ toVersion: 4, version: 2 })).toMatchObject({ version: 4 });
    expect(told({ toVersion: 4, diffSummary: { branched: true, fromVersion: 2 } })).toMatchObject({
      branchedFrom: 2,
    });
    const restored = { version: 2, restoreKind: 'version' };
    expect(told(restored, 'artifact.restored')).toMatchObject({ version: 2, restored: true });
    expect(told({ artifactId: '2', toVersion: 4 })).toBeUndefined();
    expect(told({ toVersion: 4 }, 'artifact.pinned')).toBeUndefined();
    expect(told({ toVersion: 4 }, 'artifact.updated', '')).toBeUndefined();
  });
});

it.each([
  ['writing', false, false, 'pages'],
  ['done', false, false, 'stage'],
  ['done', true, false, 'both'],
  ['done', true, true, 'stage'],
  ['failed', true, false, 'stage'],
] as const)('shows what is %s: paints late %s, settled %s', (phase, paintsLate, settled, mode) => {
  expect(overlayMode({ phase }, { paintsLate, settled })).toBe(mode);
});

it('reads what is written of a text', () => {
  const page = (markdown: string, index: number) => {
    return { index, width: 210, height: 297, preview: { kind: 'text', markdown } };
  };
  const pages = ['# Tides\n', 'Twice a day'].map(page);
  const writing: ArtifactWriting = { stepId: 's', artifactId: 'a', phase: 'writing', pages };
  expect(writtenText(writing)).toBe('# Tides\n\nTwice a day');
  expect(writtenText({ ...writing, pages: [] })).toBeUndefined();
});

beforeAll(findArtifactViews);

it.each([
  ['document', 'a/Plan.MD', 'md'],
  ['document', 'plan.markdown', 'md'],
  ['document', 'plan.docx', 'docx'],
  ['document', 'plan.doc', null],
  ['document', 'dvp', null],
  ['dvp', null, 'dvp'],
  ['image', 'a.xlsx', null],
] as const)('knows the format of a %s in %s', (kind, file, format) => {
  expect(formatOf(kind, file)).toBe(format);
});

it.each([
  ['texts/plan.md', 'img/a%20b.png?x#y', 'texts/img/a b.png'],
  ['texts/plan.md', '../top.png', 'top.png'],
  ['plan.md', '../../top.png', null],
  ['plan.md', '%E0%A4%A', null],
  ['plan.md', 'https://example.org/a.png', null],
  ['plan.md', '.', null],
])('finds beside %s the picture %s', (text, reference, path) => {
  expect(assetBeside(text, reference)).toBe(path);
});
