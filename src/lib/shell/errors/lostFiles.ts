import type { HandleClientError } from '@sveltejs/kit/hooks';

/** Why files of the client did not come. */
const failures = new WeakSet<Error>();

/** Remembers the failures of files, which look like any other error once a page meets them. */
export function watchFiles(): void {
  window.addEventListener('vite:preloadError', ({ payload }) => failures.add(payload));
}

/** A page whose files nobody answered is out of reach, and not broken. */
export const handleError: HandleClientError = ({ kind, error }) => {
  if (kind !== 'unknown') return undefined;
  console.error(error);
  if (!(error instanceof Error) || !failures.has(error)) return undefined;
  return {
    status: 503,
    message: 'files_unavailable',
    titleKey: 'errorPage.unavailableTitle',
    messageKey: 'errorPage.unavailableBody',
  };
};
