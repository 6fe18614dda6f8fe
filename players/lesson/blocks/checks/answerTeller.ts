import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { getBlockContext } from '../../context/blockContext.ts';
import { reportInteraction } from '../../context/reportInteraction.ts';

interface Told {
  type: string;
  correct: boolean;
  answer: Stored;
  objectiveId: string;
  points: number;
}

/** Tells the player what somebody has answered. Blocks that an editor draws by themselves keep it to themselves. */
export function answerTeller(): (told: Told) => void {
  const place = getBlockContext();
  return ({ type, correct, answer, objectiveId, points }) => {
    if (place.inert) return;
    const { sectionIndex, blockIndex } = place;
    const payload = {
      ...answer,
      objectiveId: objectiveId || undefined,
      points: correct ? points : 0,
      maxPoints: points,
    };
    reportInteraction({ type, sectionIndex, blockIndex, correct, payload });
  };
}
