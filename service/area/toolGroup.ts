import type { MessageAttachment } from '#lib/bridge/channels/messageAttachment.ts';
import type { Artifact } from '../artifacts/artifacts.ts';
import type { Service } from '../common/service.ts';
import type { Workspace } from '../threads/threadFiles.ts';
import type { Tool } from './tool.ts';

/**
 * Tools that join a conversation together. A model is told of few tools at first and of these groups in a line each,
 * and asks for one by its name.
 */
export interface ToolGroup {
  /** What they work on: "presentations". */
  name: string;
  /** What they do with it: "make, read and change them". */
  does: string;
  /** Whether the person has anything that they work on; no model is told of them otherwise. */
  isFor?(service: Service, accountId: string): boolean;
  /**
   * Whether something that lies there needs them, so that they join before the model is asked. What is of a kind that
   * the area hands in beside them does so anyway.
   */
  joinsFor?(service: Service, lying: Lying): boolean;
}

/** Tools of others, which one person has connected and nobody else has. */
export interface OwnToolGroup extends ToolGroup {
  tools: Readonly<Record<string, Tool>>;
}

/** What lies there when somebody says something to an agent. */
export interface Lying {
  place: Workspace;
  /** What came with the words. */
  attachments?: readonly MessageAttachment[] | undefined;
  /** What is open beside the conversation, or was commented on. */
  artifact?: Artifact | undefined;
  /** The agent was called in a comment, where it also answers. */
  isComment?: boolean;
}
