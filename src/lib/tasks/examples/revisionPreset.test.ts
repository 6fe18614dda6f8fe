import { beforeAll, expect, test } from 'vitest';
import { t } from '#lib/core/translate.svelte.ts';
import { speak } from '#lib/shell/testTexts.ts';
import { cronOfDraft } from '../draft.ts';
import { revisionPresetDraft, type RevisionPreset } from './revisionPreset.ts';

const preset: RevisionPreset = {
  subject: 'Biology',
  topic: '',
  level: 'beginner',
  format: 'cards',
};

beforeAll(() => speak('en'));

test.each([
  ['cards', '0 8 * * 1'],
  ['quiz', '0 8 * * *'],
  ['summary', '0 17 * * 5'],
] as const)('%s come at %s', (format, cron) => {
  const draft = revisionPresetDraft({ ...preset, format }, t);
  expect(draft && cronOfDraft(draft)).toBe(cron);
});

test('what somebody types is cut and cleaned, and makes nothing when nothing is left', () => {
  expect(revisionPresetDraft({ ...preset, subject: ' *_* ' }, t)).toBeNull();
  const subject = 'x'.repeat(70);
  const draft = revisionPresetDraft({ ...preset, subject, topic: '<b>Cells</b>' }, t);
  expect(draft?.name).toBe(`Revise: ${'x'.repeat(60)}`);
  expect(draft?.objective).toContain(`${'x'.repeat(60)}, above all bCells/b (level: beginner)`);
  expect(revisionPresetDraft(preset, t)?.objective).toContain('on Biology (level');
});
