import type { XmlElement } from '../../office/xmlNodes.ts';
import type { Delta } from '../../together/loro.ts';
import { W } from '../file/names.ts';
import type { Piece } from '../text/pieces.ts';

/**
 * A paragraph as the changes hold it: its letters, with signs between them. A sign names a piece of the file by the
 * node of its paragraph and its number there.
 *
 *     \u0001 12:3 \u0003     letters that look like that piece and stand in the same spans; 12:3:1 in the first one only
 *     \u0002 12:3 \u0003     that piece itself, which is no letters
 *     \u0004 p5f… \u0003     what follows is a paragraph of its own, by this name
 *
 * So a paragraph is cut without moving any text, and what others write in it meanwhile stays where they wrote it. No
 * file may hold such characters.
 */
const LOOK = '\u0001';
const THING = '\u0002';
const END = '\u0003';
const BREAK = '\u0004';
// eslint-disable-next-line no-control-regex
const PARTS = /([\u0001\u0002\u0004])([^\u0003]*)\u0003|[^\u0001\u0002\u0004]+/g;
// eslint-disable-next-line no-control-regex
const SIGNS = /[\u0001-\u0004]/g;

/** What people type or paste, as far as a file can hold it. */
export const lettersOnly = (text: string) =>
  // eslint-disable-next-line no-control-regex
  text.replaceAll(/\r\n?/g, '\n').replaceAll(/[\0-\x08\x0b-\x1f]/g, '');

export const holdPieces = (node: string, pieces: readonly Piece[]) =>
  pieces
    .map(({ text, thing }, at) =>
      thing
        ? `${THING}${node}:${at}${END}`
        : lookSign(`${node}:${at}`) + text.replaceAll(SIGNS, '\ufffd'),
    )
    .join('');

export const breakSign = (paragraph: string) => BREAK + paragraph + END;

/** The thing of that piece. */
export const thingSign = (sign: string) => THING + sign + END;

/** Stands before letters that look like a piece. */
export const lookSign = (sign: string) => LOOK + sign + END;

/** The same look, within only so many of its spans. */
export const withinOnly = (sign: string, spans: number) =>
  [...sign.split(':').slice(0, 2), spans].join(':');

/** Letters or a thing as they are held now. */
export interface Segment {
  /** Whose text holds it, and where it begins and ends there. */
  node: string;
  from: number;
  to: number;
  /** Where a sign of its own begins that stands before it, or itself. */
  begin: number;
  /** Letters; none for things. */
  text: string;
  /** What it is, or looks like; nothing for letters in a paragraph that was empty. */
  piece: Piece | undefined;
  /** The last sign before it, or its own: names the piece. */
  sign: string;
  within: Piece['within'];
  /** Laid over it by people. */
  formats: Readonly<Record<string, unknown>> | undefined;
  /** Left by a paragraph that is gone: who writes beside it would write in that one. */
  isLeft?: boolean;
}

/** What stands between two breaks. */
export interface Part {
  /** The paragraph by its name; the first one has that of the node. */
  id: string;
  segments: readonly Segment[];
  /** What a letter at its end would be. */
  end: Segment;
}

export function readHeld(
  node: string,
  held: readonly Delta<string>[],
  pieceOf: (sign: string) => Piece | undefined,
): Part[] {
  let look: Look = { piece: undefined, sign: '', within: [] };
  const segment = (from: number, to: number, rest?: Partial<Segment>): Segment => {
    return { node, from, to, begin: from, text: '', formats: undefined, ...look, ...rest };
  };
  let part: { id: string; segments: Segment[]; end: Segment } = {
    id: node,
    segments: [],
    end: segment(0, 0),
  };
  const parts = [part];
  const ids = new Set([node]);
  let from = 0;
  /** Where a sign begins that the next letters stand behind. */
  let begin: number | undefined;
  for (const { insert = '', attributes: formats } of held) {
    for (const [whole, kind, sign = ''] of insert.matchAll(PARTS)) {
      const to = from + whole.length;
      if (kind === LOOK || kind === THING) look = lookOf(sign, pieceOf(sign));
      if (kind === undefined) {
        part.segments.push(segment(from, to, { begin: begin ?? from, text: whole, formats }));
      }
      if (kind === THING) part.segments.push(segment(from, to, { formats }));
      // It stays when its letters go.
      if (kind === LOOK) part.segments.push(segment(to, to, { begin: from }));
      // Who brings back a break that another has brought back too makes no second one.
      if (kind === BREAK && !ids.has(sign)) {
        ids.add(sign);
        parts.push((part = { id: sign, segments: [], end: segment(to, to) }));
      }
      part.end = segment(to, to);
      begin = kind === LOOK ? from : undefined;
      from = to;
    }
  }
  const filled = new Set(parts.flatMap((one) => one.segments.flatMap(spansWithContent)));
  return parts.map((one) => ({ ...one, segments: withoutEmpty(one.segments, filled) }));
}

type Look = Pick<Segment, 'piece' | 'sign' | 'within'>;

function lookOf(sign: string, piece: Piece | undefined): Look {
  const within = piece?.within ?? [];
  const spans = sign.split(':')[2];
  return { piece, sign, within: spans ? within.slice(0, Number(spans)) : within };
}

const spansWithContent = ({ from, to, within }: Segment) => (from < to ? within : []);

/** Of signs whose letters are gone, only the first stays in each content control that has nothing else. */
const withoutEmpty = (segments: readonly Segment[], filled: Set<XmlElement>) =>
  segments.filter((one) => {
    const control = emptiedAt(one);
    if (one.from < one.to) return true;
    if (!control || filled.has(control)) return false;
    filled.add(control);
    return true;
  });

/** Things have no letters. */
export const thingOf = ({ text, piece }: Segment) => (text === '' ? piece?.thing : undefined);

/** The content control that people have emptied here. It stays, to be filled in again. */
export const emptiedAt = ({ from, to, within }: Segment) =>
  from === to ? within.findLast((span) => span.is(W, 'sdt')) : undefined;
