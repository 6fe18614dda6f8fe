import { eventStreamConnector, type Connect } from './connector.ts';
import { pauseWhenHidden } from './pauseWhenHidden.ts';
import { LiveStreamReader } from './reader.ts';

/** A stream that is being followed, as the one who follows it sees it. */
export interface EventStreamHandle {
  /** The stream is connected. */
  readonly open: boolean;
  /** The service answered the last attempt with a refusal. */
  readonly refused: boolean;
  /** Tries again at once, unless the service asked for a wait. */
  resume: () => void;
  stop: () => void;
}

export type EventStreamOpener = (
  address: string,
  onFrame: (name: string, data: string) => void,
  onLost: () => void,
) => EventStreamHandle;

/**
 * Follows the event stream at an address until it is stopped, and goes on after the last id when
 * the connection is lost. `onLost` is told when an open connection ends by itself.
 */
export const openEventStream: EventStreamOpener = (address, onFrame, onLost) =>
  followEventStream(eventStreamConnector(address), onFrame, onLost);

/** The same over a connection that the caller makes. */
export function followEventStream(
  connect: Connect,
  onFrame: (name: string, data: string) => void,
  onLost: () => void,
): EventStreamHandle {
  let open = false;
  const reader = new LiveStreamReader({
    connect,
    ready: () => true,
    from: null,
    onFrame: ({ event, data }) => onFrame(event, data ?? ''),
    onState(state) {
      const lost = open && state === 'waiting';
      open = state === 'open';
      if (lost) onLost();
    },
  });
  reader.start();
  const removeGuard = pauseWhenHidden(reader);
  return {
    get open() {
      return open;
    },
    get refused() {
      return reader.stats().refusedWith !== null;
    },
    resume() {
      reader.resume();
      reader.nudge();
    },
    stop() {
      removeGuard();
      reader.stop();
    },
  };
}
