import { isDesktop } from '#lib/core/platform.ts';

const guards = new Set<() => boolean>();
let prompting = false;

/**
 * Has the browser ask before it leaves the page while `wouldLose` says that something would be lost.
 * Answers how to stop.
 */
export function guardUnsaved(wouldLose: () => boolean): () => void {
  // Each guard stands for itself, also when one function is given twice.
  const guard = () => wouldLose();
  guards.add(guard);
  promptBeforeLeaving();
  return () => guards.delete(guard);
}

/** Whether leaving the page now would lose something. */
export function hasUnsavedWork(): boolean {
  return Array.from(guards).some((wouldLose) => wouldLose());
}

/** Nobody can save it any more: the person is signed out. What they typed holds nobody up. */
export function forgetUnsavedWork(): void {
  guards.clear();
}

/** The desktop shell asks by itself. */
function promptBeforeLeaving(): void {
  if (prompting || isDesktop || typeof window === 'undefined') return;
  prompting = true;
  window.addEventListener('beforeunload', (event) => {
    if (hasUnsavedWork()) event.preventDefault();
  });
}
