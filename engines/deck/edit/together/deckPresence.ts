import * as v from 'valibot';
import { openPresence, type Presence } from '../../../together/presence.ts';

/** What others see of somebody in a deck: the slide, and the caret where there is one. */
const seat = v.object({
  name: v.string(),
  color: v.pipe(v.string(), v.regex(/^#[0-9a-f]{6}$/i)),
  /** The person's own id; several pages can be one person's. */
  id: v.optional(v.string()),
  kind: v.optional(v.literal('agent')),
  /** The key of the slide. */
  slide: v.string(),
  /** As `cursorAnchor` gives it, in letters. */
  caret: v.optional(v.string()),
});

export type DeckSeat = v.InferOutput<typeof seat>;

export const anchorToText = (anchor: Uint8Array): string => new TextDecoder().decode(anchor);
export const anchorFromText = (text: string): Uint8Array => new TextEncoder().encode(text);

export interface DeckPresence extends Presence<DeckSeat> {
  /** Answers the message that tells it to the others. */
  set(state: DeckSeat | undefined): Uint8Array;
  /** Whether what others see has changed. */
  take(message: Uint8Array): boolean;
}

export function openDeckPresence(
  peer: bigint,
  send: (message: Uint8Array) => void = () => {},
): DeckPresence {
  let last: Uint8Array = new Uint8Array();
  const presence = openPresence<DeckSeat>({
    peer,
    send(message) {
      last = message;
      send(message);
    },
    read: (state) => (v.is(seat, state) ? state : undefined),
  });
  let changes = 0;
  presence.onChange(() => (changes += 1));
  return {
    ...presence,
    set(state) {
      presence.set(state);
      return last;
    },
    take(message) {
      const before = changes;
      presence.take(message);
      return changes > before;
    },
  };
}
