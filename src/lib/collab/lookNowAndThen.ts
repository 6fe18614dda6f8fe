import type { SharedDocument } from '@dovrane/engines/together/document.ts';

const PAUSE_MS = 400;

/** For what takes a while to find out: looks soon after a change, once for all that come until then. */
export function lookNowAndThen(document: SharedDocument, look: () => void): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const stop = document.onChange(() => {
    timer ??= setTimeout(() => {
      timer = undefined;
      look();
    }, PAUSE_MS);
  });
  return () => {
    stop();
    clearTimeout(timer);
  };
}
