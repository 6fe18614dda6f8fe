import * as v from 'valibot';
import { liveEvent } from '#lib/bridge/live/areaEvents.ts';

export const revisionEvents = {
  /** Somebody has answered a card, or a deck was changed: with what both tabs count now. */
  'revision.changed': liveEvent({
    schema: v.object({
      count: v.number(),
      checkpoints: v.number(),
      deckId: v.optional(v.string()),
    }),
  }),
};
