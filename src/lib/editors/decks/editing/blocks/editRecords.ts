import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { readBlock, type BlockRecord } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import { listIn, recordIn, textIn } from '@dovrane/engines/lessons/kinds/members.ts';
import { marksIn } from '@dovrane/engines/lessons/kinds/template.ts';
import type { CardKind } from './cardKinds.ts';

// Blocks as their cards edit them, and back. Lists of answers are one text, and a text to click says itself which of its
// words are wrong.

/** An item of a list; `k` is its name while the deck is open, and begins with "new" until it is stored. */
export type Row<Item> = Item & { k: string };
type WithRows<Value> = Value extends readonly (infer Item extends object)[] ? Row<Item>[] : Value;
type Edited<Kind extends CardKind> = { kind: Kind } & {
  [Name in keyof BlockRecord<Kind>]: WithRows<BlockRecord<Kind>[Name]>;
};

/** What a blank accepts, and what it offers: texts with ";" between them. */
export interface BlankEdit {
  k?: string;
  correct: string;
  caseSensitive: boolean;
  dropdown: boolean;
  options: string;
}

export interface EditRecords {
  mcq: Edited<'mcq'>;
  trueFalse: Edited<'trueFalse'>;
  matching: Edited<'matching'>;
  sorting: Edited<'sorting'>;
  likert: Edited<'likert'>;
  /** Answers by the names of their blanks. */
  fillBlank: Omit<Edited<'fillBlank'>, 'blanks'> & { answers: Record<string, BlankEdit> };
  /** In the template, `{{~word}}` can be chosen and is wrong. */
  hotText: Omit<Edited<'hotText'>, 'correctTokens'>;
}
export type EditRecord = EditRecords[CardKind];

/** A name for a new item; as an id it stays. */
export const newKey = (): string => `new${crypto.randomUUID().slice(0, 8)}`;

const rowsOf = <Item extends object>(items: readonly Item[], stored: unknown): Row<Item>[] =>
  items.map((item, at) => ({ ...item, k: textIn(recordIn(listIn(stored)[at])['k']) }));

export function openRecord(kind: CardKind, stored: LearningRecord): EditRecord {
  switch (kind) {
    case 'mcq': {
      const block = readBlock(kind, stored);
      return { kind, ...block, options: rowsOf(block.options, stored['options']) };
    }
    case 'trueFalse':
      return { kind, ...readBlock(kind, stored) };
    case 'matching': {
      const block = readBlock(kind, stored);
      return { kind, ...block, pairs: rowsOf(block.pairs, stored['pairs']) };
    }
    case 'sorting': {
      const block = readBlock(kind, stored);
      return { kind, ...block, items: rowsOf(block.items, stored['items']) };
    }
    case 'likert': {
      const block = readBlock(kind, stored);
      return { kind, ...block, statements: rowsOf(block.statements, stored['statements']) };
    }
    case 'fillBlank': {
      const { blanks, ...block } = readBlock(kind, stored);
      const answers = rowsOf(blanks, stored['blanks']).map(({ id, correct, options, ...how }) => [
        id,
        { ...how, correct: correct.join('; '), options: options.join('; ') },
      ]);
      return { kind, ...block, answers: Object.fromEntries(answers) };
    }
    case 'hotText': {
      const { correctTokens, template, ...block } = readBlock(kind, stored);
      const right = new Set(correctTokens.map((token) => token.trim()));
      const marked = template.replaceAll(MARK, (mark: string, word: string) =>
        right.has(word.trim()) ? mark : `{{~${word.trim()}}}`,
      );
      return { kind, ...block, template: marked };
    }
  }
}

const MARK = /\{\{([^{}]*)\}\}/g;

/** As it is stored. Rows in which nothing stands are no part of it. */
export function storedRecord(edit: EditRecord): LearningRecord {
  switch (edit.kind) {
    case 'mcq':
      return { ...edit, options: edit.options.filter(isFilled) };
    case 'trueFalse':
      return { ...edit };
    case 'matching':
      return { ...edit, pairs: edit.pairs.filter(isFilled) };
    case 'sorting':
      return { ...edit, items: edit.items.filter(isFilled) };
    case 'likert':
      return { ...edit, statements: edit.statements.filter(isFilled) };
    case 'fillBlank': {
      const { answers, ...block } = edit;
      const blanks = Object.entries(answers).map(([id, { k = '', ...blank }]) => ({
        id,
        correct: textsIn(blank.correct),
        caseSensitive: blank.caseSensitive,
        dropdown: blank.dropdown,
        options: textsIn(blank.options),
        k,
      }));
      return { ...block, blanks };
    }
    case 'hotText': {
      const { template, ...block } = edit;
      const correctTokens = [...new Set(marksIn(template).filter((word) => !isWrong(word)))];
      return { ...block, template: template.replaceAll('{{~', '{{'), correctTokens };
    }
  }
}

const isFilled = (row: object): boolean =>
  Object.entries(row).some(([name, value]) => name !== 'k' && name !== 'id' && Boolean(value));

const textsIn = (text: string): string[] =>
  text
    .split(';')
    .map((one) => one.trim())
    .filter(Boolean);

const isWrong = (word: string) => word.startsWith('~');

/** Words that a text to click has both as right and as wrong: players know them by their letters alone. */
export function wordsMarkedTwice(template: string): string[] {
  const words = marksIn(template);
  return words.filter((word) => !isWrong(word) && words.includes(`~${word}`));
}

/** A card that nobody has written yet begins with rows to fill. */
export function withFirstRows(edit: EditRecord): EditRecord {
  switch (edit.kind) {
    case 'mcq':
      return edit.options.length > 0 ? edit : { ...edit, options: [newOption(), newOption()] };
    case 'matching':
      return edit.pairs.length > 0 ? edit : { ...edit, pairs: [newPair(), newPair()] };
    case 'sorting':
      return edit.items.length > 0 ? edit : { ...edit, items: [newItem(), newItem(), newItem()] };
    case 'likert':
      return edit.statements.length > 0 ? edit : { ...edit, statements: [newStatement()] };
    default:
      return edit;
  }
}

export const newOption = () => ({ text: '', correct: false, feedback: '', k: newKey() });
export const newPair = () => ({
  left: '',
  right: '',
  leftImage: '',
  rightImage: '',
  k: newKey(),
});
export const newItem = () => ({ id: newKey(), text: '', image: '', k: newKey() });
export const newStatement = () => ({
  id: newKey(),
  text: '',
  correctValue: '',
  feedback: '',
  k: newKey(),
});
