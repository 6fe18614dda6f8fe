import { CodePoints } from '@dovrane/engines/text/codePoints.ts';
import type { CrdtEditor } from '@dovrane/engines/document/crdtEditor.ts';
import type { ListedRevision } from '@dovrane/engines/document/records.ts';

/** A paragraph of the body, as it reads once all proposals in it are accepted, or rejected. */
export interface ReadParagraph {
  block: number;
  text: string;
  /** With the letters that go then. */
  whole: string;
  /** Where those stand in it. */
  gone: readonly Range[];
}

type Range = readonly [from: number, to: number];

/** Words in the text of a paragraph. */
export interface Passage {
  paragraph: ReadParagraph;
  from: number;
  to: number;
}

export function readParagraphs(
  document: CrdtEditor,
  as: 'accepted' | 'rejected' = 'accepted',
): ReadParagraph[] {
  const revisions: ListedRevision[] = JSON.parse(document.revisionListJson());
  const going = as === 'accepted' ? 'del' : 'ins';
  const markedIn = Map.groupBy(
    revisions.filter(({ kind, row }) => kind === going && row === undefined),
    ({ block }) => block,
  );
  return Array.from({ length: document.blockCount() }, (_, block) => block)
    .filter((block) => document.blockKind(block) === 'paragraph')
    .map((block) => {
      const whole = document.paragraphText(block);
      const marked = markedIn.get(block) ?? [];
      const points = marked.length > 0 ? new CodePoints(whole) : undefined;
      const gone = points
        ? marked.map(({ lo, hi }): Range => {
            return [points.toUnits(points.fromBytes(lo)), points.toUnits(points.fromBytes(hi))];
          })
        : [];
      return { block, text: without(whole, gone), whole, gone };
    });
}

function without(text: string, gone: readonly Range[]): string {
  const begins = [0, ...gone.map(([, to]) => to)];
  return begins.map((begin, at) => text.slice(begin, gone[at]?.[0])).join('');
}

/** The same passage among all letters. Nothing that is to go stands at its ends. */
export function inWhole({ paragraph: { gone }, from, to }: Passage): Range {
  const placeOf = (letter: number) =>
    gone.reduce((place, [begin, end]) => (begin <= place ? place + end - begin : place), letter);
  if (to > from) return [placeOf(from), placeOf(to - 1) + 1];
  const at = from === 0 ? 0 : placeOf(from - 1) + 1;
  return [at, at];
}

/**
 * Where these words stand. Whoever writes them down again may use other quotation marks, dashes and spaces than the
 * document.
 */
export function passagesLike(paragraphs: readonly ReadParagraph[], words: string): Passage[] {
  const written = words.trim();
  if (written === '') return [];
  const pattern = written
    .split(/\s+/)
    .map((word) => Array.from(word, likeLetter).join(''))
    .join('\\s+');
  const like = new RegExp(pattern, 'gu');
  return paragraphs.flatMap((paragraph) =>
    Array.from(paragraph.text.matchAll(like), ({ 0: found, index }) => {
      return { paragraph, from: index, to: index + found.length };
    }),
  );
}

const ALIKE = ["'‘’‚‛ʼ`´", '"“”„‟', '-‐‑‒–—−'];

function likeLetter(letter: string): string {
  const alike = ALIKE.find((letters) => letters.includes(letter));
  if (alike) return `[${alike.replace('-', '\\-')}]`;
  return letter.replace(/[\\^$.*+?()[\]{}|/]/, '\\$&');
}
