const CHECK_PERIOD_MS = 30_000;

/** True only when the platform says so: a device that does not tell counts as online. */
export function isOffline(): boolean {
  return typeof navigator !== 'undefined' && navigator.onLine === false;
}

/** Runs the callback once, now or when the device is online again; gives a canceller. */
export function whenOnline(callback: () => void, checkPeriodMs = CHECK_PERIOD_MS): () => void {
  if (!isOffline()) {
    callback();
    return () => {};
  }
  if (typeof window === 'undefined') return () => {};
  // Some devices come back without the event, so it is also checked now and then.
  const timer = setInterval(check, checkPeriodMs);
  window.addEventListener('online', check);
  return cancel;

  function check() {
    if (isOffline()) return;
    cancel();
    callback();
  }

  function cancel() {
    clearInterval(timer);
    window.removeEventListener('online', check);
  }
}
