import { isTold } from '#lib/bridge/live/hub.ts';

type Visibility = Pick<Document, 'hidden' | 'addEventListener' | 'removeEventListener'>;

/** What stands in for the page, where it is not the page itself. */
export interface PollingOptions {
  document?: Visibility;
  setInterval?: typeof globalThis.setInterval;
  clearInterval?: typeof globalThis.clearInterval;
}

/**
 * Calls `run` every `period` milliseconds, except while the page is hidden; a person who comes back
 * to it gets a call at once. Answers the function that ends it.
 */
export function pollWhileVisible(
  run: () => void,
  period: number,
  {
    document: page = document,
    setInterval = globalThis.setInterval,
    clearInterval = globalThis.clearInterval,
  }: PollingOptions = {},
): () => void {
  let timer: ReturnType<typeof setInterval> | null = page.hidden ? null : setInterval(run, period);

  function stop() {
    if (timer !== null) clearInterval(timer);
    timer = null;
  }
  function follow() {
    if (page.hidden) {
      stop();
    } else if (timer === null) {
      timer = setInterval(run, period);
      run();
    }
  }

  page.addEventListener('visibilitychange', follow);
  return () => {
    page.removeEventListener('visibilitychange', follow);
    stop();
  };
}

/** Polls only for what the live stream does not tell by itself. */
export function pollUnlessLive(
  topic: Parameters<typeof isTold>[0],
  run: () => void,
  period: number,
  options?: PollingOptions,
): () => void {
  return pollWhileVisible(() => isTold(topic) || run(), period, options);
}

/** Calls `run` now, or once the person looks at the page. Answers the function that calls it off. */
export function runWhenVisible(
  run: () => void,
  { document: page = document }: Pick<PollingOptions, 'document'> = {},
): () => void {
  if (!page.hidden) {
    run();
    return () => {};
  }
  const cancel = () => page.removeEventListener('visibilitychange', follow);
  function follow() {
    if (page.hidden) return;
    cancel();
    run();
  }
  page.addEventListener('visibilitychange', follow);
  return cancel;
}
