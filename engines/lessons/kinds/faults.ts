import { MEMBERS, readBlock, type InteractiveKind } from './blockKinds.ts';
import { listIn, recordIn, textIn, type Members } from './members.ts';
import { marksIn } from './template.ts';

/** Why nobody could answer a block rightly. */
export type BlockFault =
  | 'noneRight'
  | 'severalRight'
  | 'noBlank'
  | 'blankWithoutAnswer'
  | 'nothingToOrder'
  | 'nothingToMatch'
  | 'itemWithoutCategory'
  | 'groupWithoutName'
  | 'fewAnswers'
  | 'outOfScale'
  | 'outOfReach'
  | 'noScale';

const amongOptions = (right: number, multiple: boolean): BlockFault[] => {
  if (right === 0) return ['noneRight'];
  return right > 1 && !multiple ? ['severalRight'] : [];
};

const areSeveral = (options: readonly { text: string }[]) =>
  options.filter(({ text }) => text.trim() !== '').length > 1;

type Judge = (stored: unknown) => BlockFault[];

const FAULTS: Partial<Record<InteractiveKind, Judge>> = {
  mcq(stored) {
    const { options, multiple } = readBlock('mcq', stored);
    const right = options.filter(({ text, correct }) => correct && text.trim() !== '');
    return amongOptions(right.length, multiple);
  },
  imageHotspot(stored) {
    const { options, multiple } = readBlock('imageHotspot', stored);
    return amongOptions(options.filter(({ correct }) => correct).length, multiple);
  },
  hotText(stored) {
    const { template, correctTokens, singleSelect } = readBlock('hotText', stored);
    const right = new Set(correctTokens.map((token) => token.trim()));
    return amongOptions(marksIn(template).filter((mark) => right.has(mark)).length, !singleSelect);
  },
  fillBlank(stored) {
    const { template, blanks } = readBlock('fillBlank', stored);
    const marks = marksIn(template);
    if (marks.length === 0) return ['noBlank'];
    const answered = blanks.filter(({ correct }) => correct.some((one) => one.trim() !== ''));
    const isAnswered = (mark: string) => answered.some(({ id }) => id.trim() === mark);
    return marks.every(isAnswered) ? [] : ['blankWithoutAnswer'];
  },
  sorting: (stored) => (readBlock('sorting', stored).items.length > 1 ? [] : ['nothingToOrder']),
  matching(stored) {
    const { pairs } = readBlock('matching', stored);
    const isWhole = pairs.every(
      ({ left, leftImage, right, rightImage }) => (left || leftImage) && (right || rightImage),
    );
    return pairs.length > 0 && isWhole ? [] : ['nothingToMatch'];
  },
  dragDrop(stored) {
    const { items, categories } = readBlock('dragDrop', stored);
    const accepted = new Set(categories.flatMap(({ acceptIds }) => acceptIds));
    const isWhole = items.length > 0 && items.every(({ id }) => accepted.has(id));
    return [
      ...(categories.every(({ label }) => label.trim() !== '')
        ? []
        : ['groupWithoutName' as const]),
      ...(isWhole ? [] : ['itemWithoutCategory' as const]),
    ];
  },
  quiz(stored) {
    const { questions } = readBlock('quiz', stored);
    const isShort = questions.some(({ options }) => !areSeveral(options));
    const isOpen = questions.some(
      ({ options, multiple }) => !multiple && options.filter(({ correct }) => correct).length > 1,
    );
    return [
      ...(isShort ? ['fewAnswers' as const] : []),
      ...(isOpen ? ['severalRight' as const] : []),
    ];
  },
  survey(stored) {
    const { mode, options } = readBlock('survey', stored);
    return mode === 'openText' || areSeveral(options) ? [] : ['fewAnswers'];
  },
  likert(stored) {
    const { scaleMin, scaleMax } = readBlock('likert', stored);
    return scaleMin < scaleMax ? [] : ['noScale'];
  },
  sliderQuiz(stored) {
    const { min, max, step, correctValue, tolerance } = readBlock('sliderQuiz', stored);
    if (min >= max) return ['noScale'];
    if (correctValue < min || correctValue > max) return ['outOfScale'];
    const stop = Math.max(1, step);
    const before = min + Math.floor((correctValue - min) / stop) * stop;
    const stops = [before, before + stop].filter((value) => value <= max);
    const isReached = stops.some((value) => Math.abs(value - correctValue) <= tolerance + 1e-9);
    return isReached ? [] : ['outOfReach'];
  },
};

/** None when somebody can answer it rightly, and for whatever is not judged. */
export const faultsOf = (kind: InteractiveKind, stored: unknown): BlockFault[] =>
  FAULTS[kind]?.(stored) ?? [];

/** The members without which a block says nothing, as far as nobody has written them. */
export function missingIn(kind: InteractiveKind, stored: unknown): string[] {
  const members: Members = MEMBERS[kind];
  const own = recordIn(stored);
  const isEmpty = (value: unknown) =>
    (Array.isArray(value) ? listIn(value) : [value]).every((one) => textIn(one).trim() === '');
  return Object.entries(members).flatMap(([name, { isNeeded }]) =>
    isNeeded && isEmpty(own[name]) ? name : [],
  );
}
