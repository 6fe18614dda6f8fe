import type { GoalTrack, TrackEntry, TrackProgress } from '@dovrane/engines/goals/records.ts';

/** What every sheet gets. */
export interface SheetProps {
  track: GoalTrack;
  /** It opens beside it. */
  anchor: HTMLElement | null;
  onClose: () => void;
  onLogged: (entry: TrackEntry, progress: TrackProgress) => void;
}

/** What the fields of a method give. */
export interface LogPayload {
  itemId?: string;
  measures: TrackEntry['measures'] & { effort?: number };
}

export interface SheetProblem {
  /** Of its line, which describes the field. */
  id: string;
  text: string;
}

/** Marks a field that a problem is about. */
export const toldBy = (problems: readonly SheetProblem[], id: string) =>
  problems.some((problem) => problem.id === id)
    ? { 'aria-invalid': true, 'aria-describedby': id }
    : {};
