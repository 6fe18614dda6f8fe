import { compareValue } from '../../lessons/rules/values.ts';

export type SlideValue = number | string | boolean | readonly (number | string | boolean)[];

/** How far somebody has come in a presentation. */
export interface ConditionContext {
  currentSlideId?: string;
  slides: Readonly<Record<string, SlideProgress>>;
  /** Progress and score are percentages. */
  chapters: Readonly<Record<string, Reached & { progress?: number; score?: number }>>;
  vars: Readonly<Record<string, SlideValue>>;
  /** What was just dropped, while somebody asks whether it belongs there. */
  droppedPayload?: string;
}

interface Reached {
  visited?: boolean;
  completed?: boolean;
}

interface SlideProgress extends Reached {
  elements?: Readonly<Record<string, { active?: boolean; completed?: boolean; attempts?: number }>>;
}

/** As its author wrote it: the first member that is known says what is asked. */
export type SlideCondition = Readonly<Record<string, unknown>>;

type Test = (operand: unknown, context: ConditionContext, condition: SlideCondition) => boolean;

/** In the order in which they are looked for. */
const TESTS: Readonly<Record<string, Test>> = {
  all: (list, context) => conditionsIn(list).every((one) => evaluateSlideCondition(one, context)),
  any: (list, context) => conditionsIn(list).some((one) => evaluateSlideCondition(one, context)),
  not: (one, context) =>
    conditionsIn([one]).some((condition) => !evaluateSlideCondition(condition, context)),
  elementActive: (id, context) => elementOf(id, context)?.active === true,
  elementCompleted: (id, context) => elementOf(id, context)?.completed === true,
  elementAttempts(id, context, condition) {
    const element = elementOf(id, context);
    return element !== undefined && holds(element.attempts ?? 0, condition, 'ge');
  },
  slideVisited: (ids, { slides }) => all(ids, slides, 'visited'),
  slideCompleted: (ids, { slides }) => all(ids, slides, 'completed'),
  chapterVisited: (ids, { chapters }) => all(ids, chapters, 'visited'),
  chapterCompleted: (ids, { chapters }) => all(ids, chapters, 'completed'),
  anyChapterCompleted: (ids, { chapters }) =>
    idsIn(ids).some((id) => ownOf(chapters, id)?.completed === true),
  chapterProgress: (id, context, condition) => reaches('progress', id, context, condition),
  chapterScore: (id, context, condition) => reaches('score', id, context, condition),
  droppedPayload: (accepted, { droppedPayload }) =>
    droppedPayload !== undefined &&
    (Array.isArray(accepted) ? accepted.includes(droppedPayload) : accepted === droppedPayload),
  var: (name, { vars }, { op, value }) =>
    typeof name === 'string' && compareVariable(name, textOf(op) || 'eq', value, vars),
};

/** What nobody here knows never holds. */
export function evaluateSlideCondition(
  condition: SlideCondition,
  context: ConditionContext,
): boolean {
  const asked = Object.entries(TESTS).find(([key]) => Object.hasOwn(condition, key));
  return asked !== undefined && asked[1](condition[asked[0]], context, condition);
}

/** "cups.length" is how long a text or a list is. */
export function compareVariable(
  name: string,
  op: string,
  value: unknown,
  vars: ConditionContext['vars'],
): boolean {
  const measured = /^(.*)\.length$/.exec(name)?.[1];
  if (measured !== undefined) {
    const long = ownOf(vars, measured);
    const length = typeof long === 'string' || Array.isArray(long) ? long.length : 0;
    return compareValue(length, op, textOf(value));
  }
  const held = ownOf(vars, name);
  if (op === 'includes' || op === 'excludes') {
    const isSearched =
      Array.isArray(held) || (typeof held === 'string' && typeof value === 'string');
    if (!isSearched) return op === 'excludes';
    const has =
      typeof held === 'string' ? held.includes(textOf(value)) : listOf(held).includes(value);
    return has === (op === 'includes');
  }
  return compareValue(plainOf(held), op, textOf(value));
}

const ownOf = <Value>(record: Readonly<Record<string, Value>>, key: string) =>
  Object.hasOwn(record, key) ? record[key] : undefined;

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : []);

/** A list is one text, with commas between its items, as rules of decks have it. */
const textOf = (value: unknown): string => (value == null ? '' : String(value));

const plainOf = (value: SlideValue | undefined) =>
  typeof value === 'object' ? textOf(value) : value;

const conditionsIn = (value: unknown): SlideCondition[] =>
  listOf(value).filter(
    (one): one is SlideCondition => typeof one === 'object' && one !== null && !Array.isArray(one),
  );

/** One thing or several. */
const idsIn = (value: unknown): string[] =>
  (Array.isArray(value) ? value : [value]).filter(
    (id): id is string => typeof id === 'string' && id !== '',
  );

function all(
  ids: unknown,
  reached: Readonly<Record<string, Reached>>,
  how: keyof Reached,
): boolean {
  const named = idsIn(ids);
  return named.length > 0 && named.every((id) => ownOf(reached, id)?.[how] === true);
}

/** Nothing when none is named; one that nobody has touched yet has no members. */
function elementOf(value: unknown, { currentSlideId, slides }: ConditionContext) {
  const [id] = idsIn(value);
  if (id === undefined || !currentSlideId) return undefined;
  return ownOf(ownOf(slides, currentSlideId)?.elements ?? {}, id) ?? {};
}

function reaches(
  how: 'progress' | 'score',
  value: unknown,
  { chapters }: ConditionContext,
  condition: SlideCondition,
): boolean {
  const [id] = idsIn(value);
  return id !== undefined && holds(ownOf(chapters, id)?.[how] ?? 0, condition, 'ge');
}

const holds = (count: number, { op, value }: SlideCondition, usual: string) =>
  compareValue(count, textOf(op) || usual, textOf(value));
