import { getContext, setContext } from 'svelte';

const KEY = Symbol('dovrane-overlay');

/** Tells everything beneath the caller that it stands in a dialog or drawer. */
export function markOverlay(): void {
  setContext(KEY, true);
}

/** Inside a dialog or drawer: what stands there does not speak for the page. */
export function insideOverlay(): boolean {
  return getContext<true | undefined>(KEY) ?? false;
}
