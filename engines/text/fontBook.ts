import { familyFor, isForOthers, otherFamilyOf } from '../fonts/catalogue.ts';
import type { Font } from './font.ts';
import { LentFont, type Lender, type Look } from './lentFont.ts';
import { ServedFont } from './servedFont.ts';
import type { Shaping } from './shapingLibrary.ts';

/** A font with what has to be done by hand where its family lacks the face. */
export interface Face {
  font: Font;
  thicken: boolean;
  slant: boolean;
}

/** The fonts that an engine was given, by family. */
export class FontBook {
  readonly #shaping: Shaping;
  readonly #lend: Lender;
  readonly #families = new Map<string, ServedFont[]>();
  readonly #faces = new Map<string, Face | undefined>();
  /** By letter, for each look. */
  #others: Map<string, Face | undefined>[] = [];
  readonly #lent = new Map<string, Face>();

  constructor(shaping: Shaping, lend: Lender) {
    this.#shaping = shaping;
    this.#lend = lend;
  }

  add(file: Uint8Array, family?: string): void {
    const font = new ServedFont(this.#shaping, file, family);
    const fonts = this.#families.get(font.family);
    if (fonts) fonts.push(font);
    else this.#families.set(font.family, [font]);
    this.#faces.clear();
    this.#others = [];
    this.#lent.clear();
  }

  free(): void {
    for (const font of [...this.#families.values()].flat()) font.free();
    this.#families.clear();
    this.#faces.clear();
    this.#others = [];
    this.#lent.clear();
  }

  /** The face that shows text of a family; the fallback's where the family is missing. */
  face(name: string, bold: boolean, italic: boolean): Face | undefined {
    const key = `${Number(bold)}${Number(italic)}${name}`;
    if (!this.#faces.has(key)) this.#faces.set(key, this.#choose(name, bold, italic));
    return this.#faces.get(key);
  }

  #choose(name: string, bold: boolean, italic: boolean): Face | undefined {
    const fonts =
      this.#families.get(name) ??
      this.#families.get(familyFor(name)) ??
      this.#families.get(familyFor('')) ??
      this.#families.values().next().value;
    return fonts && nearest(fonts, bold, italic);
  }

  /** The face for a letter that the text's own font lacks: that of a family made for such letters, else of any. */
  faceWith(letter: string, bold: boolean, italic: boolean): Face | undefined {
    const known = (this.#others[2 * Number(bold) + Number(italic)] ??= new Map());
    if (!known.has(letter)) known.set(letter, this.#find(letter, bold, italic));
    return known.get(letter);
  }

  #find(letter: string, bold: boolean, italic: boolean): Face | undefined {
    const character = letter.codePointAt(0) ?? 0;
    const has = (font: ServedFont) => font.glyphOf(character) !== 0;
    const made = this.#families.get(otherFamilyOf(letter) ?? '');
    if (made?.some(has)) return nearest(made, bold, italic);
    const isMade = ({ family }: ServedFont) => Number(isForOthers(family));
    const fonts = [...this.#families.values()].flatMap((fonts) => fonts.filter(has));
    return nearest(
      fonts.toSorted((a, b) => isMade(a) - isMade(b)),
      bold,
      italic,
    );
  }

  /** The face for a letter that none of them has, in a text whose own font is that one. */
  lentFace(look: Look, own: Font): Face {
    const key = `${Number(look.bold)}${Number(look.italic)}${look.language} ${look.family}`;
    let face = this.#lent.get(key);
    if (!face) {
      const font = new LentFont(this.#lend, look, own.facts);
      this.#lent.set(key, (face = { font, thicken: false, slant: false }));
    }
    return face;
  }
}

function nearest(fonts: readonly ServedFont[], bold: boolean, italic: boolean): Face | undefined {
  const distance = ({ facts }: Font) =>
    2 * Number(facts.bold !== bold) + Number(facts.italic !== italic);
  const [font] = fonts.toSorted((a, b) => distance(a) - distance(b));
  if (!font) return undefined;
  const { facts } = font;
  const face = { font, thicken: bold && !facts.bold, slant: italic && !facts.italic };
  const known = faces.get(font) ?? [];
  faces.set(font, known);
  const order = 2 * Number(face.thicken) + Number(face.slant);
  return (known[order] ??= face);
}

/** Always the same record for a face: a word is cut where its letters have different ones. */
const faces = new WeakMap<Font, Face[]>();
