import { readProps } from '@dovrane/engines/lessons/flow/blocks.ts';
import { recordIn, textIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { BlockJson } from '@dovrane/engines/lessons/together/flow.ts';

/** What a question counts: 1 unless it says something else. */
export const pointsIn = (question: Stored): number => readProps('mcq', question).points;

/** What can be reached. Nothing where it depends on the questions that somebody happens to get. */
export function pointsOf({ type, props }: BlockJson): number | undefined {
  if (type !== 'quiz') return pointsIn(recordIn(props));
  const { questions, poolSize } = readProps('quiz', props);
  if (poolSize > 0 && poolSize < questions.length) return undefined;
  return questions.reduce((sum, { points }) => sum + points, 0);
}

/** What learners read after an answer, or at the end of a quiz. */
export function feedbackOf({ type, props }: BlockJson): { right: string; wrong: string } {
  const said = recordIn(props);
  const [right, wrong] =
    type === 'quiz'
      ? [said['feedbackPass'], said['feedbackFail']]
      : [said['feedbackCorrect'], said['feedbackIncorrect']];
  return { right: textIn(right).trim(), wrong: textIn(wrong).trim() };
}
