/** The database marks what is to be done, and cannot call anybody. */
const LOOK_AGAIN_MS = 250;

/** Does what waits, again and again and never twice at once, until `stop`. A failure is told, and the next look goes on. */
export function lookAgain(doWhatWaits: () => Promise<void>, complaint: string): { stop(): void } {
  let busy = false;
  const timer = setInterval(() => {
    if (busy) return;
    busy = true;
    doWhatWaits()
      .catch((error: unknown) => console.error(complaint, error))
      .finally(() => (busy = false));
  }, LOOK_AGAIN_MS).unref();
  return { stop: () => clearInterval(timer) };
}
