import type { Node } from '@tiptap/pm/model';
import type {
  EditorView,
  NodeView,
  NodeViewConstructor,
  ViewMutationRecord,
} from '@tiptap/pm/view';
import { mount, unmount } from 'svelte';
import type { LessonWords } from '../texts/lessonWords.ts';
import SectionHead from './SectionHead.svelte';
import { ShownSection } from './shownSection.svelte.ts';

/** A section in the editor: its head, and its blocks below. */
export const sectionView =
  (words: LessonWords): NodeViewConstructor =>
  (node, view, placeOf) =>
    new SectionView(node, view, placeOf, words);

class SectionView implements NodeView {
  readonly dom = document.createElement('section');
  readonly contentDOM = document.createElement('div');
  readonly #head = document.createElement('header');
  readonly #shown = new ShownSection();
  readonly #drawn: object;

  constructor(node: Node, view: EditorView, placeOf: () => number | undefined, words: LessonWords) {
    this.#head.contentEditable = 'false';
    this.#head.dataset['sectionHead'] = '';
    this.contentDOM.dataset['blocks'] = '';
    this.dom.append(this.#head, this.contentDOM);
    this.update(node);
    const props = { shown: this.#shown, view, placeOf, words };
    this.#drawn = mount(SectionHead, { target: this.#head, props });
  }

  update(node: Node): boolean {
    if (node.type.name !== 'section') return false;
    this.dom.dataset['section'] = String(node.attrs['id']);
    this.#shown.show(node.attrs);
    return true;
  }

  /** What is typed in the head is no text of the document. Blocks can be dropped there all the same. */
  stopEvent = ({ type, target }: Event): boolean =>
    !/^(drag|drop)/.test(type) && target instanceof globalThis.Node && this.#head.contains(target);

  ignoreMutation = ({ target }: ViewMutationRecord): boolean => !this.contentDOM.contains(target);

  destroy(): void {
    void unmount(this.#drawn);
  }
}
