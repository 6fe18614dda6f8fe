import { tick, untrack } from 'svelte';

/** The header of a lesson stands over so many pixels of it. */
const HEADER = 64;

/**
 * When a check shows something else, the button that was pressed is gone. Whoever was in it goes on at the new place, and sees
 * its beginning. Those who are elsewhere stay there.
 */
export function followFocus(
  shown: () => string,
  from: () => HTMLElement | undefined,
  to: () => HTMLElement | null | undefined,
): void {
  let last = untrack(shown);
  $effect.pre(() => {
    const now = shown();
    if (now === last) return;
    last = now;
    // Asked for before the page changes.
    if (from()?.contains(document.activeElement)) void move();
  });

  async function move() {
    await tick();
    const place = to();
    place?.focus({ preventScroll: true });
    if (place && place.getBoundingClientRect().top < HEADER) place.scrollIntoView();
  }
}
