import * as v from 'valibot';
import type { LoadKey } from '#lib/core/loadKeys.ts';

/** A type of live event, as the area of what it tells hands it in. */
export interface LiveEventKind<Members extends object = object> {
  /** What the event carries beside its type; one that does not fit is left out. */
  schema: v.GenericSchema<unknown, Members>;
  /** The keys of the page loads that it makes stale; a page declares keys and never lists events. */
  stale?(event: Members): readonly LoadKey[] | 'all';
}

/** The live events that an area hands in, by their types. */
export type AreaEvents = Readonly<Record<string, LiveEventKind>>;

/** Gives `stale` the members that the schema reads. */
export function liveEvent<Members extends object>(
  kind: LiveEventKind<Members>,
): LiveEventKind<Members> {
  return kind;
}

/** The id of what an event is about. */
export const aboutSchema = v.pipe(v.string(), v.minLength(1));

const kinds = new Map<string, LiveEventKind>();

/** The start of the page or of a test hands on what the areas hand in. */
export function joinEvents(areas: Iterable<AreaEvents | undefined>): void {
  for (const events of areas) {
    for (const [type, kind] of Object.entries(events ?? {})) kinds.set(type, kind);
  }
}

export function eventKind(type: string): LiveEventKind | undefined {
  return kinds.get(type);
}
