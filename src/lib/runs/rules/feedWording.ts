import type { FailureWording } from './failureWording.ts';
import type { FlowRow } from './feedRow.ts';

/** The sentences that rows are told with, in the language in use. */
export interface FeedWording extends FailureWording {
  /** What an event says to the person; null for one without a sentence of its own. */
  eventSentence(eventType: string, payload: Readonly<Record<string, unknown>>): string | null;
  /** What a step without a tool does: "Thought for 4.2 s". Null for a step that is told by its title. */
  stepTitle(step: FlowRow): string | null;
  /** What a finished call did: the verb, and what it was about. */
  callSentence(toolName: string, toolArgs: Readonly<Record<string, unknown>> | undefined): string;
}
