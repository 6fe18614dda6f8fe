import { createSubscriber } from 'svelte/reactivity';

const TICK_MS = 30_000;

const subscribe = createSubscriber((update) => {
  const timer = setInterval(update, TICK_MS);
  // A hidden page's timers sleep, so ages would be stale when the person comes back.
  document.addEventListener('visibilitychange', update);
  return () => {
    clearInterval(timer);
    document.removeEventListener('visibilitychange', update);
  };
});

/** The current time; what reads it in a component is reckoned again as time passes. */
export function currentTime(): number {
  subscribe();
  return Date.now();
}
