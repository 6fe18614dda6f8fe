import * as v from 'valibot';
import type { HandedIn } from '#lib/core/handedIn.ts';
import { jsonIn } from '#lib/core/jsonIn.ts';
import type { LoadKey } from '#lib/core/loadKeys.ts';
import { eventKind, joinEvents, liveEvent, type LiveEventKind } from './areaEvents.ts';
import type { SseFrame } from './frames.ts';

/** What the stream tells of itself and of the devices that listen to it. */
const streamEvents = {
  /** The stream is connected; `tells` lists the types that it will tell. */
  'live.ready': liveEvent({ schema: v.object({ tells: v.array(v.string()), at: v.string() }) }),
  /** Events were missed that cannot be told any more: everything is read anew. */
  resync: liveEvent({ schema: v.object({}), stale: () => 'all' }),
  'device.changed': liveEvent({ schema: v.object({}) }),
  'device.presence': liveEvent({ schema: v.object({}) }),
};
joinEvents([streamEvents]);

/** Something that happened in the person's account, told to all their open pages. */
export type LiveEvent = EventsOf<typeof streamEvents | HandedIn<'events'>>;
export type LiveEventType = LiveEvent['type'];
export type LiveEventOf<Type extends LiveEventType> = Extract<LiveEvent, { type: Type }>;

/** The events of each area, told apart by their types. */
type EventsOf<Kinds> = Kinds extends unknown
  ? { [Type in keyof Kinds & string]: { type: Type } & MembersOf<Kinds[Type]> }[keyof Kinds &
      string]
  : never;

type MembersOf<Kind> = Kind extends LiveEventKind<infer Members> ? Members : never;

const anyEvent = v.looseObject({ type: v.string() });

/** Checks what came from outside; null for a type that this client does not know, or a broken one. */
export function readLiveEvent(value: unknown): LiveEvent | null {
  if (!v.is(anyEvent, value)) return null;
  const { type } = value;
  const members = v.safeParse(eventKind(type)?.schema ?? v.never(), value);
  if (!members.success) return null;
  const event = { ...members.output, type };
  return isRead(event) ? event : null;
}

/** `AreaTypes` lists the types of the very schemas that have read the members. */
function isRead(event: { type: string }): event is LiveEvent {
  return eventKind(event.type) !== undefined;
}

export function liveEventOfFrame({ event, data }: SseFrame): LiveEvent | null {
  const members = jsonIn(data ?? '{}');
  // A frame that holds something else is counted as ignored by the caller.
  return typeof members === 'object' ? readLiveEvent({ ...members, type: event }) : null;
}

/** Which page loads an event makes stale, as its area says. */
export function staleKeysOf(event: LiveEvent): readonly LoadKey[] | 'all' {
  return eventKind(event.type)?.stale?.(event) ?? [];
}
