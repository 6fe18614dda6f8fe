import * as v from 'valibot';
import {
  isPairUnit,
  measureReading,
  type MeasureReading,
  type MeasureSettings,
  type MeasureUnit,
} from '../contract.ts';
import type { TrackBody } from '../trackBody.ts';
import { readNumber, typedNumber } from './numbers.ts';
import { rhythmFormOf, rhythmOf, type RhythmForm } from './rhythmForm.ts';

export interface MeasureForm {
  unit: MeasureUnit;
  /** Nobody can guess whether a weight is to go up or down. */
  better: MeasureSettings['better'] | null;
  start: string;
  start2: string;
  target: string;
  target2: string;
  remind: boolean;
  rhythm: RhythmForm;
}
export type MeasureProblem =
  'betterMissing' | 'startBad' | 'startHalf' | 'targetBad' | 'targetHalf' | 'noWeekday';

export const measureFormOf = (
  locale: string,
  settings?: MeasureSettings,
  target?: MeasureReading,
): MeasureForm => ({
  unit: settings?.unit ?? 'kg',
  better: settings?.better ?? null,
  start: typedNumber(settings?.start, locale),
  start2: typedNumber(settings?.start2, locale),
  target: typedNumber(target?.value, locale),
  target2: typedNumber(target?.value2, locale),
  remind: settings?.rhythm !== undefined,
  rhythm: rhythmFormOf(settings?.rhythm, { kind: 'week', times: 1 }),
});

export function measureProblems(form: MeasureForm, locale: string): MeasureProblem[] {
  const problems: MeasureProblem[] = [];
  const { start, target } = readingsIn(form, locale);
  if (!form.better) problems.push('betterMissing');
  if (start === 'Bad' || start === 'Half') problems.push(`start${start}`);
  if (target === 'Bad' || target === 'Half') problems.push(`target${target}`);
  if (form.remind && !rhythmOf(form.rhythm)) problems.push('noWeekday');
  return problems;
}

export function measureBody(
  name: string,
  form: MeasureForm,
  locale: string,
): Extract<TrackBody, { method: 'measure' }> | null {
  const { unit, better } = form;
  const { start, target } = readingsIn(form, locale);
  const rhythm = form.remind ? rhythmOf(form.rhythm) : undefined;
  if (!better || typeof start === 'string' || typeof target === 'string' || rhythm === null)
    return null;
  return {
    method: 'measure',
    name,
    settings: {
      unit,
      better,
      ...(start && { start: start.value }),
      ...(start?.value2 !== undefined && { start2: start.value2 }),
      ...(rhythm && { rhythm }),
    },
    ...(target && { target }),
  };
}

const readingsIn = ({ unit, ...form }: MeasureForm, locale: string) => ({
  start: readingIn(unit, form.start, form.start2, locale),
  target: readingIn(unit, form.target, form.target2, locale),
});

/** Nothing typed is nothing; of a pair both numbers are needed. */
export function readingIn(
  unit: MeasureUnit,
  first: string,
  second: string,
  locale: string,
): MeasureReading | 'Bad' | 'Half' | undefined {
  const typed = isPairUnit(unit) ? [first, second] : [first];
  const filled = typed.filter((text) => text.trim() !== '');
  if (filled.length === 0) return undefined;
  const [value, value2] = filled.map((text) => readNumber(text, locale));
  const reading = { value, ...(value2 !== undefined && { value2 }) };
  if (!v.is(measureReading, reading)) return 'Bad';
  return filled.length < typed.length ? 'Half' : reading;
}
