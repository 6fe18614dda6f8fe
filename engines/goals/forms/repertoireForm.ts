import {
  DEFAULT_KEEP_DAYS,
  DEFAULT_MASTER_AFTER,
  LONGEST_NAME,
  MOST_PIECES,
  type RepertoireSettings,
} from '../contract.ts';
import type { TrackBody } from '../trackBody.ts';
import { rhythmFormOf, rhythmOf, type RhythmForm } from './rhythmForm.ts';

export interface RepertoireForm {
  /** One a line. */
  pieces: string;
  /** Of the first piece, the second, and so on. */
  hows: string[];
  keepDays: number;
  masterAfter: number;
  remind: boolean;
  rhythm: RhythmForm;
}
export type RepertoireProblem = 'tooMany' | 'noWeekday';

export const repertoireFormOf = (settings?: RepertoireSettings): RepertoireForm => ({
  pieces: '',
  hows: [],
  keepDays: settings?.keepDays ?? DEFAULT_KEEP_DAYS,
  masterAfter: settings?.masterAfter ?? DEFAULT_MASTER_AFTER,
  remind: settings?.rhythm !== undefined,
  rhythm: rhythmFormOf(settings?.rhythm, { kind: 'week', times: 3 }),
});

/** Lines in which nothing stands, or the same piece again, are none. */
export function piecesIn(text: string): string[] {
  const pieces = new Map<string, string>();
  for (const line of text.split('\n')) {
    const label = line.trim().slice(0, LONGEST_NAME).trim();
    if (label && !pieces.has(label.toLowerCase())) pieces.set(label.toLowerCase(), label);
  }
  return [...pieces.values()];
}

export function repertoireProblems(form: RepertoireForm): RepertoireProblem[] {
  const problems: RepertoireProblem[] = [];
  if (piecesIn(form.pieces).length > MOST_PIECES) problems.push('tooMany');
  if (form.remind && !rhythmOf(form.rhythm)) problems.push('noWeekday');
  return problems;
}

/** What is as usual is left out. */
export function repertoireBody(
  name: string,
  form: RepertoireForm,
): Extract<TrackBody, { method: 'repertoire' }> | null {
  if (repertoireProblems(form).length > 0) return null;
  const { keepDays, masterAfter } = form;
  const rhythm = form.remind ? rhythmOf(form.rhythm) : null;
  const settings: RepertoireSettings = {
    ...(keepDays !== DEFAULT_KEEP_DAYS && { keepDays }),
    ...(masterAfter !== DEFAULT_MASTER_AFTER && { masterAfter }),
    ...(rhythm && { rhythm }),
  };
  const items = piecesIn(form.pieces).map((label, at) => ({ label, ...plannedHow(form.hows[at]) }));
  return {
    method: 'repertoire',
    name,
    ...(Object.keys(settings).length > 0 && { settings }),
    ...(items.length > 0 && { items }),
  };
}

export function plannedHow(typed = ''): { planned?: { how: string } } {
  const how = typed.trim();
  return how ? { planned: { how } } : {};
}
