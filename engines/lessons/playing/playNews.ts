import type { VarValue } from '../rules/values.ts';

/** What happens while a lesson is played, for its authors to follow. Slides are told by their places, from 0. */
export type PlayNews =
  | { kind: 'var_changed'; name: string; before: VarValue | undefined; after: VarValue }
  | { kind: 'slide_enter'; slide: number; firstEnter: boolean }
  | { kind: 'slide_complete'; slide: number }
  | { kind: 'chapter_complete'; chapterId: string }
  | { kind: 'trigger_fired'; source: string; trigger: string; ownerId: string }
  | { kind: 'action_fired'; type: string; summary: string };
