import { failureMessage } from '#lib/bridge/failures/failure.ts';
import type { RouteBridge } from '#lib/bridge/loads/loadBridge.ts';
import type { StateSlot } from '#lib/core/stateSlot.svelte.ts';

/** Something that is read in the one wave of the start, without which the page can stand. */
export interface PageReading<Answer = unknown> {
  /** Null where this build does not serve it. Whatever channel several readings ask, it is called once. */
  read(bridge: RouteBridge): Promise<Answer | null>;
}

/**
 * A reading that fills a slot, and is left alone from then on. After a failure a later load reads again;
 * an answer that is late goes into the slot when it comes.
 */
export interface StartReading<Answer = unknown, Held = Answer> extends PageReading<Answer> {
  slot: StateSlot<Held>;
  /** What the slot holds of an answer; needed where that is not the answer itself. */
  held?(answer: Answer): Held;
}

/** The answer of a reading whose failure is told to the person. */
export type Outcome<Value> = { value: Value } | { error: string };

export async function outcomeOf<Value>(answer: Promise<Value>): Promise<Outcome<Value>> {
  try {
    return { value: await answer };
  } catch (failure) {
    return { error: failureMessage(failure) || String(failure) };
  }
}

/** Starts something that goes on for as long as the page lives; may answer how to stop it. */
export type Follower = () => (() => void) | void;
