import type { HandedIn } from '#lib/core/handedIn.ts';
import { fetchFrom } from './fetchFrom.ts';
import { areasWithKinds } from './kinds.ts';

/** What goals show of the programme that they come from, and their page of those that invite. */
export type ProgramControls = HandedIn<'programControls'>;

/** Rejects when they cannot be had. */
export async function fetchProgramControls(): Promise<ProgramControls> {
  const area = areasWithKinds().find(({ programControls }) => programControls);
  if (!area?.programControls) throw new Error('No area has programmes.');
  return fetchFrom(area, area.programControls);
}
