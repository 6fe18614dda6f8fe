import type { Delta } from '../../together/loro.ts';
import { readMark } from './changeMark.ts';
import { idOfBlock } from './flow.ts';
import type { FlowCrdt } from './flowCrdt.ts';
import { EDIT, type HeldLesson } from './heldLesson.ts';
import { Recording, type Author } from './recording.ts';
import { revisionsIn, type Revision } from './revisions.ts';

/** The changes of a lesson that wait for a decision. Whoever records them could have written them outright. */
export class FlowReview {
  readonly #crdt: FlowCrdt;
  #author: Author = { author: '', authorId: '', kind: '' };

  constructor(crdt: FlowCrdt) {
    this.#crdt = crdt;
  }

  get author(): Author {
    return this.#author;
  }

  /** Whose changes these are from now on. */
  setAuthor(author: string, authorId: string, kind: 'agent' | '' = ''): boolean {
    this.#author = { author, authorId, kind };
    return true;
  }

  revisions(): readonly Revision[] {
    return revisionsIn(this.#crdt.flow);
  }

  revisionsJson(): string {
    return JSON.stringify({ revisions: this.revisions() });
  }

  // Places are counted in letters, of which 😀 is one. Each answers the id of the change; "" when there is no such place.

  trackInsert(section: number, block: number, letters: number, text: string): string {
    return this.#trackText(section, block, [letters], ([at = 0]) => [
      { retain: at },
      { insert: text },
    ]);
  }

  trackDelete(section: number, block: number, from: number, to: number): string {
    return this.#trackText(section, block, [from, to], ([start = 0, end = 0]) => [
      { retain: start },
      { delete: end - start },
    ]);
  }

  trackDeleteBlock(section: number, block: number): string {
    const id = this.#idOf(section, block);
    return this.#record((lesson) => id !== undefined && lesson.deleteBlock(id));
  }

  trackDeleteSection(section: number): string {
    const id = this.#crdt.flow.sections[section]?.id;
    return this.#record((lesson) => id !== undefined && lesson.deleteSection(id));
  }

  #idOf(section: number, block: number): string | undefined {
    const record = this.#crdt.flow.sections[section]?.blocks[block];
    return record && idOfBlock(record);
  }

  #trackText(
    section: number,
    block: number,
    letters: readonly number[],
    editsAt: (places: readonly number[]) => Delta<string>[],
  ): string {
    const id = this.#idOf(section, block);
    const text = id && this.#crdt.lesson.textOf(id)?.toString();
    if (id === undefined || text === undefined) return '';
    const all = Array.from(text);
    const places = letters.map((count) => all.slice(0, count).join('').length);
    return this.#record((lesson) => lesson.rebaseText(id, text, editsAt(places)));
  }

  #record(write: (lesson: HeldLesson) => boolean): string {
    const { lesson } = this.#crdt;
    const recording = new Recording(this.#author);
    let isDone = false;
    lesson.record(recording, () => (isDone = write(lesson)));
    return isDone ? recording.id : '';
  }

  /** False when nothing with this id waits. */
  resolveRevision(id: string, accept: boolean): boolean {
    return this.#resolve((revision) => revision.id === id, accept);
  }

  resolveAllRevisions(accept: boolean): boolean {
    return this.#resolve(() => true, accept);
  }

  #resolve(isMeant: (revision: Revision) => boolean, accept: boolean): boolean {
    const { lesson, flow, document, history } = this.#crdt;
    const meant = this.revisions().filter(isMeant);
    const ids = new Set(meant.map(({ id }) => id));
    const isMarked = (mark: string | undefined) => mark !== undefined && ids.has(readMark(mark).id);
    const parts = meant.flatMap((revision) => revision.parts);
    history.next();
    document.edit(EDIT, () => {
      const texts = parts.flatMap(({ block, range }) => (range && block ? block : []));
      for (const block of new Set(texts)) lesson.decideText(block, isMarked, accept);
      // What goes takes along whatever stands in it, so that comes last.
      for (const { kind, section, block, range } of parts.toReversed()) {
        if (range) continue;
        const change = kind === 'insert' ? 'added' : 'deleted';
        const stays = accept === (kind === 'insert');
        if (block !== undefined) lesson.decideBlock(block, change, stays);
        else lesson.decideSection(flow.sections[section]?.id ?? '', change, stays);
      }
    });
    history.next();
    return meant.length > 0;
  }
}
