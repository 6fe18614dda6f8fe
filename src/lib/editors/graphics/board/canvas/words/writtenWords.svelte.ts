import { flatRuns } from '@dovrane/engines/graphics/canvas/writeText.ts';
import type { DvgShape, Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { isCode } from '@dovrane/engines/graphics/typing/looks.ts';
import { choose, lookOf, replace, writingOf } from '@dovrane/engines/graphics/typing/writing.ts';
import { ByteOffsets } from '@dovrane/engines/text/byteOffsets.ts';
import { Spelling } from '#lib/editors/typing/spelling/spelling.ts';
import type { PlacedWord } from '#lib/editors/typing/spelling/wordsOf.ts';
import { currentLocale } from '#lib/core/translate.svelte.ts';
import type { CanvasWork } from '../canvasWork.svelte.ts';
import type { Underline } from './squigglePath.ts';

/** Where somebody asks what can be done with words, on the screen. */
export interface WordsMenu {
  left: number;
  top: number;
  misspelling: PlacedWord | null;
  /** What may have been meant. */
  suggestions: readonly string[];
  /** By which mark one finds what was said about them. */
  remark: string | null;
}

/** How high a wave is, in pixels. */
const AMPLITUDE = 1.5;

/** The words of the text in which somebody writes: which are misspelled, and the menu that opens at them. */
export class WrittenWords {
  underlines = $state.raw<readonly Underline[]>([]);
  menu = $state.raw<WordsMenu | null>(null);
  readonly #work: CanvasWork;
  #spelling: Spelling | undefined;
  #misspelled: readonly PlacedWord[] = [];
  #drawn: number | undefined;
  #text: string | undefined;
  /** Where the last letter was typed: its word may go on. */
  #typedAt: number | undefined;

  constructor(work: CanvasWork) {
    this.#work = work;
  }

  /** Once a frame, behind the drawing. */
  follow(): void {
    const { engine, written } = this.#work;
    if (written === null || !engine) {
      if (this.#text !== undefined) this.#leave();
      return;
    }
    if (engine.drawn === this.#drawn) return;
    this.#drawn = engine.drawn;
    const writing = writingOf(engine);
    if (!writing) return;
    const { text, from, caret, shape } = writing;
    if (text !== this.#text) this.#typedAt = this.#text === undefined ? undefined : caret;
    else if (from !== caret || caret !== this.#typedAt) this.#typedAt = undefined;
    this.#text = text;
    this.#spelling ??= new Spelling(currentLocale, () => (this.#drawn = undefined));
    const places = new ByteOffsets(text);
    const isPlain = plainPart(shape, places);
    this.#misspelled = this.#spelling.misspelled(text).filter(isPlain);
    const seen = this.#misspelled.filter(({ end }) => end !== this.#typedAt);
    const lines = seen.flatMap(({ start, end }) =>
      engine.lettersAt(places.toBytes(start), places.toBytes(end)),
    );
    const zoom = engine.getZoom();
    if (lines.length === 0 && this.underlines.length === 0) return;
    this.underlines = lines.map(({ box, centre, degrees }) => {
      const [left = 0, bottom = 0] = engine.worldToScreen(box.x, box.y + box.h);
      const [x, y] = engine.worldToScreen(centre.x, centre.y);
      const line = { left, bottom, width: box.w * zoom, amplitude: AMPLITUDE };
      return degrees === 0 ? line : { ...line, transform: `rotate(${degrees} ${x} ${y})` };
    });
  }

  #leave(): void {
    this.#text = this.#drawn = undefined;
    this.#misspelled = this.underlines = [];
    this.menu = null;
  }

  /** For the word at a point of the view, else for the one at the caret. */
  async openMenu(place: Pick<WordsMenu, 'left' | 'top'>, at?: Point): Promise<void> {
    const { engine, input } = this.#work;
    input.catchUp();
    const writing = engine && writingOf(engine);
    if (!writing) return;
    const { text, caret } = writing;
    const within = at ? new ByteOffsets(text).toPlace(engine.hitTestIndexAt(at.x, at.y)) : caret;
    const misspelling =
      this.#misspelled.find(({ start, end }) => start <= within && within <= end) ?? null;
    const remark = at
      ? engine.commentAt(at.x, at.y)
      : (lookOf(writing, caret).comment ?? lookOf(writing, caret - 1).comment ?? null);
    const suggestions = misspelling
      ? await this.#spelling?.suggest(misspelling.word, text)
      : undefined;
    // Others may have written meanwhile.
    if (this.#text === text)
      this.menu = { ...place, misspelling, suggestions: suggestions ?? [], remark };
  }

  /** One step of undo. */
  correct({ start, end, word }: PlacedWord, meant: string): void {
    this.#work.input.catchUp();
    this.#work.replace((engine) => {
      const writing = writingOf(engine);
      // It may no longer stand there.
      if (writing?.text.slice(start, end) !== word) return false;
      choose(replace(writing, start, end, meant), start + meant.length);
      return true;
    });
    this.#work.input.follow();
  }

  ignore({ word }: PlacedWord): void {
    this.#spelling?.ignore(word);
  }

  learn({ word }: PlacedWord): void {
    this.#spelling?.learn(word);
  }

  close(): void {
    this.#spelling?.close();
    this.#spelling = undefined;
  }
}

/** Code and links are no words of a language. */
function plainPart(shape: DvgShape, places: ByteOffsets): (word: PlacedWord) => boolean {
  if (shape.kind !== 'text' || isCode(shape)) return () => false;
  const others = flatRuns(shape.spans).filter((run) => isCode(run) || run.href);
  return ({ start, end }) =>
    !others.some((run) => run.start < places.toBytes(end) && run.end > places.toBytes(start));
}
