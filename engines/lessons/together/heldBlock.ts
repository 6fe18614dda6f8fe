import type { LoroText, LoroTreeNode } from '../../together/loro.ts';
import { recordIn, textIn, type Stored } from '../kinds/members.ts';
import { readInline, seenRuns, textOf, writeInline, type Run } from '../markup/inline.ts';
import { isSame, withBlockId, type BlockJson } from './flow.ts';
import { runsOf, writeSeen } from './heldText.ts';
import {
  textAt,
  entriesOf,
  isTyped,
  readRecord,
  writeRecord,
  type Spares,
  type Texts,
} from './nodes.ts';
import { marksIn, withWaiting } from './waiting.ts';

// Beside its record, the node of a block has
//
//     id       by which editors, comments and agents name it
//     words    the text of a text block, whatever it is at present: a paragraph that becomes a heading keeps it
//     stored   how that was written, where we would write it otherwise
//     added    by whom, while it waits for a decision whether the block comes, and
//     deleted  whether it goes

interface TextKind {
  /** Where files have the text. */
  member: string;
  /** Learners see it as it is, without formats. */
  isBare?: true;
}

const TEXTS: ReadonlyMap<string, TextKind> = new Map([
  ['paragraph', { member: 'text' }],
  ['heading', { member: 'text', isBare: true }],
  ['quote', { member: 'text' }],
  ['callout', { member: 'body' }],
  ['code_snippet', { member: 'code', isBare: true }],
]);

/** The member with the text in which people write; nothing for blocks that are no text. */
export const textMemberOf = (type: string): string | undefined => TEXTS.get(type)?.member;

export function readBlock(texts: Texts, node: LoroTreeNode): BlockJson {
  const entries = entriesOf(node);
  const { type, variant, props, ...others } = readRecord(texts, node, entries);
  const kind = TEXTS.get(textIn(type));
  const words = kind && wordsOf(texts, node);
  const runs = words && runsOf(words);
  const said = runs && { [kind.member]: storedText(runs, kind, entries['stored']) };
  const block: BlockJson = {
    ...others,
    type: textIn(type),
    ...(variant != null && { variant: textIn(variant) }),
    ...((props !== undefined || said) && { props: { ...recordIn(props), ...said } }),
  };
  withWaiting(block, { ...marksIn(entries), ...(runs?.some(waits) && { runs }) });
  return withBlockId(block, textIn(entries['id'], node.id));
}

const waits = ({ formats: { added, deleted } }: Run) => (added ?? deleted) !== undefined;

/** The text of a text block, with its formats. */
export const wordsOf = (texts: Texts, { id, data }: LoroTreeNode): LoroText | undefined =>
  data.get('words') === '' ? texts(id, 'words') : undefined;

function storedText(all: readonly Run[], { isBare }: TextKind, stored: unknown): string {
  const runs = seenRuns(all);
  if (isBare) return textOf(runs);
  const isStill = typeof stored === 'string' && isSame(joined(readInline(stored)), joined(runs));
  return isStill ? stored : writeInline(runs);
}

/** Letters that look alike in one run, however they came there. */
const joined = (runs: readonly Run[]): Run[] =>
  runs.reduce<Run[]>((all, { text, formats }) => {
    const last = all.at(-1);
    if (last && isSame(last.formats, formats)) last.text += text;
    else all.push({ text, formats });
    return all;
  }, []);

/** Only what differs: who writes in the same block keeps that. */
export function writeBlock(spares: Spares, node: LoroTreeNode, block: Stored): void {
  const type = textIn(block['type']);
  const { words, others } = partsOf(type, recordIn(block['props']));
  writeRecord(spares, node, block['props'] === undefined ? block : { ...block, props: others });
  if (words !== undefined) writeWords(spares, node, type, words);
  else if (TEXTS.has(type) && node.data.get('words') === '') node.data.delete('words');
}

/** Some members; null clears one. */
export function writeProps(spares: Spares, node: LoroTreeNode, props: Stored): void {
  const type = textIn(node.data.get('./type'));
  const { words, others } = partsOf(type, props);
  if (node.data.get('./props') === undefined) node.data.set('./props', {});
  writeRecord(spares, node, others, { place: './props', isPart: true });
  if (words !== undefined) writeWords(spares, node, type, words);
}

function partsOf(type: string, props: Stored): { words?: string; others: Stored } {
  const { [TEXTS.get(type)?.member ?? '']: words, ...others } = props;
  return typeof words === 'string' ? { words, others } : { others: props };
}

function writeWords(spares: Spares, node: LoroTreeNode, type: string, stored: string): void {
  if (spares.keepsWords?.() && node.data.get('words') === '') return;
  const isBare = TEXTS.get(type)?.isBare;
  const runs = isBare ? [{ text: stored, formats: {} }] : readInline(stored);
  writeSeen(textAt(spares, node, 'words'), runs);
  const asWritten = isBare || writeInline(runs) === stored ? undefined : stored;
  if (node.data.get('stored') === asWritten) return;
  if (asWritten === undefined) node.data.delete('stored');
  else node.data.set('stored', asWritten);
}

/** A new block that goes on with the second part of a text: it looks the same, and says nothing else. */
export function blockAfter({ type, variant, props = {} }: BlockJson): BlockJson {
  const chosen = Object.entries(props).filter(
    ([name, value]) => typeof value === 'string' && !isTyped(name),
  );
  return { type, ...(variant !== undefined && { variant }), props: Object.fromEntries(chosen) };
}
