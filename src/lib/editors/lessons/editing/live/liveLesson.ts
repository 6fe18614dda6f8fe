import { seenRuns, textOf } from '@dovrane/engines/lessons/markup/inline.ts';
import { AcceptedEdits } from '@dovrane/engines/lessons/together/acceptedEdits.ts';
import {
  idOfBlock,
  type FlowJson,
  type SectionJson,
} from '@dovrane/engines/lessons/together/flow.ts';
import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { FlowCollabDoc } from '@dovrane/engines/lessons/together/flowCollabDoc.ts';
import type { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { EDIT } from '@dovrane/engines/lessons/together/heldLesson.ts';
import { reconcileFlow } from '@dovrane/engines/lessons/together/reconcileFlow.ts';
import { Recording } from '@dovrane/engines/lessons/together/recording.ts';
import { waitingIn } from '@dovrane/engines/lessons/together/waiting.ts';
import type { Node } from '@tiptap/pm/model';
import { TextSelection } from '@tiptap/pm/state';
import type { EditorView } from '@tiptap/pm/view';
import { caretIn, DeletingKey, moveCaret } from './ownCaret.ts';
import { runsIn } from '../document/inlineContent.ts';
import { blockOfNode, editorDocToSections, flowToEditorDoc } from '../document/lessonDocument.ts';
import { idOf } from '../document/nodeIds.ts';
import { alignDoc } from './alignDoc.ts';
import { differenceOf } from '../document/differenceOf.ts';

/** As much of an editor as it takes. */
export type LessonView = Pick<EditorView, 'state' | 'dispatch' | 'composing' | 'isDestroyed'> & {
  dom: EventTarget;
};

/** Keeps the lesson in an editor and that in its room the same. */
export class LiveLesson {
  readonly crdt: FlowCrdt;
  readonly doc: FlowCollabDoc;
  readonly #view: LessonView;
  readonly #stop: () => void;
  /** What is written here waits for a decision. */
  isRecording = false;
  readonly #key: DeletingKey;
  #isWriting = false;
  /** Something of the room waits until the composed letters are there. */
  #waits = false;

  constructor(crdt: FlowCrdt, view: LessonView) {
    this.crdt = crdt;
    this.doc = new FlowCollabDoc(crdt);
    this.#view = view;
    const stop = crdt.document.onChange(() => {
      if (!this.#isWriting) this.takeOver();
    });
    // A browser tells of it before it has written the letters.
    const composed = () => setTimeout(() => this.#waits && this.takeOver());
    view.dom.addEventListener('compositionend', composed);
    this.#key = new DeletingKey(view.dom);
    this.#stop = () => {
      stop();
      view.dom.removeEventListener('compositionend', composed);
      this.#key.stop();
    };
    this.takeOver();
  }

  free(): void {
    this.#stop();
    this.doc.free();
  }

  /** What the room says stands in the editor from now on. */
  takeOver(): void {
    const view = this.#view;
    if (view.isDestroyed) return;
    const target = this.#target();
    const composed = view.composing ? this.#composed() : '';
    const tr = alignDoc(view.state, target, composed);
    this.#waits = !tr || composed !== '';
    if (tr?.docChanged) view.dispatch(tr);
  }

  #target(): Node {
    const { lesson, flow } = this.crdt;
    return flowToEditorDoc(flow, (block) => lesson.runsOf(idOfBlock(block) ?? ''));
  }

  #composed(): string {
    const { $head } = this.#view.state.selection;
    return $head.depth >= 2 ? idOf($head.node(2)) : '';
  }

  /** What somebody has written here goes to the room. */
  push(before: Node, doc: Node): void {
    const changed = changedBlocks(before, doc);
    const write = () => {
      if (!changed) this.#arrange(before, doc);
      else for (const [was, is] of changed) this.#writeBlock(was, is);
    };
    const { author } = this.crdt.review;
    const recording = this.isRecording && new Recording(author, { joins: changed !== undefined });
    this.#write(() => (recording ? this.crdt.lesson.record(recording, write) : write()));
    if (this.#view.composing) return;
    const caret = caretIn(this.#view.state);
    this.takeOver();
    if (!recording || !caret) return;
    // What was deleted here stands beside it again.
    moveCaret(this.#view, { ...caret, at: recording.placeOf(caret, this.#key.isForward) });
  }

  #writeBlock(was: Node, is: Node): void {
    if (!was.sameMarkup(is)) this.crdt.lesson.writeBlock(idOf(is), blockOfNode(is));
    if (!is.inlineContent) return;
    if (this.#view.composing) this.#compose(was, is);
    else this.crdt.lesson.writeRuns(idOf(is), runsIn(is), { caret: this.#caretIn(is) });
  }

  #caretIn(block: Node): number | undefined {
    const caret = caretIn(this.#view.state);
    return caret?.block === idOf(block) ? caret.at : undefined;
  }

  /** What the lesson says of itself. */
  setMeta(fields: Stored): void {
    this.#write(() => this.crdt.setFlowMeta(fields));
  }

  #write(write: () => void): void {
    this.#isWriting = true;
    try {
      this.crdt.document.edit(EDIT, write);
    } finally {
      this.#isWriting = false;
    }
  }

  #arrange(before: Node, doc: Node): void {
    // What was typed before is taken back by itself. Titles are typed too.
    if (!hasSameBlocks(before, doc)) this.crdt.history.next();
    const sections = editorDocToSections(doc);
    if (this.isRecording) {
      reconcileFlow(new AcceptedEdits(this.doc), { sections: this.#staying(sections) });
    } else reconcileFlow(this.doc, { sections });
    const known = new Set(before.children.flatMap(({ children }) => children));
    const ids = new Set([...known].map(idOf));
    for (const block of doc.children.flatMap(({ children }) => children)) {
      if (!block.inlineContent || known.has(block)) continue;
      // With formats that the notation of files cannot tell.
      const runs = runsIn(block);
      const isNew = this.isRecording && !ids.has(idOf(block));
      this.crdt.lesson.writeRuns(idOf(block), isNew ? seenRuns(runs) : runs, { areMoved: true });
    }
  }

  /** Without what waits to be deleted: it stays where it is. */
  #staying(sections: readonly SectionJson[]): SectionJson[] {
    const all = this.crdt.flow.sections;
    const going = new Set(
      [...all, ...all.flatMap(({ blocks }) => blocks)].flatMap((record) =>
        waitingIn(record).deleted === undefined ? [] : (idOfBlock(record) ?? record['id']),
      ),
    );
    return sections
      .filter(({ id }) => !going.has(id))
      .map((section) => ({
        ...section,
        blocks: section.blocks.filter((block) => !going.has(idOfBlock(block))),
      }));
  }

  /** Others may have written in the same block since letters are composed there: both stay. */
  #compose(was: Node, is: Node): void {
    const { lesson } = this.crdt;
    const [old, now] = [textOf(runsIn(was)), textOf(runsIn(is))];
    const isAlone = lesson.textOf(idOf(is))?.toString() === old;
    if (isAlone) lesson.writeRuns(idOf(is), runsIn(is), { caret: this.#caretIn(is) });
    else lesson.rebaseText(idOf(is), old, differenceOf(old, now));
  }

  undo = (): boolean => this.#step(() => this.crdt.undo());
  redo = (): boolean => this.#step(() => this.crdt.redo());

  /** The caret goes to where something has changed. */
  #step(step: () => boolean): boolean {
    const { doc } = this.#view.state;
    const hasMoved = step();
    const view = this.#view;
    const now = view.state.doc;
    const [start, end] = [
      doc.content.findDiffStart(now.content),
      doc.content.findDiffEnd(now.content),
    ];
    if (hasMoved && start !== null && end) {
      const behind = now.resolve(Math.min(end.b, now.content.size));
      // A section that has changed as a whole, such as its title, is seen where it begins.
      const near =
        behind.depth === 0
          ? TextSelection.near(now.resolve(Math.min(start, now.content.size)))
          : TextSelection.near(behind, -1);
      view.dispatch(view.state.tr.setSelection(near).scrollIntoView());
    }
    return hasMoved;
  }

  get flow(): FlowJson {
    return this.crdt.flow;
  }
}

const hasSameBlocks = (before: Node, after: Node): boolean =>
  before.childCount === after.childCount &&
  before.children.every(
    (section, at) =>
      idOf(section) === idOf(after.child(at)) && section.content.eq(after.child(at).content),
  );

/** When all blocks stand where they stood: those that say something else. */
function changedBlocks(before: Node, after: Node): [was: Node, is: Node][] | undefined {
  if (before.childCount !== after.childCount) return undefined;
  const changed: [Node, Node][] = [];
  for (const [at, section] of before.children.entries()) {
    const next = after.child(at);
    if (section === next) continue;
    if (!section.sameMarkup(next) || section.childCount !== next.childCount) return undefined;
    for (const [place, block] of section.children.entries()) {
      const now = next.child(place);
      if (block === now) continue;
      if (idOf(block) !== idOf(now)) return undefined;
      changed.push([block, now]);
    }
  }
  return changed;
}
