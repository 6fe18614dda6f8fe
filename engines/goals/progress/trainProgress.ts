import type { PlannedWeek } from '../contract.ts';
import { weekAfter, weekOf } from '../days.ts';
import type { TrainProgress, TrainWeek } from '../records.ts';
import { sum, type AsOf, type Logged } from './logged.ts';

/** What a session counts for when nobody said how hard it was. */
const USUAL_EFFORT = 5;
const OVER = 1.2;
const KEPT = 0.8;

export function trainProgress(
  plan: readonly PlannedWeek[],
  entries: readonly Logged[],
  { today }: AsOf,
): TrainProgress {
  const byWeek = Map.groupBy(entries, ({ day }) => weekOf(day));
  const planned = new Map(plan.map((week) => [`${week.week}`, week]));
  const names = [...new Set([...planned.keys(), ...byWeek.keys()])].toSorted();
  const weeks = names.map((week) => weekFrom(week, planned.get(week), byWeek.get(week) ?? []));
  const find = (name: string) => weeks.find(({ week }) => week === name);
  const now = find(weekOf(today));
  const before = find(weekAfter(today, -1));
  const share = now && shareOfWeek(now);
  const kept = before && shareOfWeek(before);
  const state = () => {
    if (entries.length === 0) return 'not_started';
    if (share === undefined) return 'unplanned';
    if (share > OVER) return 'over';
    return kept !== undefined && kept < KEPT ? 'behind' : 'on_track';
  };
  return {
    method: 'train',
    state: state(),
    meter: share === undefined ? null : Math.min(1, share),
    weeks,
  };
}

/** By distance where the plan has one, else by sessions; nothing without a plan. */
export function shareOfWeek({
  km,
  plannedKm,
  sessions,
  plannedSessions,
}: TrainWeek): number | undefined {
  if (plannedKm) return km / plannedKm;
  return plannedSessions ? sessions / plannedSessions : undefined;
}

function weekFrom(
  week: string,
  planned: PlannedWeek | undefined,
  entries: readonly Logged[],
): TrainWeek {
  const km = sum(entries.map(({ measures }) => measures.distanceM ?? 0)) / 1000;
  const seconds = (all: readonly Logged[]) =>
    sum(all.map(({ measures }) => measures.durationS ?? 0));
  const paced = entries.filter(({ measures }) => measures.distanceM && measures.durationS);
  const pacedKm = sum(paced.map(({ measures }) => measures.distanceM ?? 0)) / 1000;
  return {
    week,
    km: Math.round(km * 100) / 100,
    plannedKm: planned?.km || null,
    sessions: entries.length,
    plannedSessions: planned?.sessions || null,
    minutes: Math.round(seconds(entries) / 60),
    paceSPerKm: pacedKm > 0 ? Math.round(seconds(paced) / pacedKm) : null,
    load: Math.round(
      sum(
        entries.map(
          ({ measures, effort = USUAL_EFFORT }) => ((measures.durationS ?? 0) / 60) * effort,
        ),
      ),
    ),
  };
}
