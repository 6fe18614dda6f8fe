import * as v from 'valibot';

/** A question of a clarification. Without options, any answer will do. */
export interface Question {
  id: string;
  /** What the agent asks. */
  question: string;
  options?: readonly string[];
  /** Several options may be picked. */
  multiple?: boolean;
  required?: boolean;
}

export const answerStateSchema = v.object({
  /** In the order in which they were picked. */
  picked: v.pipe(v.array(v.string()), v.readonly()),
  /** The person gives an answer of their own. */
  other: v.boolean(),
  /** Their own answer, or all of it where there are no options. */
  text: v.string(),
});

export type QuestionAnswerState = v.InferOutput<typeof answerStateSchema>;

/** By the question's id; a question without a state has no answer yet. */
export type QuestionAnswerStates = ReadonlyMap<string, QuestionAnswerState>;

export interface QuestionAnswer {
  questionId: string;
  answer: string;
}

export const emptyAnswer: QuestionAnswerState = { picked: [], other: false, text: '' };

/** Stands between the parts of one answer. */
export const ANSWER_JOINER = ' | ';

export function pickOption(
  state: QuestionAnswerState,
  option: string,
  multiple: boolean,
): QuestionAnswerState {
  if (!multiple) return { ...state, picked: [option], other: false };
  const others = state.picked.filter((one) => one !== option);
  const wasPicked = others.length < state.picked.length;
  return { ...state, picked: wasPicked ? others : [...others, option] };
}

export function toggleOther(state: QuestionAnswerState, multiple: boolean): QuestionAnswerState {
  return multiple ? { ...state, other: !state.other } : { ...state, picked: [], other: true };
}

export function answerText(question: Question, { picked, other, text }: QuestionAnswerState) {
  const own = text.trim();
  if (!hasOptions(question)) return own;
  return (other && own !== '' ? [...picked, own] : picked).join(ANSWER_JOINER);
}

export function answerReady(question: Question, state: QuestionAnswerState): boolean {
  if (hasOptions(question) && state.other && state.text.trim() === '') return false;
  return !question.required || answerText(question, state) !== '';
}

export function allAnswersReady(
  questions: readonly Question[],
  states: QuestionAnswerStates,
): boolean {
  return questions.every((question) => answerReady(question, stateOf(question, states)));
}

/** All of them in order; an optional question may stay without an answer. */
export function answersOf(
  questions: readonly Question[],
  states: QuestionAnswerStates,
): QuestionAnswer[] {
  return questions.map((question) => ({
    questionId: question.id,
    answer: answerText(question, stateOf(question, states)),
  }));
}

/** Where a person stands among the questions. */
export interface QuestionPosition {
  at: number;
  previous: string | null;
  next: string | null;
  answered: number;
}

export function questionPosition(
  questions: readonly Question[],
  states: QuestionAnswerStates,
  currentId: string,
): QuestionPosition {
  const at = Math.max(
    0,
    questions.findIndex(({ id }) => id === currentId),
  );
  return {
    at,
    previous: questions[at - 1]?.id ?? null,
    next: questions[at + 1]?.id ?? null,
    answered: answersOf(questions, states).filter(({ answer }) => answer !== '').length,
  };
}

function hasOptions({ options }: Question): boolean {
  return options !== undefined && options.length > 0;
}

function stateOf({ id }: Question, states: QuestionAnswerStates): QuestionAnswerState {
  return states.get(id) ?? emptyAnswer;
}
