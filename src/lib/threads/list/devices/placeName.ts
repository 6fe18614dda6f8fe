import type { t as translator } from '#lib/core/translate.svelte.ts';
import type { RunPlace } from '#lib/runs/state/runPlace.ts';

/** Where agents work, in words; a computer that cannot be driven sleeps. */
export function placeName(at: RunPlace, t: typeof translator): string {
  if (at.kind !== 'device') return t(`threads.place.${at.kind}`);
  const { label: name, pilotable } = at;
  if (name) return t(pilotable ? 'threads.place.on' : 'threads.place.asleepOn', { name });
  return t(pilotable ? 'threads.place.aComputer' : 'threads.place.asleep');
}
