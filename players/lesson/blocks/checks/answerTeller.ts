import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { getBlockContext } from '../../context/blockContext.ts';
import { reportInteraction } from '../../context/reportInteraction.ts';

interface Told {
  type: string;
  correct: boolean;
  answer: Stored;
  objectiveId: string;
  /** The most that could be reached. */
  points: number;
  /** All points or none, unless it says so. */
  reached?: number;
}

/** Tells the player what somebody has answered. Blocks that an editor draws by themselves keep it to themselves. */
export function answerTeller(): (told: Told) => void {
  const place = getBlockContext();
  return ({ type, correct, answer, objectiveId, points, reached = correct ? points : 0 }) => {
    if (place.inert) return;
    const { sectionIndex, blockIndex } = place;
    const payload = {
      ...answer,
      objectiveId: objectiveId || undefined,
      points: reached,
      maxPoints: points,
    };
    reportInteraction({ type, sectionIndex, blockIndex, correct, payload });
  };
}
