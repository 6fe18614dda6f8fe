import type { Translate } from '#lib/core/texts/dictionary.ts';
import type { RunPlace } from '#lib/runs/runPlace.ts';

/** Where agents work, in words; a computer that cannot be driven sleeps. */
export function placeName(at: RunPlace, t: Translate): string {
  if (at.kind !== 'device') return t(`threads.place.${at.kind}`);
  const { label: name, pilotable } = at;
  if (name) return t(pilotable ? 'threads.place.on' : 'threads.place.asleepOn', { name });
  return t(pilotable ? 'threads.place.aComputer' : 'threads.place.asleep');
}

/** Stands for a place in an address: the same in each language, and while a computer sleeps. */
export function placeKey(at: RunPlace): string {
  return at.kind === 'device' ? (at.label ?? at.kind) : at.kind;
}
