import type { Editor } from '@tiptap/core';
import type { Node } from '@tiptap/pm/model';
import { EditorState, type Transaction } from '@tiptap/pm/state';
import { alignSame } from './alignSame.ts';
import { joinSides } from './joinSides.ts';
import { isSameNode } from './pairNodes.ts';
import { markdownReader, type MarkdownReader } from './readMarkdown.ts';
import { readSource, textOf, type SourceText } from './sourceText.ts';
import { writeSource } from './writeSource.ts';

/** A transaction of the editor that brings what others wrote. */
export const isFromOthers = (transaction: Transaction): boolean =>
  transaction.getMeta(OTHERS) === true;
const OTHERS = 'fromOthers';

/** The text that an editor holds, beside the one that its file has. It lives on when the editor is closed. */
export class EditedText {
  readonly #editor: Editor;
  readonly #read: MarkdownReader;
  /** What the file held when last heard of. */
  #known: SourceText;
  /** Written since, without an answer: the file may hold one of them. */
  #sent: SourceText[] = [];
  #left: Node | undefined;

  constructor(editor: Editor, text: string) {
    this.#editor = editor;
    this.#read = markdownReader(editor.schema);
    this.#known = readSource(text, this.#read);
    editor.on('destroy', () => (this.#left = editor.state.doc));
  }

  get #doc(): Node {
    return this.#left ?? this.#editor.state.doc;
  }

  #compose(): SourceText {
    return writeSource(this.#doc, this.#known, this.#read);
  }

  /** What the file holds. */
  get stored(): string {
    return textOf(this.#known);
  }

  /** What it would hold if it were written now. */
  get text(): string {
    return textOf(this.#compose());
  }

  /** The text that is sent to the file now. */
  write(): string {
    const written = this.#compose();
    const text = textOf(written);
    if (text !== textOf(this.#known)) this.#sent = [...this.#sent, written];
    return text;
  }

  /** The file holds what was written last. */
  keep(): void {
    this.#known = this.#sent.at(-1) ?? this.#known;
    this.#sent = [];
  }

  /**
   * What somebody made of `base` elsewhere is written here, as if they wrote it now. Answers how many blocks others have
   * changed too; nothing when all of it is here.
   */
  writeAgain(base: string, written: string): number | undefined {
    if (this.#left) return undefined;
    const { state, view } = this.#editor;
    const [before, own, now] = [base, written, this.text].map((text) =>
      nodesOf(readSource(text, this.#read)),
    );
    const doc = state.doc.type.createAndFill(null, own);
    if (!doc || !before || !now) return undefined;
    const { conflicts, apply } = joinSides(before, doc, now);
    const joined = apply(EditorState.create({ doc }).tr).doc;
    const from = state.doc.content.findDiffStart(joined.content);
    const ends = state.doc.content.findDiffEnd(joined.content);
    if (from === null || !ends) return undefined;
    // Where a letter was doubled, both ends stand before the beginning.
    const overlap = Math.max(0, from - Math.min(ends.a, ends.b));
    view.dispatch(state.tr.replace(from, ends.a + overlap, joined.slice(from, ends.b + overlap)));
    return conflicts;
  }

  /**
   * The file holds this text now, which others have written: what they changed is taken over where the person did not
   * write. Answers how many blocks both changed.
   */
  take(text: string): number {
    const theirs = readSource(text, this.#read);
    const nodes = nodesOf(theirs);
    // What was sent last may have arrived before the others wrote, though nobody heard of it.
    const common = (known: SourceText) => alignSame(nodesOf(known), nodes, isSameNode).length;
    const base = [this.#known, ...this.#sent].toSorted(
      (one, other) => common(other) - common(one),
    )[0];
    const { conflicts, apply } = joinSides(nodesOf(base ?? this.#known), this.#doc, nodes);
    if (this.#left) {
      this.#left = apply(EditorState.create({ doc: this.#left }).tr).doc;
    } else {
      const change = apply(this.#editor.state.tr);
      // Undoing takes back only what the person wrote.
      this.#editor.view.dispatch(change.setMeta('addToHistory', false).setMeta(OTHERS, true));
    }
    this.#known = theirs;
    this.#sent = [];
    return conflicts;
  }
}

const nodesOf = ({ blocks }: SourceText) => blocks.map(({ node }) => node);
