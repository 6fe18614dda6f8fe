import type { DrawingEngine } from '@dovrane/engines/graphics/canvas/drawingEngine.ts';
import { takeEngineShape } from '@dovrane/engines/graphics/canvas/engineScene.ts';
import { openCanvas, type OpenCanvas } from '@dovrane/engines/graphics/canvas/openCanvas.ts';
import type { Drawing } from '@dovrane/engines/graphics/draw/drawShape.ts';
import { DISPLAY_FAMILY, fontStack } from '@dovrane/engines/graphics/fonts/boardFonts.ts';
import type { DvgShape, Point, TextShape } from '@dovrane/engines/graphics/scene/shapes.ts';
import { forgetTyping } from '@dovrane/engines/graphics/typing/typingState.ts';
import { editAtCarets } from '@dovrane/engines/graphics/typing/severalCarets.ts';
import { readCellId } from '@dovrane/engines/graphics/tables/cells.ts';
import { ByteOffsets } from '@dovrane/engines/text/byteOffsets.ts';
import { FieldInput } from '#lib/editors/typing/fieldInput.ts';
import { translate } from '#lib/core/translate.svelte.ts';
import type { SlashCommand, SlashOptions } from '../../writing/slashCommands.ts';
import { NO_SLASH_MENU, refreshSlashMenu } from '../../writing/slashMenu.ts';
import { isDrawn, shapeBetween } from '../gestures/drawShape.ts';
import type { BoardState, ReadPicture } from '../state/boardState.svelte.ts';
import { newText } from '../text/writing.ts';
import { engineText } from './engineText.ts';
import { endOfChange, WordSteps, type Written } from './wordSteps.ts';

/** Where the caret stands in the view, in pixels. */
export interface CaretPlace {
  left: number;
  top: number;
  height: number;
}

/** How wide pictures stand among letters, at most. */
const PICTURE_WIDTH = 240;

const COMMANDS = [
  'h1',
  'h2',
  'h3',
  'bullet',
  'numbered',
  'divider',
  'code',
  'link',
  'wordcount',
  'outline',
  'exportMd',
] as const;

/** Joins a drawing with the engine that shows it on a canvas, and in which its texts and tables are written. */
export class CanvasWork {
  readonly board: BoardState;
  engine = $state.raw<DrawingEngine>();
  /** The text or the cell in which somebody writes. */
  written = $state<string | null>(null);
  caret = $state.raw<CaretPlace | null>(null);
  /** Other places where the same is written, in bytes, and where they are seen. */
  carets = $state.raw<readonly number[]>([]);
  caretPlaces = $state.raw<readonly CaretPlace[]>([]);
  /** What "/" offers. */
  slash = $state.raw(NO_SLASH_MENU);
  /** What its commands open. */
  opens: Pick<SlashOptions, 'openLink' | 'toggleOutline'> = {};
  readonly input: FieldInput;
  readonly #steps = new WordSteps();
  #open: OpenCanvas | undefined;
  /** A text without any letter yet, which is no part of the drawing. */
  #draft: TextShape | undefined;
  /** By how much the other carets have moved the first one since they are there. */
  #aside = 0;
  #goesOn = false;
  #isReplacing = false;
  /** As the last letter has left them. */
  #written: readonly DvgShape[] | undefined;

  constructor(board: BoardState) {
    this.board = board;
    this.input = new FieldInput(engineText(this));
  }

  /** Rejects when the program or a font cannot be fetched. */
  async open(canvas: HTMLCanvasElement, drawing: Drawing): Promise<void> {
    const { board } = this;
    this.#open = await openCanvas(canvas, {
      drawing: { ...drawing, displayFont: fontStack(DISPLAY_FAMILY) },
      shapes: board.shapes,
      make: (from, to) => this.#make(from, to),
      onwrite: (record) => this.put(record),
    });
    this.engine = this.#open.engine;
  }

  close(): void {
    this.stop();
    this.engine = undefined;
    this.#open?.close();
  }

  /** The drawing as it is now, whoever has changed it. */
  follow(): void {
    const { engine, board } = this;
    if (!engine) return;
    const before = this.#text;
    const shapes = this.#draft ? [...board.shapes, this.#draft] : board.shapes;
    engine.show(shapes, board.boards);
    if (board.shapes !== this.#written) this.#beginAnew(before);
    this.#open?.bringFonts(shapes).catch((error: unknown) => {
      console.warn('[graphics] A font could not be fetched:', error);
    });
    // Undo may have taken the text away in which somebody writes.
    if (this.written !== null && engine.shapeJson(this.written) === null) this.stop();
    this.input.follow();
  }

  get #text(): string | undefined {
    const record = this.engine?.shapeJson(this.written ?? '');
    return record?.kind === 'text' ? record.text : undefined;
  }

  /** What comes after somebody else's change, or after undo, is a step of its own and has nothing to go on with. */
  #beginAnew(before: string | undefined): void {
    const { engine } = this;
    const now = this.#text;
    this.#steps.end();
    this.clearExtraCarets();
    if (!engine || before === undefined || now === undefined || before === now) return;
    forgetTyping(engine);
    const caret = new ByteOffsets(now).toBytes(endOfChange(before, now));
    engine.editorSetSelection(caret, caret);
  }

  #make(from: Point, to: Point): DvgShape | undefined {
    const { board } = this;
    if (board.tool === 'text') return newText(board, from, '');
    return isDrawn(board.tool) ? shapeBetween(board, board.tool, from, to) : undefined;
  }

  /** Whatever the engine has changed goes into the drawing at once. */
  put(record: DvgShape): void {
    const { board } = this;
    const own = board.byId.get(record.id);
    if (record.id === this.#draft?.id) this.#draft = undefined;
    const taken = own ? takeEngineShape(own, record) : record;
    const shapes = own
      ? board.shapes.map((shape) => (shape === own ? taken : shape))
      : [...board.shapes, taken];
    if (this.#isReplacing) board.live({ shapes });
    else if (this.#goesOn) board.goOn({ shapes });
    else board.commit({ shapes });
    this.#goesOn = false;
    this.#written = shapes;
  }

  /** Typed letters in the place of others. */
  type(written: Written, bytes: readonly [number, number]): void {
    this.#goesOn = this.#steps.goesOn(written);
    this.engine?.editorSetSelection(...bytes);
    this.engine?.editorInsert(written.text);
    this.#goesOn = false;
  }

  addExtraCaret(byte: number): void {
    const [, own] = this.engine?.editorSelectionRange() ?? [];
    if (byte !== own && !this.carets.includes(byte)) this.carets = [...this.carets, byte];
    this.#steps.end();
    this.#aside = 0;
  }

  clearExtraCarets(): void {
    if (this.carets.length > 0) this.carets = this.caretPlaces = [];
  }

  /** The same at each caret, as one change. */
  typeAtCarets(edit: Written, chosen: { start: number; end: number }): void {
    const { engine, board } = this;
    const text = this.#text;
    if (!engine || text === undefined) return;
    const before = new ByteOffsets(text);
    const places = this.carets.map((byte) => before.toPlace(byte));
    const { edits, caret, others } = editAtCarets(text, edit, chosen, places);
    const [start, end] = [edit.start - this.#aside, edit.end - this.#aside];
    const goesOn = this.#steps.goesOn({ start, end, text: edit.text });
    this.#aside += caret - edit.start - edit.text.length;
    this.#isReplacing = true;
    for (const one of edits) {
      engine.editorSetSelection(before.toBytes(one.start), before.toBytes(one.end));
      engine.editorInsert(one.text);
    }
    this.#isReplacing = false;
    if (goesOn) board.goOn({});
    else board.commit();
    const after = new ByteOffsets(this.#text ?? '');
    engine.editorSetSelection(after.toBytes(caret), after.toBytes(caret));
    this.carets = others.map((place) => after.toBytes(place));
  }

  /** What letters become by themselves is a step of its own: people can have back what they typed. */
  replace(change: (engine: DrawingEngine) => boolean): boolean {
    const { engine, board } = this;
    if (!engine) return false;
    const before = this.#written;
    this.#isReplacing = true;
    const isDone = change(engine);
    this.#isReplacing = false;
    if (isDone) {
      board.commit();
      this.#steps.end();
    } else if (this.#written !== before) board.goOn({});
    return isDone;
  }

  /** One step of undo. It is no wider than its line can be. */
  #embed({ href, width, height, name }: ReadPicture): void {
    this.input.catchUp();
    this.replace((engine) => {
      const text = engine.shapeJson(this.written ?? '');
      const room = (text?.kind === 'text' && text.wrapWidth) || PICTURE_WIDTH;
      const scale = Math.min(1, Math.min(room, PICTURE_WIDTH) / width);
      const [w, h] = [width, height].map((length) => Math.max(1, Math.round(length * scale)));
      engine.editorInsertEmbed(href, w ?? 1, h ?? 1, name);
      return true;
    });
    this.input.follow();
  }

  /** Looks for a "/" before the caret. */
  seeSlash(): void {
    const labels = { words: translate('canvas.writing.words'), minutes: 'min' };
    const names = Object.fromEntries(
      COMMANDS.map((id) => [
        id === 'exportMd' ? 'export-md' : id,
        translate(`canvas.inText.commands.${id}`),
      ]),
    );
    this.slash = refreshSlashMenu(this.engine, this.slash, {
      labels,
      names,
      people: this.board.people,
      ...this.opens,
    });
  }

  /** Does what a command of the menu says, in the place of its words. */
  commitSlash(
    command: SlashCommand | undefined = this.slash.items[this.slash.selectedIndex],
  ): void {
    if (!command) return;
    this.replace((engine) => {
      void command.run(engine);
      return true;
    });
    this.seeSlash();
    this.input.follow();
  }

  /** Letters are written in a text from now on, or in a cell. */
  write(id: string): boolean {
    const { engine, board } = this;
    this.stop();
    if (!engine?.enterEdit(id)) return false;
    board.choose([readCellId(id)?.table ?? id].filter((one) => board.byId.has(one)));
    board.isInHand = true;
    board.embed = (picture) => this.#embed(picture);
    this.written = id;
    this.input.follow();
    return true;
  }

  begin(text: TextShape): void {
    this.#draft = text;
    this.follow();
    this.write(text.id);
  }

  stop(): void {
    const { engine, board, written } = this;
    if (written === null) return;
    const left = engine?.exitEdit();
    if (engine) forgetTyping(engine);
    this.written = this.caret = null;
    this.clearExtraCarets();
    this.slash = NO_SLASH_MENU;
    this.#steps.end();
    board.isInHand = false;
    board.embed = null;
    const isDraft = this.#draft !== undefined;
    this.#draft = undefined;
    if (isDraft) this.follow();
    // A text without letters could not be found again.
    else if (left?.kind === 'text' && left.text === '') {
      board.goOn({ shapes: board.shapes.filter(({ id }) => id !== left.id) });
    }
    if (!isDraft && left?.kind === 'text') board.choose(board.byId.has(left.id) ? [left.id] : []);
    if (board.tool === 'text') board.tool = 'select';
  }

  /** Once a frame: draws what has changed, and tells where the caret is when it has moved. */
  frame(): void {
    const { engine, caret } = this;
    if (!engine) return;
    engine.render();
    if (this.written === null) return;
    if (this.carets.length > 0) {
      const places = this.carets.flatMap((byte) => caretPlace(engine, byte) ?? []);
      const isSame = JSON.stringify(places) === JSON.stringify(this.caretPlaces);
      if (!isSame) this.caretPlaces = places;
    }
    const place = caretPlace(engine);
    if (!place) return;
    const { left, top, height } = place;
    const apart = Math.max(
      Math.abs(left - (caret?.left ?? Infinity)),
      Math.abs(top - (caret?.top ?? Infinity)),
      Math.abs(height - (caret?.height ?? Infinity)),
    );
    if (apart <= 0.5) return;
    this.caret = { left, top, height };
    this.seeSlash();
  }
}

function caretPlace(engine: DrawingEngine, byte?: number): CaretPlace | undefined {
  const [x, y, , h] = engine.editorCaretRect(byte);
  if (x === undefined || y === undefined || h === undefined) return undefined;
  const [left = 0, top = 0] = engine.worldToScreen(x, y);
  return { left, top, height: h * engine.getZoom() };
}
