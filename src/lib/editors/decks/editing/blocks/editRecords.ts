import type { LearningRecord } from '@dovrane/engines/deck/read/learningLayer.ts';
import { MEMBERS, readBlock, type BlockRecord } from '@dovrane/engines/lessons/kinds/blockKinds.ts';
import {
  listIn,
  readMembers,
  recordIn,
  textIn,
  type Member,
  type Members,
  type RecordOf,
  type Stored,
} from '@dovrane/engines/lessons/kinds/members.ts';
import { marksIn } from '@dovrane/engines/lessons/kinds/template.ts';
import type { CardKind } from './cardKinds.ts';

// Blocks as their cards edit them, and back: with all members of their kind, and a name for each item of their lists. Lists of
// answers are one text, and a text to click says itself which of its words are wrong.

/** An item of a list, with a name that it keeps while the card is open. */
export type Row<Item> = { -readonly [Name in keyof Item]: WithRows<Item[Name]> } & { k: string };
type WithRows<Value> = Value extends readonly (infer Item extends object)[] ? Row<Item>[] : Value;
type Edited<Kind extends CardKind> = Kind extends CardKind
  ? { kind: Kind } & { [Name in keyof BlockRecord<Kind>]: WithRows<BlockRecord<Kind>[Name]> }
  : never;

/** What a blank accepts, and what it offers: texts with ";" between them, or a line each. */
export interface BlankEdit {
  k?: string;
  correct: string;
  caseSensitive: boolean;
  dropdown: boolean;
  options: string;
}

/** A place on a picture, and whether it is right to press there. */
export interface Zone {
  k: string;
  x: number;
  y: number;
  radius: number;
  correct: boolean;
  feedback: string;
  /** Decks hold places and answers in two lists: its name in the second one. */
  answer: string;
}

interface OwnForms {
  imageHotspot: Omit<Edited<'imageHotspot'>, 'spots' | 'options'> & { zones: Zone[] };
  /** Answers by the names of their blanks. */
  fillBlank: Omit<Edited<'fillBlank'>, 'blanks'> & { answers: Record<string, BlankEdit> };
  /** In the template, `{{~word}}` can be chosen and is wrong. */
  hotText: Omit<Edited<'hotText'>, 'correctTokens'>;
}
export type EditRecords = {
  [Kind in CardKind]: Kind extends keyof OwnForms ? OwnForms[Kind] : Edited<Kind>;
};
export type EditRecord = EditRecords[CardKind];

/** A name for a new item; as an id it stays. */
export const newKey = (): string => `new${crypto.randomUUID().slice(0, 8)}`;

export function openRecord(kind: CardKind, stored: LearningRecord): EditRecord {
  switch (kind) {
    case 'fillBlank': {
      const { blanks, ...block } = withAllMembers(kind, stored);
      const answers = blanks.map(({ id, correct, options, ...how }) => [
        id,
        { ...how, correct: asText(correct), options: asText(options) },
      ]);
      return { ...block, answers: Object.fromEntries(answers) };
    }
    case 'hotText': {
      const { correctTokens, template, ...block } = withAllMembers(kind, stored);
      const right = new Set(correctTokens.map((token) => token.trim()));
      const marked = template.replaceAll(MARK, (mark: string, word: string) =>
        right.has(word.trim()) ? mark : `{{~${word.trim()}}}`,
      );
      return { ...block, template: marked };
    }
    case 'imageHotspot': {
      const { spots, options, ...block } = withAllMembers(kind, stored);
      const zones = spots.map((spot, at) => {
        const { k: answer = '', correct = false, feedback = '' } = options[at] ?? {};
        return { ...spot, correct, feedback, answer };
      });
      return { ...block, zones };
    }
    default:
      return withAllMembers(kind, stored);
  }
}

const MARK = /\{\{([^{}]*)\}\}/g;

/** As it is stored. Rows in which nothing stands are no part of it. */
export function storedRecord(edit: EditRecord): LearningRecord {
  switch (edit.kind) {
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
    case 'imageHotspot': {
      const { zones, ...block } = edit;
      return {
        ...block,
        spots: zones.map(({ k, x, y, radius }) => ({ x, y, radius, k })),
        options: zones.map(({ answer, correct, feedback }) => ({ correct, feedback, k: answer })),
      };
    }
    case 'dropZone':
      return { ...edit, acceptPayloads: edit.acceptPayloads.filter((one) => one.trim() !== '') };
    default:
      return withoutEmptyRows(MEMBERS[edit.kind], edit);
  }
}

/** A text that holds ";" itself stands on a line of its own. */
const asText = (texts: readonly string[]): string =>
  texts.some((text) => text.includes(';'))
    ? texts.map((text) => `${text}\n`).join('')
    : texts.join('; ');

const textsIn = (text: string): string[] =>
  text
    .split(text.includes('\n') ? '\n' : ';')
    .map((one) => one.trim())
    .filter(Boolean);

const isWrong = (word: string) => word.startsWith('~');

/** Words that stand in a text to click both as right and as wrong: players could not tell them apart. */
export function wordsMarkedTwice(template: string): string[] {
  const marks = new Set(marksIn(template));
  return [...marks].filter((mark) => isWrong(mark) && marks.has(mark.slice(1).trim()));
}

/** A list without items begins with empty ones to write in. */
export const withFirstRows = (edit: EditRecord): EditRecord => ({
  ...edit,
  ...firstRows(MEMBERS[edit.kind], recordIn(edit)),
});

/** An item to write in, as `newRow(MEMBERS.mcq.options.of)`. */
export function newRow<Of extends Members>(of: Of): Row<RecordOf<Of>>;
export function newRow(of: Members): unknown {
  const [empty, k] = [readMembers(of, {}), newKey()];
  return { ...empty, ...firstRows(of, empty), ...(of['id'] && { id: k }), k };
}

export const newZone = (): Zone => ({
  ...newRow(MEMBERS.imageHotspot.spots.of),
  correct: false,
  feedback: '',
  answer: '',
});

/** Of others, somebody writes several. */
const BEGINS_WITH_ONE = ['statements', 'questions', 'scenes'];

const firstRows = (members: Members, record: Stored): Stored =>
  withLists(members, record, (rows, of, name) => {
    if (rows.length > 0) return rows;
    return Array.from({ length: BEGINS_WITH_ONE.includes(name) ? 1 : 2 }, () => newRow(of));
  });

/** The lists of a record, each made anew. */
const withLists = (
  members: Members,
  record: Stored,
  make: (rows: Stored[], of: Members, name: string) => unknown[],
): Stored =>
  Object.fromEntries(
    Object.entries(members).flatMap(([name, member]) => {
      const rows = record[name];
      const isList = member.is === 'list' && Array.isArray(rows);
      return isList ? [[name, make(rows.map(recordIn), member.of, name)]] : [];
    }),
  );

function withAllMembers<Kind extends CardKind>(kind: Kind, stored: Stored): Edited<Kind>;
function withAllMembers(kind: CardKind, stored: Stored): unknown {
  return { kind, ...named(MEMBERS[kind], readBlock(kind, stored), stored) };
}

/**
 * Items of a deck's lists have names there. Those within an item are called by their text: so they keep their names when others
 * change something beside them.
 */
const named = (members: Members, record: Stored, stored: Stored): Stored => ({
  ...record,
  ...withLists(members, record, (rows, of, name) => {
    const taken = new Set<string>();
    return rows.map((row, at) => {
      const was = recordIn(listIn(stored[name])[at]);
      let k = textIn(was['k'], `=${textIn(row['text'])}`);
      while (taken.has(k)) k += '=';
      taken.add(k);
      return { ...named(of, row, was), k };
    });
  }),
});

const withoutEmptyRows = (members: Members, record: Stored, isInner = false): Stored => ({
  ...record,
  ...withLists(members, record, (rows, of) =>
    rows
      .map((row) => withoutEmptyRows(of, row, true))
      .filter((row) =>
        Object.entries(of).some(([name, member]) => name !== 'id' && isWritten(member, row[name])),
      )
      .map(({ k, ...row }) => (isInner ? row : { ...row, k })),
  ),
});

const isWritten = (member: Member, value: unknown): boolean =>
  'usual' in member ? textIn(value).trim() !== `${member.usual}` : listIn(value).length > 0;
