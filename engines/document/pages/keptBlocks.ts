import type { LaidBlock, Press } from './laid.ts';
import type { BlockRoom } from './layBlocks.ts';

interface Kept {
  sources: readonly unknown[];
  room: string;
  laid: LaidBlock;
}

/** On paper and on a screen; and text that gives way to something is laid out as it would stand alone, too. */
const EACH = 4;

/** Keeps what was laid out for as long as nothing of it changes. */
export class KeptBlocks {
  #known = new WeakMap<object, Kept[]>();
  #drawnWith = '';

  /** A block of the document's scope; `lay` lays it out anew. */
  find(press: Press, block: number, room: BlockRoom, lay: () => LaidBlock): LaidBlock {
    const { document, engine, placeholderInk, isOnScreen } = press;
    const drawnWith = `${engine.fontCount} ${placeholderInk}`;
    if (drawnWith !== this.#drawnWith) this.#known = new WeakMap();
    this.#drawnWith = drawnWith;
    const sources = document.blockSources(block);
    const [own] = sources;
    if (typeof own !== 'object' || own === null) return lay();
    const others = this.#known.get(own) ?? [];
    const { width, notes, exclusion, reserve } = room;
    const isPlain = !notes?.length && !exclusion && !reserve;
    const place = `${width}${isOnScreen ? ' on a screen' : ''}`;
    const key = isPlain ? place : JSON.stringify([place, notes, exclusion, reserve]);
    const known = others.find(
      (one) => one.room === key && one.sources.every((source, at) => source === sources[at]),
    );
    if (known) return known.laid;
    const laid = lay();
    this.#known.set(own, [{ sources, room: key, laid }, ...others].slice(0, EACH));
    return laid;
  }
}
