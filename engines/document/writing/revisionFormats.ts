import { XmlElement } from '../../office/xmlNodes.ts';
import { attribute, W } from '../file/names.ts';
import type { Piece } from '../text/pieces.ts';
import { revisionKind } from '../text/revisions.ts';
import type { Segment } from './heldText.ts';
import type { Place } from './places.ts';
import { NEW } from './sectionNow.ts';

// What somebody proposes to add to a text, or to take out. The changes hold it as formats "ins" and "del" over the
// letters; an empty one takes away what the file proposes there.

/** Stands in the place of a tracked change's number until the text is whole. */
export const NEW_ID = `${NEW}id`;

export interface Revision {
  author: string;
  /** An ISO date-time. */
  date: string;
}

const KINDS = ['ins', 'del'] as const;
type Kind = (typeof KINDS)[number];

/** As a format. */
export const asFormat = ({ author, date }: Revision) =>
  JSON.stringify([author, date.replace(/\.\d+/, '')]);

const spans = new Map<string, XmlElement>();

/** One for all letters of a revision, so that they stand in it together. */
export function spanFor(kind: Kind, value: string): XmlElement {
  const name = kind + value;
  let span = spans.get(name);
  if (!span) {
    const [author, date] = JSON.parse(value);
    span = new XmlElement(W, kind);
    span.set('author', String(author), W);
    span.set('date', String(date), W);
    spans.set(name, span);
  }
  return span;
}

/** The spans around letters for which somebody proposed something, or decided. */
export function withRevisions(within: Piece['within'], formats: Segment['formats']) {
  return KINDS.reduce((around, kind) => {
    const value = formats?.[kind];
    if (typeof value !== 'string') return around;
    const others = around.filter((span) => revisionKind(span) !== kind);
    if (value === '') return others;
    // What was added can be taken out again, not the other way round.
    const deletion = others.findIndex((span) => revisionKind(span) === 'del');
    return others.toSpliced(deletion < 0 ? others.length : deletion, 0, spanFor(kind, value));
  }, within);
}

/** The others, which say how letters look. */
export function withoutRevisions(formats: Segment['formats']): Segment['formats'] {
  const others = Object.entries(formats ?? {}).filter(([name]) => name !== 'ins' && name !== 'del');
  return others.length > 0 ? Object.fromEntries(others) : undefined;
}

export const revisionOf = (segment: Segment | undefined, kind: Kind): XmlElement | undefined =>
  segment?.within.find((span) => revisionKind(span) === kind);

export const isBy = (span: XmlElement | undefined, author: string) =>
  span !== undefined && attribute(span, 'author') === author;

/**
 * The formats for new letters: they go on with what somebody else adds only in its midst, and never with what is taken
 * out. Somebody's own letters of one day make one revision.
 */
export function formatsForNew(
  segments: readonly Segment[],
  { node, at }: Place,
  inherited: Readonly<Record<string, unknown>>,
  own?: Revision,
): [kind: Kind, value: string][] {
  const near = segments.filter((one) => one.node === node && one.from < one.to);
  const sides = [near.findLast(({ from }) => from < at), near.find(({ to }) => to > at)];
  const stands = (kind: Kind) =>
    Boolean(inherited[kind]) ||
    sides.some((one) =>
      [...(one?.within ?? []), ...(one?.piece?.within ?? [])].some(
        (span) => revisionKind(span) === kind,
      ),
    );
  const formats: [Kind, string][] = stands('del') ? [['del', '']] : [];
  const [before, next] = sides.map((one) => revisionOf(one, 'ins'));
  const isWithin = before !== undefined && before === next;
  if (own) {
    if (isWithin && isBy(before, own.author)) return formats;
    const begun = [before, next]
      .filter((one) => isBy(one, own.author))
      .map((one) => attribute(one, 'date') ?? '')
      .find((date) => date.slice(0, 10) === own.date.slice(0, 10));
    return [['ins', asFormat({ ...own, date: begun ?? own.date })], ...formats];
  }
  return !isWithin && stands('ins') ? [['ins', ''], ...formats] : formats;
}
