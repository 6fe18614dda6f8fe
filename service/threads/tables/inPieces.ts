import { setImmediate } from 'node:timers/promises';

const PIECE_MS = 12;

/** Goes through many things in short pieces, so that the service answers others in between. */
export async function inPieces<Thing>(
  things: Iterable<Thing>,
  stopped: AbortSignal,
  act: (thing: Thing) => void,
): Promise<void> {
  let since = performance.now();
  for (const thing of things) {
    act(thing);
    if (performance.now() - since < PIECE_MS) continue;
    await setImmediate();
    stopped.throwIfAborted();
    since = performance.now();
  }
}
