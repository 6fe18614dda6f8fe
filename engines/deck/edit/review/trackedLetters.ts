import type { HeldRange } from '../text/editText.ts';
import type { DeckWriter } from '../writer.ts';
import type { Author } from './author.ts';

/** The node with who made each revision, and when. The letters themselves say to which they belong. */
export const REVISIONS = 'revisions~';

export type Kind = 'insert' | 'delete';
export const FORMATS: Readonly<Record<Kind, string>> = { insert: 'inserted', delete: 'deleted' };

export interface Noted extends Author {
  kindOfChange: Kind;
  /** ISO time. */
  at: string;
  /** The key of its slide: others need not be read. */
  on: string;
}

export const notedIn = (value: unknown): Partial<Noted> =>
  typeof value === 'string' ? JSON.parse(value) : {};

/** The slides on which something is tracked, in their order. */
export function trackedSlides({ changes, now }: DeckWriter): { key: string; order: number }[] {
  const keys = new Set(Object.values(changes.get(REVISIONS)).map((one) => notedIn(one).on));
  return now.slides().flatMap(({ key }, order) => (keys.has(key) ? [{ key, order }] : []));
}

/** Letters that are tracked, and by which revisions. */
export interface Tracked extends HeldRange {
  inserted?: string | undefined;
  deleted?: string | undefined;
}

/** In their order. What was marked while somebody else decided on that revision is no longer tracked. */
export function trackedIn({ changes }: DeckWriter, node: string): Tracked[] {
  const noted = changes.get(REVISIONS);
  const idIn = (value: unknown) =>
    typeof value === 'string' && noted[value] !== undefined ? value : undefined;
  let start = 0;
  return (changes.made(node)?.text ?? []).flatMap(({ insert = '', attributes = {} }) => {
    const range = { node, start, end: start + insert.length };
    start = range.end;
    const inserted = idIn(attributes[FORMATS.insert]);
    const deleted = idIn(attributes[FORMATS.delete]);
    return (inserted ?? deleted) === undefined ? [] : [{ ...range, inserted, deleted }];
  });
}

/** A range, cut where tracked letters begin and end. */
export function partsOf({ node, start, end }: HeldRange, tracked: readonly Tracked[]): Tracked[] {
  const parts: Tracked[] = [];
  let from = start;
  for (const one of tracked) {
    const [first, last] = [Math.max(one.start, start), Math.min(one.end, end)];
    if (first >= last) continue;
    if (from < first) parts.push({ node, start: from, end: first });
    parts.push({ ...one, start: first, end: last });
    from = last;
  }
  if (from < end) parts.push({ node, start: from, end });
  return parts;
}

/** All tracked letters of the deck, text by text. */
export function allTracked(writer: DeckWriter): Tracked[] {
  const nodes = trackedSlides(writer)
    .flatMap(({ key }) => writer.lastRead(key)?.runs ?? [])
    .flatMap((run) => (run ? [run.node] : []));
  return [...new Set(nodes)].flatMap((node) => trackedIn(writer, node));
}
