import type { Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import type { Node } from '@tiptap/pm/model';
import type { EditorView } from '@tiptap/pm/view';
import { mount, unmount } from 'svelte';
import { blockOfNode } from '../document/lessonDocument.ts';
import AtomBlock from './AtomBlock.svelte';
import type { BlockContext } from './atomBlockView.ts';

/** What a block without running text shows, wherever that block stands. */
export class BlockContent {
  readonly #element = document.createElement('div');
  readonly #shown: ReturnType<typeof AtomBlock>;
  #node: Node;
  #placeOf: () => number | undefined = () => undefined;
  /** What its editor wrote last, to be known when it comes back. */
  #written: unknown;

  constructor(node: Node, view: EditorView, media: BlockContext) {
    this.#node = node;
    const write = (name: string, value: unknown) => {
      const place = this.#placeOf();
      if (place !== undefined) view.dispatch(view.state.tr.setNodeAttribute(place, name, value));
    };
    this.#shown = mount(AtomBlock, {
      target: this.#element,
      props: {
        block: blockOfNode(node),
        media,
        onProps: (props: Stored) => write('props', (this.#written = props)),
        onProperties:
          media.onProperties &&
          (() => {
            const place = this.#placeOf();
            if (place !== undefined) media.onProperties?.(place);
          }),
        onAttr: ({ variant = null }) => write('variant', variant),
      },
    });
  }

  /** Whether it can show that one, too. */
  suits({ type, attrs }: Node): boolean {
    return type === this.#node.type && attrs['blockType'] === this.#node.attrs['blockType'];
  }

  /** Puts the focus into its first field; false when there is none. */
  startWriting = (): boolean => this.#shown.enter();

  standIn(place: HTMLElement, node: Node, placeOf: () => number | undefined): void {
    this.#placeOf = placeOf;
    place.replaceChildren(this.#element);
    if (node !== this.#node) this.show(node);
  }

  isIn = (place: HTMLElement): boolean => this.#element.parentElement === place;

  show(node: Node): void {
    const { attrs } = this.#node;
    const isOwn =
      node.attrs['props'] === this.#written && node.attrs['variant'] === attrs['variant'];
    this.#node = node;
    if (isOwn) return;
    // From now on its editor shows that: what it wrote before may come back by undo.
    this.#written = undefined;
    this.#shown.setBlock(blockOfNode(node));
  }

  close(): void {
    void unmount(this.#shown);
  }
}
