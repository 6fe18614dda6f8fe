import { createSubscriber } from 'svelte/reactivity';
import { pageZone } from '#lib/bridge/loads/zone.ts';
import { calendarDayOf } from '#lib/core/dates/calendarDay.ts';

const LOOKS_EVERY = 20_000;

/** The calendar day that it is for the person. What is drawn with it is drawn again when the next one begins. */
export function today(): string {
  follow();
  return currentDay();
}

const currentDay = () => calendarDayOf(Date.now(), pageZone());

const follow = createSubscriber((update) => {
  let known = currentDay();
  // A computer that slept over midnight tells of no hour in between.
  const timer = setInterval(() => {
    const day = currentDay();
    if (day !== known) update();
    known = day;
  }, LOOKS_EVERY);
  return () => clearInterval(timer);
});
