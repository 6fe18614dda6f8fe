import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { Node } from '@tiptap/pm/model';
import { NodeSelection } from '@tiptap/pm/state';
import type { EditorView, NodeView } from '@tiptap/pm/view';
import { mount, unmount } from 'svelte';
import type { BlockMedia } from '../blockEditors/blockMedia.ts';
import { blockOfNode } from '../document/lessonDocument.ts';
import { ENTER_BLOCK } from '../view/enterBlock.ts';
import AtomBlock from './AtomBlock.svelte';

export interface BlockContext extends BlockMedia {
  /** What stands there for a block that shows nothing of itself. */
  nothing: (type: string) => string;
  canWrite: () => boolean;
  /** The writing area is dark. */
  isDark: () => boolean;
  /** Opens the properties of the block at this place. */
  onProperties?: (place: number) => void;
}

/** A block without running text: what it says, or its editor. */
export class AtomBlockView implements NodeView {
  readonly dom = document.createElement('div');
  #node: Node;
  /** What its editor wrote last, to be known when it comes back. */
  #written: unknown;
  readonly #shown: ReturnType<typeof AtomBlock>;

  constructor(
    node: Node,
    view: EditorView,
    placeOf: () => number | undefined,
    media: BlockContext,
  ) {
    this.#node = node;
    this.dom.className = 'fe-blk';
    this.dom.contentEditable = 'false';
    this.dom.dataset['atom'] = node.type.name;
    const write = (name: string, value: unknown) => {
      const place = placeOf();
      if (place !== undefined) view.dispatch(view.state.tr.setNodeAttribute(place, name, value));
    };
    this.#shown = mount(AtomBlock, {
      target: this.dom,
      props: {
        block: blockOfNode(node),
        media,
        onProps: (props: Stored) => write('props', (this.#written = props)),
        onProperties:
          media.onProperties &&
          (() => {
            const place = placeOf();
            if (place !== undefined) media.onProperties?.(place);
          }),
        onAttr: ({ variant = null }) => write('variant', variant),
      },
    });
    this.dom.addEventListener(ENTER_BLOCK, (event) => {
      if (this.#shown.enter()) event.preventDefault();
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
    const { type, attrs } = this.#node;
    if (node.type !== type || node.attrs['blockType'] !== attrs['blockType']) return false;
    const isOwn =
      node.attrs['props'] === this.#written && node.attrs['variant'] === attrs['variant'];
    this.#node = node;
    if (isOwn) return true;
    // From now on its editor shows that: what it wrote before may come back by undo.
    this.#written = undefined;
    this.#shown.setBlock(blockOfNode(node));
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
    void unmount(this.#shown);
  }
}
