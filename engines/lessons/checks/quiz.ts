import type { FlowProps } from '../flow/blocks.ts';
import { countRight } from './choice.ts';
import { ownNames } from './ownNames.ts';

// A quiz draws its questions anew for every attempt, and judges those that were drawn.

export type QuizRecord = FlowProps<'quiz'>;
type Question = QuizRecord['questions'][number];

export interface DrawnQuestion extends Question {
  /** The places of its options, in the order in which they are shown. */
  order: readonly number[];
}

/** By the ids of questions: the places of the chosen options, first the one that was chosen first. */
export type Selections = ReadonlyMap<string, readonly number[]>;

export interface QuizResult {
  score: number;
  maxScore: number;
  /** From 0 to 1. */
  scaled: number;
  passed: boolean;
}

export function drawQuestions(quiz: QuizRecord): DrawnQuestion[] {
  const { questions, shuffleQuestions, shuffleOptions, poolSize } = quiz;
  const ids = ownNames(questions.map(({ id }) => id));
  const bank = questions.map((question, at) => ({ ...question, id: ids[at] ?? question.id }));
  const drawn = shuffleQuestions ? dealt(bank) : bank;
  return (poolSize > 0 ? drawn.slice(0, poolSize) : drawn).map((question) => {
    const order = [...question.options.keys()];
    return { ...question, order: shuffleOptions ? dealt(order) : order };
  });
}

/** Every order is as likely as any other. */
function dealt<Item>(items: readonly Item[]): Item[] {
  const all = [...items];
  for (let last = all.length - 1; last > 0; last -= 1) {
    const other = Math.floor(Math.random() * (last + 1));
    const taken = all.splice(other, 1, ...all.slice(last, last + 1));
    all.splice(last, 1, ...taken);
  }
  return all;
}

/** All that is right is chosen, and nothing else. */
export const isRightAnswer = ({ options }: Question, chosen: readonly number[] = []): boolean =>
  chosen.length === countRight(options) && chosen.every((place) => options[place]?.correct);

export function scoreQuiz(
  questions: readonly DrawnQuestion[],
  selections: Selections,
  passingScore: number,
): QuizResult {
  const right = questions.filter((question) =>
    isRightAnswer(question, selections.get(question.id)),
  );
  const [score, maxScore] = [pointsOf(right), pointsOf(questions)];
  const scaled = maxScore > 0 ? score / maxScore : 0;
  return { score, maxScore, scaled, passed: scaled >= passingScore };
}

/** Without what binary fractions add: three times 0.1 is 0.3. */
const pointsOf = (questions: readonly Question[]) =>
  Number(questions.reduce((sum, { points }) => sum + points, 0).toFixed(6));

export type OptionState = 'right' | 'missed' | 'wrong' | 'none';

export function optionState(isCorrect: boolean, isChosen: boolean): OptionState {
  if (isCorrect) return isChosen ? 'right' : 'missed';
  return isChosen ? 'wrong' : 'none';
}

/** The options in their order; what became of each, and what is said of it, only once it is judged. */
export const shownOptions = (
  { options, order }: DrawnQuestion,
  chosen: readonly number[],
  isJudged: boolean,
) =>
  order.flatMap((place) => {
    const option = options[place];
    if (!option) return [];
    const { text, correct, feedback } = option;
    const state = isJudged ? optionState(correct, chosen.includes(place)) : 'none';
    return [{ place, text, state, feedback: isJudged ? feedback : '' }];
  });
