import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';
import { DEP_CHECKPOINTS, depDeck, DEP_REVISION } from '#lib/core/loadKeys.ts';

export const revisionEvents = {
  /**
   * Somebody has answered a card, or a deck was changed: with what both tabs count now. An answer makes no page stale, or each
   * would have them all read again.
   */
  'revision.changed': liveEvent({
    schema: v.object({
      count: v.number(),
      checkpoints: v.number(),
      deckId: v.optional(v.string()),
    }),
    stale: ({ deckId }) =>
      deckId === undefined ? [] : [depDeck(deckId), DEP_REVISION, DEP_CHECKPOINTS],
  }),
};
