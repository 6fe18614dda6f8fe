import type { GoalArea } from '@dovrane/engines/goals/contract.ts';
import type { IconSource } from '@dovrane/ui/glyphs/icon.ts';
import { coins, goal, home, lesson, life, people, project } from '@dovrane/ui/icons/roles.ts';

/** What stands for the area of a goal, in the colour `--goal-<area>`. */
export const GOAL_ICONS: Readonly<Record<GoalArea, IconSource>> = {
  health: life,
  money: coins,
  work: project,
  learning: lesson,
  people,
  home,
  other: goal,
};
