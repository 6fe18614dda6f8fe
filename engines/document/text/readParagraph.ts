import type { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, W } from '../file/names.ts';
import type { OpenField } from './fieldCodes.ts';
import { heldLength, type Piece } from './pieces.ts';

/** Letters of one piece, as they are shown. Places count units of the shown text, as strings do. */
export interface Stretch {
  at: number;
  text: string;
  piece: Piece;
  /** Where they begin among the held characters of the paragraph. */
  held: number;
  field: OpenField | undefined;
}

export interface Range {
  from: number;
  to: number;
  /** The span, or what begins the field. */
  element: XmlElement;
  /** What the file holds there, when something else is shown. */
  stored?: string;
}

/** One that begins here; its result can go on in the next paragraphs. */
export interface Field extends Range {
  code: string;
}

/** A paragraph as people read it. */
export interface Reading {
  text: string;
  stretches: readonly Stretch[];
  /** Drawings, references, bookmarks and all else that shows no letters. */
  things: readonly { at: number; thing: XmlElement }[];
  spans: readonly Range[];
  fields: readonly Field[];
  /** Still open at its end. */
  open: OpenField | undefined;
}

export interface ReadingOptions {
  /** Fields that began before it. */
  open: OpenField | undefined;
  isHidden: (look: number) => boolean;
  /** What is shown in place of what the file holds in a span or field, asked when it ends. */
  instead: (element: XmlElement, stored: string) => string | undefined;
}

export function readParagraph(pieces: readonly Piece[], options: ReadingOptions): Reading {
  const reader = new Reader(options);
  for (const piece of pieces) reader.read(piece);
  return reader.finish();
}

/** How many characters lie before and behind a place within the letters of one thing. */
export function insideOf(
  { text, stretches }: Reading,
  character: number,
): [before: number, behind: number] {
  const lengthOf = (from: number, to: number) => Array.from(text.slice(from, to)).length;
  for (const { at, text: own, piece } of stretches) {
    if (!piece.thing || own.length < 2) continue;
    const [before, length] = [character - lengthOf(0, at), Array.from(own).length];
    if (before > 0 && before < length) return [before, length - before];
  }
  return [0, 0];
}

/** Goes through the pieces of a paragraph; what they show depends on the fields that are open. */
class Reader {
  readonly #options: ReadingOptions;
  #text = '';
  #held = 0;
  #stretches: Stretch[] = [];
  readonly #things: { at: number; thing: XmlElement }[] = [];
  readonly #spans: Range[] = [];
  readonly #fields: Field[] = [];
  #open: OpenField | undefined;
  #within: readonly XmlElement[] = [];
  /** Where the results of open fields, and the spans around the last piece, begin. */
  readonly #begins = new Map<XmlElement, number>();
  #last: Piece | undefined;

  constructor(options: ReadingOptions) {
    this.#options = options;
    this.#open = options.open;
  }

  read(piece: Piece): void {
    const { thing, look, text, within } = piece;
    this.#last = piece;
    if (within !== this.#within) this.#enter(within);
    const isCode = this.#open !== undefined && !isResult(this.#open);
    const isHidden = isCode || (look > 0 && this.#options.isHidden(look));
    if (text !== '' && !isHidden) this.#show(piece, text);
    if (thing?.is(W, 'fldChar')) {
      this.#readField(thing, text);
    } else if (thing?.is(W, 'instrText') || thing?.is(W, 'delInstrText')) {
      const open = this.#open;
      if (open && !open.inResult) this.#open = { ...open, code: open.code + thing.text };
    } else if (thing?.is(W, 'sdt') || thing?.is(W, 'fldSimple')) {
      // An empty one.
      this.#begins.set(thing, this.#text.length);
      this.#close(thing);
    } else if (thing && text === '' && !isCode) {
      this.#things.push({ at: this.#text.length, thing });
    }
    this.#held += heldLength(piece);
  }

  finish(): Reading {
    this.#enter([]);
    for (let field = this.#open; field?.inResult; field = field.outer) {
      const { begin: element, code } = field;
      const from = this.#begins.get(element);
      if (from !== undefined) {
        this.#fields.push({ from, to: this.#text.length, element, code });
      }
    }
    return {
      text: this.#text,
      stretches: this.#stretches,
      things: this.#things,
      spans: this.#spans,
      fields: this.#fields,
      open: this.#open,
    };
  }

  #show(piece: Piece, text: string): void {
    const place = { at: this.#text.length, held: this.#held };
    this.#stretches.push({ ...place, text, piece, field: this.#open });
    this.#text += text;
  }

  #readField(sign: XmlElement, shown: string): void {
    const type = attribute(sign, 'fldCharType');
    const open = this.#open;
    if (type === 'begin') {
      this.#open = { begin: sign, code: '', inResult: false, outer: open };
      this.#begins.set(sign, this.#text.length - shown.length);
    } else if (type === 'separate' && open) {
      this.#open = { ...open, inResult: true };
      this.#begins.set(open.begin, this.#text.length);
    } else if (type === 'end' && open) {
      const { begin, code } = open;
      if (this.#begins.has(begin)) this.#fields.push({ ...this.#end(begin), code });
      this.#open = open.outer;
    }
  }

  /** Closes the spans that do not go on, and begins new ones. */
  #enter(next: readonly XmlElement[]): void {
    const before = this.#within;
    for (const span of before.toReversed()) if (!next.includes(span)) this.#close(span);
    for (const span of next) if (!before.includes(span)) this.#begins.set(span, this.#text.length);
    this.#within = next;
  }

  #close(span: XmlElement): void {
    const range = this.#end(span);
    this.#spans.push(range);
    if (!span.is(W, 'fldSimple')) return;
    this.#fields.push({ ...range, code: attribute(span, 'instr') ?? '' });
  }

  #end(element: XmlElement): Range {
    const from = this.#begins.get(element) ?? 0;
    const stored = this.#text.slice(from);
    const other = this.#options.instead(element, stored);
    if (other === undefined) return { from, to: this.#text.length, element };
    const piece = this.#stretches.find(({ at }) => at >= from)?.piece ?? this.#last;
    this.#stretches = this.#stretches.filter(({ at }) => at < from);
    this.#text = this.#text.slice(0, from);
    if (other !== '' && piece) this.#show(piece, other);
    return { from, to: this.#text.length, element, stored };
  }
}

/** Text within the code of any field around it is not shown. */
function isResult(field: OpenField): boolean {
  for (let one: OpenField | undefined = field; one; one = one.outer) {
    if (!one.inResult) return false;
  }
  return true;
}
