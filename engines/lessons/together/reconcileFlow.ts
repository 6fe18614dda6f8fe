import { FLOW_META_KEYS } from '../flow/metaKeys.ts';
import { listIn, recordIn, textIn, type Stored } from '../kinds/members.ts';
import {
  without,
  idOfBlock,
  isRecord,
  isSame,
  keyOf,
  type BlockJson,
  type FlowJson,
} from './flow.ts';
import type { FlowCollabDoc } from './flowCollabDoc.ts';
import { stayingOf } from './matchItems.ts';
import { withSectionIds } from './seedLesson.ts';

/** Whatever has these edits. */
export type FlowEdits = Pick<
  FlowCollabDoc,
  | 'flow'
  | 'setFlowMeta'
  | 'insertSection'
  | 'deleteSection'
  | 'moveSection'
  | 'updateSection'
  | 'insertBlock'
  | 'replaceBlock'
  | 'updateBlockProps'
  | 'setBlockVariant'
  | 'deleteBlock'
  | 'moveBlock'
>;

export interface ReconcileOptions {
  /** The target is a whole file, not what an editor knows of one: whatever it lacks goes. */
  isWhole?: boolean;
}

/**
 * Makes a lesson what somebody wants it to be, in the smallest steps: whatever others write beside that stays. Blocks with ids
 * are moved and changed as the same ones; without ids, they are compared by what they say.
 */
export function reconcileFlow(
  doc: FlowEdits,
  target: Stored,
  { isWhole = false }: ReconcileOptions = {},
): FlowJson {
  const sections = withSectionIds(listIn(target['sections']));
  if (sections.length === 0) return doc.flow;
  const [own, wanted] = [without(doc.flow, 'sections'), without(target, 'sections')];
  const meta = isWhole ? differenceOf(own, wanted) : changedMeta(own, wanted);
  if (Object.keys(meta).length > 0) doc.setFlowMeta(meta);

  const blocksOf = (section: Stored) => listIn(section['blocks']).filter(isRecord);
  const named = new Set(
    sections.flatMap((section) => blocksOf(section).flatMap((one) => idOfBlock(one) ?? [])),
  );
  const kept = new Set(sections.map(({ id }) => id));
  const doomed = doc.flow.sections.filter(({ id }) => !kept.has(id));
  const holdsNamed = (blocks: readonly BlockJson[]) =>
    blocks.some((one) => named.has(idOfBlock(one) ?? ''));
  // Blocks that go on elsewhere leave their section first.
  const later = doomed.filter(({ blocks }) => holdsNamed(blocks));
  for (const section of doomed) if (!later.includes(section)) doc.deleteSection(section.id);

  for (const [at, section] of sections.entries()) {
    const current = doc.flow.sections.findIndex(({ id }) => id === section.id);
    const blocks = blocksOf(section);
    if (current < 0) {
      const comesFromElsewhere = blocks.some((one) => isThere(doc, idOfBlock(one)));
      const inserted = comesFromElsewhere ? { ...section, blocks: [] } : section;
      doc.insertSection(Math.min(at, doc.flow.sections.length), inserted);
      if (!comesFromElsewhere) continue;
    } else {
      if (current !== at) doc.moveSection(current, at);
      const fields = changedFields(doc.flow.sections[at] ?? {}, section, isWhole);
      if (Object.keys(fields).length > 0) doc.updateSection(at, fields);
    }
    if (named.size > 0) arrangeBlocks(doc, section.id, blocks, named);
    else alignBlocks(doc, section.id, blocks);
  }
  for (const { id } of later) doc.deleteSection(id);
  return doc.flow;
}

const isThere = (doc: FlowEdits, id: string | undefined) =>
  id !== undefined &&
  doc.flow.sections.some(({ blocks }) => blocks.some((one) => idOfBlock(one) === id));

function differenceOf(known: Stored, wanted: Stored): Stored {
  const names = new Set([...Object.keys(known), ...Object.keys(wanted)]);
  const changed = [...names].filter((name) => !isSame(known[name], wanted[name]));
  return Object.fromEntries(changed.map((name) => [name, wanted[name] ?? null]));
}

/** An editor names what it knows as texts, "" for what is to be cleared. */
const changedMeta = (known: Stored, wanted: Stored): Stored =>
  Object.fromEntries(
    FLOW_META_KEYS.flatMap((name): [string, unknown][] => {
      const [was, is] = [known[name], wanted[name]];
      if (typeof is !== 'string' || is === was) return [];
      if (is !== '') return [[name, is]];
      return typeof was === 'string' && was !== '' ? [[name, null]] : [];
    }),
  );

/** What a section is when nothing says so. */
const USUAL: Stored = { title: '', subtitle: '', kind: 'content', part: '' };

function changedFields(known: Stored, section: Stored, isWhole: boolean): Stored {
  if (isWhole) return differenceOf(without(known, 'blocks'), without(section, 'blocks'));
  const changed = Object.keys(USUAL).filter((name) => {
    const usual = textIn(USUAL[name]);
    return textIn(known[name], usual) !== textIn(section[name], usual);
  });
  return Object.fromEntries(changed.map((name) => [name, section[name] ?? null]));
}

const blocksIn = (doc: FlowEdits, section: string): readonly BlockJson[] =>
  doc.flow.sections.find(({ id }) => id === section)?.blocks ?? [];

/** By their ids. Those that other sections name wait there until these take them. */
function arrangeBlocks(
  doc: FlowEdits,
  section: string,
  target: readonly Stored[],
  named: ReadonlySet<string>,
) {
  const idsNow = () => blocksIn(doc, section).map((one) => idOfBlock(one) ?? '');
  for (const [at, id] of [...idsNow().entries()].toReversed()) {
    if (!named.has(id)) doc.deleteBlock(section, at);
  }
  let order = idsNow();
  const wanted = new Set(target.map((block) => idOfBlock(block) ?? ''));
  const staying = stayingOf(
    order.filter((id) => wanted.has(id)),
    target.map((block) => idOfBlock(block) ?? '').filter((id) => order.includes(id)),
  );
  let next = 0;
  for (const block of target) {
    const id = idOfBlock(block) ?? '';
    let at = order[next] === id ? next : order.indexOf(id);
    if (!staying.has(id)) {
      const from = at < 0 ? placeOf(doc, id) : { section, at };
      if (from) {
        at = from.section === section && from.at < next ? next - 1 : next;
        doc.moveBlock(from.section, from.at, section, at);
      } else doc.insertBlock(section, (at = next), block);
      order = idsNow();
    }
    updateBlock(doc, section, at, block);
    next = at + 1;
  }
}

function placeOf(doc: FlowEdits, id: string): { section: string; at: number } | undefined {
  for (const section of id ? doc.flow.sections : []) {
    const at = section.blocks.findIndex((one) => idOfBlock(one) === id);
    if (at >= 0) return { section: section.id, at };
  }
  return undefined;
}

/** By what they say: those between two that stayed are taken in pairs. */
function alignBlocks(doc: FlowEdits, section: string, target: readonly Stored[]): void {
  const [now, wanted] = [blocksIn(doc, section), target].map((blocks) => blocks.map(keyOf));
  if (!now || !wanted) return;
  const common = commonOf(now, wanted);
  let [i, j, place] = [0, 0, 0];
  let [gone, put] = [0, 0];
  const flush = () => {
    const pairs = Math.min(gone, put);
    for (let k = 0; k < put; k++) {
      const block = target[j - put + k];
      if (!block) continue;
      if (k < pairs) updateBlock(doc, section, place + k, block);
      else doc.insertBlock(section, place + k, block);
    }
    for (let k = gone - 1; k >= pairs; k--) doc.deleteBlock(section, place + k);
    place += put;
    [gone, put] = [0, 0];
  };
  while (i < now.length || j < wanted.length) {
    if (i < now.length && j < wanted.length && now[i] === wanted[j]) {
      flush();
      [i, j, place] = [i + 1, j + 1, place + 1];
    } else if (j === wanted.length || (i < now.length && common(i + 1, j) >= common(i, j + 1))) {
      [i, gone] = [i + 1, gone + 1];
    } else [j, put] = [j + 1, put + 1];
  }
  flush();
}

/** How many blocks two lists share in one order, from these places on. */
function commonOf(one: readonly string[], other: readonly string[]) {
  const width = other.length + 1;
  const table = new Uint16Array((one.length + 1) * width);
  const at = (i: number, j: number) => table[i * width + j] ?? 0;
  for (let i = one.length - 1; i >= 0; i--) {
    for (let j = other.length - 1; j >= 0; j--) {
      table[i * width + j] =
        one[i] === other[j] ? at(i + 1, j + 1) + 1 : Math.max(at(i + 1, j), at(i, j + 1));
    }
  }
  return at;
}

/** In its place, so that whoever writes in it goes on. */
function updateBlock(doc: FlowEdits, section: string, at: number, target: Stored): void {
  const block = blocksIn(doc, section)[at];
  if (!block || isSame(block, target)) return;
  const [known, wanted] = [recordIn(block.props), recordIn(target['props'])];
  const [variant, look] = [textIn(block.variant), textIn(target['variant'])];
  const [own, others] = [block, target].map((one) => without(one, 'props', 'variant'));
  const hasAll = block.props && Object.keys(known).every((name) => wanted[name] !== undefined);
  if (!hasAll || !isSame(own, others) || (variant && !look)) {
    doc.replaceBlock(section, at, target);
    return;
  }
  if (!isSame(known, wanted)) doc.updateBlockProps(section, at, wanted);
  if (look !== variant) doc.setBlockVariant(section, at, look);
}
