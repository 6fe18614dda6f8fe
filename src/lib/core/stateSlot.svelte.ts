import { untrack } from 'svelte';

/** A value that the whole page shares, and that a load need not fetch again once it is known. */
export interface StateSlot<Value> {
  /** Says what the slot holds, for a person who looks into a running page. */
  readonly name: string;
  /** The value; what reads it is drawn again when it changes. */
  get(): Value;
  /** Whether somebody has filled the slot. */
  readonly known: boolean;
  set(value: Value): void;
  /** As `set`, for a load that fills the slot with what it fetched. */
  seed(value: Value): void;
  /** Empties the slot: its first value is back, and the next load fetches again. */
  reset(): void;
}

export interface StateSlotOptions<Value> {
  /** Joins what is held with what comes in; without it, the new value takes the place of the old. */
  merge?(current: Value, incoming: Value): Value;
}

export function createStateSlot<Value>(
  name: string,
  initial: Value,
  { merge }: StateSlotOptions<Value> = {},
): StateSlot<Value> {
  let value = $state.raw(initial);
  let known = $state(false);

  function set(incoming: Value) {
    // Untracked: an effect that fills a slot must not wait for the same slot.
    value = merge
      ? merge(
          untrack(() => value),
          incoming,
        )
      : incoming;
    known = true;
  }

  return {
    name,
    get: () => value,
    get known() {
      return known;
    },
    set,
    seed: set,
    reset() {
      value = initial;
      known = false;
    },
  };
}
