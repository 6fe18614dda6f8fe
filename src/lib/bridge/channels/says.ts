import type { MessageAttachment } from './messageAttachment.ts';
import { route } from './route.ts';
import type { ThreadMessage } from './threads.ts';

/** Words for an agent at work. */
export interface Say {
  /** The run's id. */
  agentId: string;
  message: string;
  /** An agent reads "inline" words after the step under way, "interrupt" ones at once. */
  priority: 'inline' | 'interrupt';
  /** A UUID of the page's making: the same words sent again are not said twice. */
  clientId: string;
  /** The draft that the words came from; it is removed with them. */
  draftEtag?: string | null;
  attachments?: MessageAttachment[];
}

/** Why words did not reach a run: they are too long, it is ending, or nobody works on it. */
export type SayObstacle = 'too_long' | 'stopping' | 'no_pod';

export type SayResult =
  { delivered: true; message: ThreadMessage } | { delivered: false; reason: SayObstacle };

export const sayRoutes = {
  'agent:say': route<Say, SayResult>()({
    method: 'POST',
    address: '/v1/run/:agentId/says',
    body: ({ message, priority, clientId, draftEtag, attachments }) => ({
      message,
      priority,
      clientId,
      draftEtag,
      attachments,
    }),
  }),
  /** Takes back words that the agent has not read; refused as a conflict once it has. */
  'agent:unsay': route<{ agentId: string; messageId: string }, object>()({
    method: 'DELETE',
    address: '/v1/run/:agentId/says/:messageId',
  }),
};
