import { untrack } from 'svelte';

/** Calls `then` whenever the key is another one than before. An editor changes a block while it is drawn. */
export function whenOther(key: () => string, then: () => void): void {
  let last = untrack(key);
  $effect.pre(() => {
    const now = key();
    if (now === last) return;
    last = now;
    untrack(then);
  });
}
