import type { Node } from '@tiptap/pm/model';
import { NodeSelection } from '@tiptap/pm/state';
import type { EditorView, NodeView } from '@tiptap/pm/view';
import type { BlockMedia } from '../blockEditors/blockMedia.ts';
import { idOf } from '../document/nodeIds.ts';
import { ENTER_BLOCK } from '../view/enterBlock.ts';
import { BlockContent } from './blockContent.ts';

export interface BlockContext extends BlockMedia {
  /** What stands there for a block that shows nothing of itself. */
  nothing: (type: string) => string;
  canWrite: () => boolean;
  /** The writing area is dark. */
  isDark: () => boolean;
  /** Opens the properties of the block at this place. */
  onProperties?: (place: number) => void;
}

interface ShownBlocks {
  /** The newest view of each block, by its id. */
  views: Map<string, AtomBlockView>;
  /** Of blocks that have just lost their view. */
  left: Map<string, BlockContent>;
}

const shownIn = new WeakMap<EditorView, ShownBlocks>();

/**
 * A block without running text: what it says, or its editor. Whenever a block moves, it gets a new view, before or after the old
 * one goes. What stands in it comes along, with whatever is still on its way there, such as a film.
 */
export class AtomBlockView implements NodeView {
  readonly dom = document.createElement('div');
  #node: Node;
  /** Of its block; one of its own while that has none. */
  #id: string;
  #content: BlockContent;
  readonly #placeOf: () => number | undefined;
  readonly #all: ShownBlocks;

  constructor(
    node: Node,
    view: EditorView,
    placeOf: () => number | undefined,
    media: BlockContext,
  ) {
    this.#node = node;
    this.#placeOf = placeOf;
    this.dom.className = 'fe-blk';
    this.dom.contentEditable = 'false';
    this.dom.dataset['atom'] = node.type.name;
    this.#all = shownIn.get(view) ?? { views: new Map(), left: new Map() };
    shownIn.set(view, this.#all);
    const { views, left } = this.#all;
    this.#id = idOf(node) || crypto.randomUUID();
    const before = left.get(this.#id);
    this.#content = before?.suits(node) ? before : new BlockContent(node, view, media);
    this.#content.standIn(this.dom, node, placeOf);
    views.set(this.#id, this);
    this.dom.addEventListener(ENTER_BLOCK, (event) => {
      if (this.#content.startWriting()) event.preventDefault();
    });
    this.dom.addEventListener('keydown', (event) => {
      const { key, target } = event;
      const place = placeOf();
      const isField = target instanceof Element && target.matches('[data-field]');
      if (key !== 'Escape' || !isField || place === undefined) return;
      event.stopPropagation();
      view.dispatch(view.state.tr.setSelection(NodeSelection.create(view.state.doc, place)));
      view.focus();
    });
  }

  update(node: Node): boolean {
    if (!this.#content.suits(node)) return false;
    const { views } = this.#all;
    if (views.get(this.#id) === this) views.delete(this.#id);
    this.#id = idOf(node) || this.#id;
    views.set(this.#id, this);
    this.#node = node;
    this.#content.show(node);
    return true;
  }

  ignoreMutation = (): boolean => true;

  stopEvent({ target }: Event): boolean {
    return (
      target instanceof Element &&
      this.dom.contains(target) &&
      target.closest('[data-field], input, select, textarea, button, label, audio, video') !== null
    );
  }

  destroy(): void {
    const { views, left } = this.#all;
    const [id, content] = [this.#id, this.#content];
    const heir = views.get(id);
    if (heir && heir !== this && content.suits(heir.#node)) return heir.#takeOver(content);
    if (heir === this) views.delete(id);
    left.set(id, content);
    // All views that come with this change are there by then.
    queueMicrotask(() => {
      if (left.get(id) === content) left.delete(id);
      if (content.isIn(this.dom)) content.close();
    });
  }

  #takeOver(content: BlockContent): void {
    this.#content.close();
    this.#content = content;
    content.standIn(this.dom, this.#node, this.#placeOf);
  }
}
