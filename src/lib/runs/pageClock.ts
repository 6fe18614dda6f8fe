import { createSubscriber } from 'svelte/reactivity';
import { serverClock } from '#lib/bridge/live/hub.ts';

/** The service's time; what reads it in a component is reckoned again each second. */
export const currentSecond = ticking(1_000);
/** The same, four times a second: for what is about to show. */
export const currentQuarter = ticking(250);

/** One timer serves all its readers, and stands still while there is none. */
function ticking(ms: number): () => number {
  const subscribe = createSubscriber((update) => {
    const timer = setInterval(update, ms);
    return () => clearInterval(timer);
  });
  return () => {
    subscribe();
    return serverClock.now(Date.now());
  };
}
