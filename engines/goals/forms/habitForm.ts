import {
  DEFAULT_REGULARITY,
  MOST_TIMES_A_DAY,
  type HabitSettings,
  type habitTarget,
} from '../contract.ts';
import type { TrackBody } from '../trackBody.ts';
import { rhythmFormOf, rhythmOf, type RhythmForm } from './rhythmForm.ts';
import type { InferOutput } from 'valibot';

export interface HabitForm {
  rhythm: RhythmForm;
  /** How often on one day; nothing is once. */
  quota: string;
  /** The share of the days on which it is to be kept. */
  regularity: number;
}
export type HabitProblem = 'quotaBad' | 'noWeekday';

export const REGULARITIES = [0.5, 0.6, 0.7, 0.8, 0.9, 1];

export const habitFormOf = (
  settings?: HabitSettings,
  target?: InferOutput<typeof habitTarget>,
): HabitForm => ({
  rhythm: rhythmFormOf(settings?.rhythm, { kind: 'day', times: 3 }),
  quota: (settings?.quota ?? 1) > 1 ? `${settings?.quota}` : '',
  regularity: target?.regularity ?? DEFAULT_REGULARITY,
});

export function habitProblems({ rhythm, quota }: HabitForm): HabitProblem[] {
  const problems: HabitProblem[] = [];
  if (quotaOf(quota) === null) problems.push('quotaBad');
  if (!rhythmOf(rhythm)) problems.push('noWeekday');
  return problems;
}

export function habitBody(
  name: string,
  form: HabitForm,
): Extract<TrackBody, { method: 'habit' }> | null {
  const quota = quotaOf(form.quota);
  const rhythm = rhythmOf(form.rhythm);
  if (quota === null || !rhythm) return null;
  return {
    method: 'habit',
    name,
    settings: { rhythm, ...(quota > 1 && { quota }) },
    target: { regularity: form.regularity },
  };
}

function quotaOf(text: string): number | null {
  const typed = text.trim();
  if (typed === '') return 1;
  const quota = Number(typed);
  return /^\d+$/.test(typed) && quota >= 1 && quota <= MOST_TIMES_A_DAY ? quota : null;
}
