/** Waits for the answer of a call, and has the host cancel the call when the signal fires before. */
export async function cancelOnAbort<Answer>(
  answer: Promise<Answer>,
  signal: AbortSignal,
  cancel: () => Promise<unknown>,
): Promise<Answer> {
  // The call may have ended before the host hears of this.
  const stop = () => void cancel().catch(() => {});
  if (signal.aborted) stop();
  else signal.addEventListener('abort', stop, { once: true });
  try {
    return await answer;
  } finally {
    signal.removeEventListener('abort', stop);
  }
}
