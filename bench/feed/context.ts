import { textIn } from '#lib/core/texts/lookup.ts';
import { opCardBuilder } from '#lib/runs/cards/opCardBuilder.ts';
import type { FeedContext } from '#lib/runs/feed/feedContext.ts';
import type { FeedView } from '#lib/runs/folding/groupFeedRows.ts';
import type { Translate } from '#lib/runs/rules/translate.ts';
import { feedWording } from '#lib/runs/sentences/feedWording.ts';

const t: Translate = (key, ...params) => textIn('fr', key, ...params);

export const context: FeedContext = {
  threadId: 'thread',
  memories: new Map(),
  cards: opCardBuilder(t),
  wording: feedWording(t, 'fr'),
};

export const view: FeedView = {
  liveRuns: new Set(['run']),
  relaunchedRuns: new Set(),
  chosenVariants: new Map(),
  hasOlder: false,
};
