import type { KnownMemories } from '../eventRows/memoryRows.ts';
import type { FeedWording } from '../rules/feedWording.ts';
import type { OpCardBuilder } from '../rules/opCard.ts';

/** What rows are made with, beside messages and events. */
export interface FeedContext {
  threadId: string;
  wording: FeedWording;
  cards: OpCardBuilder;
  memories: KnownMemories;
}
