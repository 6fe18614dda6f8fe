import type { IconDefinition } from '../icons/definition.ts';
import {
  asleep,
  comment,
  discussion,
  otherComputer,
  scheduled,
  thisComputer,
  workshop,
} from '../icons/roles.ts';

export type ThreadNature = 'discussion' | 'scheduled' | 'workshop';
export type ThreadPlace = 'cloud' | 'here' | 'asleep' | 'away';
export type ThreadState = 'idle' | 'running' | 'waiting';

/** The icon of a thread: what matters most about it now. */
export function glyphOf(
  nature: ThreadNature,
  place: ThreadPlace,
  state: ThreadState,
): IconDefinition {
  // It waits for a word of the person.
  if (state === 'waiting') return comment;
  if (place === 'asleep') return asleep;
  return nature === 'discussion' ? TALKS[place] : WORKS[nature];
}

const TALKS = { cloud: discussion, here: thisComputer, away: otherComputer };
const WORKS = { scheduled, workshop };
