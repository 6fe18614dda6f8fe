import type { SharedDocument } from '../../together/document.ts';
import { rebaseEdits } from '../../together/text.ts';
import type {
  Delta,
  LoroEvent,
  LoroText,
  LoroTree,
  LoroTreeNode,
  TreeID,
} from '../../together/loro.ts';
import { recordIn, textIn, type Stored } from '../kinds/members.ts';
import type { Run } from '../markup/inline.ts';
import {
  without,
  idOfBlock,
  withBlockId,
  type BlockJson,
  type FlowJson,
  type SectionJson,
} from './flow.ts';
import {
  blockAfter,
  readBlock,
  textMemberOf,
  wordsOf,
  writeBlock,
  writeProps,
} from './heldBlock.ts';
import { applyEdits, editsBetween, runsOf, type Written } from './heldText.ts';
import { blockIdsOf, fillSection } from './heldSection.ts';
import type { Recording } from './recording.ts';
import { decideEdits } from './recordedText.ts';
import { marksIn, withWaiting, type Waiting } from './waiting.ts';
import {
  entriesOf,
  textAt,
  putAfter,
  readRecord,
  writeRecord,
  type Spares,
  type Texts,
  textsIn,
} from './nodes.ts';

// One tree. One root has what the lesson says of itself, below another lies what was deleted, and all others are sections, with
// their blocks below. Nothing is deleted for good: undo brings it back with what others wrote in it since.
//
// Undo of what somebody made would delete it, though, while others write in it. So each block is made among the deleted ones, by
// a change that no history knows, and is then put into its place.

/** What people do, as histories know it. */
export const EDIT = 'lesson';
const MADE = 'made';

/** A lesson in its document, by the ids of its sections and blocks. */
export class HeldLesson {
  readonly #document: SharedDocument;
  readonly #tree: LoroTree;
  readonly #texts: Texts;
  readonly #about: LoroTreeNode;
  readonly #gone: LoroTreeNode;
  #isMaking = false;
  #recording: Recording | undefined;
  readonly #stop: () => void;

  // What was read, as long as it holds: after a letter, only its block is read again.
  #flow: FlowJson | undefined;
  readonly #orders = new Map<TreeID | undefined, readonly TreeID[]>();
  readonly #records = new Map<TreeID, Stored>();
  readonly #blocks = new Map<TreeID, BlockJson>();
  readonly #sectionNodes = new Map<string, TreeID>();
  readonly #blockNodes = new Map<string, TreeID>();

  constructor(document: SharedDocument) {
    this.#document = document;
    this.#tree = document.loro.getTree('lesson');
    this.#texts = textsIn(document.loro);
    this.#tree.enableFractionalIndex(0);
    const roots = recordIn(document.loro.getMap('roots').toJSON());
    this.#about = this.#node(textIn(roots['about']));
    this.#gone = this.#node(textIn(roots['gone']));
    this.#stop = document.onChange(({ events }) => events.forEach((event) => this.#follow(event)));
  }

  free(): void {
    this.#stop();
  }

  // Reading

  /** Blocks that nobody has changed are the same records as before. */
  get flow(): FlowJson {
    return (this.#flow ??= this.#read());
  }

  #read(): FlowJson {
    this.#sectionNodes.clear();
    this.#blockNodes.clear();
    const sections = this.#orderOf(undefined).map((node): SectionJson => {
      const section = this.#recordOf(node);
      const blocks = this.#orderOf(node).map((block) => this.#blockOf(block));
      const id = nameIn(this.#sectionNodes, textIn(section['id']), node);
      return withWaiting({ ...section, id, blocks }, marksIn(entriesOf(this.#node(node))));
    });
    return { ...this.#recordOf(this.#about.id), sections };
  }

  #recordOf(node: TreeID): Stored {
    return held(this.#records, node, () => readRecord(this.#texts, this.#node(node)));
  }

  #blockOf(node: TreeID): BlockJson {
    const block = held(this.#blocks, node, () => readBlock(this.#texts, this.#node(node)));
    return withBlockId(block, nameIn(this.#blockNodes, idOfBlock(block) ?? '', node));
  }

  /** The blocks of a section, or all sections. */
  #orderOf(parent: TreeID | undefined): readonly TreeID[] {
    return held(this.#orders, parent, () => {
      if (parent !== undefined) {
        const below = this.#node(parent).children() ?? [];
        return below.flatMap(({ id, data }) => (data.get('in') === undefined ? id : []));
      }
      const own = new Set([this.#about.id, this.#gone.id]);
      return this.#tree.roots().flatMap(({ id }) => (own.has(id) ? [] : id));
    });
  }

  #node(id: string): LoroTreeNode {
    const node = isTreeId(id) ? this.#tree.getNodeByID(id) : undefined;
    if (!node) throw new Error(`The lesson has no ${id}`);
    return node;
  }

  #follow({ diff, path: [root = '', place = ''] }: LoroEvent): void {
    this.#flow = undefined;
    if (diff.type === 'text') return this.#forget(String(root).split(' ', 1).join());
    if (diff.type !== 'tree') return this.#forget(String(place));
    for (const change of diff.diff) {
      const parents = [
        'parent' in change ? change.parent : undefined,
        'oldParent' in change ? change.oldParent : undefined,
      ];
      this.#forget(change.target);
      for (const parent of [undefined, ...parents]) this.#forgetOrder(parent);
    }
  }

  /** What stands there, and whatever holds it. */
  #forget(place: string): void {
    this.#flow = undefined;
    if (!isTreeId(place)) return;
    this.#records.delete(place);
    this.#blocks.delete(place);
    if (this.#tree.isNodeDeleted(place) !== false) return;
    const parent = this.#node(place).parent();
    if (parent) this.#forget(parent.id);
  }

  #forgetOrder(parent: TreeID | undefined): void {
    this.#flow = undefined;
    this.#orders.delete(parent);
    if (parent !== undefined) this.#forget(parent);
  }

  // Writing

  readonly #spares: Spares = {
    texts: (node, place) => this.#texts(node, place),
    make: (fill) =>
      this.#make(() => {
        const node = this.#gone.createNode();
        fill(node);
        return node;
      }),
    hide: (node) => node.move(this.#gone),
    keepsWords: () => this.#recording !== undefined,
  };

  #make<Made>(make: () => Made): Made {
    if (this.#isMaking) return make();
    this.#isMaking = true;
    try {
      return this.#document.apart(MADE, make);
    } finally {
      this.#isMaking = false;
    }
  }

  /** One change of these nodes. */
  #edit(nodes: readonly (TreeID | undefined)[], write: () => void): void {
    this.#document.edit(EDIT, write);
    // Within a larger edit, no event has told of it yet.
    for (const node of nodes) this.#forgetOrder(node);
  }

  writeAbout(fields: Stored): void {
    const own = without(fields, 'sections');
    this.#edit([this.#about.id], () =>
      writeRecord(this.#spares, this.#about, own, { isPart: true }),
    );
  }

  insertSection(at: number, section: Stored): void {
    const bring = this.#bringer(blockIdsOf({ sections: [section] }));
    this.#edit([undefined], () => {
      const node = this.#spares.make((made) => fillSection(this.#spares, made, section, bring));
      this.#put(node, undefined, at);
      this.#noteNew(node);
    });
  }

  /** Some of its fields; null clears one. */
  writeSection(id: string, fields: Stored): boolean {
    const node = this.#sectionNode(id);
    if (!node) return false;
    const own = without(fields, 'id', 'blocks');
    this.#edit([node.id], () => writeRecord(this.#spares, node, own, { isPart: true }));
    return true;
  }

  moveSection(id: string, at: number): boolean {
    const node = this.#sectionNode(id);
    if (!node) return false;
    this.#edit([undefined], () => this.#put(node, undefined, at));
    return true;
  }

  deleteSection(id: string): boolean {
    const node = this.#sectionNode(id);
    if (!node) return false;
    this.#edit([undefined, node.id], () => this.#remove(node));
    return true;
  }

  /** A block that was deleted and has kept its id is that one again. */
  insertBlock(section: string, at: number, block: Stored): boolean {
    const parent = this.#sectionNode(section);
    if (!parent) return false;
    const bring = this.#bringer([idOfBlock(block)]);
    this.#edit([parent.id], () => {
      const node = bring(block);
      this.#put(node, parent.id, at);
      this.#noteNew(node);
    });
    return true;
  }

  /** Only the difference is written, so it stays the same block, also as one of another type. */
  writeBlock(id: string, block: Stored): boolean {
    return this.#editBlock(id, (node) => writeBlock(this.#spares, node, block));
  }

  /** Some members; null clears one. */
  writeProps(id: string, props: Stored): boolean {
    return this.#editBlock(id, (node) => writeProps(this.#spares, node, props));
  }

  writeVariant(id: string, variant: string): boolean {
    return this.#editBlock(id, (node) =>
      writeRecord(this.#spares, node, { variant: variant || null }, { isPart: true }),
    );
  }

  deleteBlock(id: string): boolean {
    return this.#editBlock(id, (node) => this.#remove(node));
  }

  moveBlock(id: string, section: string, at: number): boolean {
    const parent = this.#sectionNode(section);
    if (!parent) return false;
    return this.#editBlock(id, (node) => this.#put(node, parent.id, at), parent.id);
  }

  hasBlock(id: string): boolean {
    return this.#blockNode(id) !== undefined;
  }

  // Texts, at places as text areas count them

  runsOf(id: string): Run[] | undefined {
    const text = this.textOf(id);
    return text && runsOf(text);
  }

  /** Of a text block. */
  textOf(id: string): LoroText | undefined {
    const node = this.#blockNode(id);
    if (!node || textMemberOf(textIn(node.data.get('./type'))) === undefined) return undefined;
    return wordsOf(this.#texts, node);
  }

  /** Letters with their formats, past all markup. */
  writeRuns(id: string, runs: readonly Run[], how?: Written): boolean {
    return this.#writeText(id, (text) => editsBetween(runsOf(text), runs, how));
  }

  /**
   * Edits on the text as it was before, for words that an input method composes while others write: both count as written at
   * once.
   */
  rebaseText(id: string, before: string, edits: Delta<string>[]): boolean {
    return this.#writeText(id, (text) => rebaseEdits(before, edits, text.toString()));
  }

  #writeText(id: string, write: (text: LoroText) => Delta<string>[]): boolean {
    const text = this.textOf(id);
    if (!text) return false;
    return this.#editBlock(id, (node) => {
      const edits = write(text);
      const by = this.#isOwnNew(node) ? undefined : this.#recording;
      applyEdits(text, by ? by.edits(id, runsOf(text), edits) : edits);
    });
  }

  // Changes that wait for a decision

  /**
   * What `write` adds and deletes waits for one: whatever it deletes stays, with a mark. The text of a block is then written by
   * `writeRuns` alone. Where a block stands, and what is changed within one without text, is not recorded.
   */
  record(by: Recording, write: () => void): void {
    this.#recording = by;
    try {
      write();
    } finally {
      this.#recording = undefined;
    }
  }

  #noteNew(node: LoroTreeNode): void {
    const parent = node.parent();
    if (this.#recording && !(parent && this.#isOwnNew(parent))) {
      node.data.set('added', this.#recording.mark);
    }
  }

  #remove(node: LoroTreeNode): void {
    if (!this.#recording || this.#isOwnNew(node)) this.#spares.hide(node);
    else if (node.data.get('deleted') === undefined) {
      node.data.set('deleted', this.#recording.mark);
    }
  }

  /** What the same person has added goes at once, and is written in as they like. */
  #isOwnNew(node: LoroTreeNode): boolean {
    const { added } = marksIn(entriesOf(node));
    const parent = node.parent();
    return !!this.#recording?.isOwn(added) || (!!parent && this.#isOwnNew(parent));
  }

  /** Decides about a whole block, or section: it stays, or it goes. */
  decideBlock(id: string, change: keyof Waiting, stays: boolean): boolean {
    return this.#editBlock(id, (node) => this.#decide(node, change, stays));
  }

  decideSection(id: string, change: keyof Waiting, stays: boolean): boolean {
    const node = this.#sectionNode(id);
    if (!node) return false;
    this.#edit([undefined, node.id], () => this.#decide(node, change, stays));
    return true;
  }

  #decide(node: LoroTreeNode, change: keyof Waiting, stays: boolean): void {
    node.data.delete(change);
    if (!stays) this.#spares.hide(node);
  }

  /** Decides about the letters of a block that have such marks. */
  decideText(id: string, isMeant: (mark: string | undefined) => boolean, accept: boolean): boolean {
    return this.#writeText(id, (text) => decideEdits(runsOf(text), isMeant, accept));
  }

  /** What stands behind this place becomes a block of its own. */
  splitBlock(id: string, at: number): boolean {
    const node = this.#blockNode(id);
    const text = this.textOf(id);
    const section = node?.parent();
    if (!node || !text || !section) return false;
    const after = blockAfter(readBlock(this.#texts, node));
    const runs = runsOf(text);
    const [first, second] = [cutRuns(runs, 0, at), cutRuns(runs, at, Infinity)];
    this.#edit([section.id, node.id], () => {
      const next = this.#spares.make((made) => {
        made.data.set('id', made.id);
        writeBlock(this.#spares, made, after);
        putRuns(textAt(this.#spares, made, 'words'), second);
      });
      putAfter(next, section, node);
      putRuns(text, first);
    });
    return true;
  }

  /** Its text goes on in the block before it. False when one of them is no text. */
  joinWithPrevious(id: string): boolean {
    const node = this.#blockNode(id);
    const section = node?.parent();
    if (!node || !section) return false;
    const order = this.#orderOf(section.id);
    const previous = order[order.indexOf(node.id) - 1];
    const before = previous && wordsOf(this.#texts, this.#node(previous));
    const text = this.textOf(id);
    if (!previous || !before || !text) return false;
    this.#edit([section.id, previous], () => {
      putRuns(before, [...runsOf(before), ...runsOf(text)]);
      this.#spares.hide(node);
    });
    return true;
  }

  #editBlock(id: string, write: (node: LoroTreeNode) => void, into?: TreeID): boolean {
    const node = this.#blockNode(id);
    if (!node) return false;
    this.#edit([node.id, node.parent()?.id, into], () => write(node));
    return true;
  }

  #sectionNode(id: string): LoroTreeNode | undefined {
    const node = this.flow && this.#sectionNodes.get(id);
    return node && this.#node(node);
  }

  #blockNode(id: string): LoroTreeNode | undefined {
    const node = this.flow && this.#blockNodes.get(id);
    return node && this.#node(node);
  }

  /** Brings the node of a new block, or that of a deleted one with its id. */
  #bringer(ids: readonly (string | undefined)[]) {
    const isNamed = ids.some((id) => id !== undefined);
    const deleted = isNamed ? (this.#gone.children() ?? []) : [];
    const named = new Map(deleted.map((node) => [node.data.get('id'), node]));
    const taken = new Set(this.flow && this.#blockNodes.keys());
    return (block: Stored): LoroTreeNode => {
      const id = idOfBlock(block);
      const isFree = id !== undefined && !taken.has(id);
      if (isFree) taken.add(id);
      const back = isFree ? named.get(id) : undefined;
      if (back) {
        for (const change of ['added', 'deleted']) back.data.delete(change);
        writeBlock(this.#spares, back, block);
        return back;
      }
      return this.#spares.make((node) => {
        node.data.set('id', isFree ? id : node.id);
        writeBlock(this.#spares, node, block);
      });
    };
  }

  /** At this place among the others. */
  #put(node: LoroTreeNode, parent: TreeID | undefined, at: number): void {
    const order = this.#orderOf(parent);
    if (order[at] === node.id) return;
    const others = order.filter((one) => one !== node.id);
    const [next, last] = [others[at], others.at(-1)];
    if (next) node.moveBefore(this.#node(next));
    else if (last) node.moveAfter(this.#node(last));
    else node.move(parent && this.#node(parent));
  }
}

function held<Key, Value>(known: Map<Key, Value>, key: Key, read: () => Value): Value {
  const value = known.get(key) ?? read();
  known.set(key, value);
  return value;
}

/** Under its id, unless another one has it already. */
function nameIn(nodes: Map<string, TreeID>, id: string, node: TreeID): string {
  const name = id === '' || nodes.has(id) ? node : id;
  nodes.set(name, node);
  return name;
}

/** With all that waits for a decision in them. */
const putRuns = (text: LoroText, runs: readonly Run[]): void =>
  applyEdits(text, editsBetween(runsOf(text), runs, { areMoved: true }));

function cutRuns(runs: readonly Run[], from: number, to: number): Run[] {
  let end = 0;
  return runs.flatMap(({ text, formats }) => {
    const start = end;
    end += text.length;
    const cut = text.slice(Math.max(0, from - start), Math.max(0, to - start));
    return cut ? { text: cut, formats } : [];
  });
}

const isTreeId = (id: string): id is TreeID => /^\d+@\d+$/.test(id);
