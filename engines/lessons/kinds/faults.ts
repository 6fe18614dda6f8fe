import { readBlock, type InteractiveKind } from './blockKinds.ts';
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
  | 'outOfScale'
  | 'noScale';

const amongOptions = (right: number, multiple: boolean): BlockFault[] => {
  if (right === 0) return ['noneRight'];
  return right > 1 && !multiple ? ['severalRight'] : [];
};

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
    return isWhole ? [] : ['itemWithoutCategory'];
  },
  likert(stored) {
    const { scaleMin, scaleMax } = readBlock('likert', stored);
    return scaleMin < scaleMax ? [] : ['noScale'];
  },
  sliderQuiz(stored) {
    const { min, max, correctValue } = readBlock('sliderQuiz', stored);
    return min < max && correctValue >= min && correctValue <= max ? [] : ['outOfScale'];
  },
};

/** None when somebody can answer it rightly, and for whatever is not judged. */
export const faultsOf = (kind: InteractiveKind, stored: unknown): BlockFault[] =>
  FAULTS[kind]?.(stored) ?? [];
