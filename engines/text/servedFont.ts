import { familyFor } from '../fonts/catalogue.ts';
import { readFontFacts, type FontFacts } from '../fonts/fontFile.ts';
import type { Font, Layer, Shaped, ShapeOptions } from './font.ts';
import type { Curves } from './glyphMask.ts';
import type { Shaping } from './shapingLibrary.ts';

const PLAIN: ShapeOptions = {
  rightToLeft: false,
  before: '',
  after: '',
  language: '',
  ligatures: true,
};

const DIRECTION = { leftToRight: 4, rightToLeft: 5 };
/** The file's bytes stay where we put them. */
const READ_ONLY = 1;
/** Features that letter spacing turns off: each is its tag, its value, and from where to where it holds. */
const NO_LIGATURES = ['liga', 'clig', 'dlig'].flatMap((tag) => [
  [...tag].reduce((number, letter) => number * 256 + letter.charCodeAt(0), 0),
  0,
  0,
  0xffffffff,
]);
/** More words than any page shows at once. */
const MOST_WORDS = 20_000;

/** One font file, ready to set text. */
export class ServedFont implements Font {
  readonly facts: FontFacts;
  readonly family: string;
  readonly #shaping: Shaping;
  readonly #bytes: number;
  readonly #face: number;
  readonly #font: number;
  readonly #buffer: number;
  /** What was set, by how and by its letters. */
  readonly #words = new Map<string, Map<string, Shaped>>();
  /** By the codes of the letters before and behind a blank. */
  readonly #blanks = new Map<number, number>();
  readonly #known = new Map<number, number>();
  readonly #outlines = new Map<number, Curves>();
  readonly #layers = new Map<number, readonly Layer[]>();

  constructor(shaping: Shaping, file: Uint8Array, family = '') {
    this.facts = readFontFacts(file);
    this.family = family || this.facts.family || familyFor('');
    this.#shaping = shaping;
    this.#bytes = shaping.malloc(file.length);
    new Uint8Array(shaping.memory.buffer).set(file, this.#bytes);
    const blob = shaping.hb_blob_create(this.#bytes, file.length, READ_ONLY, 0, 0);
    this.#face = shaping.hb_face_create(blob, 0);
    shaping.hb_blob_destroy(blob);
    this.#font = shaping.hb_font_create(this.#face);
    this.#buffer = shaping.hb_buffer_create();
  }

  free(): void {
    this.#shaping.hb_font_destroy(this.#font);
    this.#shaping.hb_face_destroy(this.#face);
    this.#shaping.free(this.#bytes);
  }

  get inStyles(): string {
    return `"${this.family}"`;
  }

  glyphOf(character: number): number {
    let glyph = this.#known.get(character);
    if (glyph === undefined) {
      const { answer, memory } = this.#shaping;
      const found = this.#shaping.hb_font_get_nominal_glyph(this.#font, character, answer);
      glyph = found ? new DataView(memory.buffer).getUint32(answer, true) : 0;
      this.#known.set(character, glyph);
    }
    return glyph;
  }

  shape(text: string, options: ShapeOptions): Shaped {
    const { before, after } = options;
    const words = this.#wordsSet(options);
    const key = before || after ? `${before}\0${text}\0${after}` : text;
    return words.get(key) ?? this.#keep(words, key, this.#shape(text, options));
  }

  plainWords(language: string, ligatures: boolean): (text: string) => Shaped {
    const options = { ...PLAIN, language, ligatures };
    const words = this.#wordsSet(options);
    return (text) => words.get(text) ?? this.#keep(words, text, this.#shape(text, options));
  }

  #wordsSet({ rightToLeft, ligatures, language }: ShapeOptions): Map<string, Shaped> {
    const how = `${rightToLeft ? 'r' : 'l'}${ligatures ? 'j' : 's'}${language}`;
    let words = this.#words.get(how);
    if (!words) this.#words.set(how, (words = new Map()));
    return words;
  }

  #keep(words: Map<string, Shaped>, key: string, shaped: Shaped): Shaped {
    if (words.size >= MOST_WORDS) words.clear();
    words.set(key, shaped);
    return shaped;
  }

  blankKerning(before: number, after: number): number {
    const key = (before || 0) * 0x10000 + (after || 0);
    let kerning = this.#blanks.get(key);
    if (kerning === undefined) {
      const width = (text: string) => this.shape(text, PLAIN).width;
      const pair = (one: string, other: string) => width(one + other) - width(one) - width(other);
      kerning = before ? pair(String.fromCharCode(before), ' ') : 0;
      if (after) kerning += pair(' ', String.fromCharCode(after));
      this.#blanks.set(key, kerning);
    }
    return kerning;
  }

  #shape(text: string, options: ShapeOptions): Shaped {
    const library = this.#shaping;
    const buffer = this.#buffer;
    const { before, after, language, rightToLeft, ligatures } = options;
    library.hb_buffer_clear_contents(buffer);
    const whole = before + text + after;
    const place = library.malloc(whole.length * 2);
    const letters = new Uint16Array(library.memory.buffer, place, whole.length);
    for (let at = 0; at < whole.length; at += 1) letters[at] = whole.charCodeAt(at);
    library.hb_buffer_add_utf16(buffer, place, whole.length, before.length, text.length);
    library.free(place);
    const { leftToRight: ltr, rightToLeft: rtl } = DIRECTION;
    library.hb_buffer_set_direction(buffer, rightToLeft ? rtl : ltr);
    if (language) library.hb_buffer_set_language(buffer, this.#language(language));
    library.hb_buffer_guess_segment_properties(buffer);
    if (!ligatures) {
      new Uint32Array(library.memory.buffer, library.answer, 12).set(NO_LIGATURES);
    }
    library.hb_shape(this.#font, buffer, ligatures ? 0 : library.answer, ligatures ? 0 : 3);
    return this.#readBuffer(before.length);
  }

  #readBuffer(skipped: number): Shaped {
    const library = this.#shaping;
    const count = library.hb_buffer_get_length(this.#buffer);
    const infosAt = library.hb_buffer_get_glyph_infos(this.#buffer, 0);
    const placesAt = library.hb_buffer_get_glyph_positions(this.#buffer, 0);
    const infos = new Uint32Array(library.memory.buffer, infosAt, count * 5);
    const places = new Int32Array(library.memory.buffer, placesAt, count * 5);
    const every = (from: ArrayLike<number>, member: number) =>
      Array.from({ length: count }, (_, glyph) => from[glyph * 5 + member] ?? 0);
    const advances = Int32Array.from(every(places, 0));
    return {
      glyphs: Uint32Array.from(every(infos, 0)),
      clusters: Uint32Array.from(every(infos, 2), (cluster) => cluster - skipped),
      advances,
      rights: Int32Array.from(every(places, 2)),
      ups: Int32Array.from(every(places, 3)),
      width: advances.reduce((sum, advance) => sum + advance, 0),
    };
  }

  #language(tag: string): number {
    const { answer, memory } = this.#shaping;
    const letters = new TextEncoder().encode(tag.slice(0, 64));
    new Uint8Array(memory.buffer).set(letters, answer);
    return this.#shaping.hb_language_from_string(answer, letters.length);
  }

  outline(glyph: number): Curves {
    let outline = this.#outlines.get(glyph);
    if (!outline) {
      outline = this.#draw(glyph);
      this.#outlines.set(glyph, outline);
    }
    return outline;
  }

  #draw(glyph: number): Curves {
    const curves: number[] = [];
    let [x, y] = [0, 0];
    let [startX, startY] = [0, 0];
    const close = () => {
      if (x !== startX || y !== startY) curveTo(startX, startY);
    };
    const curveTo = (...points: number[]) => {
      const [toX = 0, toY = 0] = points.slice(-2);
      const [bendX = 0, bendY = 0] = points.length > 2 ? points : [(x + toX) / 2, (y + toY) / 2];
      curves.push(x, y, bendX, bendY, toX, toY);
      [x, y] = [toX, toY];
    };
    this.#shaping.drawn.onMove = (toX, toY) => {
      close();
      [x, y, startX, startY] = [toX, toY, toX, toY];
    };
    this.#shaping.drawn.onCurve = curveTo;
    this.#shaping.hb_font_draw_glyph(this.#font, glyph, this.#shaping.pen, 0);
    close();
    return Float32Array.from(curves);
  }

  layers(glyph: number): readonly Layer[] {
    let layers = this.#layers.get(glyph);
    if (!layers) {
      layers = this.#shaping.hb_ot_color_has_layers(this.#face) ? this.#readLayers(glyph) : [];
      this.#layers.set(glyph, layers);
    }
    return layers;
  }

  #readLayers(glyph: number): Layer[] {
    const { answer, memory } = this.#shaping;
    const read = (at: number) => new DataView(memory.buffer).getUint32(answer + at, true);
    const layers: Layer[] = [];
    for (let from = 0, all = 1; from < all; from += 1) {
      new DataView(memory.buffer).setUint32(answer, 1, true);
      all = this.#shaping.hb_ot_color_glyph_get_layers(this.#face, glyph, from, answer, answer + 4);
      if (from >= all) break;
      const [part, colour] = [read(4), read(8)];
      layers.push({ outline: this.outline(part), colour: this.#colour(colour) });
    }
    return layers;
  }

  #colour(index: number): Layer['colour'] {
    if (index === 0xffff) return undefined;
    const { answer, memory } = this.#shaping;
    new DataView(memory.buffer).setUint32(answer, 1, true);
    this.#shaping.hb_ot_color_palette_get_colors(this.#face, 0, index, answer, answer + 4);
    const [alpha = 255, red = 0, green = 0, blue = 0] = new Uint8Array(
      memory.buffer,
      answer + 4,
      4,
    );
    return [red, green, blue, alpha];
  }
}
