import { goto } from '$app/navigation';
import { untrack } from 'svelte';

/** A value of the page that its address carries too. */
export interface QueryBinding {
  param: string;
  get: () => string;
  set: (value: string) => void;
  /** The value that is not written. */
  fallback: string;
  /** Whether a value from the address can be taken. */
  accepts?: (value: string) => boolean;
}

/**
 * Takes values from the address once, then writes every change of them back into it. Nothing is
 * loaded again for that. To be called while a component is being made.
 */
export function syncQueryParams(bindings: readonly QueryBinding[]): void {
  let taken = false;
  $effect(() => {
    const values = bindings.map(({ get }) => get());
    untrack(() => {
      if (taken) write(bindings, values);
      else take(bindings);
      taken = true;
    });
  });
}

function take(bindings: readonly QueryBinding[]): void {
  const query = new URLSearchParams(location.search);
  for (const { param, set, accepts = () => true } of bindings) {
    const value = query.get(param);
    if (value !== null && accepts(value)) set(value);
  }
}

function write(bindings: readonly QueryBinding[], values: readonly string[]): void {
  const query = new URLSearchParams(location.search);
  for (const [index, { param, fallback }] of bindings.entries()) {
    const value = values[index] ?? fallback;
    if (value === fallback) query.delete(param);
    else query.set(param, value);
  }
  const address = query.size > 0 ? `?${query}` : location.pathname;
  void goto(address, { shallow: true, replace: true });
}
