import { getContext, setContext } from 'svelte';

const KEY = Symbol('cancel label');

/** Called in a layout: how confirmations below it name the way back. */
export function setCancelLabel(label: () => string): void {
  setContext(KEY, label);
}

export function getCancelLabel(): (() => string) | undefined {
  return getContext(KEY);
}
