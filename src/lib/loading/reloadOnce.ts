export type ReloadRefusal = 'no-page' | 'unsaved-work' | 'already-reloaded';

export interface ReloadOptions {
  /** Names the versions that the page runs; new ones allow one more reload. */
  buildId: string;
  hasUnsavedWork: () => boolean;
  reason?: string;
  reload?: (() => void) | undefined;
  storage?: Pick<Storage, 'getItem' | 'setItem'> | undefined;
}

/** The reloads that this page has begun; a tab whose storage is refused has only these. */
const begun = new Set<string>();

/**
 * Reloads the page, once for each reason and build in a tab, and never over unsaved work. Answers why
 * it did not, or null.
 */
export function reloadOnce({
  buildId,
  hasUnsavedWork,
  reason = 'engine',
  reload = typeof location === 'undefined' ? undefined : () => location.reload(),
  storage = tabStorage(),
}: ReloadOptions): ReloadRefusal | null {
  if (!reload) return 'no-page';
  if (hasUnsavedWork()) return 'unsaved-work';
  const mark = `dovrane.reloaded.${reason}.${buildId}`;
  if (begun.has(mark) || attempt(() => storage?.getItem(mark))) return 'already-reloaded';
  // First the mark: a page that comes back no better must not reload for ever.
  begun.add(mark);
  attempt(() => storage?.setItem(mark, String(Date.now())));
  attempt(reload);
  return null;
}

/** Reloads when the service says that an engine of the page is outdated. Answers how to stop. */
export function reloadOnEngineOutdated({
  onRefused,
  ...options
}: ReloadOptions & { onRefused?: (refusal: ReloadRefusal) => void }): () => void {
  if (typeof window === 'undefined') return () => {};
  const listen = () => {
    const refusal = reloadOnce(options);
    if (refusal) onRefused?.(refusal);
  };
  window.addEventListener('dovrane:engine-outdated', listen);
  return () => window.removeEventListener('dovrane:engine-outdated', listen);
}

function tabStorage(): Storage | undefined {
  return attempt(() => (typeof sessionStorage === 'undefined' ? undefined : sessionStorage));
}

/** Storage may be refused, and a page may be leaving already; neither is worth a failure here. */
function attempt<Result>(act: () => Result): Result | undefined {
  try {
    return act();
  } catch {
    return undefined;
  }
}
