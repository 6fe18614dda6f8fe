import type { Delta } from '../../together/loro.ts';
import type { Run } from '../markup/inline.ts';
import type { PlaceInBlock } from './carets.ts';
import { readMark, writeMark, type ChangeMark } from './changeMark.ts';
import { recordEdits, type Kept } from './recordedText.ts';

export type Author = Pick<ChangeMark, 'author' | 'authorId' | 'kind'>;

/** One gesture of somebody whose changes are recorded. */
export class Recording {
  readonly id = crypto.randomUUID().slice(0, 13);
  readonly mark: string;
  readonly joins: boolean;
  readonly #author: Author;
  readonly #kept = new Map<string, readonly Kept[]>();

  /** With `joins`, what stands beside an earlier change belongs to that. */
  constructor(author: Author, { joins = false } = {}) {
    this.#author = author;
    this.joins = joins;
    this.mark = writeMark({ ...author, id: this.id, at: new Date().toISOString() });
  }

  isOwn = (mark: string | undefined): boolean => {
    if (mark === undefined) return false;
    const { author, authorId } = readMark(mark);
    const own = this.#author;
    return authorId || own.authorId ? authorId === own.authorId : author === own.author;
  };

  edits(block: string, before: readonly Run[], edits: Delta<string>[]): Delta<string>[] {
    const recorded = recordEdits(before, edits, this);
    this.#kept.set(block, recorded.kept);
    return recorded.edits;
  }

  /**
   * Where a caret of the editor is, once what it has deleted stands there again: to the left of that, or `behind` it.
   */
  placeOf({ block, at }: PlaceInBlock, behind: boolean): number {
    const before = (this.#kept.get(block) ?? []).filter(
      (kept) => kept.at < at || (behind && kept.at === at),
    );
    return before.reduce((place, { length }) => place + length, at);
  }
}
