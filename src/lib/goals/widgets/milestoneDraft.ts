import type { TrackItem } from '@dovrane/engines/goals/records.ts';

/** A step as it is being written. */
export interface MilestoneDraft {
  /** Null for a new one. */
  itemId: string | null;
  label: string;
  due: string;
  /** The day that it had before. */
  heldDue: string;
  /** Nothing is planned before today, but a late step may keep its day. */
  earliest: string;
}

export const newDraft = (today: string): MilestoneDraft => ({
  itemId: null,
  label: '',
  due: '',
  heldDue: '',
  earliest: today,
});

export function draftOf({ id, label = '', planned }: TrackItem, today: string): MilestoneDraft {
  const { due = '' } = planned;
  return {
    itemId: id,
    label,
    due,
    heldDue: due,
    earliest: due !== '' && due < today ? due : today,
  };
}

export type DraftProblem = 'missing' | 'beforeToday' | 'afterDeadline';

export function draftProblem(
  { label, due, heldDue }: MilestoneDraft,
  deadline: string | null,
  today: string,
): DraftProblem | null {
  if (label.trim() === '' || due === '') return 'missing';
  if (due === heldDue) return null;
  if (due < today) return 'beforeToday';
  return deadline !== null && due > deadline ? 'afterDeadline' : null;
}

/** What is sent of a step that was there before: only what is new. */
export const changesOf = (
  { label, due, heldDue }: MilestoneDraft,
  before: string | undefined,
): { label?: string; planned?: { due: string } } => ({
  ...(label.trim() !== (before ?? '') && { label: label.trim() }),
  ...(due !== heldDue && { planned: { due } }),
});
