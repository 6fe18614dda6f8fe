import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { opCardBuilder } from '#lib/runs/opCards.ts';
import type { FeedContext } from '#lib/runs/feedContext.ts';
import { feedWording } from '#lib/runs/feedWording.ts';

const t: Translate = (key, ...params) => textIn('fr', key, ...params);

export const context: FeedContext = {
  threadId: 'thread',
  memories: new Map(),
  artifactTitles: new Map(),
  cards: opCardBuilder(t),
  wording: feedWording(t, 'fr', () => 'Europe/Zurich'),
};
