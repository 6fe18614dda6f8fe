import { idOfBlock, type BlockJson, type FlowJson, type SectionJson } from './flow.ts';
import type { FlowCrdt } from './flowCrdt.ts';
import { textMemberOf } from './heldBlock.ts';
import type { Stored } from '../kinds/members.ts';

/**
 * A lesson as an editor changes it: each edit answers the lesson as it then is, and one that makes no sense throws. What others
 * do is told by `onChange`.
 */
export class FlowCollabDoc {
  readonly crdt: FlowCrdt;
  onChange: ((flow: FlowJson) => void) | undefined;
  readonly #stop: () => void;

  constructor(crdt: FlowCrdt) {
    this.crdt = crdt;
    this.#stop = crdt.document.onChange(({ origin }) => {
      if (origin === '') this.onChange?.(this.flow);
    });
  }

  /** Before the document is given back. */
  free(): void {
    this.#stop();
  }

  get flow(): FlowJson {
    return this.crdt.flow;
  }

  insertBlock(section: string, at: number, block: Stored): FlowJson {
    const { blocks } = this.#section(section);
    return this.#did(
      'insertBlock',
      this.crdt.insertBlock(section, clamp(at, blocks.length), block),
    );
  }

  appendBlock(section: string, block: Stored): FlowJson {
    return this.insertBlock(section, Infinity, block);
  }

  replaceBlock(section: string, at: number, block: Stored): FlowJson {
    this.#block(section, at);
    return this.#did('replaceBlock', this.crdt.replaceBlock(section, at, block));
  }

  /** Members without a value are cleared; those that are not named stay. */
  updateBlockProps(section: string, at: number, props: Stored): FlowJson {
    const { type, props: known } = this.#block(section, at);
    if (!known) throw new Error(`flow-crdt: block type "${type}" has no props to update`);
    return this.#did('updateBlockProps', this.crdt.updateBlockProps(section, at, cleared(props)));
  }

  setBlockVariant(section: string, at: number, variant: string): FlowJson {
    this.#block(section, at);
    return this.#did('setBlockVariant', this.crdt.setBlockVariant(section, at, variant));
  }

  deleteBlock(section: string, at: number): FlowJson {
    this.#block(section, at);
    return this.#did('deleteBlock', this.crdt.deleteBlock(section, at));
  }

  moveBlock(section: string, at: number, into: string, target: number): FlowJson {
    this.#block(section, at);
    const to = clamp(target, this.#section(into).blocks.length);
    return this.#did('moveBlock', this.crdt.moveBlock(section, at, into, to));
  }

  /** At a place as text areas count it, in the text that people see. */
  splitTextBlock(section: string, at: number, offset: number): FlowJson {
    const block = this.#block(section, at);
    if (textMemberOf(block.type) === undefined) {
      throw new Error(`flow-crdt: block "${block.type}" is not splittable`);
    }
    const text = this.crdt.lesson.textOf(idOfBlock(block) ?? '')?.toString() ?? '';
    const letters = Array.from(text.slice(0, clamp(offset, text.length))).length;
    return this.#did('splitTextBlock', this.crdt.splitTextBlock(section, at, letters));
  }

  mergeTextBlockWithPrevious(section: string, at: number): FlowJson {
    this.#block(section, at);
    this.crdt.mergeTextBlockWithPrevious(section, at);
    return this.flow;
  }

  insertSection(at: number, section: Stored): FlowJson {
    const to = clamp(at, this.flow.sections.length);
    return this.#did('insertSection', this.crdt.insertSection(to, section));
  }

  appendSection(section: Stored): FlowJson {
    return this.insertSection(Infinity, section);
  }

  deleteSection(id: string): FlowJson {
    this.#section(id);
    return this.#did('deleteSection', this.crdt.deleteSection(id));
  }

  moveSection(from: number, to: number): FlowJson {
    this.#sectionAt(from);
    const target = clamp(to, this.flow.sections.length - 1);
    return this.#did('moveSection', this.crdt.moveSection(from, target));
  }

  updateSection(at: number, fields: Stored): FlowJson {
    this.#sectionAt(at);
    return this.#did('updateSection', this.crdt.updateSection(at, cleared(fields)));
  }

  setFlowMeta(fields: Stored): FlowJson {
    return this.#did('setFlowMeta', this.crdt.setFlowMeta(cleared(fields)));
  }

  undo(): FlowJson {
    this.crdt.undo();
    return this.flow;
  }

  redo(): FlowJson {
    this.crdt.redo();
    return this.flow;
  }

  canUndo(): boolean {
    return this.crdt.canUndo();
  }

  canRedo(): boolean {
    return this.crdt.canRedo();
  }

  beginBatch(): void {
    this.crdt.beginBatch();
  }

  endBatch(): void {
    this.crdt.endBatch();
  }

  #section(id: string): SectionJson {
    const section = this.flow.sections.find((one) => one.id === id);
    if (!section) throw new Error(`flow-crdt: section "${id}" not found`);
    return section;
  }

  #sectionAt(at: number): void {
    if (!this.flow.sections[at]) throw new Error(`flow-crdt: section index ${at} out of range`);
  }

  #block(section: string, at: number): BlockJson {
    const { blocks } = this.#section(section);
    const block = blocks[at];
    if (block) return block;
    throw new Error(
      `flow-crdt: block index ${at} out of range (section "${section}" has ${blocks.length})`,
    );
  }

  #did(operation: string, done: boolean): FlowJson {
    if (done) return this.flow;
    throw new Error(`flow-crdt: ${operation} refused by the CRDT (unexpected invariant)`);
  }
}

const clamp = (at: number, most: number) => Math.max(0, Math.min(at, most));

const cleared = (fields: Stored): Stored =>
  Object.fromEntries(Object.entries(fields).map(([name, value]) => [name, value ?? null]));
