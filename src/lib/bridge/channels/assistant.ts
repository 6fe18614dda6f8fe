import { route } from './route.ts';

/** Stands for the person's own assistant, whoever that is. */
export const AUTO_AGENT = 'auto';

/** Why a chat is refused when the person has no assistant; an ordinary thread then does it. */
export const NO_ROLE = 'no_role';

/** The service answers with the thread in which the assistant will answer, not with the answer. */
export const AGENT_CHAT_HEADERS = { Prefer: 'respond-async' };

export interface AssistantRequest {
  message: string;
  /** What the message is about. */
  goalId?: string;
}

export interface AssistantAnswer {
  dovrane: { threadId: string; runId?: string };
}

export const assistantRoutes = {
  /** Refused as a conflict with the reason `NO_ROLE` to a person who has no assistant. */
  'assistant:chat': route<AssistantRequest, AssistantAnswer>()({
    method: 'POST',
    address: '/v1/agents/:agentId/chat/completions',
    params: (_, { assistantId }) => ({ agentId: assistantId ?? AUTO_AGENT }),
    headers: () => AGENT_CHAT_HEADERS,
    body: agentChatBody,
    enveloped: true,
  }),
};

export function agentChatBody({ message, goalId }: AssistantRequest) {
  return {
    messages: [{ role: 'user', content: typeof message === 'string' ? message : '' }],
    ...(goalId && { context: { goalId } }),
  };
}
