import type { CadenceShape } from '#lib/core/cron/cronRules.ts';
import { cleanPresetText } from '#lib/core/texts/cleanPresetText.ts';
import type { Translate } from '#lib/core/texts/dictionary.ts';
import { newDraft, type RoutineDraft } from '../draft.ts';

export const PRESET_LEVELS = ['beginner', 'intermediate', 'advanced'] as const;
export const PRESET_FORMATS = ['cards', 'quiz', 'summary'] as const;

export const PRESET_SUBJECT_MAX = 60;
export const PRESET_TOPIC_MAX = 80;

/** What somebody wants to revise again and again. */
export interface RevisionPreset {
  subject: string;
  topic: string;
  level: (typeof PRESET_LEVELS)[number];
  format: (typeof PRESET_FORMATS)[number];
}

const SHAPES: Readonly<Record<RevisionPreset['format'], CadenceShape>> = {
  cards: { every: 'week', weekday: 1, hour: 8, minute: 0 },
  quiz: { every: 'day', hour: 8, minute: 0 },
  summary: { every: 'week', weekday: 5, hour: 17, minute: 0 },
};

/** The task that brings it; null without a subject. */
export function revisionPresetDraft(
  { subject: typed, topic: named, level, format }: RevisionPreset,
  t: Translate,
): RoutineDraft | null {
  const subject = cleanPresetText(typed, PRESET_SUBJECT_MAX);
  if (subject === '') return null;
  const topic = cleanPresetText(named, PRESET_TOPIC_MAX);
  return {
    ...newDraft(),
    name: t('revisionPreset.name', { subject }),
    objective: t(`revisionPreset.objective_${format}`, {
      subject,
      topic: topic && t('revisionPreset.topicPart', { topic }),
      level: t(`revisionPreset.level_${level}`),
    }),
    shape: { ...SHAPES[format] },
  };
}
