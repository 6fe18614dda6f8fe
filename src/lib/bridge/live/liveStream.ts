import { eventStreamConnector, type DeviceId } from './connector.ts';
import { pauseWhenHidden } from './pauseWhenHidden.ts';
import { LiveStreamReader, type ReaderOptions } from './reader.ts';

const LIVE_ADDRESS = '/v1/events';
export const UNMARKED_WARNING =
  '[live] /v1/events sent no id: this api predates the live contract and nothing is followed live';

const HIDDEN_PAUSE_MS = 300_000;

export interface LiveStreamOptions extends Omit<ReaderOptions, 'connect' | 'clock'> {
  fetch?: typeof globalThis.fetch;
  device?: DeviceId;
}

export interface LiveStream {
  reader: LiveStreamReader;
  /** Tries again now: for a change that may let the stream connect, such as a sign-in. */
  retry: () => void;
  stop: () => void;
}

/** Opens the one stream of live events; it rests while the page is hidden for long, or offline. */
export function openLiveStream({ fetch, device, ...options }: LiveStreamOptions): LiveStream {
  const reader = new LiveStreamReader({
    ...options,
    connect: eventStreamConnector(LIVE_ADDRESS, fetch, device),
  });
  reader.start();
  const removeGuard = pauseWhenHidden(reader, HIDDEN_PAUSE_MS);
  return {
    reader,
    retry() {
      reader.resume();
      reader.nudge();
    },
    stop() {
      removeGuard();
      reader.stop();
    },
  };
}
