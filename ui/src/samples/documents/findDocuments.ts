/*
 * Filters, counts, sorts and cuts the list of documents by what the query of the address says. The
 * search words are applied first, and both the rows and the counts of the filters start from that
 * result. The documents passed in are not changed.
 */
import { orderOf, type SortColumn } from '../../tables/sorting.ts';
import { foldDiacritics } from '../../text/foldDiacritics.ts';
import type { SchoolDocument } from './sampleDocuments.ts';

/** How many rows each page of the list adds. */
const PAGE = 25;

export const BY_NAME: SortColumn = { value: 'name', initial: 'asc', fallback: false };
export const BY_SIZE: SortColumn = { value: 'size', initial: 'desc', fallback: false };
export const BY_CHANGE: SortColumn = { value: 'changed', initial: 'desc', fallback: true };

type Compare = (a: SchoolDocument, b: SchoolDocument) => number;

/**
 * The comparisons all run upwards; sorted turns them round for descending order. The dates can be
 * compared as strings because ISO 8601 times of one format and zone sort by time.
 */
const COLUMNS: readonly (readonly [SortColumn, Compare])[] = [
  [BY_NAME, (a, b) => a.name.localeCompare(b.name)],
  [BY_SIZE, (a, b) => a.bytes - b.bytes],
  [BY_CHANGE, (a, b) => a.changed.localeCompare(b.changed)],
];

/** What the address asks for: how many there are, the rows to show, and what each filter would find beside the others. */
export function findDocuments(documents: readonly SchoolDocument[], url: URL) {
  const query = url.searchParams;
  const kind = query.get('kind') ?? '';
  const state = query.get('state') ?? '';
  const named = documents.filter(answers(query.get('q') ?? ''));
  // An empty kind or state lets everything through, so a missing filter needs no case of its own.
  const count = (kind: string, state: string) => named.filter(are(kind, state)).length;

  const found = named.filter(are(kind, state));
  // The rows begin at the first one whatever start says, and grow by a page: start=25 shows rows 1
  // to 50. A start that is missing or no number counts as 0.
  return {
    total: found.length,
    shown: sorted(found, url).slice(0, (Number(query.get('start')) || 0) + PAGE),
    // Each count replaces its own filter and keeps the other: with state "draft" chosen,
    // countOfKind('pdf') tells how many drafts are PDFs, whichever kind is chosen.
    countOfKind: (kind: string) => count(kind, state),
    countOfState: (state: string) => count(kind, state),
  };
}

/** Every word stands in the name, the course or the author. */
export function answers(question: string) {
  // Blank pieces are dropped, so an empty question has no words and matches every document. Words
  // may stand in any order and inside longer ones: "light" is found in "daylight".
  const words = foldDiacritics(question).split(/\s+/).filter(Boolean);
  return ({ name, course, author }: SchoolDocument): boolean => {
    const text = foldDiacritics(`${name} ${course} ${author}`);
    return words.every((word) => text.includes(word));
  };
}

function are(kind: string, state: string) {
  return (document: SchoolDocument): boolean =>
    (!kind || document.kind === kind) && (!state || document.state === state);
}

function sorted(documents: readonly SchoolDocument[], url: URL): readonly SchoolDocument[] {
  // The first column for which orderOf gives an order decides alone; later ones do not break ties.
  for (const [column, compare] of COLUMNS) {
    const order = orderOf(url, column);
    // Swapping the arguments instead of reversing the result leaves equal documents in their given
    // order both ways.
    if (order)
      return documents.toSorted((a, b) => (order === 'asc' ? compare(a, b) : compare(b, a)));
  }
  return documents;
}
