import * as v from 'valibot';
import { MOST_SESSION_TYPES, PLAN_WEEKS, plannedWeek, type PlannedWeek } from '../contract.ts';
import type { TrackItem } from '../records.ts';
import type { TrackBody } from '../trackBody.ts';
import { readNumber } from './numbers.ts';
import { plannedHow } from './repertoireForm.ts';

export interface WeekRow {
  /** Counted from 0, the week in which the plan begins. */
  week: number;
  km: string;
  sessions: string;
  focus: string;
}
export interface SessionTypeRow {
  key: string | null;
  label: string;
  how: string;
  /** What else is planned for it. */
  planned?: Omit<TrackItem['planned'], 'how' | 'due'>;
}
export interface TrainForm {
  weeks: WeekRow[];
  types: SessionTypeRow[];
}
export type TrainProblem = 'weekBad' | 'weekTwice' | 'tooFar' | 'afterDeadline' | 'tooManyTypes';

const LONGEST_TYPE = 80;
const MOST_TYPES_AT_ONCE = 12;

export const emptyTraining = (): TrainForm => ({
  weeks: [{ week: 0, km: '', sessions: '', focus: '' }],
  types: [],
});

/** Adds the first week that is missing, as much as the one before it. Answers its place, or -1 when the plan is full. */
export function addWeekRow({ weeks }: TrainForm): number {
  const used = new Set(weeks.map(({ week }) => week));
  let week = 0;
  while (used.has(week)) week += 1;
  if (week >= PLAN_WEEKS) return -1;
  const later = weeks.findIndex((row) => row.week > week);
  const at = later < 0 ? weeks.length : later;
  const { km = '', sessions = '' } = weeks[at - 1] ?? {};
  weeks.splice(at, 0, { week, km, sessions, focus: '' });
  return at;
}

/** Null for a row that no week can be. */
export function readWeekRow(
  { week, ...row }: WeekRow,
  locale: string,
): (PlannedWeek & { week: number }) | null {
  const km = row.km.trim() ? readNumber(row.km, locale) : 0;
  const sessions = /^\d*$/.test(row.sessions.trim()) ? Number(row.sessions) : null;
  const focus = row.focus.trim();
  const read = { km, sessions, ...(focus && { focus }) };
  // Which week it is gets told apart.
  return v.is(v.omit(plannedWeek, ['week']), read) ? { week, ...read } : null;
}

export function trainProblems(
  { weeks, types }: TrainForm,
  deadlineDays: number | null,
  locale: string,
): TrainProblem[] {
  const numbers = weeks.map(({ week }) => week);
  const problems: TrainProblem[] = [];
  if (weeks.some((row) => !readWeekRow(row, locale))) problems.push('weekBad');
  if (new Set(numbers).size < numbers.length) problems.push('weekTwice');
  if (numbers.some((week) => week < 0 || week >= PLAN_WEEKS)) problems.push('tooFar');
  if (deadlineDays !== null && numbers.some((week) => week * 7 > deadlineDays))
    problems.push('afterDeadline');
  if (types.filter(({ label }) => label.trim()).length > MOST_SESSION_TYPES)
    problems.push('tooManyTypes');
  return problems;
}

export const cutType = (label: string): string => label.trim().slice(0, LONGEST_TYPE).trim();

/** Kinds of sessions, typed one after the other. */
export const sessionTypesIn = (text: string): string[] =>
  text.split(',').map(cutType).filter(Boolean).slice(0, MOST_TYPES_AT_ONCE);

export function trainBody(
  name: string,
  types: readonly string[],
  hows: readonly string[],
): Extract<TrackBody, { method: 'train' }> {
  const items = types.map((label, at) => ({ label, ...plannedHow(hows[at]) }));
  return { method: 'train', name, ...(items.length > 0 && { items }) };
}
