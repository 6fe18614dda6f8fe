import { recordIn, type Stored } from '@dovrane/engines/lessons/kinds/members.ts';
import { idOfBlock, type BlockJson } from '@dovrane/engines/lessons/together/flow.ts';
import { FlowCrdt } from '@dovrane/engines/lessons/together/flowCrdt.ts';
import { EDIT } from '@dovrane/engines/lessons/together/heldLesson.ts';
import { seedLesson } from '@dovrane/engines/lessons/together/seedLesson.ts';
import { mount } from 'svelte';
import BlockEditorHost from '../BlockEditorHost.svelte';
import type { BlockMedia } from '../blockMedia.ts';

/** Somebody who has a block of a lesson before them. */
export class Writer {
  readonly name: string;
  readonly #crdt: FlowCrdt;
  readonly #id: string;
  #sent: Uint8Array;
  #show: (block: BlockJson) => void = () => {};
  /** How files get to the service. */
  upload: BlockMedia['upload'] = async () => ({ key: 'media/a.png' });

  constructor(name: string, block: BlockJson) {
    this.name = name;
    this.#crdt = new FlowCrdt(seedLesson({ sections: [{ id: 's', blocks: [block] }] }));
    this.#id = idOfBlock(this.#block) ?? '';
    this.#sent = this.#crdt.document.version();
    this.#open();
  }

  /** Below whoever else writes on this page. */
  #open(): void {
    const target = document.createElement('section');
    target.ariaLabel = this.name;
    document.body.append(target);
    const { setBlock } = mount(BlockEditorHost, {
      target,
      props: {
        block: this.#block,
        media: { addressOf: () => undefined, upload: (file) => this.upload(file) },
        onProps: (props) =>
          this.#crdt.document.edit(EDIT, () =>
            this.#crdt.lesson.writeBlock(this.#id, { ...this.#block, props }),
          ),
      },
    });
    this.#show = setBlock;
  }

  get #block(): BlockJson {
    const block = this.#crdt.flow.sections[0]?.blocks[0];
    if (!block) throw new Error('The lesson has lost its block');
    return block;
  }

  /** What the lesson says, whoever wrote it. */
  get said(): Stored {
    return recordIn(this.#block.props);
  }

  /** What was written here since the last time. */
  pieces(): Uint8Array[] {
    const pieces = this.#crdt.document.piecesSince(this.#sent);
    this.#sent = this.#crdt.document.version();
    return pieces;
  }

  take(pieces: Uint8Array[]): void {
    if (pieces.length > 0) this.#crdt.document.take(...pieces);
    this.#sent = this.#crdt.document.version();
    this.#show(this.#block);
  }
}

/** What each has written reaches the other. */
export function share(ann: Writer, ben: Writer): void {
  const [hers, his] = [ann.pieces(), ben.pieces()];
  ann.take(his);
  ben.take(hers);
}
