import type { KnownMemories } from './kinds/memory/memoryKind.ts';
import type { FailureWording } from './runFailure.ts';
import type { FeedRow } from './feedRow.ts';
import type { FlowRow } from './kinds/flow/flowKind.ts';
import type { OpCardBuilder } from './kinds/opCard.ts';

export type { KnownMemories, UsedMemory } from './kinds/memory/memoryKind.ts';

/** What rows are made with, beside messages and events. */
export interface FeedContext {
  threadId: string;
  wording: FeedWording;
  cards: OpCardBuilder;
  memories: KnownMemories;
  /** What the artefacts are called that were made here, by their id. */
  artifactTitles: Map<string, string>;
}

/** The rows of one thread, for whoever makes and changes them. */
export interface FeedAccessor {
  get(feedKey: string): FeedRow | undefined;
  /** Puts the row under its feed key. */
  upsert(row: FeedRow): void;
  remove(feedKey: string): void;
}

/** The same, with a look at all of them. */
export interface FeedRows extends FeedAccessor {
  all(): Iterable<FeedRow>;
}

/** The sentences that rows are told with, in the language in use. */
export interface FeedWording extends FailureWording {
  /** What an event says to the person; null for one without a sentence of its own. */
  eventSentence(eventType: string, payload: Readonly<Record<string, unknown>>): string | null;
  /** What a step without a tool does: "Thought for 4.2 s". Null for a step that is told by its title. */
  stepTitle(step: FlowRow): string | null;
  /** What a finished call did: the verb, and what it was about. */
  callSentence(toolName: string, toolArgs: Readonly<Record<string, unknown>> | undefined): string;
}
