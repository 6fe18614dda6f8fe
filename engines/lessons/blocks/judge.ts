import { readBlock, type InteractiveKind } from '../kinds/blockKinds.ts';
import { isJudgedKind } from '../kinds/judgedKinds.ts';
import { recordIn, textIn } from '../kinds/members.ts';
import { marksIn } from '../kinds/template.ts';
import type { BlockAnswer, BlockResult } from './answers.ts';
import type { Block } from './block.ts';
import { isSameText } from './sameText.ts';
import { firstOrder, rightSide, shownOptions } from './shownOrder.ts';

/** Whether its answer is right or wrong. Nobody is right in a survey, though it has options. */
export const isGradedBlock = ({ kind, options }: Block): boolean =>
  isJudgedKind(kind)
    ? !OPTIONED.has(kind) || options.length > 0
    : kind !== 'survey' && options.length > 0;

const OPTIONED: ReadonlySet<string> = new Set<InteractiveKind>([
  'mcq',
  'trueFalse',
  'hotText',
  'imageHotspot',
]);

export const blockPoints = (block: Block): number => (isGradedBlock(block) ? block.points : 0);

type Judge = (block: Block, answer: BlockAnswer, seed: string) => boolean;

const JUDGES: Partial<Record<string, Judge>> = {
  sliderQuiz({ data }, { number }) {
    const { min, correctValue, tolerance } = readBlock('sliderQuiz', data);
    // 0.3 is no more than 0.1 away from 0.2.
    return Math.abs((number ?? min) - correctValue) <= tolerance + 1e-9;
  },
  fillBlank(block, { texts }) {
    const { blanks } = readBlock('fillBlank', block.data);
    const marks = marksIn(templateOf(block));
    return (
      marks.length > 0 &&
      marks.every((mark) => {
        const { correct = [], caseSensitive } = blanks.find(({ id }) => id.trim() === mark) ?? {};
        const wanted = correct.filter((one) => one.trim() !== '');
        return wanted.some((one) => isSameText(texts[mark] ?? '', one, caseSensitive));
      })
    );
  },
  matching({ data }, { matches }) {
    const { pairs } = readBlock('matching', data);
    const isRight = (pair: (typeof pairs)[number], at: number) =>
      Boolean(matches[at]) && matches[at] === rightSide(pair);
    return pairs.length > 0 && pairs.every(isRight);
  },
  sorting(block, { order }, seed) {
    const right = readBlock('sorting', block.data).items.map(({ id }) => id);
    const now = order ?? firstOrder(block, seed);
    return (
      right.length > 0 && now.length === right.length && now.every((id, at) => id === right[at])
    );
  },
  dragDrop({ data }, { categories: chosen }) {
    const { items, categories } = readBlock('dragDrop', data);
    const isSorted = ({ id }: { id: string }) =>
      categories.some((one) => one.id === chosen[id] && one.acceptIds.includes(id));
    return items.length > 0 && items.every(isSorted);
  },
};

/** What is chosen among the options that were shown. */
const byOptions: Judge = (block, { selected }, seed) => {
  const right = shownOptions(block, seed).filter((option) => block.options[option]?.correct);
  return selected.length === right.length && selected.every((option) => right.includes(option));
};

/** Nothing as long as there is nothing to judge. */
export function judge(block: Block, answer: BlockAnswer, seed: string): BlockResult | undefined {
  const own = JUDGES[block.kind];
  if (!own && answer.selected.length === 0) return undefined;
  return (own ?? byOptions)(block, answer, seed) ? 'correct' : 'incorrect';
}

/** The text of a block with blanks. */
export const templateOf = ({ data, question }: Block): string =>
  readBlock('fillBlank', data).template || question;

/** Whether somebody has answered all that is asked, and can hand it in. */
export function isAnswered(block: Block, answer: BlockAnswer): boolean {
  switch (block.kind) {
    case 'sliderQuiz':
      return answer.number !== undefined;
    case 'sorting':
      return answer.order !== undefined;
    case 'fillBlank':
      return marksIn(templateOf(block)).every((mark) => answer.texts[mark]?.trim());
    case 'matching':
      return readBlock('matching', block.data).pairs.every((_, row) => answer.matches[row]);
    case 'dragDrop':
      return readBlock('dragDrop', block.data).items.every(({ id }) => answer.categories[id]);
    default:
      return answer.selected.length > 0;
  }
}

/** What a learner reads about the answer: of the options that were chosen, or about the answer as a whole. */
export function feedbackOf(block: Block, answer: BlockAnswer, result: BlockResult): string {
  const chosen = answer.selected.flatMap((option) => block.options[option]?.feedback.trim() || []);
  const whole = result === 'correct' ? 'feedbackCorrect' : 'feedbackIncorrect';
  return chosen.join('\n') || textIn(recordIn(block.data)[whole]).trim();
}
