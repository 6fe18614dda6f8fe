import type { Scenario } from '../../../area/scenario.ts';
import { CLOSING, now, tell } from './staging.ts';

const DECK = '{{run}}-deck';
const SHEET = '{{run}}-sheet';
const SLIDES = ['Tides', 'Sun and moon', 'Twice a day'];
const PREVIEW = { width: 1280, height: 720 };

const about = { artifactId: DECK, originThreadId: '{{thread}}' };

/** Writes a presentation slide by slide, changes it, and fails with a workbook. */
export const artifacts: Scenario = {
  name: 'artifacts',
  title: 'Artefacts that are written, changed and restored',
  steps: [
    tell('step.update', {
      stepId: DECK,
      skillId: 'presentation',
      title: 'Presentation: tides',
      status: 'running',
      startedAt: now,
    }),
    tell('artifact.created', { ...about, kind: 'deck', title: 'Tides' }),
    tell('artifact.opened', about),
    ...SLIDES.flatMap((title, index) => {
      const unit = { kind: 'slide', index, count: SLIDES.length, title };
      const slide = { stepId: DECK, artifactId: DECK, pageCount: SLIDES.length, unit };
      return [
        tell('artifact.writing.page', { ...slide, preview: { ...PREVIEW, kind: 'page' } }),
        tell('artifact.writing.page', {
          ...slide,
          index,
          label: title,
          headings: [title],
          preview: { ...PREVIEW, kind: 'outline' },
        }),
      ];
    }),
    tell('artifact.writing.ended', {
      stepId: DECK,
      artifactId: DECK,
      pageCount: SLIDES.length,
      version: 1,
      etag: '1',
      summary: { sections: SLIDES.length },
    }),
    tell('artifact.preview', { ...about, version: 1 }),
    tell('artifact.delivery_pending', { ...about, version: 1 }, 'On its way'),
    tell('step.update', {
      stepId: DECK,
      skillId: 'presentation',
      title: 'Presentation: tides',
      status: 'done',
      completedAt: now,
    }),
    tell('artifact.updated', {
      ...about,
      fromVersion: 1,
      toVersion: 2,
      opType: 'edit',
      summary: 'A shorter title',
      diffSummary: { changed: 1 },
    }),
    tell('artifact.snapshot', { ...about, version: 3, summary: 'Before the talk' }),
    tell('artifact.restored', { ...about, version: 2 }),
    tell('artifact.pinned', about),
    tell('artifact.unpinned', about),
    tell('artifact.writing.page', {
      stepId: SHEET,
      artifactId: SHEET,
      index: 0,
      unit: { kind: 'sheet', index: 0, title: 'Heights' },
      preview: { ...PREVIEW, kind: 'outline' },
    }),
    tell('artifact.writing.failed', {
      stepId: SHEET,
      artifactId: SHEET,
      reason: 'unsupported_format',
    }),
    tell('artifact.deleted', { artifactId: SHEET }),
    { does: 'say', words: CLOSING },
  ],
};
