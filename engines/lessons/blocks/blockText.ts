import { isKind, MEMBERS, readBlock } from '../kinds/blockKinds.ts';
import { listIn, recordIn, textIn } from '../kinds/members.ts';
import { piecesOf } from '../kinds/template.ts';
import { blockOf, type Block } from './block.ts';

const GAP = '……';

/** What a block asks, in one line. */
export function askedBy({
  question,
  data,
  kind,
}: Pick<Block, 'question' | 'data' | 'kind'>): string {
  if (question.trim() !== '') return question;
  const { template, prompt, title, label, text, content, front } = recordIn(data);
  const gaps = (marked: string) =>
    piecesOf(marked).map((piece) =>
      piece.mark === undefined || kind === 'hotText' ? piece.text : GAP,
    );
  const first = [gaps(textIn(template)).join(''), prompt, title, label, text, content, front];
  return first.map((one) => textIn(one).trim()).find(Boolean) ?? '';
}

/** The members of a list's items that people read, in their order. */
const SAID = [
  'text',
  'label',
  'left',
  'title',
  'front',
  'question',
  'scene',
  'date',
  'body',
  'content',
  'description',
];

/** How somebody says that a statement is true, and that it is false. */
export type TrueAndFalse = readonly [isTrue: string, isFalse: string];

/**
 * A block as text, line by line, for wherever nobody can work with it: small pictures of slides, and office programs. It tells
 * no answers, and says things in an order that tells none.
 */
export function blockText(data: unknown, trueAndFalse?: TrueAndFalse): string[] {
  const block = blockOf(data);
  const { kind, options } = block;
  const figure = FIGURES[kind]?.(data);
  const asked = askedBy(block);
  if (figure !== undefined) return [asked, figure].filter((line) => line.trim() !== '');
  const items = isKind(kind) ? itemsOf(kind, data) : [];
  const answers = (kind === 'trueFalse' && trueAndFalse) || options.map(({ text }) => text);
  const said = kind === 'hotText' ? [] : options.length > 0 ? answers : items;
  return [asked, ...said.map((one) => (one.trim() === '' ? '' : `•  ${one.trim()}`))].filter(
    (line) => line.trim() !== '',
  );
}

/** What stands there beside the words, or in their place. */
const FIGURES: Readonly<Record<string, (data: unknown) => string>> = {
  counter(data) {
    const { prefix, value, suffix } = readBlock('counter', data);
    return `${prefix}${value}${suffix}`;
  },
  gauge(data) {
    const { value, max } = readBlock('gauge', data);
    return `${value} / ${max}`;
  },
  progressBar(data) {
    const { value, maxValue } = readBlock('progressBar', data);
    return `${value} / ${maxValue}`;
  },
  timer(data) {
    const seconds = Math.max(0, Math.floor(readBlock('timer', data).durationS));
    return `${Math.floor(seconds / 60)}:${`${seconds % 60}`.padStart(2, '0')}`;
  },
  result: () => '… %',
  code: (data) => readBlock('code', data).source,
  navArrows: () => '←  →',
  divider: () => '———',
  beforeAfter(data) {
    const { before, beforeLabel, after, afterLabel } = readBlock('beforeAfter', data);
    return before || after ? `${beforeLabel} ↔ ${afterLabel}`.trim() : '';
  },
};

function itemsOf(kind: keyof typeof MEMBERS, data: unknown): string[] {
  const stored = recordIn(data);
  // Those on the right of a matching, like the items of a sorting, stand in an order that tells nothing.
  const sides = listIn(stored['pairs']).map((pair) => textIn(recordIn(pair)['right']));
  const lists = Object.entries(MEMBERS[kind]).filter(
    ([name, { is }]) => is === 'list' && name !== 'blanks',
  );
  const items = lists.flatMap(([name]) =>
    listIn(stored[name])
      .map(recordIn)
      .map((item) => SAID.map((member) => textIn(item[member])).find(Boolean) ?? ''),
  );
  return kind === 'sorting' ? items.toSorted() : [...items, ...sides.toSorted()];
}
