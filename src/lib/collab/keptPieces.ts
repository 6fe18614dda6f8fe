import { holdsPieces, versionBefore } from '@dovrane/engines/together/document.ts';
import * as v from 'valibot';
import { KeptWork, leftWork, type LeftWork } from '#lib/bridge/saving/keptWork.ts';
import type { RoomContent, RoomDocument } from './roomContent.ts';

type Format<Document extends RoomDocument> = Pick<
  RoomContent<Document, never>,
  'open' | 'carryOver' | 'onBack'
>;

/** What some words go on from may still be on its way: others come back later, and send it then. */
const AGAIN_MS = [500, 2000, 10_000, 60_000];

/** "waits": there is no place for it now. */
type Outcome = 'known' | 'back' | 'waits';

/** What was written in a room and is not stored, as this device keeps it. */
export class KeptPieces<Document extends RoomDocument> {
  readonly #thing: string;
  readonly #format: Format<Document>;
  readonly #work: KeptWork;
  readonly #keys = new Map<Uint8Array, number>();
  #last = 0;
  #hasBase = false;
  #tries = 0;
  #later: ReturnType<typeof setTimeout> | undefined;

  constructor(thing: string, format: Format<Document>) {
    this.#thing = thing;
    this.#format = format;
    this.#work = new KeptWork({ thing });
  }

  /** Takes what is not stored now, after each change of that. */
  follow(unstored: readonly Uint8Array[]): void {
    const lastKnown = unstored.findLastIndex((piece) => this.#keys.has(piece));
    for (const piece of unstored.slice(lastKnown + 1)) {
      this.#keys.set(piece, (this.#last += 1));
      this.#work.keep(this.#last, piece);
    }
    if (this.#keys.size === unstored.length) return;
    const still = new Set(unstored);
    const stored = [...this.#keys].filter(([piece]) => !still.has(piece));
    for (const [piece] of stored) this.#keys.delete(piece);
    if (this.#keys.size === 0) this.#work.confirmAll();
    else this.#work.confirm(stored.map(([, key]) => key));
    // What is left goes on from something newer.
    this.#hasBase = false;
  }

  /** Nobody can be reached. The room may be another one later, where pieces alone say nothing. */
  keepBase(copy: () => Uint8Array | undefined): void {
    if (this.#hasBase || this.#keys.size === 0 || !this.#format.carryOver) return;
    this.#hasBase = true;
    // Whoever types does not wait for it.
    setTimeout(() => {
      const base = this.#keys.size > 0 && copy();
      if (base) this.#work.keepBase(base);
    });
  }

  /** What tabs that are gone have written here comes into the document, as if it were written now. */
  async bringBack(document: () => Document | undefined, canWrite: boolean): Promise<void> {
    const outcomes = new Set<Outcome>();
    for (const left of await leftWork({ thing: this.#thing }, v.instance(Uint8Array))) {
      const held = document();
      const outcome = !held ? 'waits' : canWrite ? this.#writeAgain(held, left) : 'waits';
      outcomes.add(outcome);
      if (outcome === 'waits') left.letGo();
      else this.#work.takeOver(left);
    }
    const wait = canWrite && document() && outcomes.has('waits') && AGAIN_MS[this.#tries];
    if (wait) this.#later = setTimeout(() => void this.bringBack(document, canWrite), wait);
    this.#tries += 1;
    if (!outcomes.has('back')) return;
    this.#format.onBack?.();
    const { tellWordsBack } = await import('#lib/loading/tellWordsBack.ts');
    tellWordsBack();
  }

  leave(): Promise<void> {
    clearTimeout(this.#later);
    return this.#work.leave();
  }

  #writeAgain(held: Document, left: LeftWork<Uint8Array>): Outcome {
    const { document } = held;
    const pieces = left.changes;
    if (holdsPieces(document.version(), pieces)) return 'known';
    if (goesOn(held, pieces)) {
      if (held.takeBack) held.takeBack(...pieces);
      else for (const piece of pieces) document.add(piece);
      // An editor that is just being closed takes nothing any more.
      return holdsPieces(document.version(), pieces) ? 'back' : 'waits';
    }
    const from = this.#opened(left);
    if (!from) return 'waits';
    this.#format.carryOver?.(from, held, versionBefore(from.document.version(), pieces));
    from.free();
    return 'back';
  }

  /** As it stood in the tab that is gone. */
  #opened({ base, changes }: LeftWork<Uint8Array>): Document | undefined {
    const from = base instanceof Uint8Array ? this.#format.open(base) : undefined;
    from?.document.take(...changes);
    return from;
  }
}

/** Whether the document has all that the pieces go on from. */
function goesOn({ document }: RoomDocument, pieces: readonly Uint8Array[]): boolean {
  const trial = document.branch();
  const taken = trial.take(...pieces);
  const hasAll = taken !== 'refused' && holdsPieces(trial.version(), pieces);
  trial.free();
  return hasAll;
}
