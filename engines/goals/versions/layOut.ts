import type { GoalArea, GoalTarget, TrackMethod } from '../contract.ts';
import { addDays, weekAfter } from '../days.ts';
import type { ProgramSpec, SpecTrack } from '../programSpec.ts';
import type { TrackItem } from '../records.ts';

export interface LaidOutItem {
  key: string;
  label?: string;
  deckKey?: string;
  planned: TrackItem['planned'];
}

/** A track as a participant gets it: its offsets have become days, its weeks have their names. */
export interface LaidOutTrack {
  key: string;
  name: string;
  method: TrackMethod;
  settings: Readonly<Record<string, unknown>>;
  target?: Readonly<Record<string, unknown>>;
  items: LaidOutItem[];
}

export interface LaidOutGoal {
  title: string;
  detail?: string;
  category: GoalArea;
  deadline: string | null;
  target?: GoalTarget;
}

/** A version of a programme, for somebody who begins on that day. */
export function layOut(
  { goal, tracks }: ProgramSpec,
  start: string,
): { goal: LaidOutGoal; tracks: LaidOutTrack[] } {
  const { deadlineDays, ...rest } = goal;
  const deadline = deadlineDays === undefined ? null : addDays(start, deadlineDays);
  return { goal: { ...rest, deadline }, tracks: tracks.map((track) => layOutTrack(track, start)) };
}

function layOutTrack(track: SpecTrack, start: string): LaidOutTrack {
  const { key, name, method } = track;
  const target = 'target' in track && track.target;
  return {
    key,
    name,
    method,
    settings: settingsFrom(track, start),
    ...(target && { target }),
    items: itemsFrom(track, start),
  };
}

function settingsFrom(track: SpecTrack, start: string): LaidOutTrack['settings'] {
  if (track.method !== 'train') return 'settings' in track ? track.settings : {};
  const weeks = track.settings.weeks.map((planned) => ({
    ...planned,
    week: typeof planned.week === 'number' ? weekAfter(start, planned.week) : planned.week,
  }));
  return { weeks };
}

function itemsFrom(track: SpecTrack, start: string): LaidOutItem[] {
  switch (track.method) {
    case 'milestones':
      return track.items.map(({ planned: { dueDay, how }, ...item }) => ({
        ...item,
        planned: { due: addDays(start, dueDay), ...(how !== undefined && { how }) },
      }));
    case 'memorize':
      return track.items.map((item) => ({ ...item, planned: {} }));
    case 'repertoire':
    case 'train':
      return track.items.map(({ planned = {}, ...item }) => ({ ...item, planned }));
    default:
      return [];
  }
}
