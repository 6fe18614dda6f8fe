import type { AgentCall, CalledAgent } from '../area/agentCall.ts';
import type { Service } from '../common/service.ts';
import { newThread, threads } from '../threads/threads.ts';
import type { Agents } from './agents.ts';
import { answerLocale, tierOf } from './runRequest.ts';

/** Puts agents to work that are called elsewhere than in a conversation. They answer in one all the same. */
export function agentCaller(service: Service, agents: Agents) {
  return ({
    accountId,
    title,
    name,
    words,
    ambient,
    calledIn,
    metadata,
    task,
    plays,
    ...call
  }: AgentCall) => {
    const account = service.accounts.find(accountId);
    if (!account) return undefined;
    return service.database.transaction((): CalledAgent => {
      const begin = () => ({ ...newThread(service.clock.now(), null), title });
      const threadId = call.threadId ?? threads.create(service, accountId, begin()).id;
      const { id: runId } = agents.start({
        accountId,
        threadId,
        name,
        objective: words,
        locale: answerLocale(service, account, undefined),
        attachments: [],
        tier: tierOf(service, accountId, undefined),
        ambient,
        calledIn,
        metadata,
        task,
        plays,
      });
      return { threadId, runId };
    });
  };
}
