import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import * as v from 'valibot';
import type { AgentCall, CalledAgent } from '../../area/agentCall.ts';
import { recordKind } from '../../common/records.ts';
import type { Service } from '../../common/service.ts';
import { skillsOff } from '../../skills/skills.ts';
import { newThread, threads } from '../../threads/threads.ts';
import { coachSkill } from './coachSkill.ts';

/** The one conversation in which a person's coach answers. */
const coaches = recordKind('coach', v.object({ threadId: v.string() }), () => []);
const ONE = 'coach';

/** In every language. */
const TITLE = 'Coach';

/** Who has switched the skill off wants none. */
export const hasCoach = (service: Service, accountId: string): boolean =>
  service.handedIn.some(({ callAgent }) => callAgent !== undefined) &&
  !skillsOff(service, accountId).has(coachSkill.id);

export function coachThread(service: Service, accountId: string): string | undefined {
  const threadId = coaches.find(service, accountId, ONE)?.data.threadId;
  return threadId && threads.find(service, accountId, threadId) ? threadId : undefined;
}

/** Says something to the coach, who answers in their conversation; undefined when there is none. */
export function callCoach(
  service: Service,
  accountId: string,
  said: { words: string; goal: PersonalGoal | undefined; plays?: AgentCall['plays'] },
): CalledAgent | undefined {
  if (!hasCoach(service, accountId)) return undefined;
  const { words, goal, plays } = said;
  const caller = service.handedIn.find(({ callAgent }) => callAgent !== undefined);
  return service.database.transaction(() =>
    caller?.callAgent?.({
      accountId,
      // It exists before the coach begins, who finds the tools for goals in it.
      threadId: coachThread(service, accountId) ?? beginThread(service, accountId),
      title: TITLE,
      name: goal?.title,
      words,
      ambient: goal
        ? `The person speaks to you as their coach, about their goal “${goal.title}”. Its id is ${goal.id}.`
        : '',
      metadata: goal ? { goalId: goal.id } : {},
      plays,
    }),
  );
}

function beginThread(service: Service, accountId: string): string {
  const thread = { ...newThread(service.clock.now(), null), title: TITLE };
  const { id: threadId } = threads.create(service, accountId, thread);
  coaches.put(service, accountId, ONE, { threadId });
  return threadId;
}
