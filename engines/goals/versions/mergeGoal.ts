import type { LaidOutGoal } from './layOut.ts';
import { isSame } from './plans.ts';

/** The goal itself under another version: what the person has written themselves stays, member by member. */
export function mergeGoal(mine: LaidOutGoal, from: LaidOutGoal, to: LaidOutGoal): LaidOutGoal {
  const pick = <Member extends keyof LaidOutGoal>(member: Member) =>
    (isSame(mine[member], from[member]) ? to : mine)[member];
  const [detail, target] = [pick('detail'), pick('target')];
  return {
    title: pick('title'),
    category: pick('category'),
    deadline: pick('deadline'),
    ...(detail !== undefined && { detail }),
    ...(target !== undefined && { target }),
  };
}
