import { readNumber } from '@dovrane/engines/goals/forms/numbers.ts';
import type { TrackEntry } from '@dovrane/engines/goals/records.ts';

export interface SessionForm {
  km: string;
  duration: string;
  effort: string;
}
export type SessionProblem = 'kmBad' | 'durationBad' | 'missing' | 'effortBad';

type Measures = TrackEntry['measures'] & { effort?: number };

/** A session of training as somebody typed it. One of distance and duration is needed. */
export function readSession(
  form: SessionForm,
  locale: string,
): { measures: Measures; problems: SessionProblem[] } {
  const problems: SessionProblem[] = [];
  const measures: Measures = {};
  const typed = (text: string) => text.trim() !== '';

  if (typed(form.km)) {
    const km = readNumber(form.km, locale);
    const distanceM = Math.round((km ?? 0) * 1000);
    if (distanceM > 0 && distanceM <= 1_000_000) measures.distanceM = distanceM;
    else problems.push('kmBad');
  }
  if (typed(form.duration)) {
    const minutes = readMinutes(form.duration, locale);
    if (minutes > 0 && minutes <= LONGEST_MINUTES) measures.durationS = Math.round(minutes * 60);
    else problems.push('durationBad');
  }
  if (typed(form.effort)) {
    const effort = readNumber(form.effort, locale) ?? 0;
    if (Number.isInteger(effort) && effort >= 1 && effort <= 10) measures.effort = effort;
    else problems.push('effortBad');
  }
  if (!typed(form.km) && !typed(form.duration) && typed(form.effort)) problems.push('missing');
  return { measures, problems };
}

const LONGEST_MINUTES = 7 * 24 * 60;

/** "45" is minutes, "1:05" hours and minutes; 0 for what is neither. */
function readMinutes(text: string, locale: string): number {
  const [, hours, minutes] = /^(\d{1,3}):([0-5]\d)$/.exec(text.trim()) ?? [];
  return hours === undefined
    ? (readNumber(text, locale) ?? 0)
    : Number(hours) * 60 + Number(minutes);
}
