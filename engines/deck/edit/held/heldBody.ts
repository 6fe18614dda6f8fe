import type { XmlElement } from '../../../office/xmlNodes.ts';
import type { Delta } from '../../../together/loro.ts';

/**
 * The text of a shape or cell as the changes hold it: its letters, with signs between them. A sign names a piece of the
 * text that the file or the new shape began with, by its paragraph and its place there.
 *
 *     \u0004 3 \u0003        a paragraph that looks like the third one; 3~k7 for one that was begun since
 *     \u0001 3.2 \u0003      letters that look like that piece; 3.e like the end of that paragraph
 *     \u0002 3.2 \u0003      that piece itself, such as a field
 *
 * The formats of a paragraph lie over its sign, those of letters over them. A line break is the letter U+000B. No file may
 * hold such characters.
 */
const LOOK = '\u0001';
const THING = '\u0002';
const END = '\u0003';
const PARAGRAPH = '\u0004';
// eslint-disable-next-line no-control-regex
const PARTS = /([\u0001\u0002\u0004])([^\u0003]*)\u0003|[^\u0001\u0002\u0004]+/g;
export const LINE_BREAK = '\u000b';

/** What people type or paste, as far as a file can hold it. Line ends are for the caller. */
export const lettersOnly = (text: string) =>
  // eslint-disable-next-line no-control-regex
  text.replaceAll(/[\0-\x08\x0a\x0c-\x1f]/g, '');

export const paragraphSign = (name: string) => PARAGRAPH + name + END;
const lookSign = (name: string) => LOOK + name + END;

export const paragraphsOf = (body: XmlElement): XmlElement[] =>
  body.elements().filter(({ local }) => local === 'p');

/** What a paragraph says, in the order of the file. */
export const piecesOf = (paragraph: XmlElement): XmlElement[] =>
  paragraph.elements().filter(({ local }) => local !== 'pPr' && local !== 'endParaRPr');

const isLetters = ({ local }: XmlElement) => local === 'r' || local === 'br';
export const lettersOf = (piece: XmlElement) =>
  piece.local === 'br' ? LINE_BREAK : lettersOnly(textIn(piece));
const textIn = (piece: XmlElement) =>
  piece.elements().find(({ local }) => local === 't')?.text ?? '';

export const holdBody = (body: XmlElement): string =>
  paragraphsOf(body)
    .map((paragraph, at) => {
      const pieces = piecesOf(paragraph).map((piece, order) =>
        isLetters(piece)
          ? lookSign(`${at}.${order}`) + lettersOf(piece)
          : `${THING}${at}.${order}${END}`,
      );
      return paragraphSign(`${at}`) + (pieces.join('') || lookSign(`${at}.e`));
    })
    .join('');

/** Letters or a thing as they are held now. */
export interface Segment {
  from: number;
  to: number;
  /** None for things. */
  text: string;
  isThing: boolean;
  /** The piece that it is or looks like. */
  sign: string;
  /** Laid over it by people. */
  formats: Readonly<Record<string, unknown>> | undefined;
}

export interface HeldParagraph {
  /** Which one of the first text it looks like. */
  look: number;
  /** Its own sign. */
  from: number;
  to: number;
  formats: Readonly<Record<string, unknown>> | undefined;
  segments: Segment[];
  /** Where letters go that are written into it while it is empty, and what they look like. */
  end: number;
  sign: string;
}

export function readHeldBody(held: readonly Delta<string>[]): HeldParagraph[] {
  const known = new Set<string>();
  let sign = '0.e';
  let paragraph: HeldParagraph = begun(0, [0, 0], sign, undefined);
  const paragraphs = [paragraph];
  let from = 0;
  for (const { insert = '', attributes: formats } of held) {
    for (const [whole, kind, name = ''] of insert.matchAll(PARTS)) {
      const to = from + whole.length;
      if (kind === PARAGRAPH) {
        const isFirst = paragraph.to === 0 && paragraph.segments.length === 0;
        const look = Number.parseInt(name, 10) || 0;
        // Two people can have begun the same text, or brought back the same paragraph.
        if (!known.has(name)) {
          if (isFirst && known.size === 0) paragraphs.pop();
          paragraphs.push((paragraph = begun(look, [from, to], sign, formats)));
          known.add(name);
        }
      } else {
        if (kind !== undefined) sign = name;
        if (kind === undefined) {
          paragraph.segments.push({ from, to, text: whole, isThing: false, sign, formats });
        }
        if (kind === THING) {
          paragraph.segments.push({ from, to, text: '', isThing: true, sign, formats });
        }
        paragraph.sign = sign;
      }
      paragraph.end = to;
      from = to;
    }
  }
  return paragraphs;
}

const begun = (
  look: number,
  [from, to]: [number, number],
  sign: string,
  formats: HeldParagraph['formats'],
): HeldParagraph => ({ look, from, to, formats, segments: [], end: to, sign });
