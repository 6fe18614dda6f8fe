import type { ProgramSpec } from '../programSpec.ts';
import type { PlanForm } from './planForm.ts';

interface Keyed {
  label: string;
  key?: string | null;
}

/** What a form had no key for has the one from now on that its plan was given, whatever it will be called. */
export function keepKeys({ tracks }: PlanForm, spec: ProgramSpec): void {
  for (const [at, track] of spec.tracks.entries()) {
    const form = tracks[at];
    if (track.method === 'milestones') keepEach(form?.milestones.steps, track.items);
    if (track.method === 'train') keepEach(form?.train.types, track.items);
    if (track.method === 'repertoire')
      for (const { key, label } of track.items) if (form) form.pieceKeys[label.toLowerCase()] = key;
    if (track.method === 'memorize')
      for (const { key, deckKey } of track.items) if (form) form.deckItemKeys[deckKey] = key;
  }
}

/** Rows without a name are in no plan. */
function keepEach(rows: readonly Keyed[] = [], items: readonly { key: string }[]): void {
  const named = rows.filter(({ label }) => label.trim());
  for (const [at, { key }] of items.entries()) {
    const row = named[at];
    if (row) row.key = key;
  }
}
