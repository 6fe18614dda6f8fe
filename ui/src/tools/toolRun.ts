import { getContext, setContext } from 'svelte';

const KEY = '@dovrane/ui:tool-run';

/** Tells everything below that it is drawn as part of a run. */
export function enterToolRun(): void {
  setContext(KEY, true);
}

export function inToolRun(): boolean {
  return getContext<true | undefined>(KEY) ?? false;
}
