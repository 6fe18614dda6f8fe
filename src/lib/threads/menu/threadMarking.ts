import type { ThreadNature, ThreadPlace, ThreadState } from '@dovrane/ui';
import { localService } from '#lib/bridge/account/accountStores.ts';
import type { Thread } from '#lib/bridge/channels/listedThreads.ts';
import type { TextKey } from '#lib/core/texts/dictionary.ts';

/** What lists tell of a thread at a glance. */
export interface ThreadMarking {
  nature: ThreadNature;
  place: ThreadPlace;
  state: ThreadState;
  /** The name of the other computer that the thread is on. */
  device: string | null;
}

const NATURES = { discussion: 'discussion', tache: 'scheduled', atelier: 'workshop' } as const;
const STATES = { resting: 'idle', running: 'running', waiting: 'waiting' } as const;

export function threadMarking(
  { nature, place, state }: Pick<Thread, 'nature' | 'place' | 'state'>,
  thisDevice: string | null,
): ThreadMarking {
  const here =
    place.kind === 'cloud'
      ? localService.get()
      : thisDevice !== null && place.deviceId === thisDevice;
  return {
    nature: NATURES[nature],
    place: here ? 'here' : place.kind === 'cloud' ? 'cloud' : place.asleep ? 'asleep' : 'away',
    state: STATES[state],
    device: place.kind === 'device' && !here ? place.deviceLabel : null,
  };
}

/** A text for `dynamicText`. */
export interface MarkingLabel {
  key: Extract<TextKey, `threads.${'glyph' | 'place'}.${string}`>;
  params?: { name: string };
}

/** What the glyph of a thread says: where it is, and whether an agent works there. */
export function glyphLabelOf({ place, state, device }: ThreadMarking): MarkingLabel {
  if (state === 'waiting') return { key: 'threads.glyph.waiting' };
  const running = state === 'running';
  switch (place) {
    case 'cloud':
      return { key: running ? 'threads.glyph.runningCloud' : 'threads.glyph.cloud' };
    case 'here':
      return { key: running ? 'threads.glyph.runningHere' : 'threads.glyph.here' };
    case 'asleep':
      return named(device, 'threads.glyph.asleepOn', 'threads.glyph.asleep');
    case 'away':
      return running
        ? named(device, 'threads.glyph.runningOn', 'threads.glyph.runningAway')
        : named(device, 'threads.glyph.on', 'threads.glyph.away');
  }
}

export function placeLabelOf({ place, device }: ThreadMarking): MarkingLabel {
  switch (place) {
    case 'cloud':
      return { key: 'threads.place.cloud' };
    case 'here':
      return { key: 'threads.place.here' };
    case 'asleep':
      return named(device, 'threads.place.asleepOn', 'threads.place.asleep');
    case 'away':
      return named(device, 'threads.place.on', 'threads.place.aComputer');
  }
}

function named(
  name: string | null,
  withName: MarkingLabel['key'],
  without: MarkingLabel['key'],
): MarkingLabel {
  return name ? { key: withName, params: { name } } : { key: without };
}
