import { weekAfter } from '../days.ts';
import type { TrainWeek } from '../records.ts';

export type TrainMetric = 'km' | 'sessions';
export interface WeekBar {
  week: string;
  number: number;
  metric: TrainMetric;
  planned: number | null;
  done: number;
}
export interface TrainBars {
  bars: WeekBar[];
  hasPlan: boolean;
  /** The largest figure of each metric. */
  max: Record<TrainMetric, number>;
}

const WEEKS_BACK = 5;
const WEEKS_AHEAD = 6;

/** The weeks around today that a chart shows. */
export const chartWeeks = (today: string): string[] =>
  Array.from({ length: WEEKS_BACK + 1 + WEEKS_AHEAD }, (_, at) =>
    weekAfter(today, at - WEEKS_BACK),
  );

export const hasTrainPlan = (weeks: readonly TrainWeek[]): boolean =>
  weeks.some(({ plannedKm, plannedSessions }) => plannedKm || plannedSessions);

/** Weeks are measured by what was planned for them, else by what was done. */
export function trainWeekBars(weeks: readonly TrainWeek[], span: readonly string[]): TrainBars {
  const found = span.map((name) => weeks.find(({ week }) => week === name));
  const usual = found.some((week) => week && (week.plannedKm || week.km)) ? 'km' : 'sessions';
  const bars = span.map((week, at) => {
    const { km = 0, plannedKm, sessions = 0, plannedSessions } = found[at] ?? {};
    const known: [TrainMetric, unknown][] = [
      ['km', plannedKm],
      ['sessions', plannedSessions],
      ['km', km],
      ['sessions', sessions],
    ];
    const metric = known.find(([, figure]) => figure)?.[0] ?? usual;
    const [planned, done] = metric === 'km' ? [plannedKm, km] : [plannedSessions, sessions];
    return { week, number: Number(week.slice(-2)), metric, planned: planned || null, done };
  });
  const largest = (metric: TrainMetric) =>
    Math.max(
      0,
      ...bars.flatMap((bar) => (bar.metric === metric ? [bar.planned ?? 0, bar.done] : [])),
    );
  return {
    bars,
    hasPlan: hasTrainPlan(weeks),
    max: { km: largest('km'), sessions: largest('sessions') },
  };
}
