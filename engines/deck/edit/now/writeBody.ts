import { copyElement, copyTag } from '../../../office/copyElement.ts';
import { XmlElement, type XmlNode } from '../../../office/xmlNodes.ts';
import { A } from '../../../office/names.ts';
import { partOf } from '../../read/names.ts';
import { changeLooks } from '../looks/changeLooks.ts';
import { PARAGRAPH_LOOKS, RUN_LOOKS } from '../looks/textLooks.ts';
import {
  lettersOf,
  LINE_BREAK,
  paragraphsOf,
  piecesOf,
  type HeldParagraph,
  type Segment,
} from '../held/heldBody.ts';

/** Where a piece of text stands in what is held. */
export interface PiecePlace {
  from: number;
  to: number;
  isThing: boolean;
}

export interface WrittenBody {
  body: XmlElement;
  /** Of all pieces, and of the paragraphs that are empty. */
  places: ReadonlyMap<XmlElement, PiecePlace>;
}

/** A text body as it is now. What nobody changed in it is the very element that it began with. */
export function writeBody(source: XmlElement, held: readonly HeldParagraph[]): WrittenBody {
  const places = new Map<XmlElement, PiecePlace>();
  const first = paragraphsOf(source);
  const used = new Set<XmlElement>();
  const written = held.map((paragraph) => {
    const own = first[paragraph.look];
    const isTheirs = own !== undefined && !used.has(own);
    if (isTheirs) used.add(own);
    return writeParagraph(paragraph, { first, own, isTheirs, places });
  });
  const body = copyTag(source);
  const isInPlace =
    written.length === first.length && held.every(({ look }, order) => look === order);
  let rest: readonly XmlElement[] = written;
  for (const child of source.children) {
    const order = child instanceof XmlElement ? first.indexOf(child) : -1;
    if (order < 0) {
      body.adopt(child);
    } else {
      const here = isInPlace ? rest.slice(0, 1) : rest;
      here.forEach((one) => body.adopt(one));
      rest = rest.slice(here.length);
    }
  }
  rest.forEach((one) => body.adopt(one));
  return { body, places };
}

interface Around {
  /** The paragraphs that the text began with. */
  first: readonly XmlElement[];
  own: XmlElement | undefined;
  isTheirs: boolean;
  places: Map<XmlElement, PiecePlace>;
}

function writeParagraph(held: HeldParagraph, around: Around): XmlElement {
  const { own, isTheirs, places } = around;
  const pieces = own ? piecesOf(own) : [];
  const spoken = pieces.filter((piece) => piece.local !== 'r' || lettersOf(piece) !== '');
  const signs = spoken.map((piece) => `${held.look}.${pieces.indexOf(piece)}`);
  const isAsBefore =
    isTheirs &&
    !held.formats &&
    (signs.length > 0 || held.sign.startsWith(`${held.look}.`)) &&
    held.segments.length === signs.length &&
    held.segments.every(({ sign, formats }, at) => !formats && sign === signs[at]);
  if (own && isAsBefore) {
    if (signs.length === 0) places.set(own, { from: held.end, to: held.end, isThing: false });
    return withLetters(own, spoken, held.segments, places);
  }

  const paragraph = own ? copyTag(own) : new XmlElement(A, 'p');
  const properties = held.formats
    ? changeLooks(copyOr(partOf(own, 'pPr'), 'pPr'), held.formats, PARAGRAPH_LOOKS)
    : partOf(own, 'pPr');
  if (properties) paragraph.adopt(properties);
  const known = new Set<XmlElement>();
  for (const segment of held.segments) {
    for (const [piece, place] of piecesFor(segment, around.first, known)) {
      paragraph.adopt(piece);
      places.set(piece, place);
    }
  }
  if (held.segments.length === 0) {
    places.set(paragraph, { from: held.end, to: held.end, isThing: false });
  }
  const end =
    held.segments.length === 0
      ? asEnd(lookOf(held.sign, around.first).properties)
      : partOf(own, 'endParaRPr');
  if (end) paragraph.adopt(end);
  return paragraph;
}

/** The paragraph of the file with other letters in some of its runs; itself when all are the same. */
function withLetters(
  own: XmlElement,
  spoken: readonly XmlElement[],
  segments: readonly Segment[],
  places: Map<XmlElement, PiecePlace>,
): XmlElement {
  const replaced = new Map<XmlNode, XmlElement>();
  for (const [at, piece] of spoken.entries()) {
    const segment = segments[at];
    if (!segment) continue;
    const isSame = segment.isThing || lettersOf(piece) === segment.text;
    const now = isSame ? piece : withText(piece, segment.text);
    if (!isSame) replaced.set(piece, now);
    places.set(now, placeOf(segment));
  }
  if (replaced.size === 0) return own;
  const paragraph = copyTag(own);
  for (const child of own.children) paragraph.adopt(replaced.get(child) ?? child);
  return paragraph;
}

const placeOf = ({ from, to, isThing }: Segment): PiecePlace => ({ from, to, isThing });

const BREAKS = new RegExp(`(${LINE_BREAK})`);

/** A segment as runs, with the line breaks between them. */
function piecesFor(
  segment: Segment,
  first: readonly XmlElement[],
  known: Set<XmlElement>,
): [XmlElement, PiecePlace][] {
  const { piece, properties } = lookOf(segment.sign, first);
  const once = (element: XmlElement) => {
    if (known.has(element)) return copyElement(element);
    known.add(element);
    return element;
  };
  if (segment.isThing) return piece ? [[once(piece), placeOf(segment)]] : [];
  if (piece && !segment.formats && lettersOf(piece) === segment.text) {
    return [[once(piece), placeOf(segment)]];
  }
  const look = segment.formats
    ? changeLooks(asRun(properties), segment.formats, RUN_LOOKS)
    : properties && asRun(properties);
  let { from } = segment;
  return segment.text.split(BREAKS).flatMap((text) => {
    if (text === '') return [];
    const to = from + text.length;
    const place = { from, to, isThing: false };
    from = to;
    const made = new XmlElement(A, text === LINE_BREAK ? 'br' : 'r');
    if (look) made.insert(copyElement(look));
    if (text !== LINE_BREAK) made.insert(lettersIn(text));
    return [[made, place] as [XmlElement, PiecePlace]];
  });
}

/** What a sign stands for: a piece, and how its letters look. */
function lookOf(sign: string, first: readonly XmlElement[]) {
  const [paragraph = '', order = ''] = sign.split('.');
  const own = first[Number(paragraph)];
  const piece = own && order !== 'e' ? piecesOf(own)[Number(order)] : undefined;
  return { piece, properties: piece ? partOf(piece, 'rPr') : partOf(own, 'endParaRPr') };
}

function withText(piece: XmlElement, text: string): XmlElement {
  const copy = copyElement(piece);
  const letters = partOf(copy, 't');
  if (letters) letters.text = text;
  else copy.insert(lettersIn(text));
  return copy;
}

function lettersIn(text: string): XmlElement {
  const letters = new XmlElement(A, 't');
  letters.text = text;
  return letters;
}

const copyOr = (element: XmlElement | undefined, name: string) =>
  element ? copyElement(element) : new XmlElement(A, name);

const asRun = (properties: XmlElement | undefined) => renamed(properties, 'rPr');
const asEnd = (properties: XmlElement | undefined) =>
  properties && renamed(properties, 'endParaRPr');

/** The look of letters under the name that it has elsewhere. */
function renamed(properties: XmlElement | undefined, name: string): XmlElement {
  if (properties?.local === name) return copyElement(properties);
  const other = new XmlElement(A, name);
  for (const { local, namespace, value } of properties?.attributes ?? []) {
    other.set(local, value, namespace);
  }
  for (const child of properties?.elements() ?? []) other.insert(copyElement(child));
  return other;
}
