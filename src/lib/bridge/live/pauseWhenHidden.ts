/*
 * Turns the page's visibility and the device's connection into calls on a reader. Going offline
 * pauses at once, being hidden pauses after a delay, and the reader goes on when the page is shown
 * online or the connection returns, unless a hidden page has to wait to be shown.
 */
import { PAGE_CLOCK, type Timer } from './clock.ts';
import { isOffline } from './online.ts';
import type { LiveStreamReader } from './reader.ts';

type Pausable = Pick<LiveStreamReader, 'pause' | 'resume' | 'nudge'>;

/**
 * Pauses a reader while the device is offline and, when a time is given, once the page has been
 * hidden for that long; gives a remover.
 */
export function pauseWhenHidden(reader: Pausable, hiddenPauseMs?: number): () => void {
  if (typeof document === 'undefined' || typeof window === 'undefined') return () => {};
  let timer: Timer | undefined;

  document.addEventListener('visibilitychange', visibilityChanged);
  window.addEventListener('online', cameOnline);
  window.addEventListener('offline', pause);
  // A page may begin hidden or offline, and no event would tell of that.
  if (document.hidden) startTimer();
  if (isOffline()) pause();

  return () => {
    document.removeEventListener('visibilitychange', visibilityChanged);
    window.removeEventListener('online', cameOnline);
    window.removeEventListener('offline', pause);
    stopTimer();
  };

  function visibilityChanged() {
    if (document.hidden) {
      startTimer();
      return;
    }
    stopTimer();
    if (!isOffline()) goOn();
  }

  function cameOnline() {
    if (hiddenPauseMs === undefined || !document.hidden) goOn();
  }

  function startTimer() {
    // A timer that is already running is kept, so a repeated event does not put off the pause.
    if (hiddenPauseMs !== undefined) timer ??= PAGE_CLOCK.setTimeout(pause, hiddenPauseMs);
  }

  function stopTimer() {
    PAGE_CLOCK.clearTimeout(timer);
    timer = undefined;
  }

  function goOn() {
    // Resuming comes first, because a nudge does not connect a paused reader.
    reader.resume();
    reader.nudge();
  }

  function pause() {
    reader.pause();
  }
}
