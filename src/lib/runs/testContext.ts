import type { Translate } from '#lib/core/texts/dictionary.ts';
import { textIn } from '#lib/core/texts/lookup.ts';
import { opCardBuilder } from './opCards.ts';
import type { FeedContext } from './feedContext.ts';
import { feedWording } from './feedWording.ts';

const t: Translate = (key, ...params) => textIn('en', key, ...params);

/** What tests make rows with; without a dictionary every text is its key. */
export const testContext: FeedContext = {
  threadId: 'thread',
  memories: new Map([['tea', { key: 'tea', id: 'm1', name: 'Likes tea' }]]),
  artifactTitles: new Map(),
  cards: opCardBuilder(t),
  wording: feedWording(t, 'en', () => 'UTC'),
};
