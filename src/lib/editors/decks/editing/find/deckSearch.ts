import { findMatches } from '@dovrane/engines/text/findMatches.ts';
import { chooseWords } from '../review/chooseWords.ts';
import type { Stretch } from '../review/stretches.ts';
import type { PresentationEditor } from '../presentationEditor.ts';
import { plainPen } from '../text/pen.ts';
import { findInSlide, searchedText } from './findInSlide.ts';

export interface SearchState {
  count: number;
  /** Of the one that somebody went to last; -1 before. */
  index: number;
}

interface Hit {
  /** The key of its slide. */
  slide: string;
  pieces: Stretch[];
}

const isSame = (one: Hit, other: Hit | undefined) => JSON.stringify(one) === JSON.stringify(other);

/** How long slides are read in one go, so that the page can go on between. */
const SLICE_MS = 8;

/** Finds words on all slides, and puts others in their place. */
export class DeckSearch {
  readonly #editor: PresentationEditor;
  #query = '';
  #matchCase = false;
  #hits: readonly Hit[] = [];
  /** Where somebody is; `#place` says how. */
  #at = 0;
  /** At a hit, before the one that has taken the place of a changed one, or nowhere yet. */
  #place: 'on' | 'before' | 'nowhere' = 'nowhere';
  /** The deck as it was searched. */
  #searched = '';

  constructor(editor: PresentationEditor) {
    this.#editor = editor;
  }

  /** Reads the slides bit by bit, so that the first search finds them read. */
  async prepare(signal: AbortSignal): Promise<void> {
    const { slides } = this.#editor;
    let until = performance.now() + SLICE_MS;
    for (let slide = 0; slide < slides.count; slide += 1) {
      if (performance.now() > until) {
        await new Promise((resolve) => setTimeout(resolve));
        until = performance.now() + SLICE_MS;
      }
      if (signal.aborted || this.#editor.isDestroyed) return;
      searchedText(slides.of(slide));
    }
  }

  /** Nothing is looked for any more after "". */
  find(query: string, matchCase: boolean): number {
    this.#query = query;
    this.#matchCase = matchCase;
    this.#place = 'nowhere';
    this.#search();
    this.#editor.render();
    this.#editor.told();
    return this.#hits.length;
  }

  #search(): void {
    const { slides, tracked } = this.#editor;
    this.#searched = this.#state;
    if (this.#query === '') {
      this.#hits = [];
      return;
    }
    // What is to go is still there, and is found no more.
    const going = tracked.all.revisions.filter(({ kind }) => kind === 'delete');
    this.#hits = slides.keys.flatMap((key, slide) => {
      const gone = going.flatMap((one) => (one.slide === slide ? one.pieces : []));
      return findInSlide(slides.of(slide), this.#query, this.#matchCase)
        .filter((pieces) => !pieces.some((piece) => gone.some((one) => overlap(piece, one))))
        .map((pieces) => ({ slide: key, pieces }));
    });
  }

  get #state(): string {
    const { slides } = this.#editor;
    return [slides.orderRev, ...slides.revisions()].join();
  }

  /** What was written since is found too. */
  #follow(): void {
    if (this.#query === '' || this.#searched === this.#state) return;
    const before = this.#place === 'nowhere' ? undefined : this.#hits[this.#at];
    this.#search();
    if (!before) return;
    const same = this.#hits.findIndex((hit) => isSame(hit, before));
    if (same < 0) this.#place = 'before';
    this.#at = same < 0 ? this.#firstFrom(before) : same;
  }

  get state(): SearchState {
    this.#follow();
    return { count: this.#hits.length, index: this.#place === 'on' ? this.#at : -1 };
  }

  /** Those on the slide in sight. */
  get shown(): readonly Hit['pieces'][] {
    if (this.#query === '') return [];
    this.#follow();
    const here = this.#editor.slideUid();
    return this.#hits.filter(({ slide }) => slide === here).map(({ pieces }) => pieces);
  }

  /** To the next one, or with -1 to the one before; at first, to the next from the slide in sight on. */
  step(by: 1 | -1): boolean {
    this.#follow();
    const { length } = this.#hits;
    if (length === 0) return false;
    if (this.#place === 'nowhere') {
      this.#at = this.#firstFrom({ slide: this.#editor.slideUid(), pieces: [] });
    }
    const next = this.#place === 'on' || by < 0 ? this.#at + by : this.#at;
    this.#goto((next + length) % length);
    return true;
  }

  #goto(at: number): void {
    const hit = this.#hits[at];
    this.#at = at;
    this.#place = 'on';
    if (hit) chooseWords(this.#editor, this.#editor.slideIndexOfUid(hit.slide), hit.pieces);
  }

  /** The number of the first one that does not stand before that. */
  #firstFrom({ slide, pieces: [first] }: Hit): number {
    const { keys } = this.#editor.slides;
    const place = keys.indexOf(slide);
    const found = this.#hits.findIndex((hit) => {
      const other = keys.indexOf(hit.slide);
      const [piece] = hit.pieces;
      if (other !== place || !first || !piece) return other >= place;
      return piece.run > first.run || (piece.run === first.run && piece.start >= first.start);
    });
    return found < 0 ? this.#hits.length : found;
  }

  /** Only what somebody could see: when others have changed it meanwhile, this goes on to the next one. */
  replaceCurrent(query: string, by: string, matchCase: boolean): boolean {
    this.#ask(query, matchCase);
    if (this.#place === 'before') {
      this.step(1);
      return false;
    }
    if (this.#place === 'nowhere' && !this.step(1)) return false;
    const at = this.#at;
    const hit = this.#hits[at];
    if (!hit || !this.#editor.edit(() => this.#replace(hit, by))) return false;
    this.#search();
    const { length } = this.#hits;
    // The same words can be in what has come: they are done.
    const again = findMatches(by, query, { matchCase }).length;
    if (length > 0) this.#goto(again > 0 ? (at + again) % length : Math.min(at, length - 1));
    else this.find(query, matchCase);
    return true;
  }

  /** Answers how many. From the last to the first, so that all places before stay what they are. */
  replaceAll(query: string, by: string, matchCase: boolean): number {
    this.find(query, matchCase);
    const hits = this.#hits.toReversed();
    let count = 0;
    if (hits.length > 0) {
      // What was chosen is not the same any more.
      this.#editor.selectShapes([]);
      this.#editor.edit(() => {
        for (const hit of hits) if (this.#replace(hit, by)) count += 1;
        return count > 0;
      });
    }
    this.find(query, matchCase);
    return count;
  }

  #ask(query: string, matchCase: boolean): void {
    if (query === this.#query && matchCase === this.#matchCase) this.#follow();
    else this.find(query, matchCase);
  }

  /** What is new comes behind the first letters before they go, and so looks like them. */
  #replace({ slide: key, pieces }: Hit, by: string): boolean {
    const { core, text } = this.#editor;
    const pen = text?.pen ?? plainPen;
    const slide = this.#editor.slideIndexOfUid(key);
    const [first] = pieces;
    if (!first) return false;
    pen.lift();
    if (by !== '' && !pen.insert(core, slide, first.run, first.start + first.len, by)) return false;
    const removed = pieces
      .toReversed()
      .map(({ run, start, len }) => pen.remove(core, slide, run, start, len));
    return by !== '' || removed.some((one) => one !== undefined);
  }
}

const overlap = (one: Stretch, other: Stretch) =>
  one.run === other.run && one.start < other.start + other.len && other.start < one.start + one.len;
