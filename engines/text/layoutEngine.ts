import { familyFor, filesOf, offeredFonts } from '../fonts/catalogue.ts';
import { ByteOffsets } from './byteOffsets.ts';
import { paintedExtent } from './extent.ts';
import type { Exclusion, LineHeight } from './fillLines.ts';
import { FontBook } from './fontBook.ts';
import { caretAt, placeAt, rectanglesOf } from './geometry.ts';
import { layOut, type Alignment, type Line, type Setting } from './layout.ts';
import { onImage, paintLines, type Ground, type Image } from './paint.ts';
import { lendBoxes, type Lender } from './lentFont.ts';
import type { Shaping } from './shapingLibrary.ts';
import type { Run, Style } from './styledText.ts';
import type { Tabs, TabStop } from './tabs.ts';

const PLAIN: Style = {
  size: 16,
  family: '',
  bold: false,
  italic: false,
  colour: '',
  highlight: '',
  underline: false,
  strike: 0,
  raised: 0,
  spacing: 0,
};

/** What each new text begins with; the caller sets what differs behind it. */
const FRESH = {
  alignment: 'left',
  firstIndent: 0,
  exclusion: undefined,
  lines: undefined,
  hangulWords: false,
  linesBySize: false,
  rightToLeft: false,
} as const satisfies Partial<Setting>;

const finaliser = new FinalizationRegistry<FontBook>((fonts) => fonts.free());
const ALIGNMENTS: readonly string[] = ['left', 'center', 'right', 'justify'] satisfies Alignment[];
const isAlignment = (name: string): name is Alignment => ALIGNMENTS.includes(name);

/**
 * Sets one text at a time: breaks its lines, tells where its letters stand, and paints them. All places in the text
 * are bytes of UTF-8, all lengths are pixels. Nothing is computed before the first answer is asked for. Letters that no
 * font file has are lent.
 */
export function layoutEngineOver(shaping: Shaping, lend: Lender = lendBoxes) {
  return class LayoutEngine {
    readonly #fonts = new FontBook(shaping, lend);
    #runs: readonly Run[] = [];
    #text = '';
    #offsets = new ByteOffsets('');
    #lines: Line[] | undefined;
    #paintOffset = 0;
    #fontCount = 0;
    #tabs: Tabs = { interval: 48, origin: 0, stops: [] };
    #setting: Omit<Setting, 'tabs'> = {
      ...FRESH,
      width: Infinity,
      lineFactor: 1,
      naturalHeight: 0,
      language: '',
    };

    constructor() {
      finaliser.register(this, this.#fonts, this);
    }

    /** The files that serve a family, as JSON; the empty name asks for the one that serves all others. */
    static fontAssets(family: string): string {
      const name = familyFor(family);
      return JSON.stringify({ family: name, paths: filesOf(name) });
    }

    /** The names that people can choose from, one a line. */
    static offeredFamilies(): string {
      return offeredFonts.join('\n');
    }

    free(): void {
      finaliser.unregister(this);
      this.#fonts.free();
    }

    /** Grows whenever the same text may come to be laid out in another way. */
    get fontCount(): number {
      return this.#fontCount;
    }

    addFontNamed(family: string, file: Uint8Array): void {
      this.#fontCount += 1;
      this.#fonts.add(file, family);
      this.#lines = undefined;
    }

    addFont(file: Uint8Array): void {
      this.#fontCount += 1;
      this.#fonts.add(file);
      this.#lines = undefined;
    }

    setText(text: string, size: number, width: number): void {
      this.#take([{ text, style: { ...PLAIN, size } }], width, 1);
    }

    setRich(
      texts: readonly string[],
      sizes: Float64Array,
      bold: Uint8Array,
      italic: Uint8Array,
      colours: readonly string[],
      underline: Uint8Array,
      strike: Uint8Array,
      highlights: readonly string[],
      raised: Uint8Array,
      doubleStrike: Uint8Array,
      families: readonly string[],
      defaultSize: number,
      width: number,
      lineFactor: number,
      spacings: Float64Array,
      weights: Uint16Array,
    ): void {
      const runs = texts.map((text, run): Run => {
        const size = sizes[run] || defaultSize;
        const style = {
          size,
          family: families[run] ?? '',
          bold: bold[run] === 1 || (weights[run] ?? 0) >= BOLD,
          italic: italic[run] === 1,
          colour: colours[run] ?? '',
          highlight: highlights[run] ?? '',
          underline: underline[run] === 1,
          strike: doubleStrike[run] === 1 ? 2 : strike[run] === 1 ? 1 : 0,
          raised: raised[run] === 1 ? 1 : raised[run] === 2 ? 2 : 0,
          spacing: (spacings[run] ?? 0) * size,
        } as const;
        return { text, style };
      });
      this.#take(runs, width, lineFactor);
    }

    #take(runs: readonly Run[], width: number, lineFactor: number): void {
      this.#runs = runs;
      this.#text = runs.map(({ text }) => text).join('');
      this.#offsets = new ByteOffsets(this.#text);
      this.#tabs = { ...this.#tabs, stops: [] };
      this.#set({ ...FRESH, width, lineFactor: lineFactor > 0 ? lineFactor : 1 });
    }

    #set(changes: Partial<Omit<Setting, 'tabs'>>): void {
      this.#setting = { ...this.#setting, ...changes };
      this.#lines = undefined;
    }

    setAlign(alignment: string): void {
      this.#set({ alignment: isAlignment(alignment) ? alignment : 'left' });
    }

    setFirstIndent(firstIndent: number): void {
      this.#set({ firstIndent });
    }

    setRightToLeft(rightToLeft: boolean): void {
      this.#set({ rightToLeft });
    }

    setHangulWords(hangulWords: boolean): void {
      this.#set({ hangulWords });
    }

    setLineFactor(lineFactor: number): void {
      this.#set({ lineFactor });
    }

    setLocale(language: string): void {
      this.#set({ language });
    }

    /** Lines as high as this in place of what their fonts say; 0 leaves it to them. */
    setNaturalLineHeight(naturalHeight: number): void {
      this.#set({ naturalHeight });
    }

    /** For slides: lines are 1.2 times as high as their largest letters. */
    setLinesBySize(linesBySize: boolean): void {
      this.#set({ linesBySize });
    }

    /** Lines that are known already: where each begins, how high it is, and where in it the letters stand. */
    setLineStarts(starts: readonly number[], heights: readonly LineHeight[]): void {
      this.#set({
        lines: { starts: starts.map((start) => this.#offsets.toPlace(start)), heights },
      });
    }

    setPaintOffsetX(pixels: number): void {
      this.#paintOffset = pixels;
    }

    /** Both in widths of an em of the first letters. */
    setTabEm(interval: number, origin: number): void {
      const size = this.#runs.find(({ style }) => style.size > 0)?.style.size ?? PLAIN.size;
      this.setTabPx(interval * size, origin * size);
    }

    setTabPx(interval: number, origin: number): void {
      this.#tabs = { ...this.#tabs, interval: interval > 0 ? interval : 48, origin };
      this.#lines = undefined;
    }

    setTabWidth(width: number): void {
      this.setTabPx(width, this.#tabs.origin);
    }

    setTabStops(stops: readonly TabStop[]): void {
      this.#tabs = { ...this.#tabs, stops: stops.toSorted((a, b) => a.position - b.position) };
      this.#lines = undefined;
    }

    setWrapExclusion(
      top: number,
      bottom: number,
      left: number,
      right: number,
      lineHeight: number,
      holeStart: number,
      holeEnd: number,
    ): void {
      const exclusion: Exclusion = { top, bottom, left, right, lineHeight, holeStart, holeEnd };
      this.#set({ exclusion: bottom > top ? exclusion : undefined });
    }

    get #laidOut(): Line[] {
      return (this.#lines ??= layOut(this.#runs, this.#fonts, {
        ...this.#setting,
        tabs: this.#tabs,
      }));
    }

    lineCount(): number {
      return this.#laidOut.length;
    }

    lineTexts(): string[] {
      return this.#laidOut.map(({ start, end }) => this.#text.slice(start, end));
    }

    lineBaselines(): Float64Array {
      return Float64Array.from(this.#laidOut, ({ baseline }) => baseline);
    }

    /** Of each line its bytes, where it begins and how high it is. */
    lineSpansJson(): string {
      const spans = this.#laidOut.map(({ start, end, top, height }) => ({
        from: this.#offsets.toBytes(start),
        to: this.#offsets.toBytes(end),
        y: top,
        h: height,
      }));
      return JSON.stringify(spans);
    }

    contentHeight(): number {
      const last = this.#laidOut.at(-1);
      return last ? last.top + last.height : 0;
    }

    contentWidth(): number {
      return Math.max(0, ...this.#laidOut.map(({ right }) => right));
    }

    contentTop(): number {
      return paintedExtent(this.#laidOut).top;
    }

    contentBottom(): number {
      return Math.max(this.contentHeight(), paintedExtent(this.#laidOut).bottom);
    }

    /** Of the first line, before its factor. */
    naturalLineHeight(): number {
      const [first] = this.#laidOut;
      return first ? first.height / this.#setting.lineFactor : 0;
    }

    textWidth(text: string, size: number): number {
      const runs = [{ text, style: { ...PLAIN, size } }];
      const plain = { ...this.#setting, ...FRESH, width: Infinity, tabs: this.#tabs };
      return Math.max(0, ...layOut(runs, this.#fonts, plain).map(({ right }) => right));
    }

    /** Its place, and the height of its line; empty without a line. */
    caret(offset: number): Float64Array {
      const found = caretAt(this.#laidOut, this.#offsets.toPlace(offset));
      return Float64Array.from(found ? [found.x, found.top, found.height] : []);
    }

    hit(x: number, y: number): number {
      const place = placeAt(this.#laidOut, x, y);
      return place === undefined ? -1 : this.#offsets.toBytes(place);
    }

    selectionRects(from: number, to: number): Float64Array {
      const [start, end] = [this.#offsets.toPlace(from), this.#offsets.toPlace(to)];
      const rectangles = rectanglesOf(this.#laidOut, Math.min(start, end), Math.max(start, end));
      return Float64Array.from(
        rectangles.flatMap(({ x, y, width, height }) => [x, y, width, height]),
      );
    }

    renderRgba(width: number, height: number, originY: number): Uint8Array {
      const pixels = new Uint8Array(width * height * 4);
      this.paintInto(pixels, width, height, 0, originY);
      return pixels;
    }

    /** Paints over what is there, with the text's left top corner at x and y. */
    paintInto(pixels: Image['pixels'], width: number, height: number, x: number, y: number): void {
      this.paintOn(onImage({ pixels, width, height }), x, y);
    }

    paintOn(ground: Ground, x: number, y: number): void {
      paintLines(ground, this.#laidOut, x + this.#paintOffset, y);
    }
  };
}

/** From which weight on the bold face is meant. */
const BOLD = 600;

export type LayoutEngineClass = ReturnType<typeof layoutEngineOver>;
export type LayoutEngine = InstanceType<LayoutEngineClass>;
