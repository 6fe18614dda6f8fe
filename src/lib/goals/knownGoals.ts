import type { PersonalGoal } from '@dovrane/engines/goals/records.ts';
import { toBridgeError } from '#lib/bridge/failures/bridgeError.ts';
import { keptAnswer } from '#lib/loading/keptAnswer.ts';

/** All goals with how far each is, for pages that show them beside other things. They hang on the day. */
export const knownGoals = keptAnswer<PersonalGoal[]>(
  ['goal.changed', 'revision.changed'],
  async (bridge) => {
    const answer = await bridge.invoke('personalGoals:list', {});
    if (!answer.ok) throw toBridgeError(answer.error);
    return answer.data;
  },
);
