import type { DrawingEngine } from '@dovrane/engines/graphics/canvas/drawingEngine.ts';
import {
  byteLength,
  flatRuns,
  wordAround,
  type Look,
} from '@dovrane/engines/graphics/canvas/writeText.ts';
import type { Point } from '@dovrane/engines/graphics/scene/shapes.ts';
import { readCellId } from '@dovrane/engines/graphics/tables/cells.ts';
import { toggleBulletList, toggleOrderedList } from '@dovrane/engines/graphics/typing/lists.ts';
import { CODE } from '@dovrane/engines/graphics/typing/looks.ts';
import { writingOf, type Writing } from '@dovrane/engines/graphics/typing/writing.ts';
import { safeAddress } from '@dovrane/ui/links/safeAddress.ts';
import type { CanvasWork } from '../canvasWork.svelte.ts';
import {
  countAgain,
  findAgain,
  NOTHING_SOUGHT,
  type FindState,
} from '../../../writing/findInText.ts';
import { letterLook, linkAround, type LetterLook, type LetterToggle } from './letterLook.ts';

/** What one text can lend to others. */
const FORMAT = [
  'bold',
  'italic',
  'underline',
  'strike',
  'color',
  'bg',
  'fontFamily',
  'fontSize',
  'script',
] as const;

/** Pixels at the upper edge, where words are sought. */
const COVERED = 170;

/** What can be done with the words of a text while somebody writes in it. */
export class TextTools {
  readonly work: CanvasWork;
  /** The text as it was drawn last. */
  writing = $state.raw<Writing>();
  look = $state.raw<LetterLook>();
  /** Where the chosen words lead, while somebody changes that. */
  link = $state<string | null>(null);
  /** What somebody is about to say of the chosen words; it outlasts a press beside it. */
  remark = $state('');
  isRemarking = $state(false);
  /** The mark of what is read that was said about some words. */
  opened = $state<string | null>(null);
  /** While words are sought. */
  find = $state.raw<FindState | null>(null);
  hasOutline = $state(false);
  /** The look that the next chosen words get. */
  lent = $state.raw<Look | null>(null);
  /** For whoever seeks again. */
  #sought = NOTHING_SOUGHT;
  readonly #focusText: () => void;
  #drawn: number | undefined;

  constructor(work: CanvasWork, focusText: () => void) {
    this.work = work;
    this.#focusText = focusText;
    work.opens = {
      openLink: () => this.openLink(),
      toggleOutline: () => void (this.hasOutline = !this.hasOutline),
    };
  }

  /** Once a frame, behind the drawing. */
  follow(): void {
    const { engine, written } = this.work;
    if (written === null && this.writing) {
      this.writing = this.look = undefined;
      this.link = this.lent = this.find = this.opened = null;
      this.hasOutline = this.isRemarking = false;
    }
    if (!engine || written === null || engine.drawn === this.#drawn) return;
    this.#drawn = engine.drawn;
    const before = this.writing?.text;
    this.writing = writingOf(engine);
    if (this.find && before !== this.writing?.text) this.find = countAgain(engine, this.find);
    const look = this.writing && letterLook(this.writing);
    // The bar is drawn again only for what it shows.
    if (JSON.stringify(look) !== JSON.stringify(this.look)) this.look = look;
  }

  /** Writing goes on in the text. */
  focus(): void {
    this.#focusText();
    this.work.input.follow();
  }

  /** One step of undo, after which one writes on. */
  act(change: (engine: DrawingEngine) => void): void {
    this.work.input.catchUp();
    this.work.replace((engine) => {
      change(engine);
      return true;
    });
    this.focus();
  }

  toggle(look: LetterToggle): void {
    this.act((engine) => engine.editorApplyToSelection(look, String(!engine.editorHas(look))));
  }

  dress(look: Readonly<Record<string, string | number | null>>): void {
    this.act((engine) => {
      for (const [name, value] of Object.entries(look)) {
        engine.editorApplyToSelection(name, String(value ?? ''));
      }
    });
  }

  toggleCode(): void {
    this.dress(this.look?.isCode ? { fontFamily: null, bg: null } : CODE);
  }

  toggleScript(script: 'sub' | 'super'): void {
    this.act((engine) => {
      const isOn = engine.editorLook().script === script;
      engine.editorApplyToSelection('script', isOn ? '' : script);
    });
  }

  toggleList(kind: 'bullet' | 'number'): void {
    this.act(kind === 'bullet' ? toggleBulletList : toggleOrderedList);
  }

  align(align: string): void {
    this.act((engine) => {
      const writing = writingOf(engine);
      const cell = readCellId(writing?.id ?? '');
      if (cell) engine.setCellAttr(cell.table, cell.row, cell.column, 'align', align);
      else if (writing) engine.replaceShape(writing.id, { ...writing.shape, align });
    });
  }

  /** Takes the look of the chosen words, and gives it to the next ones. */
  lend(): void {
    const { lent } = this;
    if (lent) this.dress(Object.fromEntries(FORMAT.map((name) => [name, said(lent[name])])));
    else this.focus();
    this.lent = lent ? null : (this.work.engine?.editorLook() ?? null);
  }

  /** Of the chosen words; else of the link or the word at the caret. */
  openLink(): void {
    const { engine } = this.work;
    const writing = engine && writingOf(engine);
    if (!writing) return;
    const link = linkAround(writing);
    const [start = 0, end = 0] = engine.editorSelectionRange();
    if (start === end) {
      const word = wordAround(writing.text, start);
      if (link) engine.editorSetSelection(link.start, link.end);
      else if (/[\p{L}\p{N}]/u.test(wordOf(writing.text, word))) engine.editorSetSelection(...word);
    }
    this.link = link?.href ?? '';
  }

  /** Whether the address leads anywhere. Without one, the words are no link any more. */
  applyLink(typed: string): boolean {
    const address = typed.trim();
    const href = address && linkTo(address);
    if (href === null) return false;
    this.link = null;
    this.act((engine) => {
      const [start = 0, end = 0] = engine.editorSelectionRange();
      const last = start === end && href ? start + byteLength(address) : end;
      if (last > end) engine.editorInsert(address);
      engine.editorSetSelection(start, last);
      engine.editorApplyToSelection('href', href);
      engine.editorSetSelection(last, last);
    });
    return true;
  }

  /** What is chosen is sought first. */
  openFind(): void {
    const { engine } = this.work;
    const writing = engine && writingOf(engine);
    if (!writing) return;
    const chosen = writing.text.slice(writing.from, writing.caret);
    const query = chosen.includes('\n') ? '' : chosen;
    this.seek((engine, state) => findAgain(engine, { ...state, query: query || state.query }));
  }

  /** Finds or replaces; what that changes is one step of undo. */
  seek(change: (engine: DrawingEngine, state: FindState) => FindState): void {
    const { work } = this;
    const state = this.find ?? this.#sought;
    work.replace((engine) => {
      this.find = this.#sought = change(engine, state);
      return true;
    });
    work.input.follow();
    this.#reveal();
  }

  closeFind(): void {
    this.find = null;
    this.focus();
  }

  /** Writing goes on at a place, in bytes. */
  goTo(byte: number): void {
    this.work.engine?.editorSetSelection(byte, byte);
    this.#reveal();
    this.focus();
  }

  /** Moves the view when the caret is not seen in it. */
  #reveal(): void {
    const { engine, board } = this.work;
    const [x, y, , h = 0] = engine?.editorCaretRect() ?? [];
    if (x === undefined || y === undefined) return;
    const { pan, zoom, size } = board;
    const [left, top] = [pan.x + x * zoom, pan.y + y * zoom];
    const isSeen =
      left >= 0 && left <= size.w && top >= COVERED && top + h * zoom <= size.h - COVERED / 2;
    if (isSeen) return;
    const middle = (size.h + COVERED / 2) / 2;
    board.pan = {
      x: left >= 0 && left <= size.w ? pan.x : pan.x + size.w / 2 - left,
      y: pan.y + middle - top,
    };
  }

  sendRemark(): void {
    const { board, written } = this.work;
    const mark = board.talk?.add(written ?? '', this.remark.trim());
    if (mark === undefined) return;
    this.remark = '';
    this.isRemarking = false;
    this.act((engine) => {
      const [, end = 0] = engine.editorSelectionRange();
      engine.editorApplyToSelection('comment', mark);
      engine.editorSetSelection(end, end);
    });
  }

  openRemark(mark: string): void {
    this.isRemarking = false;
    this.opened = mark;
  }

  closeRemark(): void {
    this.isRemarking = false;
    this.opened = null;
    this.focus();
  }

  /** Opens the link at a point of the text in which somebody writes. */
  followLink({ x, y }: Point): boolean {
    const { engine, written } = this.work;
    const writing = engine && writingOf(engine);
    if (!writing || engine.hitTestId(x, y) !== written) return false;
    const byte = engine.hitTestIndexAt(x, y);
    const run = flatRuns(writing.shape.spans).find(({ start, end }) => start <= byte && end > byte);
    const address = safeAddress(run?.href);
    if (address !== null) window.open(address, '_blank', 'noreferrer');
    return address !== null;
  }

  closeLink(): void {
    this.link = null;
    this.focus();
  }
}

/** As people write addresses: "example.org/plan" or "ada@example.org". */
function linkTo(address: string): string | null {
  if (/^[^\s/:@]+@[^\s/:@]+$/.test(address)) return safeAddress(`mailto:${address}`);
  if (/^[^\s/:@?#]+\.[a-z]{2,}([/?#]\S*)?$/i.test(address))
    return safeAddress(`https://${address}`);
  return /^(\/|[a-z]+:)\S+$/i.test(address) ? safeAddress(address) : null;
}

const said = (value: string | number | boolean | undefined) =>
  value === undefined ? null : String(value);

const wordOf = (text: string, [start, end]: readonly [number, number]) =>
  new TextDecoder().decode(new TextEncoder().encode(text).slice(start, end));
