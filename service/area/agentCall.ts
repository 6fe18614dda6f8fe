import type { Known } from './scenario.ts';

/** What somebody asks of an agent elsewhere than in a conversation, such as in a comment. */
export interface AgentCall {
  accountId: string;
  /** The conversation in which the agent works; begun with this title when there is none. */
  threadId: string | undefined;
  title: string;
  /** What the work is called in notices; else the beginning of the words. */
  name?: string | undefined;
  /** As the person has said it. */
  words: string;
  /** Where they said it, for a model. */
  ambient: string;
  /** The artefact that they said it in, if any: the agent may change it, whoever it belongs to. */
  calledIn?: string;
  /** What the conversation keeps beside the words. */
  metadata: Record<string, unknown>;
  /** It is a planned run: nobody reads along, and what can wait begins after all that people ask themselves. */
  task?: { isWatch: boolean; canWait: boolean };
  /** How an agent without a model goes about it: the name of an example, and what that has to know. Else the words decide. */
  plays?: { scenario: string; known: Known } | undefined;
}

export interface CalledAgent {
  threadId: string;
  runId: string;
}
